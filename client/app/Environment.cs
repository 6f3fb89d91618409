using System.ComponentModel;
using System.Diagnostics;

namespace Vorrelund;

/// <summary>
/// What the game was started with, and the way to web pages. A channel's launcher hands over one line such as "channel:corvi,uid=7&amp;time=0".
/// </summary>
public class Environment
{
    public static Environment Instance => Game.Current.Single<Environment>();

    private readonly Dictionary<string, string> mArguments = [];

    // ---------- launch arguments

    /// <summary>Reads the command line. Only the first call counts.</summary>
    public void ReadArguments()
    {
        var line = System.Environment.GetCommandLineArgs();
        if (line.Length >= 2) SetArguments(line[1]);
    }

    /// <summary>Replaces all arguments. A field that is no pair is left out.</summary>
    public void SetArguments(string arguments)
    {
        mArguments.Clear();
        foreach (var field in arguments.Split(',', '&'))
        {
            var pair = field.Split([':', '='], StringSplitOptions.TrimEntries);
            if (pair is [{ Length: > 0 } key, { Length: > 0 } value]) mArguments[key] = value;
        }
    }

    public void ClearArguments() => mArguments.Clear();
    public int GetNumArguments() => mArguments.Count;

    /// <summary>"" if it was not given.</summary>
    public string GetArgument(string key) => mArguments.GetValueOrDefault(key, "");

    // ---------- web pages

    /// <summary>
    /// Puts values into the places {0}, {1} ... of an address. They may come from outside, so none can add to the address or change it.
    /// </summary>
    public static string FillAddress(string address, params string[] values)
        => string.Format(address, [.. values.Select(Uri.EscapeDataString)]);

    public void OpenWindow(string url) => Start(new ProcessStartInfo(url) { UseShellExecute = true });

    /// <summary>Opens an address in the game's own program for web pages.</summary>
    public void OpenWindowInPanecraft(string url) => Start(new ProcessStartInfo(Defines.PANECRAFT_PATH, [url]));

    private static void Start(ProcessStartInfo program)
    {
        try { Process.Start(program)?.Dispose(); }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            // An address can name the account after its question mark, and the error's own message repeats the address.
            var reason = error is Win32Exception failed ? new Win32Exception(failed.NativeErrorCode).Message : error.GetType().Name;
            Log.Warning($"{program.FileName.Split('?')[0]} cannot be opened: {reason}");
        }
    }
}
