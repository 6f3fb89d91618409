namespace Vorrelund.Server;

// How a bot fights: he stands for a burst, steps aside, and takes cover when it goes badly.
internal sealed partial class ServerBot
{
    /// <summary>After so many seconds on one target his error is halved.</summary>
    private const float SteadyTime = 2;
    private const float CoverRange = 12, BreakOffPause = 15, NearestThrow = 10;

    private float mEngagedAt, mBurstEnd, mNextBurst, mNextBreakOff, mNextThrow;
    private float? mCoverUntil;
    private int mBursts;
    private bool mWarns, mRunsForLife, mHasSentOperate;
    private Sequence? mThrow;

    private bool IsInBurst => Now < mBurstEnd;
    private bool HasGun => Operators.Armed is ItemGun;

    /// <summary>The share of a weapon's damage that he deals. It rises as the battle goes on.</summary>
    public override float Strength
        => float.Lerp(mSkill.mFirstStrength, mSkill.mLastStrength, Math.Min(1, Battle.RunningTime / Battle.Mode.Duration))
            * (Battle.Players.Exists(player => player.Team != Team) ? Battle.Rules.mFoes : 1);

    private void Engage(ServerWalkingEntity target)
    {
        (mEngagedAt, mBurstEnd, mBursts) = (Now, 0, 0);
        mNextBurst = Now + mSkill.mReaction * Random.Between(0.85f, 1.15f);
        mWarns = target is ServerPlayer && !IsInCone(target, Ground);
    }

    // ---------- his weapon

    /// <summary>
    /// The direction of his next shot. He does not lead, but aims where he saw his target a moment ago. From behind a player his first burst misses.
    /// </summary>
    public override float TakeAim()
    {
        if (mTarget is not { } target) return Yaw;
        var way = target.GetPosition(1) - Ground;
        float error = mSkill.mError * (Now - mEngagedAt > mSkill.mReaction + SteadyTime ? 0.5f : 1) * Random.Between(-1, 1);
        if (IsWarning) error += MathF.CopySign(Flat.Yaw(new Vector2(2 * target.Radius, way.Length())), error);
        return Flat.Yaw(way) + error;
    }

    private bool IsWarning => mWarns && mBursts <= 1 || Battle.Mode.IsHarmless;

    /// <summary>Stray bullets of bots do not hurt a player.</summary>
    public override Marksman GetMarksman()
    {
        var meant = IsWarning && HasGun ? null : mTarget;
        return new Marksman(0, 0, victim => victim is not ServerPlayer || victim == meant);
    }

    /// <summary>The shots of his gun are told one by one; a pulled trigger would make the clients fire it, too.</summary>
    public override void SendOperate()
    {
        if (HasGun) return;
        Battle.Broadcast(new ServerPacket(NetMessage.MSG_BOT_OPERATE).U32(CombatantId));
        mHasSentOperate = true;
    }

    public override void SendOperateStop(bool interrupted)
    {
        if (!mHasSentOperate) return;
        mHasSentOperate = false;
        Battle.Broadcast(interrupted ? new ServerPacket(NetMessage.MSG_OPERATE_STOP).Flag(true).U32(UnitId).Flag(false)
            : new ServerPacket(NetMessage.MSG_BOT_OPERATE_STOP).U32(CombatantId));
    }

    /// <summary>Aims, and fires in bursts. Called in each tick.</summary>
    private void Shoot()
    {
        mThrow?.Advance(ServerBattle.TickTime);
        if (mTarget is { } target)
        {
            Face(target.Ground);
            mMustReport |= target is not ServerUnit && Now - mReportedAt > 0.2f;
        }
        if (Operators.Current is ServerOperatorThrowable or ServerOperatorConsumable) return;

        bool isReady = mTarget is { IsAttackable: true } && IsInRange(mTarget) && mCoverUntil == null
            && Operators.Current is { IsDrawn: true } and not ServerOperatorGun { IsReloading: true };
        if (isReady && Now >= mNextBurst)
        {
            mBursts++;
            mBurstEnd = Now + mSkill.mBurst;
            mNextBurst = mBurstEnd + mSkill.mPause * Random.Between(0.7f, 1.3f);
            if (HasGun && !mRunsForLife) Halt();
        }

        bool pulls = isReady && IsInBurst && Operators.Current is not ServerOperatorGun { IsSingle: true, HasWorked: true };
        if (!pulls) Operators.Release(interrupted: false);
        else if (!Operators.IsPulling || !Operators.Current.IsPulled) Operators.Pull();
    }

    private bool IsInRange(ServerWalkingEntity target) => target.Ground.To(Ground) <= Operators.Current switch
    {
        ServerOperatorGun gunOperator => gunOperator.Gun.GetStats().mEffectiveRange * 1.15f,
        ServerOperatorMelee handling => handling.Range + target.Radius,
        _ => 0,
    };

    /// <summary>Draws his best weapon, unless his hands are busy; an enemy ends his bandaging. In quiet times he fills his magazine.</summary>
    private void ChooseWeapon()
    {
        if (Operators.Current is ServerOperatorThrowable && mThrow != null || Operators.Current is ServerOperatorConsumable && Operators.IsPulling
            && !IsPressed) return;
        var best = Inventory.Weapons.MaxBy(Rate);
        if (best != Operators.Armed) Draw(best);
        else if (mTarget == null || mCoverUntil != null) (Operators.Current as ServerOperatorGun)?.Reload();
    }

