using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>Keeps the screen awake while the game runs: a player who only watches a battle touches nothing for minutes.</summary>
internal sealed partial class ScreenSaver : IDisposable
{
    private const uint DisplayRequired = 2;     // ES_DISPLAY_REQUIRED
    private static readonly TimeSpan sInterval = TimeSpan.FromSeconds(20);

    private readonly nint mDisplay;
    private readonly Process? mCaffeinate;
    private long mLast;

    /// <summary>On Linux it takes over a connection to the X server.</summary>
    public ScreenSaver(nint display)
    {
        mDisplay = display;
        if (OperatingSystem.IsMacOS()) mCaffeinate = Process.Start("/usr/bin/caffeinate", ["-d", "-w", Environment.ProcessId.ToString()]);
    }

    /// <summary>Called in every frame; now and then it resets the system's idle time.</summary>
    public void Postpone()
    {
        if (Stopwatch.GetElapsedTime(mLast) < sInterval) return;
        mLast = Stopwatch.GetTimestamp();
        if (OperatingSystem.IsWindows()) SetThreadExecutionState(DisplayRequired);
        if (mDisplay == 0) return;
        ResetScreenSaver(mDisplay);
        Flush(mDisplay);
    }

    public void Dispose()
    {
        mCaffeinate?.Kill();
        if (mDisplay != 0) Window.CloseDisplay(mDisplay);
    }

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint flags);

    [LibraryImport("libX11.so.6", EntryPoint = "XResetScreenSaver")]
    private static partial int ResetScreenSaver(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XFlush")]
    private static partial int Flush(nint display);
}
