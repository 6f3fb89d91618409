using System.Numerics;

namespace Vorrelund.Engine;

// What a node hears of mouse and fingers.
public sealed partial class Node
{
    /// <summary>Off: neither it nor anything below takes a pointer.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Off: the mouse passes through it, but not through what it holds. Fingers still meet it.</summary>
    public bool TakesMouse { get; set; } = true;

    public event Action<Pointer>? HoverStarted, HoverEnded;
    public event Action<Pointer>? Pressed, Released, Clicked;
    public event Action<Pointer>? DragStarted, Dragged, DragEnded, Dropped;

    internal Action<Pointer>? Listener(PointerEvent kind) => kind switch
    {
        PointerEvent.HoverStarted => HoverStarted,
        PointerEvent.HoverEnded => HoverEnded,
        PointerEvent.Pressed => Pressed,
        PointerEvent.Released => Released,
        PointerEvent.Clicked => Clicked,
        PointerEvent.DragStarted => DragStarted,
        PointerEvent.Dragged => Dragged,
        PointerEvent.DragEnded => DragEnded,
        _ => Dropped,
    };

    /// <summary>A node that listens to the end of a press or a drag takes it from its start.</summary>
    internal bool Takes(PointerEvent kind) => kind switch
    {
        PointerEvent.Pressed => (Pressed ?? Released) != null,
        PointerEvent.DragStarted or PointerEvent.Dragged => (DragStarted ?? Dragged ?? DragEnded) != null,
        _ => Listener(kind) != null,
    };

    private bool Listens => (HoverStarted ?? HoverEnded ?? Pressed ?? Released ?? Clicked ?? DragStarted ?? Dragged ?? DragEnded ?? Dropped) != null;

    internal bool IsBelow(Node above) => this == above || mParent != null && mParent.IsBelow(above);

    /// <summary>The topmost node at a point of the canvas that takes a pointer: this one or one below it.</summary>
    internal Node? Hit(Vector2 point, bool mouse)
    {
        if (!mActive || mOpacity == 0 || !TakesPointer) return null;
        if (Find<Mask>() is { Running: true } && !Covers(point)) return null;
        for (int i = mChildren.Count - 1; i >= 0; i--)
            if (mChildren[i].Hit(point, mouse) is { } hit) return hit;
        return (TakesMouse || !mouse) && (Listens || Find<Image>() is { Running: true }) && Covers(point) ? this : null;
    }

    private bool Covers(Vector2 point)
    {
        var inside = FromCanvas(point);
        var size = Size;
        return inside.X >= 0 && inside.Y >= 0 && inside.X < size.X && inside.Y < size.Y;
    }
}

internal enum PointerEvent { HoverStarted, HoverEnded, Pressed, Released, Clicked, DragStarted, Dragged, DragEnded, Dropped }
