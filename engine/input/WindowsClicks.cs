using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>Clicks on Windows: a hook sees each message of the mouse on its way to the thread's windows.</summary>
internal sealed unsafe partial class WindowsClicks : QuickClicks
{
    private const int MouseHook = 7, LeftButtonDown = 0x0201;       // WH_MOUSE, WM_LBUTTONDOWN

    [ThreadStatic] private static bool sPressed;

    public WindowsClicks() => SetWindowsHook(MouseHook, &Hear, 0, GetCurrentThreadId());

    public override bool AnyPress()
    {
        bool pressed = sPressed;
        sPressed = false;
        return pressed;
    }

    [UnmanagedCallersOnly]
    private static nint Hear(int code, nint message, nint details)
    {
        if (code == 0 && message == LeftButtonDown) sPressed = true;
        return CallNextHook(0, code, message, details);
    }

    [LibraryImport("user32.dll", EntryPoint = "SetWindowsHookExW")]
    private static partial nint SetWindowsHook(int kind, delegate* unmanaged<int, nint, nint, nint> hook, nint module, uint thread);

    [LibraryImport("user32.dll", EntryPoint = "CallNextHookEx")]
    private static partial nint CallNextHook(nint hook, int code, nint message, nint details);

    [LibraryImport("kernel32.dll")]
    private static partial uint GetCurrentThreadId();
}
