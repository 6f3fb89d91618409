using Vorrelund.Gallery;

namespace Vorrelund.Bench;

/// A battle as players see it: the real map, everybody on his way, and all windows of a battle.
public class FightBench : FrameBenchmark
{
    protected override void Run(Game game)
    {
        Scene.World.Add(new Main());
        Await(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        foreach (uint people in new uint[] { 50, 100 })
        {
            var battle = Scene.World.Add(new Gallery.Battle { People = people, At = new Vector3(14, 0, 74) });
            battle.Open();
            Await(() => battle.Ready);
            Say($"{people} units:");
            int full = GC.CollectionCount(2);
            Measure(fine: false, target: 33);
            Say($"{GC.CollectionCount(2) - full} full collections");
            battle.Enabled = false;
        }

        void Await(Func<bool> reached)
        {
            for (; !reached(); Thread.Sleep(1)) game.Frames(1);
        }
    }
}
