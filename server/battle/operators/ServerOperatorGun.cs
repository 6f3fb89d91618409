namespace Vorrelund.Server;

/// <summary>A gun: its fire rate, spread, magazine and scope.</summary>
internal sealed class ServerOperatorGun(ServerUnit owner, ItemGun gun) : ServerOperator(owner, gun.GetData().mEquipTime)
{
    private float mDrift, mRecovery;
    private float? mReloading;
    private bool mHasFired;

    public ItemGun Gun => gun;
    public bool IsScoped { get; private set; }
    public bool IsReloading => mReloading != null;
    public bool IsSingle => (FireMode)gun.GetData().mFireMode == FireMode.FM_SINGLE;

    /// <summary>
    /// The clients fire it by themselves while it is pulled. A bot's shots are all told: the tracer that misses is the bullet that missed.
    /// </summary>
    public bool IsPredicted => gun.GetData().mBulletPredict && Owner is ServerPlayer;

    protected override float ShowTime => IsSingle ? 0.15f : ServerBattle.TickTime;

    protected override void Work(float seconds)
    {
        var stats = gun.GetStats();
        float least = IsScoped ? stats.mSpecialFunctionData[(int)GunSpecialFunctionDataField.GSD_SNIPE_DRIFT_MIN] : stats.mDriftMin;
        mDrift = Math.Max(least, Math.Min(stats.mDriftMax, mDrift - stats.mDriftRecoverySpeed * seconds));

        // What a tick leaves over of the recovery counts for the next shot, or a fast gun would lose a third of its rate.
        mRecovery = mRecovery > 0 ? mRecovery - seconds : 0;
        mReloading -= seconds;
        if (mReloading <= 0) FinishReload();
        if (gun.GetAmmo() == 0 && mRecovery <= 0) Reload();
        if (!IsWorking || IsReloading || mRecovery > 0 || gun.GetAmmo() == 0 || IsSingle && HasWorked) return;

        gun.ConsumeAmmo();
        float factor = Owner.Perks.GetDamageFactor(gun, isFirstShot: !mHasFired);
        Battle.Bullets.Fire(Owner, gun, Battle.Random.Between(least, mDrift), factor, announce: !IsPredicted);
        (mDrift, mHasFired) = (mDrift + stats.mFireDrift, true);
        mRecovery += Owner.Perks.GetRecoveryTime(gun);
        WorkedAt ??= Battle.Time;
    }

    // ---------- reloading

    private bool UsesRounds => Battle.Mode.UsesAmmunition && Owner is ServerPlayer;

    /// <summary>The number of rounds that a reload would put in.</summary>
    private uint Refill
        => Math.Min(gun.GetAmmoCapacity(Owner.Perks.GetExtraRounds(gun)), UsesRounds ? Owner.Inventory.CountRounds(gun) : uint.MaxValue);

    public void Reload()
    {
        if (IsReloading || !IsDrawn || Owner.Operators.IsBlocked || Refill == 0) return;
        mReloading = Owner.Perks.GetReloadTime(gun);
        Owner.Operators.SendAmmo(gun);
        Battle.Broadcast(new ServerPacket(NetMessage.MSG_RELOAD).U32(Owner.UnitId));
    }

    private void FinishReload()
    {
        uint rounds = Refill;
        mReloading = null;
        if (UsesRounds) Owner.Inventory.ConsumeRounds(gun, rounds);
        gun.SetAmmo(gun.GetAmmo() + rounds);
        Battle.Broadcast(new ServerPacket(NetMessage.MSG_RELOADED).U32(Owner.UnitId).U32(rounds).U32(gun.GetAmmo()));
    }

    // ---------- the scope

    public void ToggleScope()
    {
        if (Owner.Operators.IsBlocked || (WeaponSpecialFunction)gun.GetData().mSpecialFunction != WeaponSpecialFunction.WSF_SNIPE) return;
        IsScoped = !IsScoped;
        if (IsScoped) mDrift = 0;
        Battle.Broadcast(new ServerPacket(NetMessage.MSG_SPECIAL_OPERATE).U32(Owner.UnitId));
    }

    public override void Block()
    {
        base.Block();
        if (IsReloading) Battle.Broadcast(new ServerPacket(NetMessage.MSG_RELOAD_STOP).U32(Owner.UnitId));
        (mReloading, IsScoped) = (null, false);
    }
}
