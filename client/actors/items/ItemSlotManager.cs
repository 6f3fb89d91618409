namespace Vorrelund;

/// <summary>Slots by position, walked in the order in which they were first asked for. They refer to items that the battle keeps.</summary>
public class ItemSlotManager
{
    private readonly OrderedDictionary<ushort, ItemSlot> mSlots = [];

    /// <summary>The slot at this position, created if there is none yet.</summary>
    public ItemSlot GetSlot(ushort position)
    {
        if (!mSlots.TryGetValue(position, out var slot)) mSlots[position] = slot = new ItemSlot(position);
        return slot;
    }

    public ItemSlot? GetSlotByItem(uint id) => mSlots.Values.FirstOrDefault(slot => slot.GetItem()?.GetID() == id);
    public ushort GetNumSlots() => (ushort)mSlots.Count;

    private IEnumerable<ItemSlot> WithItem => mSlots.Values.Where(slot => slot.GetItem() != null);

    public ItemSlot? GetFirstSlotWithItem() => WithItem.FirstOrDefault();
    public List<ItemSlot> GetSlotsWithItem() => [.. WithItem];
    public ushort GetNumSlotsWithItem() => (ushort)WithItem.Count();
    public List<ItemSlot> GetSlotsByItemType(ItemType type) => [.. WithItem.Where(slot => slot.GetItem()!.GetItemType() == type)];
    public List<ItemSlot> GetSlotsByItemType(ItemType type, ushort subType)
        => [.. GetSlotsByItemType(type).Where(slot => slot.GetItem()!.GetSubType() == subType)];

    public void GetItems(List<Item> items) => items.AddRange(WithItem.Select(slot => slot.GetItem()!));
    public uint GetItemTotalCount(ItemType type, uint kind)
        => (uint)WithItem.Where(slot => slot.GetItem()!.IsSameKind(type, kind)).Sum(slot => slot.GetItem()!.GetCount());

    /// <summary>Empties all slots. The battle still knows the items.</summary>
    public void ClearItems()
    {
        foreach (var slot in mSlots.Values) slot.SetItem(null);
    }
}
