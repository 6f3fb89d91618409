using Vorrelund.Gallery;

namespace Vorrelund.Bench;

/// <summary>A battle frame with 100 people in view.</summary>
public class DrawingBench : FrameBenchmark
{
    protected override void Run(Game game)
    {
        Scene.World.Add(new BattleSceneExhibit { People = 100 }).Open();
        Measure(fine: false, target: 33);
        Measure(fine: true);
    }
}
