using System.Reflection;

namespace Vorrelund.Engine;

/// <summary>Lines for developers, on the console and in a file. May be called from any thread.</summary>
public static class Log
{
    /// <summary>The limit for different lines of Once, so that a server that sends nonsense cannot flood the log.</summary>
    private const int MostOnce = 1000;

    /// <summary>A file of this size makes way for a new one.</summary>
    private const long LargestFile = 1 << 20;

    private static readonly Lock sLock = new();
    private static readonly LogLines sOutside = new();
    private static string? sFile;

    /// <summary>From now on all lines of the process also go to a file named after the program, and so does the exception that ends it.</summary>
    internal static void AlsoToFile(string folder, Assembly program)
    {
        lock (sLock)
        {
            if (sFile == null) AppDomain.CurrentDomain.UnhandledException += (_, crash) => Append($"crash: {crash.ExceptionObject}");
            sFile = Path.Combine(folder, program.GetName().Name + ".log");
            Append("started");
        }
    }

    public static void Info(string text) => Write(text, problem: false);
    public static void Warning(string text) => Write("warning: " + text, problem: true);
    public static void Error(string text) => Write("error: " + text, problem: true);

    /// <summary>A problem that would come back every frame is logged the first time only.</summary>
    public static void Once(string text)
    {
        lock (sLock)
            if (Lines.Reported.Count >= MostOnce || !Lines.Reported.Add(text)) return;
        Write("warning: " + text, problem: true);
    }

    /// <summary>All warnings and errors of this game so far. A test expects none.</summary>
    public static IReadOnlyList<string> Problems
    {
        get { lock (sLock) return [.. Lines.Problems]; }
    }

    /// <summary>An exception that ended one hook, listener or routine and nothing else. It is logged once for each place in the code.</summary>
    public static void Failed(string where, Exception error)
    {
        string text = $"error: {where} failed: {error}";
        lock (sLock)
            if (!Lines.Reported.Add(text)) return;
        Write(text, problem: true);
    }

    private static LogLines Lines => Game.Entered?.Single<LogLines>() ?? sOutside;

    private static void Write(string text, bool problem)
    {
        lock (sLock)
        {
            if (problem) Lines.Problems.Add(text);
            Print(text, problem);
            Append(text);
        }
    }

    /// <summary>Ignores failures: the terminal may be closed, or the disk full that the output is sent to.</summary>
    private static void Print(string text, bool problem)
    {
        try { (problem ? Console.Error : Console.Out).WriteLine(text); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }

    /// <summary>Opens the file for each line, since several games may share it.</summary>
    private static void Append(string text)
    {
        lock (sLock)
        {
            if (sFile == null) return;
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(sFile)!);
                if (new FileInfo(sFile) is { Exists: true, Length: > LargestFile }) File.Move(sFile, sFile + ".old", overwrite: true);
                using var file = new StreamWriter(new FileStream(sFile, FileMode.Append, FileAccess.Write, FileShare.ReadWrite));
                file.WriteLine(FormattableString.Invariant($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {text}"));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                if (sOutside.Reported.Add(sFile)) Print($"warning: The log cannot be written: {error.Message}", problem: true);
            }
        }
    }
}

internal sealed class LogLines
{
    public readonly List<string> Problems = [];
    public readonly HashSet<string> Reported = [];
}
