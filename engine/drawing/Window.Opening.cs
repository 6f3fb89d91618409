using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Raylib_cs;

namespace Vorrelund.Engine;

// What a machine must have for a window.
internal sealed partial class Window
{
    /// <summary>GLFW's errors when there is no OpenGL, when it is too old, and when it cannot draw in such a window.</summary>
    private static readonly string[] sNoOpenGL = ["Error: 65542", "Error: 65543", "Error: 65545"];

    /// <summary>Opens the window. Null if the machine lacks something for it, which is logged in one line.</summary>
    public static Window? Open(string title, int width, int height)
    {
        nint display = 0;
        if (OperatingSystem.IsLinux())
        {
            display = FindDisplay();
            if (display == 0)
            {
                Log.Error("There is no display to open a window on. A virtual one: apt-get install xvfb xauth, then start the game with xvfb-run -a");
                return null;
            }
            if (!QueryExtension(display, "GLX", out _, out _, out _))
            {
                CloseDisplay(display);
                Log.Error("The display cannot draw with OpenGL, which the game needs. On Debian its driver for all machines is in libgl1-mesa-dri");
                Game.Current.Report(Lack.OpenGL);
                return null;
            }
        }
        // The connection stays open: a virtual display restarts when its last client leaves, and takes no other meanwhile.
        try { return new Window(title, width, height, display); }
        catch (Exception error) when (error.GetBaseException() is DllNotFoundException missing)
        {
            var name = NameOf(missing);
            Log.Error($"The game needs the library {name}, which is not installed");
            Game.Current.Report(Lack.Library, name);
            return null;
        }
    }

    /// <summary>The missing library. Linux names the file that was not found, also when another library needs it.</summary>
    private static string NameOf(DllNotFoundException missing)
    {
        var file = Regex.Match(missing.Message, @"[\w.+-]+\.so[\w.]*");
        return file.Success ? file.Value : missing.Message;
    }

    /// <summary>Gets raylib's messages while it opens the window. Without OpenGL 3.3 it would crash next.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Hear(int level, sbyte* format, sbyte* values)
    {
        var text = Logging.GetLogMessage((nint)format, (nint)values);
        if (!sNoOpenGL.Any(text.Contains))
        {
            Log.Info(text);
            return;
        }
        Log.Error($"The game needs a graphics driver with OpenGL 3.3. {text}");
        Game.Current.Report(Lack.OpenGL);
        Environment.Exit(1);
    }

    /// <summary>The X display; 0 if there is none. Raylib would then end the whole program, so it must not try.</summary>
    private static nint FindDisplay()
    {
        try { return OpenDisplay(null); }
        catch (DllNotFoundException) { return 0; }      // a machine without X
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    internal static partial nint OpenDisplay(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XQueryExtension", StringMarshalling = StringMarshalling.Utf8)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool QueryExtension(nint display, string name, out int major, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    internal static partial int CloseDisplay(nint display);
}
