namespace Vorrelund;

public class OperatorGun(Unit unit, float transition) : Operator(unit, transition)
{
    private readonly ItemGun? mGun = unit.GetWeapon() as ItemGun;
    private bool mReloading, mSpecialFunctionEnabled;
    private float mReloadDelta;

    public ItemGun? GetGun() => mGun;

    // ---------- reloading

    public bool IsReloading() => mReloading;

    /// For so many seconds.
    public float GetReloadDelta() => mReloadDelta;

    /// So many more fit into a pistol of somebody who has learnt it.
    public uint GetExtraMagazineSize() => mGun?.GetSubType() == (int)GunType.GT_PISTOL
        ? (uint)(GetUnit().HasTalent(TalentKind.TK_7)?.mData[(int)TalentDataField.TDF_7_1] ?? 0) : 0;

    public void Reload()
    {
        (mReloading, mReloadDelta) = (true, 0);
        GetUnit().GetVisual().HandleReload();
    }

    public void StopReload()
    {
        mReloading = false;
        GetUnit().GetVisual().HandleReloadStop();
    }

    /// The server tells what it has taken out of the bag, and what is in the magazine now. Bots need no bag.
    public void Reloaded(NetReader reader)
    {
        var (consumed, ammo) = (reader.U32(), reader.U32());
        if (mGun == null) return;
        if (GetUnit().GetBattle().IsAmmoConsumable() && GetUnit().GetCombatant() is Player)
            GetUnit().ConsumeItem(ItemType.IT_AMMUNITION, mGun.GetData().mAmmunition, consumed);
        mGun.SetAmmo(ammo);
        mReloading = false;
        GetUnit().GetVisual().HandleReloaded();
    }

    protected override void HandleUpdate(float deltaTime)
    {
        if (mReloading) mReloadDelta += deltaTime;
    }

    // ---------- the scope

    private bool HasScope => (WeaponSpecialFunction?)mGun?.GetData().mSpecialFunction == WeaponSpecialFunction.WSF_SNIPE;

    public bool IsSniping() => HasScope && mSpecialFunctionEnabled;
    public float GetSnipeSight() => GetSpecial(GunSpecialFunctionDataField.GSD_SNIPE_SIGHT, Defines.BATTLE_SIGHT_DEFAULT);
    public float GetSnipeSightZoomSpeed()
        => GetSpecial(GunSpecialFunctionDataField.GSD_SNIPE_SIGHT_ZOOM_SPEED, Defines.BATTLE_SIGHT_ZOOM_SPEED_DEFAULT);

    private float GetSpecial(GunSpecialFunctionDataField field, float withoutScope)
        => HasScope ? mGun!.GetStats().mSpecialFunctionData[(int)field] : withoutScope;

    protected override void HandleSpecialOperate()
    {
        if (mGun == null || mGun.GetData().mSpecialFunction == (int)WeaponSpecialFunction.WSF_NONE) return;
        mSpecialFunctionEnabled = !mSpecialFunctionEnabled;
        if (!HasScope) return;
        if (mSpecialFunctionEnabled) GetUnit().HandleSnipeBegin();
        else GetUnit().HandleSnipeEnd();
    }

    protected override void HandleLeft()
    {
        StopReload();
        HandleBlock();
    }

    /// Who is hindered takes the eye from the scope.
    protected override void HandleBlock()
    {
        if (mSpecialFunctionEnabled) HandleSpecialOperate();
    }
}
