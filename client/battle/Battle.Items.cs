namespace Vorrelund;

/// All items of the battle: in bags, in guns and on the ground.
public abstract partial class Battle
{
    private readonly Dictionary<uint, Item> mItems = [];

    public Item? GetItem(uint id) => mItems.GetValueOrDefault(id);

    /// Null, and not registered, if the tables do not know it. A known id now means the new item.
    public Item? AddItem(uint id, ItemType type, uint kind)
    {
        var item = Item.Create(id, type, kind);
        if (item != null) mItems[id] = item;
        return item;
    }

    public void RemoveItem(uint id) => mItems.Remove(id);
}
