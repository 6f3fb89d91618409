using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>
/// Chinese is typed with an input method. On Windows it keeps W A S D from the game, so it is on only while a text field has the keyboard.
/// </summary>
internal sealed partial class InputMethod
{
    private const uint TheUsualOne = 0x10;      // IACE_DEFAULT

    private bool? mOn;

    public unsafe void Switch(bool on)
    {
        if (mOn == on || !OperatingSystem.IsWindows()) return;
        mOn = on;
        Associate((nint)Raylib.GetWindowHandle(), 0, on ? TheUsualOne : 0);
    }

    [LibraryImport("imm32.dll", EntryPoint = "ImmAssociateContextEx")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool Associate(nint window, nint context, uint flags);
}
