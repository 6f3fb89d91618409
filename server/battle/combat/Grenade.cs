/*
 * Simulates a thrown grenade as a physics body and then plays out its effect. The constructor
 * works out the launch and hands Live to a sequence, which moves on only through Step and takes
 * the yielded numbers as pauses in seconds. Live brakes and reports the flight, then fixes Point,
 * removes the body and runs the effect of the data's subtype around that point.
 */
namespace Vorrelund.Server;

/// <summary>A thrown grenade, from the hand until its fire or smoke is gone.</summary>
internal sealed class Grenade
{
    private const float FlightTime = 1.2f, Gravity = 9.81f, StatusTime = 0.1f;

    /// <summary>The share of its speed that is left after each tick on the ground. It has no friction.</summary>
    private const float Brake = 0.45f;

    private readonly ServerBattle mBattle;
    private readonly ServerUnit mThrower;
    /// <summary>
    /// In mStats, 0 is the radius; 1 is damage for frag, dazzle seconds for flash, base duration
    /// for fire and smoke; 2 is the time between pulses; 3 is damage a pulse for fire, growth as a
    /// share of the radius for smoke.
    /// </summary>
    private readonly ThrowableData mData;
    private readonly Node mNode;
    private readonly Body mBody;
    private readonly Sequence mLife;
    private float mSmoke;
    private bool mBurns;

    public Grenade(ServerUnit thrower, ThrowableData data, Aim aim)
    {
        mBattle = thrower.Battle;
        mThrower = thrower;
        mData = data;
        Id = mBattle.MakeId();
        mNode = new Node("Grenade", Scene.World) { Position = thrower.Muzzle, Layer = CollideLayer.CL_THROWABLE };
        mNode.Add(Collider.Box(data.mSize));
        mBody = mNode.Add(new Body { Mass = data.mMass, Friction = 0 });
        var direction = Flat.Direction(aim.Yaw);
        // The upward speed solves height + v * T - g * T * T / 2 = 0, so on level ground it lands
        // at the aimed distance after FlightTime. A distance of 12 and a fire height of 1.2 give
        // 10 forward and 5.886 - 1 = 4.886 up.
        mBody.Velocity = (direction * aim.Distance / FlightTime).At(Gravity * FlightTime / 2 - thrower.Data.mFireHeight / FlightTime);
        mBody.Spin = new Vector3(direction.Y, 0, -direction.X) * 8;
        Point = mNode.Position;
        mLife = new Sequence(Live());
    }

    public uint Id { get; }
    public Vector3 Point { get; private set; }
    public bool IsGone => mLife.IsOver;
    private float Range => mData.mStats[0];
    private float Duration => mData.mStats[1] * (1 + mThrower.Perks.GetBadgeAbility(BadgeAbilityKind.BAK_GRENADE_DURATION));

    public bool Hides(Vector2 position) => position.To(Point.Ground) < mSmoke;

    /// <summary>Null unless it burns.</summary>
    public Circle? Fire => mBurns ? new Circle(Point.Ground, Range) : null;

    public ServerPacket WriteStatus(ServerPacket packet)
        => packet.U32(Id).Vector(mNode.Position).Vector(mBody.Velocity).Rotation(mNode.Rotation).Vector(mBody.Spin);

    public void Step(float seconds) => mLife.Advance(seconds);

    private IEnumerable<float> Live()
    {
        var status = new Interval(StatusTime);
        for (float flown = 0; flown < mData.mExplodeDelay; flown += ServerBattle.TickTime)
        {
            yield return 0;
            if (mNode.Position.Y < mBattle.Map.Data.mHeight + 2 * mData.mSize.Y)
            {
                // Y is left to gravity. The cut is per tick, 10 to 4.5 to about 2, so another
                // TickTime changes how far it rolls.
                mBody.Velocity *= new Vector3(Brake, 1, Brake);
                mBody.Spin *= Brake;
            }
            if (status.Passes(ServerBattle.TickTime)) mBattle.Broadcast(WriteStatus(new ServerPacket(NetMessage.MSG_THROWABLE_STATUS)));
        }

        Point = mNode.Position;
        mNode.Destroy();
        mBattle.Broadcast(new ServerPacket(NetMessage.MSG_THROWABLE_EXPLODE).U32(Id).Vector(Point));
        switch ((ThrowableType)mData.mSubType)
        {
            case ThrowableType.TT_FRAG_GRENADE: Burst(); break;
            case ThrowableType.TT_FLASH_GRENADE: Flash(); break;
            case ThrowableType.TT_INCENDIARY_GRENADE: foreach (float pause in Burn()) yield return pause; break;
            case ThrowableType.TT_SMOKE_GRENADE: foreach (float pause in Smoke()) yield return pause; break;
        }
    }

    private Damage MakeDamage(DamageCause cause, float damage)
        => new(cause, mThrower, damage * mThrower.Perks.GetDamageFactor(TalentKind.TK_GRENADES)) { Source = Id, Point = Point };

    private void Burst()
        => mBattle.DamageSystem.Blast(
            MakeDamage(DamageCause.Grenade, mData.mStats[1]) with { Range = Range * (1 + mThrower.Perks.GetTalent(TalentKind.TK_GRENADES, 1)) });

    private void Flash()
    {
        foreach (var unit in GetTargetsInRange().OfType<ServerUnit>()) unit.Dazzle(mData.mStats[1]);
    }

    private IEnumerable<float> Burn()
    {
        float period = mData.mStats[2];
        mBurns = true;
        // Hurts first, then waits: duration 5 and period 2 give pulses at 0, 2 and 4. The period
        // must be above zero, or this never ends.
        for (float left = Duration; left > 0; left -= period)
        {
            foreach (var target in GetTargetsInRange()) target.TakeDamage(MakeDamage(DamageCause.Fire, mData.mStats[3]));
            yield return period;
        }
    }

    private IEnumerable<float> Smoke()
    {
        float period = mData.mStats[2];
        for (float left = Duration; left > 0; left -= period)
        {
            yield return period;
            // With radius 6 and share 0.25 it grows to 1.5, 3, 4.5 and 6, where Min holds it.
            mSmoke = Math.Min(Range, mSmoke + Range * mData.mStats[3]);
        }
    }

    private ITarget[] GetTargetsInRange() => [.. mBattle.GetTargets(mThrower)
        .Where(target => target.DistanceFrom(Point.Ground) <= Range && mBattle.Field.IsFree(Point.Ground, target.Ground, target))];
}
