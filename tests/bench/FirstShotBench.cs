using System.Diagnostics;
using Vorrelund.Tests;

namespace Vorrelund.Bench;

/// Whether a frame stands still when something happens for the first time in a run of the game. Run it alone.
public class FirstShotBench : FrameBenchmark
{
    protected override void Run(Game game)
    {
        Scene.World.Add(new Main());
        for (; GUISystem.Instance.GetEntity<GUIEntityLogin>() == null; Thread.Sleep(1)) game.Frames(1);
        var exhibit = Scene.World.Add(new Gallery.SurvivalExhibit { People = 6, At = new Vector3(0, 0, 0) });
        exhibit.Open();
        while (!exhibit.Ready) Frame();
        for (int i = 0; i < 300; i++) game.Frames(1);       // until the camera has come down
        Print("a quiet frame", Median(Frame, 21, 3));

        var battle = Utility.GetBattle()!;
        var fight = FightWire.WholeFight(battle, 500, 502, 0);
        using var counting = new Counting();
        var first = Array.ConvertAll(fight, Play);
        game.Frames(300, 0.1f);
        var second = Array.ConvertAll(fight, Play);
        foreach (int i in Enumerable.Range(0, fight.Length).OrderByDescending(i => first[i]).Take(12))
            Print($"the longest frame after {new NetReader(fight[i]).Message} (the second time {second[i]:0.0} ms)", first[i], 16);

        double Play(byte[] message)
        {
            double longest = 0;
            for (int i = 0; i < 40; i++)
            {
                long start = Stopwatch.GetTimestamp();
                if (i == 0) battle.HandleMessages(new NetReader(message));
                Frame();
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            return longest;
        }
    }
}
