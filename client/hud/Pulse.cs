namespace Vorrelund;

/// A value that swells and fades again and again, to make the player look.
public struct Pulse
{
    private const float Time = 2;

    private float mTime;

    /// Returns the value after this time. It goes from 0 to 1 and back.
    public float Advance(float deltaTime)
    {
        mTime += deltaTime;
        if (mTime > Time) mTime = 0;
        return 1 - MathF.Abs(1 - mTime);
    }
}
