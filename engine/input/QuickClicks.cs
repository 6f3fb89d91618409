namespace Vorrelund.Engine;

/// <summary>
/// The window's library forgets a click that begins and ends between two frames: a tap on a touchpad, on a machine that draws slowly.
/// Each system has its own way to hear of it.
/// </summary>
internal abstract class QuickClicks
{
    /// <summary>The system's way for the window of this thread. Null where the clicks come from the window alone.</summary>
    public static QuickClicks? Open()
    {
        if (OperatingSystem.IsWindows()) return new WindowsClicks();
        if (OperatingSystem.IsMacOS()) return new MacClicks();
        return LinuxClicks.Connect();
    }

    /// <summary>Was the left button pressed since this was asked last?</summary>
    public abstract bool AnyPress();
}
