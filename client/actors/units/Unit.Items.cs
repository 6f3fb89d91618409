namespace Vorrelund;

// What a unit carries and has in its hand, as the server tells it.
public partial class Unit
{
    private readonly Inventory mInventory = new();
    private Item? mWeapon;
    private uint mLastAttackWeapon = Defines.INVALID_ID;

    public Inventory GetInventory() => mInventory;

    /// <summary>The item in the unit's hand; null for bare hands.</summary>
    public Item? GetWeapon() => mWeapon;
    public Item? GetMainWeapon() => mWeapon;

    /// <summary>The last gun or blade that it had in its hand.</summary>
    public uint GetLastAttackWeapon() => mLastAttackWeapon;

    public void SetWeapon(Item? item)
    {
        mWeapon = item;
        if (item is ItemGun or ItemMelee) mLastAttackWeapon = item.GetID();
    }

    // ---------- lists of items

    /// <summary>Reads items into their slots. What was in other slots stays there.</summary>
    public void ReadItems(NetReader br, InventorySlotFlags mask)
    {
        ReadItems(br, mask, mInventory, record => record.AddTo(GetBattle()));
        MarkItemsDirty(mask);
    }

    /// <summary>Reads past the items of a unit that is not there.</summary>
    public static void SkipItems(NetReader br, InventorySlotFlags mask) => ReadItems(br, mask, new Inventory(), Forget);

    private static Item? Forget(ItemRecord record) => null;

    private static void ReadItems(NetReader br, InventorySlotFlags mask, Inventory inventory, Func<ItemRecord, Item?> register)
    {
        if (mask.HasFlag(InventorySlotFlags.ISF_STORAGE)) ReadSlots(br, inventory.GetStorageSlots(), register);
        if (mask.HasFlag(InventorySlotFlags.ISF_WEAPON)) ReadSlots(br, inventory.GetWeaponSlots(), register, ReadAttachments);
        if (mask.HasFlag(InventorySlotFlags.ISF_EQUIPMENT)) ReadSlots(br, inventory.GetEquipmentSlots(), register);
        if (mask.HasFlag(InventorySlotFlags.ISF_EQUIPMENT_APPEARANCE)) ReadSlots(br, inventory.GetEquipmentSlots(), register);

        void ReadAttachments(ItemRecord record, Item? item)
        {
            if (record.mType != ItemType.IT_GUN) return;
            var gun = item as ItemGun;
            ReadSlots(br, gun?.GetAttachmentSlots() ?? new ItemSlotManager(), gun == null ? Forget : register);
            gun?.RecalcStats();
        }
    }

    private static void ReadSlots(
        NetReader br, ItemSlotManager slots, Func<ItemRecord, Item?> register, Action<ItemRecord, Item?>? readMore = null)
    {
        for (int left = br.U16(); left > 0; left--)
        {
            ushort position = br.U16();
            var record = new ItemRecord(br);
            var item = register(record);
            if (item != null) slots.GetSlot(position).SetItem(item);
            readMore?.Invoke(record, item);
        }
    }

    /// <summary>Removes the items from these slots and from the battle.</summary>
    public void ClearItems(InventorySlotFlags mask)
    {
        if (mask.HasFlag(InventorySlotFlags.ISF_STORAGE)) Clear(mInventory.GetStorageSlots());
        if (mask.HasFlag(InventorySlotFlags.ISF_WEAPON)) Clear(mInventory.GetWeaponSlots());
        if (mask.HasFlag(InventorySlotFlags.ISF_EQUIPMENT)) Clear(mInventory.GetEquipmentSlots(), slot => slot < EquipmentSlot.ES_APPEARANCE);
        if (mask.HasFlag(InventorySlotFlags.ISF_EQUIPMENT_APPEARANCE))
            Clear(mInventory.GetEquipmentSlots(), slot => slot >= EquipmentSlot.ES_APPEARANCE);

        MarkItemsDirty(mask);
        if (mWeapon != null) SwitchWeapon(autoPick: true, Defines.INVALID_ID);
    }

