namespace Vorrelund;

/// <summary>What a position belongs to. Attachments have two: that of their gun and that on the gun.</summary>
public enum ItemSlotType : ushort { IST_NONE, IST_LOOT, IST_STORAGE, IST_WEAPON, IST_EQUIPMENT, IST_ATTACHMENT }

/// <summary>A numbered place for one item.</summary>
public class ItemSlot(ushort position)
{
    private Item? mItem;

    public ushort GetPosition() => position;
    public Item? GetItem() => mItem;
    public void SetItem(Item? item) => mItem = item;

    /// <summary>True if so many items can be taken out, which must be at least one.</summary>
    public bool Holds(uint count) => count > 0 && mItem?.GetCount() >= count;

    /// <summary>How many more of these items fit in.</summary>
    public uint GetCapacityForItem(Item item)
    {
        if (mItem == null) return item.GetStackable();
        return mItem.IsSameKind(item) && mItem.GetCount() < mItem.GetStackable() ? mItem.GetStackable() - mItem.GetCount() : 0;
    }
}
