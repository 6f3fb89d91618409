using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>
/// The servers as a program of their own, whatever its terminal, its disk and its machine do. Windows has neither such signals nor such files.
/// </summary>
public sealed class ProcessTests : IDisposable
{
    private const string Ping = "080001000000c03f";
    private static readonly TimeSpan sLongestIdle = TimeSpan.FromSeconds(5);

    private readonly string mFolder = Directory.CreateTempSubdirectory("Servers").FullName;
    private Process? mServers;

    private string GameFolder => Path.Combine(mFolder, "Vorrelund");

    public void Dispose()
    {
        mServers?.Kill();
        mServers?.WaitForExit();
        mServers?.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    /// <summary>Starts the servers as the game's launcher does, and connects as a game does.</summary>
    private TcpClient Start(string redirection = "")
    {
        var program = new ProcessStartInfo("sh", ["-c", $"exec dotnet \"$0\" --shared {redirection}", typeof(Servers).Assembly.Location])
        {
            RedirectStandardOutput = true, Environment = { ["XDG_DATA_HOME"] = mFolder },
        };
        mServers = Process.Start(program)!;
        var link = new TcpClient { ReceiveTimeout = 20_000 };
        link.Connect(IPEndPoint.Parse(mServers.StandardOutput.ReadLine()!));
        AssertAnswers(link);
        return link;
    }

    private static void AssertAnswers(TcpClient link)
    {
        var answer = new byte[8];
        link.GetStream().Write(Convert.FromHexString(Ping));
        link.GetStream().ReadExactly(answer);
        Assert.Equal(Ping, Convert.ToHexStringLower(answer));
    }

    private void Signal(string signal) => Process.Start("kill", [$"-{signal}", $"{mServers!.Id}"]).WaitForExit();

    [Theory]
    [InlineData("2>/dev/full", false)]
    [InlineData("2>/dev/full", true)]
    public void NoWarningEndsThem(string redirection, bool hasFullDisk)
    {
        if (OperatingSystem.IsWindows()) return;
        Directory.CreateDirectory(GameFolder);
        if (hasFullDisk) File.CreateSymbolicLink(Path.Combine(GameFolder, "Vorrelund.Server.log"), "/dev/full");
        using var link = Start(redirection);
        string orders = Path.Combine(GameFolder, "orders.txt");
        File.WriteAllText(orders, "dance\n");           // they warn of what they do not know
        Assert.True(SpinWait.SpinUntil(() => !File.Exists(orders), TimeSpan.FromSeconds(20)));
        AssertKeepsAnswering(link);
    }

    /// <summary>The process is stopped for a while, as by the lid of a laptop. The servers still end when the last game has gone.</summary>
    [Fact]
    public void TheyGoOnAfterTheyStoodStill()
    {
        if (OperatingSystem.IsWindows()) return;
        using (var link = Start())
        {
            Thread.Sleep(TimeSpan.FromSeconds(0.5));            // until they rest between two steps
            Signal("STOP");
            Thread.Sleep(sLongestIdle + TimeSpan.FromSeconds(1));
            Signal("CONT");
            AssertKeepsAnswering(link);
        }
        Assert.True(mServers!.WaitForExit(TimeSpan.FromSeconds(60)));
        Assert.Equal(0, mServers.ExitCode);
    }

    /// <summary>The keys of the terminal in which the first game was started reach them, too.</summary>
    [Theory]
    [InlineData("INT")]
    [InlineData("QUIT")]
    [InlineData("TSTP")]
    [InlineData("HUP")]
    public void TheFirstPlayersTerminalDoesNotStopThem(string signal)
    {
        if (OperatingSystem.IsWindows()) return;
        using var link = Start();
        Signal(signal);
        AssertKeepsAnswering(link);
    }

    private static void AssertKeepsAnswering(TcpClient link)
    {
        for (int i = 0; i < 3; i++)
        {
            AssertAnswers(link);
            Thread.Sleep(50);
        }
    }
}
