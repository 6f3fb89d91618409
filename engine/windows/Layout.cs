namespace Vorrelund.Engine;

/// Widgets know their sizes and places as of the last change of any widget; the next change makes all of them look again.
/// One stamp serves all games: a change in another one costs a second look and nothing else.
internal static class Layout
{
    private static long sChange;

    public static long Now => Volatile.Read(ref sChange);
    public static void Changed() => Interlocked.Increment(ref sChange);
}
