using System.Diagnostics;
using Vorrelund.Tests;

namespace Vorrelund.Bench;

/// <summary>
/// What arrives from the servers: how fast it is dealt with, and whether a million damaged packets on each link harm the game.
/// SEED repeats a run; STORM=fighting leaves out the storms of other names.
/// </summary>
public class SessionBench : Benchmark
{
    private const int Packets = 100_000, DamagedPackets = 1_000_000;

    public override void Run()
    {
        using var game = Game.Start(new Main());
        while (GUISystem.Instance.GetEntity<GUIEntityLogin>() == null)
        {
            game.Frames(1);
            Thread.Sleep(1);
        }
        var links = ServerProxyManager.Instance;
        links.Offline = true;
        links.ConnectToWorldServer("", 0);
        byte[] four = [.. Wire.Account, .. Wire.Player, .. Wire.Packet(NetMessage.MSG_PING, 2f), .. Wire.Loaded];
        byte[] packets = [.. Enumerable.Repeat(four, Packets / 4).SelectMany(packet => packet)];
        Print($"{Packets} packets from the world", Median(() =>
        {
            links.GetWorldServerProxy()!.Receive(packets);
            links.Update(0);
        }, runs: 9, warmUp: 2), 1000);

        int seed = Setting("SEED", Random.Shared.Next());
        string only = System.Environment.GetEnvironmentVariable("STORM") ?? "";
        Console.WriteLine($"  SEED={seed}");
        var console = Console.Error;
        Console.SetError(TextWriter.Null);      // damaged packets bring a thousand warnings; only errors count
        foreach (var (name, storm) in PacketStorm.All(seed).Where(storm => storm.Name.Contains(only)))
        {
            var watch = Stopwatch.StartNew();
            long most = storm.Run(DamagedPackets);
            Print($"{DamagedPackets} damaged packets: {name}; one asked for {most} bytes at most", watch.Elapsed.TotalMilliseconds);
        }
        Console.SetError(console);
        string[] errors = [.. Log.Problems.Where(problem => problem.StartsWith("error"))];
        Console.WriteLine(string.Join('\n', [$"  {errors.Length} errors in the log   (target 0)", .. errors]));
        if (errors.Length > 0) System.Environment.ExitCode = 1;
    }
}
