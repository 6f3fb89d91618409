namespace Vorrelund.Server;

/// The part of the map where the air is good. It narrows step by step, down to nothing.
internal sealed class SafeZone(BattleMap map, float tempo, Random random)
{
    private Circle mFrom = new(map.Data.mCenter, map.Data.mSize.Length() / 2);
    private float mSteady, mShrinking, mShrinkTime = 1;

    public Circle Now { get; private set; } = new(map.Data.mCenter, map.Data.mSize.Length() / 2);

    /// Where it will be after this step.
    public Circle Next { get; private set; } = new(map.Data.mCenter, map.Data.mSize.Length() / 2);

    /// The same for those who want to stand in it: at last it has no room for anybody.
    public Circle Goal => Next with { Radius = Math.Max(Next.Radius, 6) };

    /// Until it is there.
    public float SecondsLeft => mSteady + mShrinking;

    /// What a second outside costs.
    public float Damage { get; private set; }

    public static float GetDuration(float tempo)
        => SafeZoneDataManager.Instance.GetDataList().Values.Sum(step => step.mSteadyTime + step.mShrinkTime) / tempo;

    /// Tells the games of each step, and how long to wait until it goes on.
    public IEnumerable<float> Run(Action<Frame> tell)
    {
        bool first = true;
        foreach (var step in SafeZoneDataManager.Instance.GetDataList().Values)
        {
            mFrom = Now = Next;
            Next = Choose(step.mRadius);
            (mSteady, mShrinkTime, Damage) = (step.mSteadyTime / tempo, step.mShrinkTime / tempo, step.mDamage * tempo);
            mShrinking = mShrinkTime;
            var news = new Frame(first ? NetMessage.MSG_SAFE_ZONE_SPAWN : NetMessage.MSG_SAFE_ZONE_STEADY);
            if (first) Write(news, mFrom);
            Write(news, Next);
            tell(news.F32(mSteady));
            yield return mSteady;

            first = false;
            tell(new Frame(NetMessage.MSG_SAFE_ZONE_SHRINK).F32(mShrinkTime));
            yield return mShrinkTime;
        }
        tell(new Frame(NetMessage.MSG_SAFE_ZONE_STOP));
    }

    public void Advance(float seconds)
    {
        mSteady -= seconds;
        if (mSteady > 0) return;
        mSteady = 0;
        mShrinking = Math.Max(0, mShrinking - seconds);
        float share = mShrinking / mShrinkTime;
        Now = new Circle(Vector2.Lerp(Next.Center, mFrom.Center, share), float.Lerp(Next.Radius, mFrom.Radius, share));
    }

    /// Inside the present one, around a place where one can stand.
    private Circle Choose(float radius)
    {
        float room = Math.Min(mFrom.Radius, map.Data.mSize.X / 2) - radius;
        return new Circle(map.FindPlace(mFrom.Center, Math.Max(0, room), random) ?? mFrom.Center, radius);
    }

    private void Write(Frame frame, Circle circle) => frame.Vector(map.OnGround(circle.Center)).F32(circle.Radius);
}
