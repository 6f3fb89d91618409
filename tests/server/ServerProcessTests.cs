using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Vorrelund.Tests;

/// The servers as a program of their own, as a game starts them.
public sealed class ServerProcessTests : IDisposable
{
    private readonly DirectoryInfo mFolder = Directory.CreateTempSubdirectory("Vorrelund-");

    public void Dispose() => mFolder.Delete(recursive: true);

    [Fact]
    public void TheyOutliveTheTerminalOfTheFirstGame()
    {
        if (!OperatingSystem.IsLinux()) return;
        // Nothing can be written to this device, like to a terminal that was closed.
        string[] command = ["-c", "exec dotnet \"$0\" --shared 2>/dev/full", Path.Combine(AppContext.BaseDirectory, "Vorrelund.Server.dll")];
        var start = new ProcessStartInfo("sh", command) { RedirectStandardOutput = true };
        start.Environment["XDG_DATA_HOME"] = mFolder.FullName;
        using var servers = Process.Start(start)!;
        using var player = new TcpClient();
        player.Connect(IPEndPoint.Parse(servers.StandardOutput.ReadLine()!));

        var folder = Path.Combine(mFolder.FullName, "Vorrelund");
        var log = Path.Combine(folder, "Vorrelund.Server.log");
        File.WriteAllText(Path.Combine(folder, "orders.txt"), "dance\nsing\n");
        bool Complained() => File.Exists(log) && File.ReadAllText(log).Contains("sing");
        Assert.True(SpinWait.SpinUntil(() => servers.HasExited || Complained(), TimeSpan.FromSeconds(60)));
        Assert.False(servers.HasExited);

        player.Close();
        Assert.True(servers.WaitForExit(TimeSpan.FromSeconds(60)));
        Assert.Equal(0, servers.ExitCode);
    }
}
