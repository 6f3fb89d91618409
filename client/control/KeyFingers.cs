namespace Vorrelund;

/// Battles are steered with fingers. At a desk W A S D hold one on the stick that is shown; all else sees no difference.
public class KeyFingers(params TouchStick[] sticks)
{
    private const float Pull = 100;

    private static readonly (Key Key, Vector2 Direction)[] sDirections =
        [(Key.W, new(0, 1)), (Key.A, new(-1, 0)), (Key.S, new(0, -1)), (Key.D, new(1, 0))];

    private Pointer? mFinger;
    private TouchStick? mTouched;

    /// Before the sticks look at their fingers: so a key moves the player in the frame in which it is struck.
    public void Update()
    {
        var pull = Input.Typing ? Vector2.Zero : GetPull();
        var stick = pull == Vector2.Zero ? null : Array.Find(sticks, stick => stick.IsActive());
        if (stick != mTouched) Lift();
        if (stick == null) return;

        mTouched = stick;
        mFinger ??= stick.Touch();
        mFinger.Position = stick.Center + pull * Pull;
    }

    /// Opposite keys hold each other.
    private static Vector2 GetPull()
    {
        var sum = Vector2.Zero;
        foreach (var (key, direction) in sDirections)
            if (Input.IsDown(key)) sum += direction;
        return sum.Normalized;
    }

    public void Destroy() => Lift();

    private void Lift()
    {
        // It leaves the screen in the next frame, but from now on it pulls no more.
        if (mTouched != null) mFinger!.Position = mTouched.Center;
        mFinger?.Lift();
        (mFinger, mTouched) = (null, null);
    }
}
