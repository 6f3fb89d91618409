using System.Runtime;
using Vorrelund.Tests;

namespace Vorrelund.Bench;

/// <summary>
/// Whether a frame stands still when something happens for the first time in a run of the game: all of a fight is played twice.
/// The times are the main thread's work beyond that of a quiet frame. MESA_SHADER_CACHE_DISABLE=true shows a machine's very first run.
/// </summary>
public class FirstShotBench : FrameBenchmark
{
    private const int DrawnFrames = 3, FurtherFrames = 30;

    protected override void Run(Game game)
    {
        Scene.World.Add(new Main());
        while (GUISystem.Instance.GetEntity<GUIEntityLogin>() == null)
        {
            game.Frames(1);
            Thread.Sleep(1);
        }
        Warmup.CompileCode(typeof(Main).Assembly);      // as the hall does, where the player then stays for a moment
        while (Warmup.IsCompiling) Thread.Sleep(10);
        Thread.Sleep(TimeSpan.FromSeconds(2));

        var exhibit = Scene.World.Add(new Gallery.SurvivalExhibit { People = 6, At = new Vector3(0, 0, 0) });
        exhibit.Open();
        while (!exhibit.Ready) Frame();
        for (int i = 0; i < 30; i++)        // until the camera has come down
        {
            game.Frames(10);
            Frame();
        }
        double quiet = Enumerable.Range(0, 21).Select(_ => Work(Frame)).Order().ElementAt(10);
        Print("a quiet frame", quiet);

        var battle = Utility.GetBattle()!;
        var controller = ((StageBattle)StageManager.Instance.GetCurrentStage()!).GetLocalController();
        var events = FightWire.WholeFight(battle, 500, 502, 0)
            .Select(packet => (Name: $"{new NetReader(packet).Message}", Happen: new Action(() => battle.HandleMessages(new NetReader(packet)))))
            .ToList();
        var map = GUISystem.Instance.GetEntity<GUIEntityMinimap>()!;
        events.InsertRange(events.FindLastIndex(step => step.Name == nameof(NetMessage.MSG_LOOT)) + 1,
        [
            ("opening the bag", controller.ToggleInventory), ("closing the bag", controller.ToggleInventory),
            ("opening the map", map.SwitchBigMap), ("closing the map", map.SwitchBigMap),
        ]);

        var first = events.ConvertAll(step => Play(step.Happen));
        game.Frames(300, 0.1f);
        var second = events.ConvertAll(step => Play(step.Happen));
        foreach (int i in Enumerable.Range(0, events.Count).OrderByDescending(i => first[i].Longest).Take(12))
            Print($"{events[i].Name} (compiling {first[i].Compiling:0}; the second time {second[i].Longest:0})", first[i].Longest, 16);

        (double Longest, double Compiling) Play(Action happen)
        {
            var before = JitInfo.GetCompilationTime(currentThread: true);
            double longest = Work(happen + Frame) - quiet;
            for (int i = 1; i < DrawnFrames; i++) longest = Math.Max(longest, Work(Frame) - quiet);
            for (int i = 0; i < FurtherFrames; i++) longest = Math.Max(longest, Work(() => game.Frames(1)));
            return (longest, (JitInfo.GetCompilationTime(currentThread: true) - before).TotalMilliseconds);
        }
    }

    private static double Work(Action work)
    {
        double start = ProcessorTime.OfThisThread;
        work();
        return ProcessorTime.OfThisThread - start;
    }
}
