namespace Vorrelund;

// How a unit goes down, is revived, dies and comes back.
public partial class Unit
{
    private DeathState mDeathState = DeathState.ALIVE;
    private float mDeathStateDelta;

    /// <summary>Who knocked it down.</summary>
    private Unit? mKnockdown;
    private Unit? mKiller;

    /// <summary>Who revives this unit, and for how long.</summary>
    private Unit? mRevive;
    private float mReviveDelta;

    /// <summary>Whom this unit revives, and for how long.</summary>
    private Unit? mRevived;
    private float mRevivedDelta;

    public DeathState GetDeathState() => mDeathState;
    public float GetDeathStateDelta() => mDeathStateDelta;
    public void SetDeathState(DeathState state) => (mDeathState, mDeathStateDelta) = (state, 0);
    public bool IsAlive() => mDeathState == DeathState.ALIVE;
    public bool IsDown() => mDeathState == DeathState.DOWN;
    public bool IsDead() => mDeathState == DeathState.DEAD;

    // ---------- going down and dying

    public void Knockdown()
    {
        SetDeathState(DeathState.DOWN);
        mStats.mHealth = mData.mMaxDownHealth;
        BreakOff();
    }

    public void SetDeath()
    {
        SetDeathState(DeathState.DEAD);
        KeepTimeSurvived();
        BreakOff();
        EnableCollider(false);
    }

    private void BreakOff()
    {
        RemoveAuras([.. mAuras.Keys]);
        Unmount();
        BlockOperator();
        StopOversee();
    }

    /// <summary>A unit that is down bleeds unless somebody revives it. It does not die of that by itself: the server says when.</summary>
    private void UpdateKnockdown(float deltaTime)
    {
        if (!IsDown() || IsBeingRevived()) return;
        float damage = mData.mDownHealthLossSpeed * deltaTime;
        mBattle.HandleUnitDamaged(null, this, damage, TakeDamage(damage, 0, true));
    }

    public void HandleBattlePreEnd()
    {
        if (!IsDead()) KeepTimeSurvived();
    }

    private void KeepTimeSurvived() => mCombatant?.GetBattleScore().mTimeSurvived = mBattle.GetTime();

    // ---------- who gets the credit

    public void SetKnockdown(Unit? attacker) => mKnockdown = attacker;
    public Unit? GetKnockdown() => mKnockdown;
    public void SetKiller(Unit? attacker) => mKiller = attacker;
    public Unit? GetKiller() => mKiller;

    /// <summary>The killer is who knocked the unit down, unless another team has finished it.</summary>
    public Unit? CalcKiller(Unit? attacker)
        => mKnockdown == null || attacker != null && attacker.IsHostile(mKnockdown) ? attacker : mKnockdown;

    // ---------- coming back

    public void Revived()
    {
        SetDeathState(DeathState.ALIVE);
        mStats.mHealth = mData.mReviveHealth;
        mKnockdown = null;
        UnblockOperator();
        Gamepad?.GetOperatorPanel().HandleReviveEnded();
    }

    public void Respawn()
    {
        SetDeathState(DeathState.ALIVE);
        (mStats.mHealth, mStats.mShield) = (mStats.mMaxHealth, mStats.mMaxShield);
        mKnockdown = null;
        EnableCollider(true);
        UnblockOperator();
    }

    // ---------- reviving others

    public Unit? GetBeingRevived() => mRevive;
    public bool IsBeingRevived() => mRevive != null;
    public float GetBeingRevivedDelta() => mReviveDelta;
    public Unit? GetReviving() => mRevived;
    public bool IsReviving() => mRevived != null;
    public float GetRevivingDelta() => mRevivedDelta;

    public void ReviveBegin(Unit revived)
    {
        (mRevived, mRevivedDelta) = (revived, 0);
        (revived.mRevive, revived.mReviveDelta) = (this, 0);
        mVisual.HandleReviveBegin();
        if (IsLocal() || revived.IsLocal()) GUISystem.Instance.OpenEntity<GUIEntityReviveBar>().Start(IsLocal() ? this : revived);
        BlockOperator();
        StopOversee();
    }

    public void ReviveInterrupt()
    {
        StopReviving();
        mVisual.HandleReviveInterrupt();
    }

    public void ReviveCancel()
    {
        StopReviving();
        mVisual.HandleReviveCancel();
    }

    public void ReviveEnd()
    {
        mRevived?.Revived();
        mRevived?.mVisual.HandleRevived();
        StopReviving();
        mVisual.HandleReviveEnd();
    }

    /// <summary>Ends the revive for both units. A reviver who was knocked down meanwhile stays blocked.</summary>
    private void StopReviving()
    {
        if (IsLocal() || mRevived?.IsLocal() == true) GUISystem.Instance.RemoveEntity<GUIEntityReviveBar>();
        if (mRevived != null) (mRevived.mRevive, mRevived.mReviveDelta) = (null, 0);
        (mRevived, mRevivedDelta) = (null, 0);
        if (!IsAlive() || IsMounted()) return;
        UnblockOperator();
        Gamepad?.GetOperatorPanel().HandleReviveEnded();
    }

    private void UpdateRevive(float deltaTime)
    {
        if (IsBeingRevived()) mReviveDelta += deltaTime;
        if (IsReviving()) mRevivedDelta += deltaTime;
    }

    // ---------- who is near

    public List<Unit> GetDownTeammatesNearby(float range)
        => [.. mBattle.GetUnits().Where(unit => unit.IsDown() && !unit.IsBeingRevived() && IsTeammate(unit) && IsWithin(unit.mPosition, range))];

    public Unit? GetNearstEnemy(float range)
    {
        Unit? nearest = null;
        foreach (var unit in mBattle.GetUnits())
        {
            if (!unit.IsAlive() || !IsHostile(unit)) continue;
            float distance = Vector3.Distance(unit.mPosition, mPosition);
            if (distance <= range) (nearest, range) = (unit, distance);
        }
        return nearest;
    }

    private bool IsWithin(Vector3 point, float range) => Vector3.Distance(point, mPosition) <= range;
}
