using System.Diagnostics;

namespace Vorrelund.Tests;

/// What servers send, and what may arrive instead.
public class WireTests
{
    [Fact]
    public void NothingThatArrivesHarmsTheGame()
    {
        using var game = Game.Start(new Main());
        Settings.Instance.Edition = Publisher.PUB_MB_DEFAULT;
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        foreach (var (name, storm) in FrameStorm.All(seed: 1))
        {
            var watch = Stopwatch.StartNew();
            long most = storm.Run(20_000);
            Console.WriteLine($"{name}: {watch.ElapsedMilliseconds} ms, {most}");
            Assert.True(most < 1 << 20, $"{name}: a frame made the game ask for {most} bytes");
        }
        Assert.DoesNotContain(Log.Problems, problem => problem.StartsWith("error"));

        ServerProxyManager.Instance.DisconnectAll();
        StageManager.Instance.SetCurrentStage<StageLogin>();
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
    }
}
