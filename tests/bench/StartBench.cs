using System.Diagnostics;

namespace Vorrelund.Bench;

/// From the start of the built program to the login window, on a screen: each time in a process of its own.
public class StartBench : Benchmark
{
    /// What the program is called with to be measured.
    public const string Argument = "until-login";

    public override void Run()
    {
        var times = new List<double>();
        for (int i = 0; i < 5; i++)
        {
            using var game = Process.Start(
                new ProcessStartInfo("dotnet", [typeof(StartBench).Assembly.Location, Argument]) { RedirectStandardOutput = true })!;
            foreach (var line in game.StandardOutput.ReadToEnd().Split('\n'))
                if (double.TryParse(line, out double time)) times.Add(time);
        }
        times.Sort();
        if (times.Count == 0) Console.WriteLine("  the game did not reach its login window: is there a display?");
        else Print("from the start of the program to the login window", times[times.Count / 2], 3000);
    }

    /// The game itself, until its login window stands.
    public static void UntilLogin() => Game.Run(new Watched(), "Vorrelund", 1280, 720);

    private class Watched : Main
    {
        protected override void LateUpdate(float dt)
        {
            base.LateUpdate(dt);
            if (GUISystem.Instance.GetEntity<GUIEntityLogin>() == null) return;
            Console.WriteLine(FormattableString.Invariant($"{(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0}"));
            Game.Quit();
        }
    }
}
