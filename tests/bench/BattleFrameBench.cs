using Vorrelund.Gallery;

namespace Vorrelund.Bench;

/// <summary>
/// A frame of the whole game in a battle: the units in a town, and all that the player has on his screen.
/// First 50 shoot amid loot, marks, a fire and three clouds of smoke; then half of 100 do; then a wave of creatures chases four.
/// </summary>
public class BattleFrameBench : FrameBenchmark
{
    protected override void Run(Game game)
    {
        Scene.World.Add(new Main());
        Wait(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        (string, BattleExhibit)[] battles =
        [
            ("50 units in a fight", new FightExhibit { People = 50, Clouds = 3 }),
            ("100 units, half of them shooting", new FightExhibit { People = 100, Shooters = 50 }),
            ("30 creatures after 4 units", new WaveExhibit()),
        ];
        foreach (var (what, battle) in battles)
        {
            Scene.World.Add(battle).At = new Vector3(14, 0, 74);
            battle.Open();
            Wait(() => battle.Ready);
            Memory.Tidy();      // as the game does when a battle begins
            var patrol = Scene.World.Run(Patrol());
            for (int i = 0; i < 300; i++) game.Frames(1);       // until the camera has come down

            Say($"{what}:");
            Measure(fine: false, target: 33);
            CountCollections();
            Measure(fine: true);
            Say($"and {DrivingExhibit.ParkEverywhere()} parked vehicles:");
            for (int i = 0; i < 120; i++) game.Frames(1);       // until they rest
            Measure(fine: true);
            patrol.Stop();
            battle.Enabled = false;
        }

        void Wait(Func<bool> reached)
        {
            while (!reached())
            {
                game.Frames(1);
                Thread.Sleep(1);
            }
        }
    }

    /// <summary>Counts collections over a minute of the game's time, at one level of quality: a change of the level makes new models.</summary>
    private void CountCollections()
    {
        using var counting = new Counting();
        int before = GC.CollectionCount(2);
        for (int i = 0; i < 60 * 60; i++) Frame();
        Say($"{GC.CollectionCount(2) - before} full collections in a minute   (target 0)");
        Say($"{System.Environment.WorkingSet >> 20} MB resident, {GC.GetTotalMemory(true) >> 20} MB managed   (target 600; 150)");
    }

    /// <summary>All run to and fro, into whatever stands in their way.</summary>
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
