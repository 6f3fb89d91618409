using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>
/// Chinese is typed with an input method. It would keep W A S D from the game, or spell words of them, so it is on only while a text field has
/// the keyboard.
/// </summary>
internal sealed partial class InputMethod
{
    private const uint TheUsualOne = 0x10;      // IACE_DEFAULT

    private bool? mOn;
    private LinuxTyping? mLinux;

    public unsafe void Switch(bool on)
    {
        if (mOn == on) return;
        mOn = on;
        if (OperatingSystem.IsWindows()) Associate((nint)Raylib.GetWindowHandle(), 0, on ? TheUsualOne : 0);
        if (!OperatingSystem.IsLinux()) return;
        if (on) mLinux ??= LinuxTyping.Connect();
        mLinux?.Switch(on);
    }

    /// <summary>Tells what was typed. False if the window has to tell it.</summary>
    public bool Read(Action<string> write, Action<Key, bool, bool> strike)
    {
        mLinux?.Read(write, strike);
        return mLinux is { IsOn: true };
    }

    [LibraryImport("imm32.dll", EntryPoint = "ImmAssociateContextEx")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool Associate(nint window, nint context, uint flags);
}
