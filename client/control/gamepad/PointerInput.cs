namespace Vorrelund;

/// <summary>The one finger that holds a stick. Others are refused until it lets go.</summary>
public class PointerInput
{
    private Pointer? mPointerPressed;

    public Pointer? GetPointer() => mPointerPressed;
    public bool IsPointerPressed() => mPointerPressed != null;

    /// <summary>True if the finger now holds the stick.</summary>
    public bool InjectPointerDown(Pointer pointer)
    {
        if (mPointerPressed != null) return false;
        mPointerPressed = pointer;
        return true;
    }

    /// <summary>True if the finger was the one that held the stick.</summary>
    public bool InjectPointerUp(Pointer pointer)
    {
        if (mPointerPressed != pointer) return false;
        mPointerPressed = null;
        return true;
    }

    /// <summary>Forgets the finger, which may stay on the screen.</summary>
    public void Reset() => mPointerPressed = null;

    public Vector2 GetPointerPosition() => mPointerPressed?.Position ?? Vector2.Zero;
}
