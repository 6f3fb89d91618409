namespace Vorrelund.Server;

internal enum UnitCondition { Alive, Down, Dead }

/// <summary>The character, skins, talents and badges that a unit brings into a battle.</summary>
internal sealed record Loadout(UnitData Data, uint Look, IEnumerable<uint> Talents, IReadOnlyList<BadgeRecord> Badges, List<SkinRecord> Skins);

/// <summary>A player or a bot, and his unit on the map. The clients know the two by different numbers.</summary>
internal abstract class ServerUnit : ServerWalkingEntity
{
    private const uint FirstUnitId = 1000;

    /// <summary>How much farther he may reach: his client has seen him a little farther on than the server has.</summary>
    private const float ReachSlack = 1.5f;

    private readonly uint mLook;
    private readonly Interval mRecovery = new(1);
    private float mLastHarm = float.MinValue;

    protected ServerUnit(ServerBattle battle, uint id, int team, Loadout loadout) : base(battle, team, loadout.Data.mRadius, loadout.Data.mLength)
    {
        (CombatantId, Data, mLook) = (id, loadout.Data, loadout.Look);
        Perks = new Perks(this, loadout.Talents, loadout.Badges);
        Operators = new ServerOperators(this);
        Inventory = new ServerInventory(this, loadout.Look, loadout.Skins);
        MaxHealth = Perks.MaxHealth;
        Health = MaxHealth;
        Shield = Perks.MaxShield;
    }

    public uint CombatantId { get; }
    public uint UnitId => FirstUnitId + CombatantId;
    public UnitData Data { get; }
    public Perks Perks { get; }
    public ServerOperators Operators { get; }
    public ServerInventory Inventory { get; }
    public Score Score { get; } = new();

    public IEnumerable<ServerUnit> Comrades => Battle.Units.Where(other => other != this && other.Team == Team);

    // ---------- where he is

    public float AimDistance { get; protected set; }
    public Aim Aim => new(Yaw, AimDistance);
    public Vector3 Muzzle => Position + Vector3.UnitY * Data.mFireHeight;

    /// <summary>Null in the open.</summary>
    public Solid? Room => Battle.Field.GetRoom(Ground);

    /// <summary>Null on foot.</summary>
    public ServerVehicle? Vehicle { get; set; }

    public override bool IsExposed => !IsDead && Vehicle == null;
    public override bool IsAttackable => !IsDead;

    public bool CanReach(Vector2 position, float range) => !IsDead && Ground.To(position) <= range + ReachSlack;

    // ---------- how he fights

    /// <summary>The share of a weapon's damage that he deals.</summary>
    public virtual float Strength => 1;

    /// <summary>The yaw in which his next shot leaves.</summary>
    public virtual float TakeAim() => Yaw;
    public abstract Marksman GetMarksman();

    /// <summary>Tells the clients that he uses what he holds, and that he stops.</summary>
    public abstract void SendOperate();
    public abstract void SendOperateStop(bool interrupted);

    /// <summary>Called when an enemy has hit him.</summary>
    public virtual void Notice(ServerWalkingEntity attacker) { }

    /// <summary>Called when a flash grenade has blinded the unit.</summary>
    public virtual void Dazzle(float seconds) => Perks.Slow(FightData.Rules.mFlashSlowing, seconds);

    // ---------- his health. Only DamageSystem takes any of it.

    public UnitCondition Condition { get; private set; }
    public bool IsAlive => Condition == UnitCondition.Alive;
    public bool IsDead => Condition == UnitCondition.Dead;

    public float Health { get; private set; }
    public float MaxHealth { get; private set; }
    public float Shield { get; private set; }
    public ServerUnit? KnockedDownBy { get; private set; }

    /// <summary>Seconds since he last lost health or shield.</summary>
    public float Unharmed => Battle.Time - mLastHarm;

    public override void TakeDamage(Damage damage) => Battle.DamageSystem.TakeDamage(this, damage);

