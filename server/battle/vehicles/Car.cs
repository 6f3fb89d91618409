namespace Vorrelund.Server;

/// A vehicle: boxes that are moved by hand. It takes the blows for those who sit in it, and bursts in the end.
internal sealed partial class Car : ITarget
{
    private readonly Battle mBattle;
    private readonly VehicleCollisionData mShape;
    private readonly Node mNode = new("Car", Scene.World) { Layer = CollideLayer.CL_VEHICLE };
    private readonly Interval mMending = new(1);
    private Skin? mSkin;
    private Fighter? mDestroyer;
    private Sequence? mEnd;
    private float mLastHarm;

    public Car(Battle battle, VehicleData data, Pose home)
    {
        mBattle = battle;
        Data = data;
        Home = home;
        Id = battle.MakeId();
        mShape = VehicleDataManager.Instance.GetCollisionData(data.mKind)!;
        mSeats = new Fighter?[mShape.mSeats.Length];
        foreach (var box in mShape.mCollisions)
        {
            new Node("Box", mNode).Add(Collider.Box(box.mSize, box.mPosition)).Owner = this;
            mHalf = Vector2.Max(mHalf, Vector2.Abs(box.mPosition.Ground) + box.mSize.Ground / 2);
        }
        Durability = MaxDurability = data.mMaxDurability;
        Put(new Stand(home.Position.Ground, home.Yaw));
    }

    public uint Id { get; }
    public VehicleData Data { get; }

    /// Where it was parked at first.
    public Pose Home { get; }

    public void Remove() => mNode.Destroy();

    public void Step(float seconds)
    {
        Drive(seconds);
        mEnd?.Advance(seconds);
        Mend(seconds);
    }

    // ---------- its durability. The games keep the same books, and are never corrected.

    public float Durability { get; private set; }
    public float MaxDurability { get; private set; }
    public bool IsWreck => mEnd != null;
    public bool IsGone => mEnd?.IsOver == true;

    /// Called when driver or skin change. The same share of its durability is left afterwards.
    private void CalcMaxDurability()
    {
        float share = Durability / MaxDurability;
        MaxDurability = Perks.GetSturdiness(Driver, mSkin) * Data.mMaxDurability;
        Durability = share * MaxDurability;
    }

    /// A blow never hurts the vehicle of its maker's comrades.
    public void Suffer(Blow blow)
    {
        if (IsWreck || !mBattle.Harm.IsPossible || blow.Attacker is { } attacker && FirstSeated?.IsEnemyOf(attacker) == false) return;
        var message = blow.Cause switch
        {
            Cause.Bullet => NetMessage.MSG_BULLET_HIT_VEHICLE,
            Cause.Rocket => NetMessage.MSG_BULLET_EXPLOSION_HIT_VEHICLE,
            Cause.Grenade => NetMessage.MSG_THROWABLE_EXPLOSION_HIT_VEHICLE,
            Cause.Fire => NetMessage.MSG_THROWABLE_INCENDIARY_HIT_VEHICLE,
            Cause.Wreck => NetMessage.MSG_VEHICLE_EXPLOSION_HIT_VEHICLE,
            _ => throw new ArgumentException($"{blow.Cause} has no hit message for a vehicle"),
        };
        float damage = blow.Damage * (Driver?.Perks.VulnerabilityInCar ?? 1);
        mBattle.Cars.Report();
        mBattle.Tell(blow.Begin(message).U32(Id).F32(damage));
        LoseDurability(damage, blow.Attacker);
    }

    /// Two vehicles hit each other and take the same damage. No message says that a wall hurts a vehicle: there it hits itself, with half the
    /// damage twice.
    private void Collide(Car other, Vector3 point, float damage)
    {
        if (damage <= 0 || !mBattle.Harm.IsPossible) return;
        if (other == this) damage /= 2;
        mBattle.Cars.Report();
        mBattle.Tell(new Frame(NetMessage.MSG_VEHICLE_HIT_VEHICLE).U32(Id).U32(other.Id).Vector(point).F32(damage));
        if (!IsWreck) LoseDurability(damage, other.Driver);
        if (!other.IsWreck) other.LoseDurability(damage, Driver);
    }

    private void LoseDurability(float damage, Fighter? attacker)
    {
        Durability = Math.Max(0, Durability - damage);
        mLastHarm = mBattle.Time;
        if (Durability > 0) return;
        mDestroyer = attacker;
        mEnd = new Sequence(Burst());
        foreach (var fighter in mSeats.OfType<Fighter>()) Unseat(fighter);
    }

    /// The wreck bursts when there was just time to run from it.
    private IEnumerable<float> Burst()
    {
        yield return FightData.Rules.mWreckFuse;
        mBattle.Tell(new Frame(NetMessage.MSG_VEHICLE_EXPLODE).U32(Id));
        mBattle.Harm.Blast(new Blow(Cause.Wreck, mDestroyer, Data.mExplodeDamage) { Source = Id, Point = Position, Range = Data.mExplodeRange });
        yield return mBattle.Mode.RenewsVehicles ? FightData.Rules.mWreckLife : float.PositiveInfinity;
    }

    private void Mend(float seconds)
    {
        if (Durability == MaxDurability || IsWreck || !mBattle.Mode.RenewsVehicles || FirstSeated != null) return;
        if (mBattle.Time - mLastHarm < Defines.UNIT_LAEVE_COMBAT_TIME || !mMending.Passes(seconds)) return;
        mBattle.Tell(new Frame(NetMessage.MSG_VEHICLE_RECOVER).U32(Id).F32(FightData.Rules.mMending));
        Durability = Math.Min(MaxDurability, Durability + FightData.Rules.mMending);
    }

    // ---------- how it is written

    public bool HasNews { get; private set; }

    /// Writes a new vehicle, which has no skin yet.
    public Frame Write(Frame frame) => Report(frame.U32(Id).U32(Data.mKind).Flag(false));

    public Frame Report(Frame frame)
    {
        HasNews = false;
        return frame.Vector(Position).Turn(mNode.Rotation).F32(Speed);
    }
}
