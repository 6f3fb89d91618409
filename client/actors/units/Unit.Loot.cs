namespace Vorrelund;

// How a unit picks up and drops items, when the server says so. The reader stands at the tail of that message: ids of new stacks and of new loot,
// and skins. False means that the message does not fit what the unit has here; the step that failed has changed nothing.
public partial class Unit
{
    // ---------- what lies in reach

    public List<Loot> GetLootsNearby(float range)
    {
        var nearby = new List<Loot>();
        var loots = mBattle.GetLoots();
        for (int i = 0; i < loots.Count; i++)
            if (IsNearby(loots[i], range)) nearby.Add(loots[i]);
        return nearby;
    }

    public bool IsLootsNearby(float range)
    {
        var loots = mBattle.GetLoots();
        for (int i = 0; i < loots.Count; i++)
            if (IsNearby(loots[i], range)) return true;
        return false;
    }

    private bool IsNearby(Loot loot, float range) => loot.IsVisible() && IsWithin(loot.GetPosition(), range);

    // ---------- picking up

    /// <summary>Picks up an item. Loot that is empty then is removed, unless it is an airdrop.</summary>
    public bool Loot(uint srcID, ushort srcPos, ItemSlotType destType, ushort destHostPos, ushort destPos, NetReader br)
    {
        if (mBattle.GetLoot(srcID) is not { } loot || loot.GetSlot(srcPos) is not { } src) return false;
        bool taken = destType switch
        {
            ItemSlotType.IST_STORAGE => LootToStorage(src, br),
            ItemSlotType.IST_WEAPON => LootToWeapon(src, destPos, br),
            ItemSlotType.IST_EQUIPMENT => LootToEquipment(src, destPos, br),
            ItemSlotType.IST_ATTACHMENT => LootToAttachment(src, destHostPos, destPos, br),
            _ => false,
        };
        if (!taken) return false;
        if (loot.IsEmpty() && loot.GetLootType() != LootType.LT_AIRDROP) mBattle.RemoveLoot(srcID);
        else mBattle.HandleLootChanged(loot);
        return true;
    }

    /// <summary>Fills stacks first, then empty slots. What finds no room stays on the ground.</summary>
    private bool LootToStorage(ItemSlot src, NetReader br)
    {
        var item = src.GetItem();
        if (item is null or ItemMelee or ItemGun or ItemEquipment || mInventory.GetStorageCapacityForItem(item) == 0) return false;
        while (src.GetItem()?.GetCount() > 0 && mInventory.GetStorageSlotForItem(item.GetItemType(), item.GetKind()) is { } dest)
            if (!MoveItem(src, dest, Math.Min(item.GetCount(), dest.GetCapacityForItem(item)), swap: false, br)) return false;
        HandleStorageChanged();

        if (item is ItemAttachment attachment) TryAutoUseAttachment(attachment);
        if (item is ItemAmmunition && (mOperator as OperatorGun)?.GetGun() is { } gun
            && gun.GetAmmo() == 0 && gun.GetData().mAmmunition == item.GetKind()) LocalController?.Reload();
        return true;
    }

    private bool LootToWeapon(ItemSlot src, ushort destPos, NetReader br)
    {
        if (src.GetItem() is not { } item || !FitsWeaponSlot(item, destPos) || mInventory.GetWeaponSlot(destPos) is not { } dest) return false;
        var replaced = dest.GetItem();
        if (!LootToWornSlot(src, dest, br)) return false;
        HandleWeaponEquipped(item, replaced);
        HandleWeaponsChanged();
        TryAutoUseAttachmentForWeapon(dest);
        return true;
    }

    private bool LootToEquipment(ItemSlot src, ushort destPos, NetReader br)
    {
        if (src.GetItem() is not ItemEquipment item || !Utility.IsSuitable(item.GetItemType(), item.GetSubType(), (EquipmentSlot)destPos)
            || mInventory.GetEquipmentSlot(destPos) is not { } dest) return false;
        var replaced = dest.GetItem() as ItemEquipment;
        if (!LootToWornSlot(src, dest, br)) return false;
        item.HandleLootToUnit(this);
        replaced?.HandleDropFromUnit(this);
        HandleEquipmentsChanged();
        return true;
    }

    /// <summary>Picks up a weapon or gear. What was in the slot is dropped, and the new item gets the player's skin.</summary>
    private bool LootToWornSlot(ItemSlot src, ItemSlot dest, NetReader br)
    {
        var item = src.GetItem()!;
        if (dest.GetItem() is { } replaced && !PrepareCapacityLoss(replaced.GetExtraCapacity() - item.GetExtraCapacity())) return false;
        if (!MoveWholeItem(src, dest, swap: false, br)) return false;
        ApplyItemSkin(item, br);
        return true;
    }

