namespace Vorrelund.Engine;

/// <summary>Widgets cache their sizes and positions under this counter. Any change of a widget counts it up, which invalidates all caches.</summary>
internal static class Layout
{
    public static long Now => Volatile.Read(ref Game.Current.LayoutChange);

    /// <summary>Templates are read in the background while the game goes on, so two may change something at once.</summary>
    public static void Changed() => Interlocked.Increment(ref Game.Current.LayoutChange);
}
