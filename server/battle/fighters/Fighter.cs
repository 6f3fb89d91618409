namespace Vorrelund.Server;

internal enum Condition { Alive, Down, Dead }

/// The character, skins, talents and badges that a fighter brings into a battle.
internal sealed record Loadout(UnitData Data, uint Look, IEnumerable<uint> Talents, IReadOnlyList<Badge> Badges, List<Skin> Skins);

/// A player or a bot, and his unit on the map. The games know the two by different numbers.
internal abstract class Fighter : Actor
{
    private const uint FirstUnit = 1000;

    /// How much farther he may reach: his game has seen him a little farther on than the server has.
    private const float ReachSlack = 1.5f;

    private readonly uint mLook;
    private readonly Interval mRecovery = new(1);
    private float mLastHarm = float.MinValue;

    protected Fighter(Battle battle, uint id, int team, Loadout loadout) : base(battle, team, loadout.Data.mRadius, loadout.Data.mLength)
    {
        (Id, Data, mLook) = (id, loadout.Data, loadout.Look);
        Perks = new Perks(this, loadout.Talents, loadout.Badges);
        Hands = new Hands(this);
        Kit = new Kit(this, loadout.Look, loadout.Skins);
        MaxHealth = Perks.MaxHealth;
        Health = MaxHealth;
        Shield = Perks.MaxShield;
    }

    public uint Id { get; }
    public uint Unit => FirstUnit + Id;
    public UnitData Data { get; }
    public Perks Perks { get; }
    public Hands Hands { get; }
    public Kit Kit { get; }
    public Score Score { get; } = new();

    public IEnumerable<Fighter> Comrades => Battle.Fighters.Where(other => other != this && other.Team == Team);

    // ---------- where he is

    public float AimDistance { get; protected set; }
    public Aim Aim => new(Yaw, AimDistance);
    public Vector3 Muzzle => Position + Vector3.UnitY * Data.mFireHeight;

    /// Null in the open.
    public Solid? Room => Battle.Field.GetRoom(Ground);

    /// Null on foot.
    public Car? Car { get; set; }

    public override bool IsExposed => !IsDead && Car == null;
    public override bool IsAttackable => !IsDead;

    public bool CanReach(Vector2 position, float range) => !IsDead && Ground.To(position) <= range + ReachSlack;

    // ---------- how he fights

    /// The share of a weapon's damage that he deals.
    public virtual float Strength => 1;

    /// The yaw in which his next shot leaves.
    public virtual float TakeAim() => Yaw;
    public abstract Marksman GetMarksman();

    /// Tells the games that he uses what he holds, and that he stops.
    public abstract void TellPull();
    public abstract void TellRelease(bool interrupted);

    /// Called when an enemy has hit him.
    public virtual void Notice(Actor attacker) { }

    /// Called when a flash grenade has blinded the fighter.
    public virtual void Dazzle(float seconds) => Perks.Slow(FightData.Rules.mFlashSlowing, seconds);

    // ---------- his health. Only Harm takes any of it.

    public Condition Condition { get; private set; }
    public bool IsAlive => Condition == Condition.Alive;
    public bool IsDead => Condition == Condition.Dead;

    public float Health { get; private set; }
    public float MaxHealth { get; private set; }
    public float Shield { get; private set; }
    public Fighter? KnockedDownBy { get; private set; }

    /// Seconds since he last lost health or shield.
    public float Unharmed => Battle.Time - mLastHarm;

    public override void Suffer(Blow blow) => Battle.Harm.Hurt(this, blow);

    public void LoseHealth(float damage)
    {
        mLastHarm = Battle.Time;
        Shield -= damage;
        if (Shield >= 0) return;
        Health = Math.Max(0, Health + Shield);
        Shield = 0;
    }

    public void Heal(float health) => Health = Math.Min(MaxHealth, Health + health);

    /// Called when what he wears has changed. Full health stays full.
    public void CalcMaxHealth()
    {
        bool wasFull = MathHelper.Approximately(Health, MaxHealth);
        MaxHealth = Perks.MaxHealth;
        if (IsAlive) Health = wasFull ? MaxHealth : Math.Min(Health, MaxHealth);
    }

    /// Out of a fight some get their shield or their health back, a little in each second.
    public void Recover(float seconds)
    {
        if (!IsAlive || Unharmed < Defines.UNIT_LAEVE_COMBAT_TIME || !mRecovery.Passes(seconds)) return;
        if (Shield < Perks.MaxShield)
        {
            float shield = Perks.GetAbility(AbilityKind.ABK_SHIELD, 1);
            Battle.Tell(new Frame(NetMessage.MSG_UNIT_SHIELD_RECOVER).U32(Unit).F32(shield));
            Shield = Math.Min(Perks.MaxShield, Shield + shield);
        }
        if (Health < MaxHealth * Perks.GetAbility(AbilityKind.ABK_HEALTH_RECOVERY))
        {
            float health = Perks.GetAbility(AbilityKind.ABK_HEALTH_RECOVERY, 1);
            Battle.Tell(new Frame(NetMessage.MSG_UNIT_RECOVER).U32(Unit).F32(Health).F32(health));
            Heal(health);
        }
    }

    public void KnockDown(Fighter? attacker)
    {
        (Condition, Health, KnockedDownBy) = (Condition.Down, Data.mMaxDownHealth, attacker);
        BreakOff();
    }

    public void Die()
    {
        (Condition, Health, Score.SecondsSurvived) = (Condition.Dead, 0, Battle.RunningTime);
        BreakOff();
    }

    protected virtual void BreakOff()
    {
        Perks.LoseAuras();
        Car?.Unseat(this);
        Hands.Block();
    }

    /// Called when a comrade has revived him.
    public void StandUp()
    {
        (Condition, Health, KnockedDownBy) = (Condition.Alive, Data.mReviveHealth, null);
        Perks.HandleRevival();
    }

    /// Brings him back from the dead, where he has been placed, with this kit in place of all that he carried.
    public virtual void Respawn(IEnumerable<Item> kit)
    {
        (Condition, Health, Shield, KnockedDownBy) = (Condition.Alive, MaxHealth, Perks.MaxShield, null);
        Kit.Issue(kit);
        Battle.Tell(Frame.Of(NetMessage.MSG_UNIT_RESPAWN, this, (frame, fighter) => fighter.WriteStart(frame)));
        Battle.Tell(new Frame(NetMessage.MSG_MOVE_STOP).U32(Unit).Flag(false));
    }

    // ---------- how he is written

    public Frame WriteStatus(Frame frame) => WriteStatus(frame, Position);
    protected Frame WriteStatus(Frame frame, Vector3 position) => frame.Vector(position).F32(Yaw).F32(AimDistance);

    /// Writes the unit's record in MSG_PLAYERS_BATTLE_INFO.
    public void WriteUnit(Frame frame)
    {
        Kit.WriteSkins(frame.U32(Unit).U32(Data.mKind).U32(mLook));
        Kit.WriteCarried(WriteStatus(frame.U16(Team)));
        Kit.WriteClothes(frame);
    }

    /// Writes the record of MSG_BATTLE_LOADED and MSG_UNIT_RESPAWN: where he starts, and with what.
    public void WriteStart(Frame frame) => Kit.WriteCarried(WriteStatus(frame.U32(Unit)));
}
