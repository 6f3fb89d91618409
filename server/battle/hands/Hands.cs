namespace Vorrelund.Server;

/// Where a throw is meant to land.
internal readonly record struct Aim(float Yaw, float Distance);

/// The item that a fighter holds, and whether he uses it: the twin of the games' operators.
internal sealed class Hands(Fighter owner)
{
    private uint mLastWeapon = Defines.INVALID_ID;

    /// Set while he has let go, but the item has not done its work yet.
    private (float Time, Aim Aim)? mRelease;

    /// Null for bare hands.
    public Item? Armed { get; private set; }
    public Handling Handling { get; private set; } = new MeleeHandling(owner, null);
    public bool IsPulling { get; private set; }

    /// The games count the shots of this gun by themselves, and have to be told the true number when it rests.
    public ItemGun? Counted { get; private set; }

    private Battle Battle => owner.Battle;
    public bool IsBlocked => !owner.IsAlive || !owner.IsExposed || Battle.Revivals.IsHelping(owner);

    // ---------- arming

    /// Draws the item of his that has this id. Any other id stands for bare hands.
    public void Switch(uint id)
    {
        var item = owner.Kit.Inventory.GetItem(id);
        if (owner.IsDead || item != null && !Utility.IsArmable(item.GetItemType())) return;
        Battle.Tell(new Frame(NetMessage.MSG_SWITCH_WEAPON).U32(owner.Unit).U32(id));
        Arm(item);
    }

    /// Draws an item without a message, where the games do the same by themselves. Reloading and scope are forgotten.
    public void Arm(Item? item)
    {
        Armed = item;
        if (item is ItemGun or ItemMelee) mLastWeapon = item.GetID();
        Handling = item switch
        {
            ItemGun gun => new GunHandling(owner, gun),
            ItemThrowable grenade => new GrenadeHandling(owner, grenade),
            ItemConsumable medicine => new MedicineHandling(owner, medicine) { IsPulled = IsPulling },
            _ => new MeleeHandling(owner, item as ItemMelee),
        };
    }

    public void ArmFirst() => Arm(owner.Kit.Inventory.PickWeapon());
    public void ArmLast() => Arm(owner.Kit.Inventory.GetItem(mLastWeapon));

    /// Called when a grenade has left them, and he has not drawn anything else yet.
    public void Empty() => Armed = null;

    // ---------- using

    public void Pull()
    {
        if (IsBlocked) return;
        if (mRelease != null) Stop(interrupted: false);
        IsPulling = Handling.IsPulled = true;
        owner.TellPull();
        if (Handling is GunHandling { IsPredicted: true } handling)
        {
            CorrectAmmo();
            Counted = handling.Gun;
        }
    }

    /// A short click must still do something: unless he is interrupted, he stops at one of the next ticks.
    public void Release(bool interrupted)
    {
        if (!IsPulling) return;
        if (interrupted) Stop(interrupted);
        else mRelease ??= (Battle.Time, owner.Aim);
    }

    public void Stop(bool interrupted)
    {
        var aim = mRelease?.Aim ?? owner.Aim;
        (IsPulling, mRelease) = (false, null);
        owner.TellRelease(interrupted);
        Handling.Release(interrupted ? null : aim);
    }

    /// Called when he has fallen, or needs them for something else. The games know that by themselves.
    public void Block()
    {
        (IsPulling, mRelease) = (false, null);
        Handling.Block();
    }

    public void Step(float seconds)
    {
        if (mRelease is { } release && Handling.MayRelease(Battle.Time - release.Time)) Stop(interrupted: false);
        CorrectAmmo();
        Handling.Step(seconds);
    }

    private void CorrectAmmo()
    {
        if (Counted is not { } gun || gun == Armed && Handling.IsPulled) return;
        TellAmmo(gun);
        Counted = null;
    }

    public void TellAmmo(ItemGun gun) => Battle.Tell(new Frame(NetMessage.MSG_GUN_AMMO).U32(gun.GetID()).U32(gun.GetAmmo()));
}
