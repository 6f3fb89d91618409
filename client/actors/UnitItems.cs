namespace Vorrelund;

/// What a unit carries, as the server tells it.
public partial class Unit
{
    private readonly Inventory mInventory = new();
    private Item? mWeapon;
    private uint mLastAttackWeapon = Defines.INVALID_ID;

    public Inventory GetInventory() => mInventory;

    /// In its hand; null for bare hands.
    public Item? GetWeapon() => mWeapon;
    public Item? GetMainWeapon() => mWeapon;

    /// The last gun or blade that it had in its hand.
    public uint GetLastAttackWeapon() => mLastAttackWeapon;

    public void SetWeapon(Item? item)
    {
        mWeapon = item;
        if (item is ItemGun or ItemMelee) mLastAttackWeapon = item.GetID();
    }

    public void ReadItems(NetReader br, InventorySlotFlags mask) { }

    /// Reads past the items of a unit that is not there.
    public static void SkipItems(NetReader br, InventorySlotFlags mask) { }
    public void ClearItems(InventorySlotFlags mask) { }
    public void MarkItemsDirty(InventorySlotFlags mask) { }
    public void HandleStorageChanged() { }
    public void HandleWeaponsChanged() { }
    public void HandleWeaponChanged(Item item) { }
    public void HandleWeaponEquipped(Item item, Item? replaced) { }
    public void HandleWeaponDropped(Item item) { }
    public void HandleStorageDropped(Item item, uint count) { }
    public bool ApplyItemSkin(Item item, NetReader br) => false;

    /// True if the storage now has more or less room.
    public bool CalcStorageCapacity() => false;
    public ItemEquipment? GetEquippedBackpack() => null;
}
