namespace Vorrelund;

/// The one finger that holds a stick. Others are refused until it lets go.
public class PointerInput
{
    private Pointer? mPointerPressed;

    public Pointer? GetPointer() => mPointerPressed;
    public bool IsPointerPressed() => mPointerPressed != null;

    /// True if the finger now holds the stick.
    public bool InjectPointerDown(Pointer pointer)
    {
        if (mPointerPressed != null) return false;
        mPointerPressed = pointer;
        return true;
    }

    /// True if the finger was the one that held the stick.
    public bool InjectPointerUp(Pointer pointer)
    {
        if (mPointerPressed != pointer) return false;
        mPointerPressed = null;
        return true;
    }

    /// Forgets the finger, which may stay on the screen.
    public void Reset() => mPointerPressed = null;

    public Vector2 GetPointerPosition() => mPointerPressed?.Position ?? Vector2.Zero;
}
