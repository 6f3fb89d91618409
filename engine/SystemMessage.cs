using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Vorrelund.Engine;

/// <summary>A message box of the desktop, for when the game has no window of its own.</summary>
public static partial class SystemMessage
{
    private const uint ErrorSign = 0x10;        // MB_ICONERROR

    public static void Show(string title, string text)
    {
        if (OperatingSystem.IsWindows()) ShowBox(0, text, title, ErrorSign);
        else if (OperatingSystem.IsMacOS())
            Start("osascript", "-e", "on run {title, words}", "-e", "display alert title message words as critical", "-e", "end run", title, text);
        else if (!Start("zenity", "--error", "--no-markup", "--title", title, "--text", text) && !Start("kdialog", "--title", title, "--error", text))
        {
            if (Ascii.IsValid(text)) Start("xmessage", "-center", "-title", title, text);
        }
    }

    /// <summary>Starts a program that shows the box, also after the game has ended. False if the desktop has no such program.</summary>
    private static bool Start(string program, params string[] arguments)
    {
        try
        {
            Process.Start(program, arguments).Dispose();
            return true;
        }
        catch (Win32Exception) { return false; }
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowBox(nint owner, string text, string title, uint kind);
}
