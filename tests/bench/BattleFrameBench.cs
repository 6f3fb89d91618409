using Vorrelund.Gallery;

namespace Vorrelund.Bench;

/// A frame of the whole game in a battle: 50 fighters in a town, and all that the player has on his screen.
public class BattleFrameBench : FrameBenchmark
{
    protected override void Run(Game game)
    {
        Scene.World.Add(new Main());
        Wait(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        var battle = Scene.World.Add(new Gallery.Battle { At = new Vector3(14, 0, 74) });
        battle.Open();
        Wait(() => battle.Ready);
        Scene.World.Run(Patrol());
        for (int i = 0; i < 300; i++) game.Frames(1);       // until the camera has come down
        Measure(fine: false, target: 33);
        Measure(fine: true);

        void Wait(Func<bool> reached)
        {
            for (; !reached(); Thread.Sleep(1)) game.Frames(1);
        }
    }

    /// All run to and fro, into whatever stands in their way.
    private static IEnumerable<float> Patrol()
    {
        var units = ((StageBattle)StageManager.Instance.GetCurrentStage()!).GetBattle().GetUnits();
        for (int round = 0; ; round++)
        {
            for (int i = 0; i < units.Count; i++) units[i].Move(i * 47 + round % 2 * 180);
            yield return 1;
        }
    }
}
