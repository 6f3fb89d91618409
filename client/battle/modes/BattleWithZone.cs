namespace Vorrelund;

/// <summary>
/// A battle on ground that shrinks: who stands outside the safe zone is poisoned. The server says whom that hurts, the client only warns.
/// </summary>
public abstract class BattleWithZone(uint id, BattleInfo info) : Battle(id, info)
{
    public enum SafeZoneState
    {
        SZ_NONE,

        /// <summary>The first zone is known, and waits.</summary>
        SZ_SPAWN,
        SZ_SHRINK,

        /// <summary>The zone waits, and the next one is known.</summary>
        SZ_STEADY,

        /// <summary>The last zone is reached.</summary>
        SZ_STOP,
    }

    public readonly record struct SafeZone(Vector3 mCenter, float mRadius)
    {
        public SafeZone(NetReader br) : this(br.Vector3(), br.Float()) { }

        public bool Contains(Vector3 position) => Vector3.Distance(position, mCenter) <= mRadius;

        public static SafeZone Mix(SafeZone from, SafeZone to, float share)
            => new(Vector3.Lerp(from.mCenter, to.mCenter, share), float.Lerp(from.mRadius, to.mRadius, share));
    }

    private SafeZoneState mSafeZoneState;
    private SafeZone mSafeZoneSource, mSafeZoneDest;
    private double mSafeZoneTimeStamp;
    private float mSafeZoneSteadyTime, mSafeZoneShrinkTime;

    // ---------- where it is

    public SafeZoneState GetSafeZoneState() => mSafeZoneState;

    /// <summary>The zone at this moment, also while it shrinks.</summary>
    public SafeZone GetSafeZone()
    {
        if (mSafeZoneState != SafeZoneState.SZ_SHRINK) return mSafeZoneSource;
        float delta = getSafeZoneDelta();
        if (delta >= mSafeZoneShrinkTime) return mSafeZoneDest;
        return SafeZone.Mix(mSafeZoneSource, mSafeZoneDest, delta / mSafeZoneShrinkTime);
    }

    /// <summary>The next zone.</summary>
    public SafeZone GetSafeZoneDest() => mSafeZoneDest;

    /// <summary>Seconds that the zone waits.</summary>
    public float GetSafeZoneSteadyTime() => mSafeZoneSteadyTime;

    /// <summary>Seconds that the zone takes to shrink.</summary>
    public float GetSafeZoneShrinkTime() => mSafeZoneShrinkTime;

    /// <summary>Seconds since the present state began.</summary>
    public float getSafeZoneDelta() => (float)(Game.RealTime - mSafeZoneTimeStamp);

    /// <summary>True if the unit stands in the poison.</summary>
    public bool IsVictim(Unit unit) => mSafeZoneState != SafeZoneState.SZ_NONE && !unit.IsDead() && !GetSafeZone().Contains(unit.GetPosition());

    public override void Setup() => mVisual = new BattleVisualZone(this);

    protected override void HandlePreEnd() => RankTeam(GetSurvivedTeam(), Defines.BATTLE_SCORE_WINNER_RANK);

    protected void RankTeam(ushort team, ushort rank)
    {
        foreach (var member in GetTeamMembers(team)) member.GetCombatant()?.GetBattleScore().mRank = rank;
    }

    // ---------- messages

    public override void HandleMessages(NetReader br)
    {
        base.HandleMessages(br);
        switch (br.Message)
        {
            case NetMessage.MSG_SAFE_ZONE_SPAWN: HandleSafeZoneSpawn(br); break;
            case NetMessage.MSG_SAFE_ZONE_SHRINK: HandleSafeZoneShrink(br); break;
            case NetMessage.MSG_SAFE_ZONE_STEADY: HandleSafeZoneSteady(br); break;
            case NetMessage.MSG_SAFE_ZONE_STOP: HandleSafeZoneStop(); break;
            case NetMessage.MSG_UNITS_POISION: HandleUnitsPoision(br); break;
        }
    }

    private void HandleSafeZoneSpawn(NetReader br)
    {
        mSafeZoneSource = new SafeZone(br);
        mSafeZoneDest = new SafeZone(br);
        mSafeZoneSteadyTime = br.Float();
        SetSafeZoneState(SafeZoneState.SZ_SPAWN);
        GUIEntityBattleReporter.Show(window => window.HandleSafeZoneSteady(mSafeZoneSteadyTime));
    }

    private void HandleSafeZoneShrink(NetReader br)
    {
        mSafeZoneShrinkTime = br.Float();
        SetSafeZoneState(SafeZoneState.SZ_SHRINK);
        GUIEntityBattleReporter.Show(window => window.HandleSafeZoneShrink());
    }

    /// <summary>Ends the shrinking, even if this client is late with it.</summary>
    private void HandleSafeZoneSteady(NetReader br)
    {
        mSafeZoneSource = mSafeZoneDest;
        mSafeZoneDest = new SafeZone(br);
        mSafeZoneSteadyTime = br.Float();
        SetSafeZoneState(SafeZoneState.SZ_STEADY);
        GUIEntityBattleReporter.Show(window => window.HandleSafeZoneSteady(mSafeZoneSteadyTime));
    }

    private void HandleSafeZoneStop()
    {
        mSafeZoneSource = mSafeZoneDest;
        SetSafeZoneState(SafeZoneState.SZ_STOP);
    }

    private void SetSafeZoneState(SafeZoneState state) => (mSafeZoneState, mSafeZoneTimeStamp) = (state, Game.RealTime);

    /// <summary>The damage that the poison does to a unit with this much health.</summary>
    protected virtual float LimitPoison(float damage, float health) => damage;

    private void HandleUnitsPoision(NetReader br)
    {
        float strength = br.Float();
        for (int left = br.U16(); left > 0; left--)
        {
            var unit = GetUnit(br.U32());
            float healthBefore = br.Float();
            if (unit == null) continue;
            unit.SetHealth(healthBefore);
            float damage = LimitPoison(strength, healthBefore);
            if (TakeDamage(unit, damage))
                GUIEntityBattleReporter.Show(unit, window => window.HandlePoisonDownUnit(unit), window => window.HandlePoisonKillUnit(unit));
            GUISystem.Instance.GetEntity<GUIEntityNameBoard>()?.HandleUnitPoison(unit, damage);
        }
    }
}
