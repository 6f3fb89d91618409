using System.Diagnostics.CodeAnalysis;

namespace Vorrelund.Engine;

/// <summary>
/// A named point in the world or rectangle in a window, with components and all that hangs below it.
/// Without a parent it is not part of the scene: a template, or a spare copy in a pool.
/// </summary>
public sealed partial class Node
{
    private readonly List<Node> mChildren = [];
    private Node[]? mChildrenNow = [];
    private Component[] mComponents = [];
    private Node? mParent;
    private bool mActive = true;
    private uint? mLayer;
    private bool mIsRoot;

    /// <summary>A widget that code makes fills its parent until it gets a size.</summary>
    public Node(string name, Node? parent)
    {
        Name = name;
        if (parent != null) Parent = parent;
    }

    public string Name { get; set; }
    public bool Destroyed { get; private set; }

    /// <summary>Under a new parent it keeps its placement relative to the parent.</summary>
    public Node? Parent
    {
        get => mParent;
        set
        {
            if (Destroyed || value == mParent) return;
            if (value is { Destroyed: true }) value = null;
            for (var above = value; above != null; above = above.mParent)
                if (above == this) throw new InvalidOperationException($"{Name} cannot hang below itself");

            Leave();
            mParent = value;
            if (value != null)
            {
                value.mChildren.Add(this);
                value.mChildrenNow = null;
                if (value.IsWidget) BecomeWidget();
                value.Need(mNeeds);
            }
            if (IsWidget) InvalidateTransform();
            else NotifyAllBelow();
            UpdateInScene();
        }
    }

    /// <summary>Hangs it under a new parent without moving it in the world.</summary>
    public void AttachInPlace(Node parent)
    {
        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        Parent = parent;
        (Position, Rotation, WorldScale) = (position, rotation, scale);
    }

    /// <summary>The children as they are now: the tree may change while you walk them.</summary>
    public Node[] Children => mChildrenNow ??= [.. mChildren];

    /// <summary>Its place among its siblings; in windows later ones are drawn over earlier ones.</summary>
    public int Index
    {
        get => mParent?.mChildren.IndexOf(this) ?? 0;
        set
        {
            if (mParent == null) return;
            mParent.mChildren.Remove(this);
            mParent.mChildren.Insert(Math.Clamp(value, 0, mParent.mChildren.Count), this);
            mParent.mChildrenNow = null;
            if (IsWidget) Layout.Changed();
        }
    }

    public void ToFront() => Index = int.MaxValue;

    /// <summary>Its own switch; ActiveInScene also asks all above it.</summary>
    public bool Active
    {
        get => mActive;
        set
        {
            if (mActive == value || Destroyed) return;
            mActive = value;
            if (IsWidget) Layout.Changed();
            UpdateInScene();
        }
    }

    public bool ActiveInScene { get; private set; }

    /// <summary>A bit that the game names, for the masks of cameras, lights and rays; its parent's unless set.</summary>
    public uint Layer
    {
        get { FindPlace(); return mWorldLayer; }
        set
        {
            if (Destroyed) return;
            mLayer = value;
            InvalidateTransform();
        }
    }

    // ---------- finding

    /// <summary>A child that must be there: if it is missing, that is logged once and an idle stand-in takes its place.</summary>
    public Node Get(string path)
    {
        if (Find(path) is { } found) return found;
        Log.Once($"{PathFromRoot} has no child \"{path}\"");
        return new Node(path, null);
    }

    public T Get<T>(string path = "") where T : Component
    {
        var node = path == "" ? this : Get(path);
        if (node.Find<T>() is { } found) return found;
        if (path == "" || Find(path) != null) Log.Once($"{node.PathFromRoot} has no {typeof(T).Name}");
        return StandIn<T>();
    }

    /// <summary>The child at a path such as "Panel/Title"; "" is the node itself.</summary>
    public Node? Find(string path)
    {
        var node = this;
        var rest = path.AsSpan();
        while (rest.Length > 0 && node != null)
        {
            int slash = rest.IndexOf('/');
            var name = slash < 0 ? rest : rest[..slash];
            rest = slash < 0 ? default : rest[(slash + 1)..];
            node = node.ChildNamed(name);
        }
        return node;
    }

    public T? Find<T>(string path = "") where T : Component
    {
        var node = path == "" ? this : Find(path);
        if (node == null) return null;
        foreach (var component in node.mComponents)
            if (component is T found) return found;
        return null;
    }

    /// <summary>
    /// Finds a node by its name, here or at any depth, upper and lower case alike. A figure's own bones come before whatever hangs on them.
    /// </summary>
    public Node? Search(string name)
    {
        if (Name.Equals(name, StringComparison.OrdinalIgnoreCase)) return this;
        if (Find<Bones>() is { } bones && bones.Find(name) is { } bone) return bones.NodeAt(bone);
        foreach (var child in mChildren)
            if (child.Search(name) is { } found) return found;
        return null;
    }

    /// <summary>Here and below, inactive ones too, parents first.</summary>
    public T[] All<T>() where T : Component
    {
        var found = new List<T>();
        Collect(found);
        return [.. found];
    }

    /// <summary>The nearest component of this type, here or above.</summary>
    public T? Above<T>() where T : Component
    {
        for (var node = this; node != null; node = node.mParent)
            if (node.Find<T>() is { } found) return found;
        return null;
    }

    private void Collect<T>(List<T> found) where T : Component
    {
        foreach (var component in mComponents)
            if (component is T wanted) found.Add(wanted);
        foreach (var child in mChildren) child.Collect(found);
    }

