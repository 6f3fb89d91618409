namespace Vorrelund;

/// <summary>A value that swells and fades again and again, to make the player look.</summary>
public struct Pulse
{
    private const float Time = 2;

    private float mTime;

    /// <summary>Returns the value after this time. It goes from 0 to 1 and back.</summary>
    public float Advance(float deltaTime)
    {
        mTime += deltaTime;
        if (mTime > Time) mTime = 0;
        return 1 - MathF.Abs(1 - mTime);
    }
}
