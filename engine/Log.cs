namespace Vorrelund.Engine;

/// Lines for developers, on the console. May be called from any thread.
public static class Log
{
    /// What servers send can go wrong in more ways than anybody reads.
    private const int MostOnce = 1000;

    private static readonly Lock sLock = new();
    private static LogLines sOutside = new();

    public static void Info(string text) => Write(text, problem: false);
    public static void Warning(string text) => Write("warning: " + text, problem: true);
    public static void Error(string text) => Write("error: " + text, problem: true);

    /// A problem that would come back every frame is told the first time only.
    public static void Once(string text)
    {
        lock (sLock)
            if (Lines.Told.Count >= MostOnce || !Lines.Told.Add(text)) return;
        Write("warning: " + text, problem: true);
    }

    /// All warnings and errors of this game so far. A test expects none.
    public static IReadOnlyList<string> Problems
    {
        get { lock (sLock) return [.. Lines.Problems]; }
    }

    /// An exception that ended one hook, listener or routine and nothing else. It is told once for each place in the code.
    public static void Failed(string where, Exception error)
    {
        string text = $"error: {where} failed: {error}";
        lock (sLock)
            if (!Lines.Told.Add(text)) return;
        Write(text, problem: true);
    }

    private static LogLines Lines => Game.Entered?.Single<LogLines>() ?? sOutside;

    private static void Write(string text, bool problem)
    {
        lock (sLock)
        {
            if (problem) Lines.Problems.Add(text);
            (problem ? Console.Error : Console.Out).WriteLine(text);
        }
    }
}

internal sealed class LogLines
{
    public readonly List<string> Problems = [];
    public readonly HashSet<string> Told = [];
}
