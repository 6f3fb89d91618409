using System.Runtime.InteropServices;

namespace Vorrelund;

/// <summary>
/// Flashes the game's title bar and its button in the task bar of Windows. On other systems there is no such window, and nothing happens.
/// </summary>
public static class FlashWinTool
{
    private const uint FLASHW_ALL = 3, FLASHW_TIMERNOFG = 12;

    [StructLayout(LayoutKind.Sequential)]
    private record struct FLASHWINFO(uint cbSize, nint hwnd, uint dwFlags, uint uCount, uint dwTimeout);

    private delegate bool WindowVisitor(nint window, nint data);

    /// <summary>Flashes at the system's rate, until the window comes to the front.</summary>
    public static void FlashWindow(nint window)
    {
        if (!OperatingSystem.IsWindows()) return;
        FlashWindowEx(new FLASHWINFO((uint)Marshal.SizeOf<FLASHWINFO>(), window, FLASHW_ALL | FLASHW_TIMERNOFG, uint.MaxValue, 0));
    }

    /// <summary>The first window of this process that has no parent; 0 if there is none.</summary>
    public static nint GetProcessWnd()
    {
        nint found = 0;
        if (OperatingSystem.IsWindows()) EnumWindows(KeepLooking, 0);
        return found;

        bool KeepLooking(nint window, nint data)
        {
            GetWindowThreadProcessId(window, out uint process);
            if (process == System.Environment.ProcessId && GetParent(window) == 0) found = window;
            return found == 0;
        }
    }

    [DllImport("user32.dll")]
    private static extern bool FlashWindowEx(in FLASHWINFO info);

    [DllImport("user32.dll")]
    private static extern bool EnumWindows(WindowVisitor visit, nint data);

    [DllImport("user32.dll")]
    private static extern nint GetParent(nint window);

    [DllImport("user32.dll")]
    private static extern uint GetWindowThreadProcessId(nint window, out uint process);
}
