namespace Vorrelund;

/// <summary>How fast a model follows a body that leaps from status to status: at its usual speed, or faster once it has fallen behind.</summary>
/// <param name="leastChange">The speed changes by so much a second, and by more the farther it is from its goal.</param>
public class CatchUpSpeed(float leastChange)
{
    private const float Scalar = 80;

    /// <summary>
    /// The least time that counts between two statuses. Without it the model would race when the network bunches them, and then stand.
    /// </summary>
    private const float ShortestLeap = 0.1f;

    private float mSpeed, mGoal, mLeapDelta;

    public void Reset(float speed) => (mSpeed, mGoal, mLeapDelta) = (speed, speed, 0);

    /// <summary>Handles a new status, which the model is behind by this gap.</summary>
    public void Leap(float gap, float usualSpeed)
    {
        mGoal = MathF.Max(usualSpeed, 0.5f * gap / MathF.Max(mLeapDelta, ShortestLeap));
        mLeapDelta = 0;
    }

    /// <summary>Returns how far the model may go in this frame.</summary>
    public float Advance(float deltaTime)
    {
        mLeapDelta += deltaTime;
        mSpeed = MathHelper.MoveTowards(mSpeed, mGoal, (leastChange + MathF.Abs(mGoal - mSpeed) * Scalar) * deltaTime);
        return mSpeed * deltaTime;
    }
}
