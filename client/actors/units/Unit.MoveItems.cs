namespace Vorrelund;

// How items go from one of a unit's slots to another, when the server says so.
public partial class Unit
{
    /// <summary>The count matters only within the storage. False, and nothing has changed, if the item cannot go there.</summary>
    public bool MoveItem(
        ItemSlotType srcType, ushort srcHostPos, ushort srcPos, ItemSlotType destType, ushort destHostPos, ushort destPos, uint count, NetReader br)
        => (srcType, destType) switch
        {
            (ItemSlotType.IST_STORAGE, ItemSlotType.IST_STORAGE) => MoveStorageToStorage(srcPos, destPos, count, br),
            (ItemSlotType.IST_STORAGE, ItemSlotType.IST_ATTACHMENT) => MoveStorageToAttachment(srcPos, destHostPos, destPos, br),
            (ItemSlotType.IST_WEAPON, ItemSlotType.IST_WEAPON) => MoveWeaponToWeapon(srcPos, destPos, br),
            (ItemSlotType.IST_ATTACHMENT, ItemSlotType.IST_STORAGE) => MoveAttachmentToStorage(srcHostPos, srcPos, destPos, br),
            (ItemSlotType.IST_ATTACHMENT, ItemSlotType.IST_ATTACHMENT) => MoveAttachmentToAttachment(srcHostPos, srcPos, destHostPos, destPos, br),
            _ => false,
        };

    private bool MoveStorageToStorage(ushort srcPos, ushort destPos, uint count, NetReader br)
    {
        if (!MoveItem(mInventory.GetStorageSlot(srcPos), mInventory.GetStorageSlot(destPos), count, swap: true, br)) return false;
        HandleStorageChanged();
        return true;
    }

    private bool MoveStorageToAttachment(ushort srcPos, ushort destHostPos, ushort destPos, NetReader br)
    {
        var src = mInventory.GetStorageSlot(srcPos);
        if (GetGunAt(destHostPos) is not { } gun || !gun.Takes(src?.GetItem(), destPos)) return false;
        if (!MoveWholeItem(src, gun.GetAttachmentSlot(destPos), swap: true, br)) return false;
        HandleStorageChanged();
        HandleWeaponChanged(gun);
        return true;
    }

    private bool MoveWeaponToWeapon(ushort srcPos, ushort destPos, NetReader br)
    {
        var src = mInventory.GetWeaponSlot(srcPos);
        if (src?.GetItem() is not { } item || !FitsWeaponSlot(item, destPos)) return false;
        if (!MoveWholeItem(src, mInventory.GetWeaponSlot(destPos), swap: true, br)) return false;
        HandleWeaponsChanged();
        return true;
    }

    private bool MoveAttachmentToStorage(ushort srcHostPos, ushort srcPos, ushort destPos, NetReader br)
    {
        if (GetGunAt(srcHostPos) is not { } gun || !MoveFromGun(gun, srcPos, mInventory.GetStorageSlot(destPos), br)) return false;
        HandleWeaponChanged(gun);
        HandleStorageChanged();
        return true;
    }

    private bool MoveAttachmentToAttachment(ushort srcHostPos, ushort srcPos, ushort destHostPos, ushort destPos, NetReader br)
    {
        if (GetGunAt(srcHostPos) is not { } from || GetGunAt(destHostPos) is not { } to) return false;
        if (!to.Takes(from.GetAttachmentSlot(srcPos)?.GetItem(), destPos)) return false;
        if (!MoveFromGun(from, srcPos, to.GetAttachmentSlot(destPos), br)) return false;
        HandleWeaponChanged(from);
        HandleWeaponChanged(to);
        return true;
    }

    /// <summary>Moves an attachment off a gun. What lies in the other slot comes onto the gun instead, so it must fit.</summary>
    private bool MoveFromGun(ItemGun gun, ushort position, ItemSlot? dest, NetReader br)
        => (dest?.GetItem() is not { } other || gun.Takes(other, position)) && MoveWholeItem(gun.GetAttachmentSlot(position), dest, swap: true, br);

    private ItemGun? GetGunAt(ushort position) => mInventory.GetWeaponSlot(position)?.GetItem() as ItemGun;
    private static bool FitsWeaponSlot(Item item, ushort position) => Utility.IsSuitable(item.GetItemType(), item.GetSubType(), (WeaponSlot)position);

    // ---------- from slot to slot

    private bool MoveWholeItem(ItemSlot? src, ItemSlot? dest, bool swap, NetReader br)
        => MoveItem(src, dest, src?.GetItem()?.GetCount() ?? 0, swap, br);

    /// <summary>
    /// Moves items into an empty slot or onto a stack of their kind. Any other item there changes places with a whole stack, or is dropped.
    /// </summary>
    private bool MoveItem(ItemSlot? src, ItemSlot? dest, uint count, bool swap, NetReader br)
    {
        if (src?.GetItem() is not { } item || dest == null || dest == src || !src.Holds(count)) return false;
        bool whole = count == item.GetCount();
        uint room = dest.GetCapacityForItem(item);

        if (dest.GetItem() is not { } other)
        {
            if (!whole && count > room) return false;
            dest.SetItem(Take(src, count, br));
        }
        else if (room > 0)
        {
            if (count > room) return false;
            other.SetCount(other.GetCount() + count);
            Consume(src, count);
        }
        else
        {
            if (!whole || !swap && !DropItem(dest, other.GetCount(), br)) return false;
            src.SetItem(dest.GetItem());
            dest.SetItem(item);
        }
        return true;
    }

    /// <summary>Takes so many items out of a slot: the item itself if that is all of it, else a new stack, whose id the server tells.</summary>
    private Item Take(ItemSlot slot, uint count, NetReader br)
    {
        var item = slot.GetItem()!;
        if (count == item.GetCount())
        {
            slot.SetItem(null);
            return item;
        }
        var part = mBattle.AddItem(br.U32(), item.GetItemType(), item.GetKind())!;
        part.SetCount(count);
        item.SetCount(item.GetCount() - count);
        return part;
    }
}
