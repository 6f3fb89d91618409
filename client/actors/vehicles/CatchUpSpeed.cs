namespace Vorrelund;

/// How fast a picture follows a body that leaps from status to status: at its usual speed, or faster once it has fallen behind.
/// <param name="leastChange">The speed changes by so much a second, and by more the farther it is from its goal.</param>
public class CatchUpSpeed(float leastChange)
{
    private const float Scalar = 80;

    /// Statuses that the line has bunched together are no reason to race: the picture would then stand until the next.
    private const float ShortestLeap = 0.1f;

    private float mSpeed, mGoal, mLeapDelta;

    public void Reset(float speed) => (mSpeed, mGoal, mLeapDelta) = (speed, speed, 0);

    /// A status has come, and the picture is so far behind it.
    public void Leap(float gap, float usualSpeed)
        => (mGoal, mLeapDelta) = (MathF.Max(usualSpeed, 0.5f * gap / MathF.Max(mLeapDelta, ShortestLeap)), 0);

    /// Answers how far the picture may go in this frame.
    public float Advance(float deltaTime)
    {
        mLeapDelta += deltaTime;
        mSpeed = MathHelper.MoveTowards(mSpeed, mGoal, (leastChange + MathF.Abs(mGoal - mSpeed) * Scalar) * deltaTime);
        return mSpeed * deltaTime;
    }
}
