namespace Vorrelund.Server;

/// <summary>A monster that goes for the nearest unit who stands. The clients walk it by the same rules between two reports.</summary>
internal sealed class ServerCreature : ServerWalkingEntity
{
    /// <summary>Units' teams count from 1.</summary>
    private const int Horde = 0;

    /// <summary>Creatures think in turns, each of them once in so many ticks.</summary>
    private const int ThinkTicks = 10;

    /// <summary>The room that creatures keep between one another.</summary>
    private const float Elbowroom = 2;

    private const float DecayTime = 4, SideStep = 6, DetourTime = 1.5f;

    /// <summary>It counts as lost when it has neither struck nor been hurt for so many seconds.</summary>
    private const float Patience = 40;

    private readonly Route mRoute;
    private ServerUnit? mTarget;
    private Vector2? mGoal;
    private float mFoughtAt, mNextStrike, mDetourUntil;
    private (ServerUnit Victim, float Time)? mStrike;

    public ServerCreature(ServerBattle battle, CreatureData data, float health, Vector2 position) : base(battle, Horde, data.mRadius, data.mLength)
    {
        Id = battle.MakeId();
        Data = data;
        Health = health;
        mFoughtAt = battle.Time;
        mRoute = new Route(this);
        Teleport(position);
        mTarget = FindTarget();
        if (mTarget != null) Face(mTarget.Ground);
    }

    public uint Id { get; }
    public CreatureData Data { get; }
    public float Health { get; private set; }

    private float Now => Battle.Time;

    public override bool IsExposed => Health > 0;

    /// <summary>The clients let the model of a creature glide after it.</summary>
    public override int TicksBehind => 5;

    public bool HasDecayed => !IsExposed && Now - mFoughtAt > DecayTime;

    /// <summary>Whether it does not get at anybody, and is stuck or out of everybody's sight.</summary>
    public bool IsLost => IsExposed && Now - mFoughtAt > Patience
        && (mRoute.SecondsStuck > Patience / 4 || Battle.Units.All(unit => unit.Ground.To(Ground) > Defines.VISIBLE_DISTANCE));

    public override void TakeDamage(Damage damage) => Battle.DamageSystem.TakeDamage(this, damage);

    public void LoseHealth(float damage)
    {
        Health = Math.Max(0, Health - damage);
        mFoughtAt = Now;
    }

    public override void Remove()
    {
        Health = 0;
        base.Remove();
    }

    public void Step(int tick)
    {
        if (!IsExposed) return;
        if ((tick + Id) % ThinkTicks == 0) Think();
        if (mTarget == null) return;
        Face(mTarget.Ground);
        Strike(mTarget);
        mRoute.Advance();
        if (!Reaches(mTarget, Data.mMeleeRange) && mRoute.IsStuck(ServerBattle.TickTime)) StepAside();
    }

    // ---------- its way

    private ServerUnit? FindTarget() => Battle.Units.Where(unit => unit.IsAlive).MinBy(unit => unit.Ground.To(Ground));

    /// <summary>Chooses a target and the route there. The nearer the target, the less it has to move for a new route.</summary>
    private void Think()
    {
        var target = FindTarget();
        if (target != mTarget) Battle.Broadcast(new ServerPacket(NetMessage.MSG_CREATURE_TARGET).U32(Id).U32(target?.UnitId ?? Defines.INVALID_ID));
        mTarget = target;
        if (target == null || Now < mDetourUntil) return;
        float distance = target.Ground.To(Ground);
        if (mGoal is not { } goal || goal.To(target.Ground) > 1 + distance / 5 || mRoute.IsFinished && distance > SideStep) SetOut(target.Ground);
    }

    private void SetOut(Vector2 goal)
    {
        if (!mRoute.Plan(goal)) return;
        mGoal = goal;
        Battle.Broadcast(new ServerPacket(NetMessage.MSG_CREATURE_PATH).U32(Id).Vector(Position).Vector(Battle.Map.OnGround(goal)));
    }

    /// <summary>Walks round what routes do not know: trunks and other creatures.</summary>
    private void StepAside()
    {
        if (!mRoute.IsFinished && mRoute.SkipWaypoint() || Battle.Field.FindPosition(Ground, SideStep, Battle.Random) is not { } position) return;
        SetOut(position);
        mDetourUntil = Now + DetourTime;
    }

    /// <summary>It follows its route, from the last waypoint on straight at its target, and always keeps away from its neighbours.</summary>
    protected override Vector2 Velocity
    {
        get
        {
            if (!IsExposed || !Battle.IsRunning) return default;
            var way = mRoute.Direction;
            if (mRoute.IsOnLastLeg && mTarget is { IsDead: false } && mTarget.Ground.To(Ground) > Radius + mTarget.Radius)
                way += (mTarget.Ground - Ground).Normalized;

            var apart = Vector2.Zero;
            foreach (var other in Battle.Creatures.All)
            {
                float depth = Radius + other.Radius + Elbowroom - other.Ground.To(Ground);
                if (other != this && other.IsExposed && depth > 0) apart += (Ground - other.Ground).Normalized * depth;
            }
            return ((way.Length() > 1 ? way.Normalized : way) + apart.Normalized) * Data.mSpeed;
        }
    }

    protected override Vector2 Arrive(Vector2 body)
    {
        if (IsExposed) Ground = body;
        return Ground;
    }

    // ---------- its claws

    private bool Reaches(ServerUnit victim, float range) => victim.Ground.To(Ground) <= range && Battle.Field.IsFree(Ground, victim.Ground);

    /// <summary>It swings before it hits: who is gone by then is not hurt.</summary>
    private void Strike(ServerUnit target)
    {
        if (mStrike is var (victim, time) && Now >= time)
        {
            mStrike = null;
            if (!victim.IsExposed || !Reaches(victim, Data.mMeleeRange + victim.Radius)) return;
            victim.TakeDamage(new Damage(DamageCause.Claw, null, Data.mMeleeDamage) { Source = Id });
            victim.Notice(this);
        }
        else if (Now >= mNextStrike && target.IsAlive && Reaches(target, Data.mMeleeRange))
        {
            mStrike = (target, Now + Data.mMeleeCastTime);
            mNextStrike = Now + Data.mMeleeCooldown;
            mFoughtAt = Now;
            Battle.Broadcast(new ServerPacket(NetMessage.MSG_CREATURE_MELEE).U32(Id));
        }
    }

    // ---------- how it is written

    /// <summary>Writes the record of MSG_CREATURE_SPAWN.</summary>
    public ServerPacket Write(ServerPacket packet)
        => packet.U32(Id).U32(Data.mKind).F32(Health).Vector(Position).Rotation(Quaternion.FromAngles(0, Yaw, 0))
            .U32(mTarget?.UnitId ?? Defines.INVALID_ID);

    /// <summary>Writes the record of MSG_CREATURES_STATUS.</summary>
    public void Report(ServerPacket packet) => packet.U32(Id).Vector(Position).I32(mRoute.Waypoint);
}