    private void Clear(ItemSlotManager slots, Func<EquipmentSlot, bool>? isMeant = null)
    {
        foreach (var slot in slots.GetSlotsWithItem())
        {
            if (isMeant?.Invoke((EquipmentSlot)slot.GetPosition()) == false) continue;
            if (slot.GetItem() is ItemGun gun) Clear(gun.GetAttachmentSlots());
            GetBattle().RemoveItem(slot.GetItem()!.GetID());
            slot.SetItem(null);
        }
    }

    // ---------- what depends on the items

    public void MarkItemsDirty(InventorySlotFlags mask)
    {
        if (mask.HasFlag(InventorySlotFlags.ISF_STORAGE)) HandleStorageChanged();
        if ((mask & (InventorySlotFlags.ISF_EQUIPMENT | InventorySlotFlags.ISF_EQUIPMENT_APPEARANCE)) != 0) HandleEquipmentsChanged();
        if (mask.HasFlag(InventorySlotFlags.ISF_WEAPON)) HandleWeaponsChanged();
    }

    /// <summary>Stacks in the bag have come, gone, or changed their place or count.</summary>
    public void HandleStorageChanged()
    {
        Gamepad?.HandleItemsChanged();
        RefreshItemWindows(storageCapacityChanged: false);
    }

    public void HandleWeaponsChanged()
    {
        RefreshItemWindows(CalcStorageCapacity());
        GetVisual().HandleItemsChanged();
        Gamepad?.HandleItemsChanged();
        LocalController?.GetCameraController()?.UpdateNormalSight();
    }

    /// <summary>Handles a change of the gun's attachments.</summary>
    public void HandleWeaponChanged(ItemGun gun)
    {
        gun.RecalcStats();
        RefreshItemWindows(storageCapacityChanged: false);
        Gamepad?.HandleItemsChanged();
        LocalController?.GetCameraController()?.UpdateNormalSight();
    }

    private void RefreshItemWindows(bool storageCapacityChanged)
    {
        if (this != GetBattle().GetLocalUnit()) return;
        GUISystem.Instance.GetEntity<GUIEntityInventory>()?.HandleItemsChanged(this, storageCapacityChanged);
        GUISystem.Instance.GetEntity<GUIEntityWeaponAttachmentStats>()?.RefreshStats();
    }

    /// <summary>A new weapon comes into empty hands, and into those that held the one that it replaces.</summary>
    public void HandleWeaponEquipped(Item item, Item? replaced)
    {
        if (mWeapon == null || mWeapon == replaced) SwitchWeapon(autoPick: false, item.GetID());
        if (replaced != null) mCombatant?.GetBattleScore().mWeaponSwaps += 1;
    }

    public void HandleWeaponDropped(Item item)
    {
        if (item == mWeapon) SwitchWeapon(autoPick: true, Defines.INVALID_ID);
    }

    /// <summary>Called even if only a part of the stack is gone.</summary>
    public void HandleStorageDropped(Item item) => HandleWeaponDropped(item);

    /// <summary>Applies the player's skin for a weapon or gear that was picked up; false if there is none.</summary>
    public static bool ApplyItemSkin(Item item, NetReader br)
    {
        if (!br.Flag()) return false;
        var skin = new SkinStats(br);
        if (item is ItemGun or ItemMelee or ItemEquipment) ((ItemSkinnable)item).SetSkin(skin);
        return true;
    }

    /// <summary>Recalculates the capacity of the storage; true if it has changed.</summary>
    public bool CalcStorageCapacity()
    {
        ushort before = mInventory.GetStorageCapacity();
        var items = new List<Item>();
        mInventory.GetWeaponSlots().GetItems(items);
        mInventory.GetEquipmentSlots().GetItems(items);

        float extra = GetSkin() is { } skin ? Utility.GetCharacterSkinStat(skin, ItemStat.IS_CAPACITY) : 0;
        foreach (var item in items) extra += item.GetExtraCapacity();
        mInventory.SetStorageExtraCapacity(extra);
        return mInventory.GetStorageCapacity() != before;
    }

    public ItemEquipment? GetEquippedBackpack()
        => mInventory.GetEquipmentSlotByItemType(EquipmentType.ET_BACKPACK)?.GetItem() as ItemEquipment;
}
