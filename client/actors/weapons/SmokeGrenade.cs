namespace Vorrelund;

/// <summary>Makes a cloud that grows step by step and hides who is inside.</summary>
public class SmokeGrenade(Unit thrower, uint id, ItemThrowable item) : Throwable(thrower, id, item)
{
    private readonly float mDuration = CalcDuration(thrower, item);
    private Vector3 mEffectPosition;
    private float mRange, mExpandDelta;

    public Vector3 GetEffectPosition() => mEffectPosition;
    public float GetRange() => mRange;
    public float GetMaxRange() => GetData().mStats[0];
    public bool IsCovered(Vector3 position) => GetState() == State.EFFECT && (position - mEffectPosition).Length() < mRange;

    private SmokeGrenadeVisual Visual => (SmokeGrenadeVisual)GetVisual();

    protected override ThrowableVisual CreateVisual() => new SmokeGrenadeVisual(this);

    protected override void HandleExploded(Vector3 position)
    {
        mEffectPosition = position;
        SetState(State.EFFECT);
        Visual.Expand(mRange);
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (GetState() != State.EFFECT) return;
        if (GetStateDelta() > mDuration)
        {
            SetState(State.EXPIRE);
            return;
        }

        float interval = GetData().mStats[2], step = GetData().mStats[3];
        mExpandDelta += deltaTime;
        if (mExpandDelta <= interval) return;
        mExpandDelta = 0;
        mRange = MathF.Min(mRange + GetMaxRange() * step, GetMaxRange());
        Visual.Expand(mRange);
    }
}

/// <summary>Each step of the cloud adds a ring of puffs. They are made however far away it is: the player may come there later.</summary>
public class SmokeGrenadeVisual(SmokeGrenade grenade) : ThrowableVisual(grenade)
{
    private readonly List<Node> mEmits = [];
    private float mLastExpand = float.MinValue;

    /// <summary>Leaves the can on the ground, where it lies until the cloud has stopped growing.</summary>
    public override void Explode(Vector3 position) => PlayExplodeSound(position);

    public void Expand(float range)
    {
        if (mSceneObject == null) return;
        if (MathHelper.Approximately(range, mLastExpand))
        {
            mSceneObject.Active = false;
            return;
        }
        int count = Math.Max((int)MathF.Ceiling(range / 3) * 3, 1);
        for (int i = 0; i < count; i++) Emit(range, 360f / count * i);
        mLastExpand = range;
    }

    /// <summary>Puffs near the middle lie higher.</summary>
    private void Emit(float radius, float angle)
    {
        radius += Game.Random.Between(-0.75f, 0.75f);
        var direction = Vector3.Transform(Vector3.UnitZ, Quaternion.FromAngles(0, angle + Game.Random.Between(-12, 12), 0));
        float outwards = Math.Clamp(Utility.SafeDivide(radius, grenade.GetMaxRange()), 0, 1);
        float height = Game.Random.Between(-0.3f, 0.7f) + (1 - outwards) * 0.3f;
        mEmits.Add(CreateLastingEffect(EffectNames.Smoke, grenade.GetEffectPosition() + direction * radius + height * Vector3.UnitY));
    }

    public override void Destroy()
    {
        base.Destroy();
        mEmits.ForEach(EndLastingEffect);
        mEmits.Clear();
    }
}
