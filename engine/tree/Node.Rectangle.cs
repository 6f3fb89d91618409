using System.Numerics;

namespace Vorrelund.Engine;

// A node of a window is a rectangle: two anchors in its parent, a pivot, and what its size adds to the distance of the anchors. y points up.
public sealed partial class Node
{
    private bool mFills = true;
    private Vector2 mOffset, mExtra;
    private float mOpacity = 1;
    private (long When, float Span) mWide = (-1, 0), mTall = (-1, 0);
    private (long When, Matrix3x2 Matrix) mToCanvas = (-1, default);

    /// <summary>True if it belongs to a window, or hangs as a widget in the world.</summary>
    internal bool IsWidget { get; private set; }
    internal Vector2 AnchorMin { get; private set; }
    internal Vector2 AnchorMax { get; private set; } = Vector2.One;
    public Vector2 Pivot { get; private set; } = new(0.5f);

    /// <summary>The way from its anchor to its pivot.</summary>
    public Vector2 Offset
    {
        get => mOffset;
        set
        {
            if (Destroyed || mOffset == value) return;
            mOffset = value;
            Layout.Changed();
        }
    }

    public float X { get => mOffset.X; set => Offset = mOffset with { X = value }; }
    public float Y { get => mOffset.Y; set => Offset = mOffset with { Y = value }; }

    /// <summary>0 to 1; at 0 it is hidden and takes no pointer, but lives on.</summary>
    public float Opacity
    {
        get => mOpacity;
        set
        {
            if (Destroyed || mOpacity == value) return;
            mOpacity = value;
            if (IsWidget) Layout.Changed();
            else NotifyAllBelow();
        }
    }

    /// <summary>Its own opacity times that of all above it.</summary>
    internal float OpacityInScene
    {
        get
        {
            float opacity = 1;
            for (var node = this; node != null; node = node.mParent) opacity *= node.mOpacity;
            return opacity;
        }
    }

    /// <summary>The highest node, here or above, that is not fully seen: all below it fades as one thing.</summary>
    internal Node? FadingRoot
    {
        get
        {
            Node? found = null;
            for (var node = this; node != null; node = node.mParent)
                if (node.mOpacity < 1) found = node;
            return found;
        }
    }

    public Vector2 Size
    {
        get => new(Span(0), Span(1));
        set => (Width, Height) = (value.X, value.Y);
    }

    public float Width { get => Span(0); set => Resize(0, value); }
    public float Height { get => Span(1); set => Resize(1, value); }

    /// <summary>The width (0) or the height (1), right at once: nothing waits for a layout pass.</summary>
    private float Span(int axis)
    {
        ref var known = ref axis == 0 ? ref mWide : ref mTall;
        long now = Layout.Now;
        if (known.When != now) known = (now, Measure(axis));
        return known.Span;
    }

    private float Measure(int axis)
    {
        if (Find<Hug>() is { } hug && hug.Along(axis)) return hug.Measure(axis);
        return FromParent(axis) + mExtra[axis];
    }

    /// <summary>The part of its size that comes from its parent's: the distance between its anchors.</summary>
    private float FromParent(int axis)
    {
        float share = AnchorMax[axis] - AnchorMin[axis];
        return share == 0 || mParent == null ? 0 : mParent.Span(axis) * share;
    }

    /// <summary>True if its size follows from its parent's along this axis.</summary>
    internal bool Stretches(int axis) => AnchorMin[axis] != AnchorMax[axis];

    private void Resize(int axis, float value)
    {
        if (Destroyed) return;
        if (mFills)
        {
            var size = Size;
            (mFills, mExtra, AnchorMin, AnchorMax) = (false, size, new Vector2(0.5f), new Vector2(0.5f));
        }
        float extra = value - FromParent(axis);
        if (mExtra[axis] == extra) return;
        mExtra[axis] = extra;
        Layout.Changed();
    }

    internal void Place(Vector2 anchorMin, Vector2 anchorMax, Vector2 pivot, Vector2 offset, Vector2 extra)
    {
        mFills = false;
        (AnchorMin, AnchorMax, Pivot, mOffset, mExtra) = (anchorMin, anchorMax, pivot, offset, extra);
        Layout.Changed();
    }

    internal void BecomeWidget()
    {
        IsWidget = true;
        foreach (var child in mChildren) child.BecomeWidget();
    }

    private void CopyRectangle(Node copy)
    {
        copy.IsWidget = IsWidget;
        copy.mFills = mFills;
        copy.AnchorMin = AnchorMin;
        copy.AnchorMax = AnchorMax;
        copy.Pivot = Pivot;
        copy.mOffset = mOffset;
        copy.mExtra = mExtra;
        copy.mOpacity = mOpacity;
        copy.TakesPointer = TakesPointer;
        copy.TakesMouse = TakesMouse;
    }

    // ---------- on the screen, in canvas units from the lower left corner

    /// <summary>The matrix from the rectangle, whose lower left corner is (0, 0), to the canvas.</summary>
    internal Matrix3x2 ToCanvas
    {
        get
        {
            if (mIsRoot) return Matrix3x2.Identity;
            long now = Layout.Now;
            if (mToCanvas.When == now) return mToCanvas.Matrix;

            var (size, parent) = (Size, mParent is { IsWidget: true } ? mParent : null);
            var position = mOffset;
            if (parent != null)
            {
                position += parent.Size * (AnchorMin + (AnchorMax - AnchorMin) * Pivot);
                parent.Find<Stack>()?.Place(this, size, ref position);
            }
            var own = Matrix3x2.CreateTranslation(-Pivot * size) * Matrix3x2.CreateScale(Scale.X, Scale.Y);
            if (!LocalRotation.IsIdentity) own *= Matrix3x2.CreateRotation(LocalRotation.Angles.Z * MathF.PI / 180);
            own.Translation += position;
            if (parent != null) own *= parent.ToCanvas;
            else if (mParent != null) own.Translation += Scene.Camera.ToScreen(mParent.Position);

            // Under a node of the world it is computed each time: a camera moves without changing the layout.
            bool lasts = mParent == null || parent != null && (parent.mIsRoot || parent.mToCanvas.When == now);
            if (lasts) mToCanvas = (now, own);
            return own;
        }
    }

    /// <summary>Where the stack of its parent puts it.</summary>
    internal float PositionInStack { get; set; }

    /// <summary>A point of the canvas, from this rectangle's lower left corner; no number if that cannot be told.</summary>
    internal Vector2 FromCanvas(Vector2 point)
        => Matrix3x2.Invert(ToCanvas, out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);

    /// <summary>Where its pivot is on the screen, whatever it hangs under.</summary>
    public Vector2 ScreenPosition
    {
        get => IsWidget ? Vector2.Transform(Pivot * Size, ToCanvas) : Scene.Camera.ToScreen(Position);
        set
        {
            if (!IsWidget || !Matrix3x2.Invert(mParent is { IsWidget: true } ? mParent.ToCanvas : Matrix3x2.Identity, out var inverse)) return;
            Offset += Vector2.Transform(value, inverse) - Vector2.Transform(ScreenPosition, inverse);
        }
    }

    private (Vector2 From, Vector2 To) ScreenRectangle
    {
        get
        {
            var (matrix, size) = (ToCanvas, Size);
            Vector2 a = Vector2.Transform(default, matrix), b = Vector2.Transform(size, matrix);
            Vector2 c = Vector2.Transform(size with { X = 0 }, matrix), d = Vector2.Transform(size with { Y = 0 }, matrix);
            return (Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        }
    }
}
