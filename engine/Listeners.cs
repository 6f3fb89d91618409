namespace Vorrelund.Engine;

/// <summary>Calls an event's listeners one by one. An exception in one is logged, and the others are still called.</summary>
internal static class Listeners
{
    public static void Raise(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception error) { Log.Failed(Name(listener), error); }
        }
    }

    public static void Raise<T>(this Action<T>? listeners, T news)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(news); }
            catch (Exception error) { Log.Failed(Name(listener), error); }
        }
    }

    private static string Name(Delegate listener) => $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}";
}
