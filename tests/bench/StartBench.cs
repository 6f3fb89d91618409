using System.Diagnostics;
using Vorrelund.Server;
using Raylib = Raylib_cs.Raylib;

namespace Vorrelund.Bench;

/// <summary>
/// From the start of the built program to the login window, and from the login to the hall, each until its first picture is drawn.
/// The game runs in a process of its own each time; its servers run in this one.
/// </summary>
public class StartBench : Benchmark
{
    /// <summary>What the program is called with to be measured.</summary>
    public const string GameArgument = "until-hall", BareArgument = "until-window";

    private const string Player = "Marlow", Figure = "milliseconds ";
    private const int Runs = 5;
    private static readonly TimeSpan sPatience = TimeSpan.FromMinutes(2);

    private readonly string mFolder = Directory.CreateTempSubdirectory("Bench").FullName;

    public override void Run()
    {
        using (var servers = new Servers(mFolder))
        {
            servers.Change(world =>
                Entrance.MakePlayer(world.Accounts.Enter(Player, Defines.CHANNEL_DEBUG, world.Calendar.Now), Player, world.Calendar));
            Measure(servers, GameArgument, 3000, "from the start of the program to the login window", "from the login to the hall");
            Measure(servers, BareArgument, double.NaN, "a program that only opens an empty window");
        }
        Directory.Delete(mFolder, recursive: true);
    }

    private void Measure(Servers servers, string argument, double target, params string[] steps)
    {
        var runs = Enumerable.Range(0, Runs).Select(_ => Start(servers, argument)).ToList();
        if (runs.Exists(times => times.Length != steps.Length))
        {
            Console.WriteLine($"  {argument}: the program did not get there. Is there a display?");
            System.Environment.ExitCode = 1;
            return;
        }
        foreach (var (i, step) in steps.Index()) Print(step, runs.Select(times => times[i]).Order().ElementAt(Runs / 2), target);
    }

    /// <summary>Starts the program and returns the times that it tells.</summary>
    private double[] Start(Servers servers, string argument)
    {
        using var program = Process.Start(new ProcessStartInfo("dotnet", [typeof(StartBench).Assembly.Location, argument])
        {
            RedirectStandardOutput = true,
            Environment = { ["VORRELUND_SERVER"] = $"{Listener.Host}:{servers.Port}", ["XDG_DATA_HOME"] = mFolder },
        })!;
        var output = program.StandardOutput.ReadToEndAsync();
        var watch = Stopwatch.StartNew();
        while (!program.WaitForExit(5))
        {
            if (watch.Elapsed > sPatience) program.Kill();
            servers.Step();
        }
        return [.. output.Result.Split('\n').Where(line => line.StartsWith(Figure)).Select(line => double.Parse(line[Figure.Length..]))];
    }

    // ---------- in the process that is measured

    public static void UntilHall() => Game.Run(new Watched(), "Vorrelund", 1280, 720);

    public static void UntilWindow()
    {
        Raylib.InitWindow(1280, 720, "Bare");
        Raylib.BeginDrawing();
        Raylib.EndDrawing();
        Tell(SinceStart);
        Raylib.CloseWindow();
    }

    private static TimeSpan SinceStart => DateTime.Now - Process.GetCurrentProcess().StartTime;
    private static void Tell(TimeSpan time) => Console.WriteLine(Figure + (long)time.TotalMilliseconds);

    private class Watched : Main
    {
        private bool mWatching;

        protected override void LateUpdate(float dt)
        {
            base.LateUpdate(dt);
            if (!mWatching) Node.Run(Watch());
            mWatching = true;
        }

        /// <summary>Each step waits one frame more, in which the picture is drawn.</summary>
        private static IEnumerable<float> Watch()
        {
            while (GUISystem.Instance.GetEntity<GUIEntityLogin>() == null) yield return 0;
            yield return 0;
            Tell(SinceStart);

            var watch = Stopwatch.StartNew();
            GUIEntityLogin.RequestLogin("1", Player, Defines.CHANNEL_DEBUG, ["", "", ""], identified: "0");
            while ((StageManager.Instance.GetCurrentStage() as StageHall)?.GetState() != StageHall.State.Processing) yield return 0;
            yield return 0;
            Tell(watch.Elapsed);
            Game.Quit();
        }
    }
}
