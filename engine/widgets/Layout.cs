namespace Vorrelund.Engine;

/// Widgets know their sizes and places as of the last change of any widget of their game; the next change makes all of them look again.
internal static class Layout
{
    public static long Now => Volatile.Read(ref Game.Current.LayoutChange);

    /// Templates are read in the background while the game goes on, so two may change something at once.
    public static void Changed() => Interlocked.Increment(ref Game.Current.LayoutChange);
}