    private Node? ChildNamed(ReadOnlySpan<char> name)
    {
        foreach (var child in mChildren)
            if (name.SequenceEqual(child.Name)) return child;
        return null;
    }

    [UnconditionalSuppressMessage("Trimming", "IL2091", Justification = "The game is never trimmed.")]
    private static T StandIn<T>() where T : Component
    {
        var kind = typeof(T) == typeof(Drawable) ? typeof(Image) : typeof(T);
        return new Node(kind.Name, null).Add((T)Activator.CreateInstance(kind, nonPublic: true)!);
    }

    private string PathFromRoot => mParent == null || mParent.mIsRoot ? Name : $"{mParent.PathFromRoot}/{Name}";

    // ---------- components, copies, the end

    internal ReadOnlySpan<Component> Components => mComponents;

    public T Add<T>(T component) where T : Component
    {
        if (Destroyed) return component;
        component.Node = this;
        mComponents = [.. mComponents, component];
        Need(component.Needs);
        component.Settle();
        if (IsWidget) Layout.Changed();
        return component;
    }

    /// <summary>Stops a component and removes it.</summary>
    public void Remove(Component component)
    {
        component.Enabled = false;
        mComponents = Array.FindAll(mComponents, other => other != component);
    }

    /// <summary>A copy with all below, without listeners; fields that pointed inside still do.</summary>
    public Node Copy(Node? parent)
    {
        var copy = CopyTree();
        copy.KeepReferences(this, copy);
        copy.Parent = parent;
        return copy;
    }

    private Node CopyTree()
    {
        var copy = new Node(Name, null) { mActive = mActive, mLayer = mLayer, mNeeds = mNeeds };
        CopyTransform(copy);
        if (mComponents.Length > 0)
        {
            copy.mComponents = new Component[mComponents.Length];
            for (int i = 0; i < mComponents.Length; i++)
            {
                copy.mComponents[i] = mComponents[i].Copy();
                copy.mComponents[i].Node = copy;
            }
        }
        copy.mChildren.EnsureCapacity(mChildren.Count);
        copy.mChildrenNow = null;
        foreach (var child in mChildren)
        {
            var below = child.CopyTree();
            below.mParent = copy;
            copy.mChildren.Add(below);
        }
        return copy;
    }

    private void KeepReferences(Node original, Node copy)
    {
        foreach (var component in mComponents) component.KeepReferences(original, copy);
        foreach (var child in mChildren) child.KeepReferences(original, copy);
    }

    /// <summary>The node at the same place of a copied tree, or null if this one stands outside the original.</summary>
    internal Node? Twin(Node original, Node copy)
    {
        if (this == original) return copy;
        return mParent?.Twin(original, copy)?.mChildren[Index];
    }

    /// <summary>Removes it with all below. At the end of the call it is no longer drawn, hit, found or updated.</summary>
    public void Destroy()
    {
        if (Destroyed || mIsRoot) return;
        FindPlace();        // old references go on reading its last position
        Leave();
        mParent = null;
        Destroyed = true;       // before any hook could hang it up again
        UpdateInScene();
        End();
    }

    public void DestroyAfter(float seconds) => Scene.World.Run(Wait(seconds));

    public void DestroyChildren()
    {
        foreach (var child in Children) child.Destroy();
    }

    private IEnumerable<float> Wait(float seconds)
    {
        yield return seconds;
        Destroy();
    }

    private void End()
    {
        Destroyed = true;
        foreach (var child in mChildren) child.End();
    }

    private void Leave()
    {
        if (mParent == null) return;
        mParent.mChildren.Remove(this);
        mParent.mChildrenNow = null;
        if (IsWidget) Layout.Changed();
    }

    // ---------- entering and leaving the scene

    /// <summary>For the world and the canvas, which are in the scene without a parent.</summary>
    internal static Node Root(string name, bool widget)
    {
        var root = new Node(name, null) { mIsRoot = true, ActiveInScene = true, InScene = true };
        if (widget) root.BecomeWidget();
        return root;
    }

    /// <summary>Notifies all below when this node enters or leaves the scene, or is switched on or off.</summary>
    private void UpdateInScene()
    {
        if (IsWidget && mParent is { IsWidget: false, InScene: true }) Game.Current.Single<WorldWidgets>().Add(this);
        bool active = mActive && (mParent?.ActiveInScene ?? mIsRoot);
        bool inScene = mIsRoot || mParent is { InScene: true };
        if (active == ActiveInScene && inScene == InScene) return;
        (ActiveInScene, InScene) = (active, inScene);
        if (!active) EndRoutines();

        // Children first, so that a component finds them ready.
        foreach (var child in Children) child.UpdateInScene();
        foreach (var component in mComponents) component.Settle();
    }

    /// <summary>Below the world or the canvas, active or not.</summary>
    internal bool InScene { get; private set; }

    // ---------- frames: only branches that hold, or held, a component with such a hook are walked

    private Hooks mNeeds;

    private void Need(Hooks hooks)
    {
        for (var node = this; node != null && (node.mNeeds | hooks) != node.mNeeds; node = node.mParent) node.mNeeds |= hooks;
    }

    internal void RunHook(Hooks hook, float dt)
    {
        if (!ActiveInScene || (mNeeds & hook) == 0) return;
        foreach (var component in mComponents)
            if ((component.Needs & hook) != 0) component.RunHook(hook, dt);
        foreach (var child in Children)
            if (child.mParent == this) child.RunHook(hook, dt);
    }
}