    private bool LootToAttachment(ItemSlot src, ushort destHostPos, ushort destPos, NetReader br)
    {
        if (GetGunAt(destHostPos) is not { } gun || !gun.Takes(src.GetItem(), destPos)) return false;
        if (!MoveWholeItem(src, gun.GetAttachmentSlot(destPos)!, swap: false, br)) return false;
        HandleWeaponChanged(gun);
        return true;
    }

    /// <summary>Clears the last slots of the storage, which go with so much capacity. False if what lies there finds no room.</summary>
    private bool PrepareCapacityLoss(float capacity)
    {
        if (capacity <= 0) return true;
        ushort loss = mInventory.CalcStorageCapacityLoss(capacity);
        if (mInventory.IsStorageCapacityFree(loss)) return true;
        if (!mInventory.FreeStorageCapacity(loss)) return false;
        HandleStorageChanged();
        return true;
    }

    // ---------- dropping

    /// <summary>The count matters only in the storage.</summary>
    public bool Drop(ItemSlotType type, ushort hostPos, ushort pos, uint count, NetReader br) => type switch
    {
        ItemSlotType.IST_STORAGE => DropFromStorage(pos, count, br),
        ItemSlotType.IST_WEAPON => DropFromWeapon(pos, br),
        ItemSlotType.IST_EQUIPMENT => DropFromEquipment(pos, br),
        ItemSlotType.IST_ATTACHMENT => DropFromAttachment(hostPos, pos, br),
        _ => false,
    };

    private bool DropFromStorage(ushort pos, uint count, NetReader br)
    {
        var slot = mInventory.GetStorageSlot(pos);
        if (slot?.GetItem() is not { } item || !DropItem(slot, count, br)) return false;
        HandleStorageDropped(item);
        HandleStorageChanged();
        return true;
    }

    private bool DropFromWeapon(ushort pos, NetReader br)
    {
        if (DropFromWornSlot(mInventory.GetWeaponSlot(pos), br) is not { } item) return false;
        HandleWeaponDropped(item);
        HandleWeaponsChanged();
        return true;
    }

    private bool DropFromEquipment(ushort pos, NetReader br)
    {
        if (DropFromWornSlot(mInventory.GetEquipmentSlot(pos), br) is not { } item) return false;
        (item as ItemEquipment)?.HandleDropFromUnit(this);
        HandleEquipmentsChanged();
        return true;
    }

    private Item? DropFromWornSlot(ItemSlot? slot, NetReader br)
        => slot?.GetItem() is { } item && PrepareCapacityLoss(item.GetExtraCapacity()) && DropItem(slot, item.GetCount(), br) ? item : null;

    private bool DropFromAttachment(ushort hostPos, ushort pos, NetReader br)
    {
        var gun = GetGunAt(hostPos);
        var slot = gun?.GetAttachmentSlot(pos);
        if (slot?.GetItem() is not { } item || !DropItem(slot, item.GetCount(), br)) return false;
        HandleWeaponChanged(gun!);
        return true;
    }

    private bool DropItem(ItemSlot slot, uint count, NetReader br)
    {
        if (!slot.Holds(count)) return false;
        var item = Take(slot, count, br);
        var loot = mBattle.ReadLoot(br, isDropLoot: true);
        loot.AddSlot(item);
        mBattle.HandleLootAdded(loot);
        return true;
    }

    /// <summary>
    /// All that the server lists goes into one crate, attachments apart from their guns; the rest vanishes. The body goes on showing it.
    /// </summary>
    public void DropAll(NetReader br)
    {
        mVisual.SetEquipmentsLocked(true);
        var items = new List<Item>();
        mInventory.GetItems(items);
        var guns = items.OfType<ItemGun>().ToList();
        foreach (var gun in guns) gun.GetAttachments(items);

        var loot = mBattle.ReadLoot(br, isDropLoot: false);
        foreach (uint id in br.Many(br.U16(), br => br.U32()))
        {
            var item = items.Find(item => item.GetID() == id);
            if (item != null) items.Remove(item);
            loot.AddSlot(item);
        }
        foreach (var gun in guns) gun.ClearAttachments();
        mInventory.ClearItems();

        mBattle.HandleLootAdded(loot);
        MarkItemsDirty(InventorySlotFlags.ISF_ALL);
        if (mWeapon != null) HandleWeaponDropped(mWeapon);
    }
}
