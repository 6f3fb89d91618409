using System.Collections.Concurrent;
using System.Reflection;

namespace Vorrelund.Engine;

/// <summary>What a node does or shows. Hooks that a class does not override cost nothing.</summary>
public abstract class Component
{
    private static readonly ConcurrentDictionary<Type, Hooks> sNeeds = new();

    private bool mEnabled = true;
    private bool mAdded;

    protected Component() => Needs = sNeeds.GetOrAdd(GetType(), FindHooks);

    public Node Node { get; internal set; } = null!;

    public bool Enabled
    {
        get => mEnabled;
        set
        {
            if (mEnabled == value) return;
            mEnabled = value;
            if (Node != null) Settle();
            ShowAnew();
        }
    }

    /// <summary>Called once, when it first comes into the scene; the children of its node are there.</summary>
    protected virtual void OnAdded() { }
    protected virtual void Update(float dt) { }
    protected virtual void LateUpdate(float dt) { }
    protected virtual void FixedUpdate(float dt) { }

    /// <summary>Called when it or a node above it was switched off or destroyed.</summary>
    protected virtual void OnStopped() { }

    /// <summary>True while it is enabled and its node is active in the scene.</summary>
    internal bool Running { get; private set; }

    /// <summary>The engine's own parts join and leave their systems here.</summary>
    internal virtual void OnStarted() { }

    /// <summary>The node has another position, size, layer, opacity or parent. Moves are reported once until the position is read again.</summary>
    internal virtual void OnMoved() { }

    internal Hooks Needs { get; }

    /// <summary>Paints it in a window, before the children of its node; if it PaintsOver, also after them.</summary>
    internal virtual void Paint(Brush brush) { }
    internal virtual bool PaintsOver => false;
    internal virtual void PaintOver(Brush brush) { }

    /// <summary>Tells the canvas that a widget looks different. Without that it is not painted again.</summary>
    private protected void ShowAnew()
    {
        if (Node is { IsWidget: true }) Layout.Changed();
    }

    /// <summary>Sets the field of a property that changes how it looks.</summary>
    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        ShowAnew();
    }

    internal void Settle()
    {
        if (!mAdded && Node.InScene)
        {
            mAdded = true;
            try { OnAdded(); }
            catch (Exception error) { Log.Failed($"{GetType().Name}.OnAdded", error); }
        }
        bool running = mEnabled && Node.ActiveInScene;
        if (running == Running) return;
        Running = running;
        if (running)
        {
            OnStarted();
            return;
        }
        try { OnStopped(); }
        catch (Exception error) { Log.Failed($"{GetType().Name}.OnStopped", error); }
    }

    internal void RunHook(Hooks hook, float dt)
    {
        if (!Running) return;
        try
        {
            switch (hook)
            {
                case Hooks.Update: Update(dt); break;
                case Hooks.LateUpdate: LateUpdate(dt); break;
                default: FixedUpdate(dt); break;
            }
        }
        catch (Exception error) { Log.Failed($"{GetType().Name}.{hook}", error); }
    }

    // ---------- copies

    /// <summary>A new one with the same public fields. The engine's own parts copy themselves.</summary>
    internal virtual Component Copy()
    {
        var copy = (Component)Activator.CreateInstance(GetType())!;
        foreach (var field in PublicFields(GetType())) field.SetValue(copy, field.GetValue(this));
        copy.mEnabled = mEnabled;
        return copy;
    }

    /// <summary>A shallow copy for the engine's own components, which then renew whatever the two must not share.</summary>
    private protected T Same<T>() where T : Component
    {
        var copy = (T)MemberwiseClone();
        copy.Node = null!;
        copy.mAdded = copy.Running = false;
        return copy;
    }

    /// <summary>Redirects fields that pointed inside the copied tree to the same nodes and components of the copy.</summary>
    internal virtual void KeepReferences(Node original, Node copy)
    {
        foreach (var field in ReferencesOf(GetType()))
        {
            if (field.GetValue(this) is { } value) field.SetValue(this, InCopy(value, original, copy));
        }
    }

    private static object InCopy(object value, Node original, Node copy)
    {
        switch (value)
        {
            case Node node: return node.Twin(original, copy) ?? node;
            case Component { Node: not null } other when other.Node.Twin(original, copy) is { } twin:
                return twin.Components[other.Node.Components.IndexOf(other)];
            case Array all:
                var copies = (Array)all.Clone();
                for (int i = 0; i < all.Length; i++)
                    if (all.GetValue(i) is { } one) copies.SetValue(InCopy(one, original, copy), i);
                return copies;
            default: return value;
        }
    }

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> sFields = new();

    internal static FieldInfo[] PublicFields(Type type)
        => sFields.GetOrAdd(type, found => found.GetFields(BindingFlags.Public | BindingFlags.Instance));

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> sReferences = new();

    /// <summary>The public fields that can hold nodes or components.</summary>
    private static FieldInfo[] ReferencesOf(Type type) => sReferences.GetOrAdd(type, found => [.. PublicFields(found).Where(field =>
    {
        var kind = field.FieldType.GetElementType() ?? field.FieldType;
        return kind == typeof(Node) || kind.IsAssignableTo(typeof(Component));
    })]);

    private static Hooks FindHooks(Type type)
    {
        var hooks = Hooks.None;
        foreach (var hook in Enum.GetValues<Hooks>())
        {
            if (hook == Hooks.None) continue;
            var method = type.GetMethod(hook.ToString(), BindingFlags.NonPublic | BindingFlags.Instance, [typeof(float)]);
            if (method!.DeclaringType != typeof(Component)) hooks |= hook;
        }
        return hooks;
    }
}

[Flags]
internal enum Hooks { None, Update = 1, LateUpdate = 2, FixedUpdate = 4 }
