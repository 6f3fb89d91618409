using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Vorrelund.Server;

/// <summary>Brings the game and the servers of this machine together.</summary>
internal static class Launcher
{
    public const string Shared = "--shared";
    private const string Setting = "VORRELUND_SERVER", ModeSetting = "VORRELUND_MODE";

    /// <summary>Returns with the game's exit code. If the setting names other servers, none are started.</summary>
    public static int Play(string[] arguments)
    {
        var game = Command(typeof(Main).Assembly, arguments);
        using var keepAlive = new TcpClient();      // the servers end when nobody is connected, and at the login window the game is not
        if (string.IsNullOrEmpty(System.Environment.GetEnvironmentVariable(Setting)))
        {
            if (FindServers() is not { } address) return 1;
            keepAlive.Connect(address);
            game.Environment[Setting] = address.ToString();
            if (System.Environment.GetEnvironmentVariable(ModeSetting) is { Length: > 0 } mode) ServerProcess.Order(Game.UserFolder, $"mode {mode}");
        }

        using var running = Process.Start(game)!;
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, _ => running.Kill());
        running.WaitForExit();
        return running.ExitCode;
    }

    /// <summary>The address of the servers, which are started unless they run. Null if they cannot run; they have said why.</summary>
    private static IPEndPoint? FindServers()
    {
        var command = Command(typeof(Launcher).Assembly, [Shared]);
        command.RedirectStandardOutput = true;
        command.CreateNoWindow = true;      // on Windows they would end with the console of the first game
        var output = Process.Start(command)!.StandardOutput;
        if (!IPEndPoint.TryParse(output.ReadLine() ?? "", out var address)) return null;
        new Thread(() =>
        {
            while (output.ReadLine() is { } line) Log.Info(line);
        }) { IsBackground = true }.Start();
        return address;
    }

    /// <summary>A program beside this one, started as this one was: by "dotnet", or as an executable of its own.</summary>
    private static ProcessStartInfo Command(Assembly program, string[] arguments)
    {
        string host = System.Environment.ProcessPath!;
        if (Path.GetFileNameWithoutExtension(host) == "dotnet") return new ProcessStartInfo(host, [program.Location, .. arguments]);
        return new ProcessStartInfo(Path.ChangeExtension(program.Location, OperatingSystem.IsWindows() ? ".exe" : null), arguments);
    }
}
