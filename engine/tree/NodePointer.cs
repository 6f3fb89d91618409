/*
 * Keeps a node's pointer listeners and lets engine code fetch them by kind, since an event can
 * only be raised inside its own class.
 */
namespace Vorrelund.Engine;

/// What a node hears of mouse and fingers.
public sealed partial class Node
{
    /// Off: neither it nor anything below takes a pointer.
    public bool TakesPointer { get; set; } = true;

    public event Action<Pointer>? HoverStarted, HoverEnded;
    public event Action<Pointer>? Pressed, Released, Clicked;
    public event Action<Pointer>? DragStarted, Dragged, DragEnded, Dropped;

    /// <summary>
    /// Null if nobody listens.
    /// </summary>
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
}

/// <summary>
/// A new kind needs its own arm in Listener, or it would reach the listeners of Dropped.
/// </summary>
internal enum PointerEvent { HoverStarted, HoverEnded, Pressed, Released, Clicked, DragStarted, Dragged, DragEnded, Dropped }
