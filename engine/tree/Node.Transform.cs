using System.Numerics;

namespace Vorrelund.Engine;

// The transform of a node in the world.
public sealed partial class Node
{
    private Vector3 mPosition, mScale = Vector3.One;
    private Quaternion mRotation = Quaternion.Identity;

    // What follows from its own values and those of all above it; right while mTransformKnown.
    private Matrix4x4 mWorld;
    private Quaternion mWorldRotation;
    private Vector3 mWorldScale;
    private uint mWorldLayer;
    private bool mTransformKnown;

    public Vector3 LocalPosition
    {
        get => mPosition;
        set { if (!Destroyed && mPosition != value) { mPosition = value; InvalidateTransform(); } }
    }

    public Quaternion LocalRotation
    {
        get => mRotation;
        set { if (!Destroyed && mRotation != value) { mRotation = value; InvalidateTransform(); } }
    }

    public Vector3 Scale
    {
        get => mScale;
        set { if (!Destroyed && mScale != value) { mScale = value; InvalidateTransform(); } }
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = mParent == null ? value : mParent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get { FindPlace(); return mWorldRotation; }
        set => LocalRotation = mParent == null ? value : Quaternion.Conjugate(mParent.Rotation) * value;
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, World);
    public Vector3 ToLocal(Vector3 point) => Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(point, inverse) : default;

    /// <summary>The matrix from its own space into the world's.</summary>
    internal Matrix4x4 World
    {
        get
        {
            FindPlace();
            return mWorld;
        }
    }

    private void FindPlace()
    {
        if (mTransformKnown) return;
        mTransformKnown = true;
        mWorld = Matrix4x4.Placing(mPosition, mRotation, mScale);
        (mWorldRotation, mWorldScale, mWorldLayer) = (mRotation, mScale, mLayer ?? 1);
        if (mParent == null) return;
        mParent.FindPlace();
        mWorld *= mParent.mWorld;
        mWorldRotation = mParent.mWorldRotation * mRotation;
        mWorldScale *= mParent.mWorldScale;
        mWorldLayer = mLayer ?? mParent.mWorldLayer;
    }

    /// <summary>Its scale in the world, as far as one can tell it under rotated parents.</summary>
    internal Vector3 WorldScale
    {
        get { FindPlace(); return mWorldScale; }
        set => Scale = mParent == null ? value : value / mParent.WorldScale;
    }

    /// <summary>Invalidates the cached world matrix. If it is invalid already, so are all below, and nobody is notified twice.</summary>
    private void InvalidateTransform()
    {
        if (IsWidget) Layout.Changed();
        if (!mTransformKnown) return;
        mTransformKnown = false;
        foreach (var component in mComponents) component.OnMoved();
        foreach (var child in mChildren) child.InvalidateTransform();
    }

    /// <summary>
    /// The same for another opacity or parent, but it does not stop at an invalid matrix: hidden meshes never read theirs,
    /// and must be told when they are seen again.
    /// </summary>
    private void NotifyAllBelow()
    {
        mTransformKnown = false;
        foreach (var component in mComponents) component.OnMoved();
        foreach (var child in mChildren) child.NotifyAllBelow();
    }

    private void CopyTransform(Node copy)
    {
        (copy.mPosition, copy.mRotation, copy.mScale) = (mPosition, mRotation, mScale);
        CopyRectangle(copy);
    }

    /// <summary>The box around all meshes below it; in a window its rectangle on the screen.</summary>
    public Box Bounds
    {
        get
        {
            if (IsWidget)
            {
                var (from, to) = ScreenRectangle;
                return new Box(new Vector3(from, 0), new Vector3(to, 0));
            }
            Box? all = null;
            foreach (var mesh in All<Mesh>()) all = all is { } box ? box.Around(mesh.Bounds) : mesh.Bounds;
            return all ?? new Box(Position, Position);
        }
    }
}
