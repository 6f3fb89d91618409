namespace Vorrelund;

/// Its cloud grows step by step, and nobody sees into it.
public class SmokeGrenade(Unit thrower, uint id, ItemThrowable item) : Throwable(thrower, id, item)
{
    private Vector3 mEffectPosition;
    private float mRange, mExpandDelta;

    public Vector3 GetEffectPosition() => mEffectPosition;
    public float GetRange() => mRange;
    public bool IsCovered(Vector3 position) => GetState() == State.EFFECT && (position - mEffectPosition).Length() < mRange;

    public override void Explode(Vector3 position)
    {
        mEffectPosition = position;
        SetState(State.EFFECT);
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (GetState() != State.EFFECT) return;

        float maxRange = GetData().mStats[0], duration = GetData().mStats[1], interval = GetData().mStats[2], step = GetData().mStats[3];
        if (GetStateDelta() > duration * (1 + GetThrower().GetThrowableDurationBonus()))
        {
            SetState(State.EXPIRE);
            return;
        }
        mExpandDelta += deltaTime;
        if (mExpandDelta <= interval) return;
        mExpandDelta = 0;
        mRange = MathF.Min(mRange + maxRange * step, maxRange);
    }
}