    public void LoseHealth(float damage)
    {
        mLastHarm = Battle.Time;
        Shield -= damage;
        if (Shield >= 0) return;
        Health = Math.Max(0, Health + Shield);
        Shield = 0;
    }

    public void Heal(float health) => Health = Math.Min(MaxHealth, Health + health);

    /// <summary>Called when what he wears has changed. Full health stays full.</summary>
    public void CalcMaxHealth()
    {
        bool wasFull = MathHelper.Approximately(Health, MaxHealth);
        MaxHealth = Perks.MaxHealth;
        if (IsAlive) Health = wasFull ? MaxHealth : Math.Min(Health, MaxHealth);
    }

    /// <summary>Out of a fight some get their shield or their health back, a little in each second.</summary>
    public void Recover(float seconds)
    {
        if (!IsAlive || Unharmed < Defines.UNIT_LAEVE_COMBAT_TIME || !mRecovery.Passes(seconds)) return;
        if (Shield < Perks.MaxShield)
        {
            float shield = Perks.GetAbility(AbilityKind.ABK_SHIELD, 1);
            Battle.Broadcast(new ServerPacket(NetMessage.MSG_UNIT_SHIELD_RECOVER).U32(UnitId).F32(shield));
            Shield = Math.Min(Perks.MaxShield, Shield + shield);
        }
        if (Health < MaxHealth * Perks.GetAbility(AbilityKind.ABK_HEALTH_RECOVERY))
        {
            float health = Perks.GetAbility(AbilityKind.ABK_HEALTH_RECOVERY, 1);
            Battle.Broadcast(new ServerPacket(NetMessage.MSG_UNIT_RECOVER).U32(UnitId).F32(Health).F32(health));
            Heal(health);
        }
    }

    public void KnockDown(ServerUnit? attacker)
    {
        (Condition, Health, KnockedDownBy) = (UnitCondition.Down, Data.mMaxDownHealth, attacker);
        BreakOff();
    }

    public void Die()
    {
        (Condition, Health, Score.SecondsSurvived) = (UnitCondition.Dead, 0, Battle.RunningTime);
        BreakOff();
    }

    protected virtual void BreakOff()
    {
        Perks.LoseAuras();
        Vehicle?.Unseat(this);
        Operators.Block();
    }

    /// <summary>Called when a comrade has revived him.</summary>
    public void StandUp()
    {
        (Condition, Health, KnockedDownBy) = (UnitCondition.Alive, Data.mReviveHealth, null);
        Perks.HandleRevival();
    }

    /// <summary>Brings him back from the dead, where he has been placed, with this kit in place of all that he carried.</summary>
    public virtual void Respawn(IEnumerable<Item> kit)
    {
        (Condition, Health, Shield, KnockedDownBy) = (UnitCondition.Alive, MaxHealth, Perks.MaxShield, null);
        Inventory.Issue(kit);
        Battle.Broadcast(ServerPacket.Of(NetMessage.MSG_UNIT_RESPAWN, this, (packet, unit) => unit.WriteStart(packet)));
        Battle.Broadcast(new ServerPacket(NetMessage.MSG_MOVE_STOP).U32(UnitId).Flag(false));
    }

    // ---------- how he is written

    public ServerPacket WriteStatus(ServerPacket packet) => WriteStatus(packet, Position);
    protected ServerPacket WriteStatus(ServerPacket packet, Vector3 position) => packet.Vector(position).F32(Yaw).F32(AimDistance);

    /// <summary>Writes the unit's record in MSG_PLAYERS_BATTLE_INFO.</summary>
    public void WriteUnit(ServerPacket packet)
    {
        Inventory.WriteSkins(packet.U32(UnitId).U32(Data.mKind).U32(mLook));
        Inventory.WriteCarried(WriteStatus(packet.U16(Team)));
        Inventory.WriteClothes(packet);
    }

    /// <summary>Writes the record of MSG_BATTLE_LOADED and MSG_UNIT_RESPAWN: where he starts, and with what.</summary>
    public void WriteStart(ServerPacket packet) => Inventory.WriteCarried(WriteStatus(packet.U32(UnitId)));
}
