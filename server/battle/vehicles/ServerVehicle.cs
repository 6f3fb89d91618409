namespace Vorrelund.Server;

/// <summary>A vehicle: boxes that are moved by hand. It takes the damage for those who sit in it, and bursts in the end.</summary>
internal sealed partial class ServerVehicle : ITarget
{
    private readonly ServerBattle mBattle;
    private readonly VehicleCollisionData mShape;
    private readonly Node mNode = new("Vehicle", Scene.World) { Layer = CollideLayer.CL_VEHICLE };
    private readonly Interval mMending = new(1);
    private SkinRecord? mSkin;
    private ServerUnit? mDestroyer;
    private Sequence? mEnd;
    private float mLastHarm;

    public ServerVehicle(ServerBattle battle, VehicleData data, Placement home)
    {
        mBattle = battle;
        Data = data;
        Home = home;
        Id = battle.MakeId();
        mShape = VehicleDataManager.Instance.GetCollisionData(data.mKind)!;
        mSeats = new ServerUnit?[mShape.mSeats.Length];
        foreach (var box in mShape.mCollisions)
        {
            new Node("Box", mNode).Add(Collider.Box(box.mSize, box.mPosition)).Owner = this;
            mHalf = Vector2.Max(mHalf, Vector2.Abs(box.mPosition.Ground) + box.mSize.Ground / 2);
        }
        Durability = MaxDurability = data.mMaxDurability;
        Put(new GroundPlacement(home.Position.Ground, home.Yaw));
    }

    public uint Id { get; }
    public VehicleData Data { get; }

    /// <summary>Where it was parked at first.</summary>
    public Placement Home { get; }

    public void Remove() => mNode.Destroy();

    public void Step(float seconds)
    {
        Drive(seconds);
        mEnd?.Advance(seconds);
        Mend(seconds);
    }

    // ---------- its durability. The clients keep the same books, and are never corrected.

    public float Durability { get; private set; }
    public float MaxDurability { get; private set; }
    public bool IsWreck => mEnd != null;
    public bool IsGone => mEnd?.IsOver == true;

    /// <summary>Called when driver or skin change. The same share of its durability is left afterwards.</summary>
    private void CalcMaxDurability()
    {
        float share = Durability / MaxDurability;
        MaxDurability = Perks.GetSturdiness(Driver, mSkin) * Data.mMaxDurability;
        Durability = share * MaxDurability;
    }

    /// <summary>Nothing hurts the vehicle of its maker's comrades.</summary>
    public void TakeDamage(Damage damage)
    {
        if (IsWreck || !mBattle.DamageSystem.IsPossible || damage.Attacker is { } attacker && FirstSeated?.IsEnemyOf(attacker) == false) return;
        var message = damage.Cause switch
        {
            DamageCause.Bullet => NetMessage.MSG_BULLET_HIT_VEHICLE,
            DamageCause.Rocket => NetMessage.MSG_BULLET_EXPLOSION_HIT_VEHICLE,
            DamageCause.Grenade => NetMessage.MSG_THROWABLE_EXPLOSION_HIT_VEHICLE,
            DamageCause.Fire => NetMessage.MSG_THROWABLE_INCENDIARY_HIT_VEHICLE,
            DamageCause.Wreck => NetMessage.MSG_VEHICLE_EXPLOSION_HIT_VEHICLE,
            _ => throw new ArgumentException($"{damage.Cause} has no hit message for a vehicle"),
        };
        float amount = damage.Amount * (Driver?.Perks.VulnerabilityInVehicle ?? 1);
        mBattle.Vehicles.Report();
        mBattle.Broadcast(damage.Begin(message).U32(Id).F32(amount));
        LoseDurability(amount, damage.Attacker);
    }

    /// <summary>
    /// Two vehicles hit each other and take the same damage. No message says that a wall hurts a vehicle: there it hits itself, with half the
    /// damage twice.
    /// </summary>
    private void Collide(ServerVehicle other, Vector3 point, float amount)
    {
        if (amount <= 0 || !mBattle.DamageSystem.IsPossible) return;
        if (other == this) amount /= 2;
        mBattle.Vehicles.Report();
        mBattle.Broadcast(new ServerPacket(NetMessage.MSG_VEHICLE_HIT_VEHICLE).U32(Id).U32(other.Id).Vector(point).F32(amount));
        if (!IsWreck) LoseDurability(amount, other.Driver);
        if (!other.IsWreck) other.LoseDurability(amount, Driver);
    }

    private void LoseDurability(float amount, ServerUnit? attacker)
    {
        Durability = Math.Max(0, Durability - amount);
        mLastHarm = mBattle.Time;
        if (Durability > 0) return;
        mDestroyer = attacker;
        mEnd = new Sequence(Burst());
        foreach (var unit in mSeats.OfType<ServerUnit>()) Unseat(unit);
    }

    /// <summary>The wreck bursts when there was just time to run from it.</summary>
    private IEnumerable<float> Burst()
    {
        yield return FightData.Rules.mWreckFuse;
        mBattle.Broadcast(new ServerPacket(NetMessage.MSG_VEHICLE_EXPLODE).U32(Id));
        mBattle.DamageSystem.Blast(
            new Damage(DamageCause.Wreck, mDestroyer, Data.mExplodeDamage) { Source = Id, Point = Position, Range = Data.mExplodeRange });
        yield return mBattle.Mode.RenewsVehicles ? FightData.Rules.mWreckLife : float.PositiveInfinity;
    }

    private void Mend(float seconds)
    {
        if (Durability == MaxDurability || IsWreck || !mBattle.Mode.RenewsVehicles || FirstSeated != null) return;
        if (mBattle.Time - mLastHarm < Defines.UNIT_LAEVE_COMBAT_TIME || !mMending.Passes(seconds)) return;
        mBattle.Broadcast(new ServerPacket(NetMessage.MSG_VEHICLE_RECOVER).U32(Id).F32(FightData.Rules.mMending));
        Durability = Math.Min(MaxDurability, Durability + FightData.Rules.mMending);
    }

    // ---------- how it is written

    public bool HasStatus { get; private set; }

    /// <summary>Writes a new vehicle, which has no skin yet.</summary>
    public ServerPacket Write(ServerPacket packet) => Report(packet.U32(Id).U32(Data.mKind).Flag(false));

    public ServerPacket Report(ServerPacket packet)
    {
        HasStatus = false;
        return packet.Vector(Position).Rotation(mNode.Rotation).F32(Speed);
    }
}
