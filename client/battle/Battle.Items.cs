namespace Vorrelund;

// All items of the battle: in bags, in guns and on the ground.
public abstract partial class Battle
{
    private readonly Dictionary<uint, Item> mItems = [];
    private readonly Entities<Loot> mLoots = new(loot => loot.GetID(), loot => loot.Destroy());
    private Node? mLootRoot;

    public Item? GetItem(uint id) => mItems.GetValueOrDefault(id);

    /// <summary>Registers an item; null if the tables do not know its kind. An id that was taken now means the new item.</summary>
    public Item? AddItem(uint id, ItemType type, uint kind)
    {
        var item = Item.Create(id, type, kind);
        if (item != null) mItems[id] = item;
        return item;
    }

    public void RemoveItem(uint id) => mItems.Remove(id);

    // ---------- loot

    public IReadOnlyList<Loot> GetLoots() => mLoots;
    public Loot? GetLoot(uint id) => mLoots.Get(id);

    /// <summary>The parent of all models of loot.</summary>
    public Node GetLootRoot() => mLootRoot ??= new Node("Loots", Scene.World);

    /// <summary>Adds loot that is empty and hidden until HandleLootAdded. It replaces loot with the same id.</summary>
    public Loot AddLoot(uint id, bool isDropLoot)
    {
        RemoveLoot(id);
        return mLoots.Put(new Loot(this, id, isDropLoot));
    }

    /// <summary>Reads the id and the place of loot; what it holds is left to the caller.</summary>
    public Loot ReadLoot(NetReader br, bool isDropLoot)
    {
        var loot = AddLoot(br.U32(), isDropLoot);
        loot.Read(br);
        return loot;
    }

    /// <summary>Removes loot with all that is in it.</summary>
    public void RemoveLoot(uint id)
    {
        if (GetLoot(id) is not { } loot) return;
        foreach (var item in loot.GetItems()) RemoveItem(item.GetID());
        mLoots.Drop(id);
        GUISystem.Instance.GetEntity<GUIEntityLoot>()?.HandleRemoveLoot(loot);
        HandleLootChanged(loot);
    }

    /// <summary>Shows loot that has been filled.</summary>
    public void HandleLootAdded(Loot loot)
    {
        if (StageBattle.IsLoaded() && GetWatchedUnit() is { } watched) loot.SetVisible(DecideLootVisibility(watched, loot));
        loot.GetVisual().Load();
        GUISystem.Instance.GetEntity<GUIEntityLoot>()?.HandleAddLoot(loot);
        HandleLootChanged(loot);
    }

    /// <summary>Tells the windows that loot has come or gone, or that something was taken out of it.</summary>
    public void HandleLootChanged(Loot loot)
    {
        GUISystem.Instance.GetEntity<GUIEntityInventory>()?.HandleLootChanged(loot);
        GUISystem.Instance.GetEntity<GUIEntityLootList>()?.HandleLootChanged(loot);
    }
}
