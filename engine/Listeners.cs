namespace Vorrelund.Engine;

/// Calls those who listen to an event. What one of them throws is logged and keeps no other from hearing.
internal static class Listeners
{
    public static void Tell(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception error) { Log.Failed(Name(listener), error); }
        }
    }

    public static void Tell<T>(this Action<T>? listeners, T news)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(news); }
            catch (Exception error) { Log.Failed(Name(listener), error); }
        }
    }

    private static string Name(Delegate listener) => $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}";
}
