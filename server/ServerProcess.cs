using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vorrelund.Server;

/// <summary>
/// The servers as a program, one for each data folder. Its first line of output tells where clients log in.
/// Orders (see Mischief) are taken from the file "orders.txt" in that folder.
/// </summary>
internal sealed class ServerProcess(string folder, bool stays)
{
    /// <summary>The login port that the server list in content/config names.</summary>
    private const int ListedPort = 9000;

    private const string OrderFile = "orders.txt";

    /// <summary>
    /// The servers end after so many steps without a client. Steps are counted since a clock goes on while the machine stands still.
    /// </summary>
    private const int MostIdleSteps = 1000;

    private static readonly TimeSpan sLongestStart = TimeSpan.FromSeconds(30), sPause = TimeSpan.FromMilliseconds(5);

    private readonly string mAddressFile = Path.Combine(folder, "servers.txt"), mOrderFile = Path.Combine(folder, OrderFile);
    private volatile bool mStopped;

    /// <summary>Hands an order to the servers that run in that folder.</summary>
    public static void Order(string folder, string line) => File.AppendAllText(Path.Combine(folder, OrderFile), line + '\n');

    /// <summary>Runs the servers and returns the exit code. Throws an IOException if something keeps them from running.</summary>
    public int Run()
    {
        Directory.CreateDirectory(folder);
        var waited = Stopwatch.StartNew();
        while (waited.Elapsed < sLongestStart)
        {
            using var lockFile = Lock();
            if (lockFile != null)
            {
                Serve();
                return 0;
            }
            if (File.Exists(mAddressFile))
            {
                if (stays) throw new IOException($"others run already, at {File.ReadAllText(mAddressFile)}");
                Console.WriteLine(File.ReadAllText(mAddressFile));
                return 0;
            }
            Thread.Sleep(20);       // other servers are just starting or ending
        }
        throw new IOException($"another program holds the lock in {folder}");
    }

    /// <summary>Claims the folder. Null while other servers have it.</summary>
    private FileStream? Lock()
    {
        const int takenOnLinux = 11, takenOnMacOS = 35, takenOnWindows = unchecked((int)0x80070020);
        try { return new FileStream(Path.Combine(folder, "servers.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException error) when (error.HResult is takenOnLinux or takenOnMacOS or takenOnWindows) { return null; }
    }

    private void Serve()
    {
        // Every way to stop them leaves the loop, so that the accounts are saved. Shared servers outlive the terminal of the first game.
        using var terminate = Stop(PosixSignal.SIGTERM, obeys: true);
        using var interrupt = Stop(PosixSignal.SIGINT, obeys: stays);
        using var quit = Stop(PosixSignal.SIGQUIT, obeys: stays);
        using var hangUp = Stop(PosixSignal.SIGHUP, obeys: stays);
        using var suspend = stays || OperatingSystem.IsWindows() ? null : Stop(PosixSignal.SIGTSTP, obeys: false);

        File.Delete(mAddressFile);      // of servers that were killed
        using var servers = new Servers(folder, port: stays ? ListedPort : 0);
        var address = $"{Listener.Host}:{servers.Port}";
        File.WriteAllText(mAddressFile + ".new", address);
        File.Move(mAddressFile + ".new", mAddressFile, overwrite: true);
        Console.WriteLine(address);
        Log.AlsoToFile(folder, typeof(Servers).Assembly);

        int idle = 0;
        while (!mStopped && idle < MostIdleSteps)
        {
            servers.Step();
            idle = stays || servers.Links > 0 ? 0 : idle + 1;
            if (File.Exists(mOrderFile)) Obey(servers);
            Thread.Sleep(sPause);
        }
        File.Delete(mAddressFile);
    }

    private PosixSignalRegistration Stop(PosixSignal signal, bool obeys) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        if (obeys) mStopped = true;
    });

    private void Obey(Servers servers)
    {
        string orders;
        try
        {
            orders = File.ReadAllText(mOrderFile);
            if (!orders.EndsWith('\n')) return;
            File.Delete(mOrderFile);
        }
        catch (IOException) { return; }             // still being written, like one without an end
        foreach (var order in orders.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            try { servers.Order(order); }
            catch (FormatException error) { Log.Warning(error.Message); }
        }
    }
}
