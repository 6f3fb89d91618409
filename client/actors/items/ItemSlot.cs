namespace Vorrelund;

/// What a position belongs to. Attachments have two: that of their gun and that on the gun.
public enum ItemSlotType : ushort { IST_NONE, IST_LOOT, IST_STORAGE, IST_WEAPON, IST_EQUIPMENT, IST_ATTACHMENT }

/// A numbered place for one item.
public class ItemSlot(ushort position)
{
    private Item? mItem;

    public ushort GetPosition() => position;
    public Item? GetItem() => mItem;
    public void SetItem(Item? item) => mItem = item;

    /// True if so many items can be taken out, which must be at least one.
    public bool Holds(uint count) => count > 0 && mItem?.GetCount() >= count;

    /// How many more of these items fit in.
    public uint GetCapacityForItem(Item item)
    {
        if (mItem == null) return item.GetStackable();
        return mItem.IsSameKind(item) && mItem.GetCount() < mItem.GetStackable() ? mItem.GetStackable() - mItem.GetCount() : 0;
    }
}