    private void Draw(Item? item)
    {
        if (Operators.IsPulling) Operators.Stop(interrupted: true);
        Operators.Switch(item?.GetID() ?? Defines.INVALID_ID);
    }

    private bool IsPressed => mTarget != null || mRunsForLife;

    // ---------- his legs

    private bool Fight()
    {
        if (mTarget is not { } target) return false;
        if (!HasGun) return FightWithoutGun(target);
        FightWithGun(target);
        return true;
    }

    /// <summary>Comes within range, and moves only between bursts.</summary>
    private void FightWithGun(ServerWalkingEntity target)
    {
        if (!IsInRange(target)) GoTo(target.Ground, tolerance: 4);
        else if (IsInBurst || IsWalking || mNextBurst - Now <= 0.4f || Battle.Mode.IsHarmless) return;
        else if (target is not ServerCreature) Dodge(target);
        else if (target.Ground.To(Ground) < NearRange) RunFrom(target.Ground, NearRange);
    }

    /// <summary>Takes on only who is near, or has no gun either, and runs from the others. False if there is nothing to fear.</summary>
    private bool FightWithoutGun(ServerWalkingEntity target)
    {
        float distance = target.Ground.To(Ground);
        bool isOutgunned = target is ServerUnit { Operators.Armed: ItemGun };
        if (distance < (Operators.Armed == null ? NearRange / 2 : NearRange) || !isOutgunned && (Operators.Armed != null || HasGrudge(target)))
        {
            if (IsInRange(target)) Halt();
            else GoTo(target.Ground, tolerance: 1.5f);
            return true;
        }
        if (!isOutgunned) return false;
        if (!IsWalking || mGoal.To(target.Ground) < distance) RunFrom(target.Ground, 2 * SightRange);
        return true;
    }

    /// <summary>Steps across his enemy's line, to where he can still shoot from.</summary>
    private void Dodge(ServerWalkingEntity target)
    {
        var line = (target.Ground - Ground).Normalized;
        var position = FindFreePosition(SideStep * 1.4f, position => MathF.Abs(Vector2.Dot((position - Ground).Normalized, line)) < 0.6f
            && Battle.Field.IsFree(position, target.Ground) && Battle.Field.GetRoom(position) == Room && IsSafe(position) && !IsCrowded(position));
        if (position != null) SetOut(position.Value);
    }

    private void RunFrom(Vector2 danger, float distance)
    {
        var away = Ground + (Ground - danger).Normalized * distance;
        if (Battle.Map.FindPosition(away, distance / 2, Random) is { } position) SetOut(position);
    }

    /// <summary>Badly hurt, he makes for a place out of his enemy's sight. There he reloads, and stays until it is quiet enough to heal.</summary>
    private bool TakeCover()
    {
        if (mCoverUntil is { } until && Now < until && (IsWalking || mTarget == null)) return true;
        mCoverUntil = null;
        var threat = mTarget ?? (mAttacker != null && HasGrudge(mAttacker) ? mAttacker : null);
        if (threat == null || Health >= mSkill.mBreakOffHealth || Now < mNextBreakOff || Battle.Mode.IsHarmless) return false;
        mNextBreakOff = Now + BreakOffPause;

        var cover = Enumerable.Range(0, 8).Select(_ => Battle.Field.FindPosition(Ground, CoverRange, Random)).OfType<Vector2>()
            .Where(position => !Battle.Field.IsFree(threat.Ground, position) && IsSafe(position)).OrderBy(position => position.To(Ground)).ToArray();
        if (cover.Length == 0) return false;
        SetOut(cover[0]);
        mCoverUntil = Now + QuietTime + 1;
        return true;
    }

    // ---------- grenades

    /// <summary>Throws a grenade at somebody who has just gone into hiding.</summary>
    private bool Throw()
    {
        if (mThrow is { IsOver: false } && Operators.Current is ServerOperatorThrowable) return true;
        mThrow = null;
        if (mTarget != null || Now < mNextThrow || Operators.IsBlocked) return false;
        if (mLead is not (var position, var time, WasSeen: true) || Now - time is < 0.5f or > 3) return false;
        float distance = position.To(Ground);
        var grenade = Inventory.Stored.FirstOrDefault(IsHarmfulGrenade);
        if (grenade == null || distance is < NearestThrow or > ServerOperatorThrowable.FarthestAim) return false;
        if (!Battle.Field.IsFree(Ground, Vector2.Lerp(Ground, position, NearestThrow / distance))) return false;

        mNextThrow = Now + mSkill.mGrenadePause;
        Halt();
        Draw(grenade);
        mThrow = new Sequence(Toss(position));
        return true;
    }

    private static bool IsHarmfulGrenade(Item item)
        => item is ItemThrowable && (ThrowableType)item.GetSubType() is ThrowableType.TT_FRAG_GRENADE or ThrowableType.TT_INCENDIARY_GRENADE;

    private IEnumerable<float> Toss(Vector2 position)
    {
        TurnTo(position);
        AimDistance = position.To(Ground);
        Operators.Pull();
        Operators.Release(interrupted: false);
        while (Operators.Current is ServerOperatorThrowable) yield return 0;
    }
}
