/*
 * Keeps the player's chests, chips, badges, skins and warehouse items in memory, one list per
 * type. The instance classes read their fields from a server message, and thin Owned wrappers
 * carry them into the Depot. Depot passes its work to a private Shelf per type, which is given two
 * functions that pick the id and the kind out of an item. Lookups scan the list from the front, so
 * where several items match, the one stored first wins.
 */
namespace Vorrelund;

public class ChestInstance(NetReader br)
{
    /// <summary>
    /// Initializers run from top to bottom and each takes the next bytes from the reader, so the
    /// order of the fields is the order in the message and must not change.
    /// </summary>
    public readonly uint mID = br.U32();
    public readonly uint mKind = br.U32();
}

/// <summary>A stack of pieces of one kind.</summary>
public class ChipInstance(NetReader br)
{
    public readonly uint mID = br.U32();
    public readonly uint mKind = br.U32();
    public readonly uint mCount = br.U32();
}

public class WarehouseItemInstance(NetReader br)
{
    public readonly uint mID = br.U32();
    public readonly uint mKind = br.U32();
    /// <summary>
    /// Writable, unlike the count of a chip stack, because RemoveWarehouseItem lowers it in place.
    /// </summary>
    public uint mCount = br.U32();
}

public class Chest(ChestInstance instance) : Owned<ChestInstance>(instance);
public class Chip(ChipInstance instance) : Owned<ChipInstance>(instance);
public class WarehouseItem(WarehouseItemInstance instance) : Owned<WarehouseItemInstance>(instance);

/// <summary>All that the player owns and can spend, wear or open. Each item has an id of its own; several may be of one kind.</summary>
public class Depot
{
    private readonly Shelf<Chest> mChests = new(chest => chest.GetInstance().mID, chest => chest.GetInstance().mKind);
    private readonly Shelf<Chip> mChips = new(chip => chip.GetInstance().mID, chip => chip.GetInstance().mKind);
    /// <summary>
    /// Badges and skins keep their kind inside mStats, not directly in the instance as the other
    /// types do.
    /// </summary>
    private readonly Shelf<Badge> mBadges = new(badge => badge.GetInstance().mID, badge => badge.GetInstance().mStats.mKind);
    private readonly Shelf<Skin> mSkins = new(skin => skin.GetInstance().mID, skin => skin.GetInstance().mStats.mKind);
    private readonly Shelf<WarehouseItem> mWarehouseItems = new(item => item.GetInstance().mID, item => item.GetInstance().mKind);

    // ---------- chests

    public IReadOnlyList<Chest> GetChests() => mChests.Items;
    public Chest? GetChest(uint id) => mChests.Get(id);
    /// <summary>
    /// Several chests may share a kind; this gives the one stored first, or null if there is none.
    /// </summary>
    public Chest? GetChestByKind(uint kind) => mChests.OfKind(kind).FirstOrDefault();
    public int GetNumChests(uint kind) => mChests.OfKind(kind).Count();
    /// <summary>
    /// Adds without looking for the same id. Of two entries with one id, GetChest and RemoveChest
    /// reach only the earlier.
    /// </summary>
    public void StoreChest(Chest chest) => mChests.Items.Add(chest);
    public void RemoveChest(uint id) => mChests.Remove(id);
    public void ClearChests() => mChests.Items.Clear();

    // ---------- chips

    public IReadOnlyList<Chip> GetChips() => mChips.Items;
    public Chip? GetChip(uint id) => mChips.Get(id);

    /// <summary>The number of stacks, whatever each holds.</summary>
    public int GetNumChips(uint kind) => mChips.OfKind(kind).Count();
    public void StoreChip(Chip chip) => mChips.Items.Add(chip);
    public void ClearChips() => mChips.Items.Clear();

    // ---------- badges

    public IReadOnlyList<Badge> GetBadges() => mBadges.Items;
    public Badge? GetBadge(uint id) => mBadges.Get(id);
    /// <summary>
    /// A badge without Data matches no slot, not even slot 0, because null never equals a number.
    /// </summary>
    public List<Badge> GetBadgesBySlot(uint slot) => mBadges.Items.FindAll(badge => badge.Data?.mSlot == slot);
    public void StoreBadge(Badge badge) => mBadges.Items.Add(badge);
    public void RemoveBadge(uint id) => mBadges.Remove(id);
    public void ClearBadges() => mBadges.Items.Clear();

    // ---------- skins

    public IReadOnlyList<Skin> GetSkins() => mSkins.Items;
    public Skin? GetSkin(uint id) => mSkins.Get(id);
    /// <summary>
    /// Copies the matches into a new list, so a caller may keep or walk it while skins are stored
    /// or removed.
    /// </summary>
    public List<Skin> GetSkinsByKind(uint kind) => [.. mSkins.OfKind(kind)];
    public void StoreSkin(Skin skin) => mSkins.Items.Add(skin);
    public void RemoveSkin(uint id) => mSkins.Remove(id);
    public void ClearSkins() => mSkins.Items.Clear();

    // ---------- warehouse items

    public IReadOnlyList<WarehouseItem> GetWarehouseItems() => mWarehouseItems.Items;
    public WarehouseItem? GetWarehouseItem(uint id) => mWarehouseItems.Get(id);
    public WarehouseItem? GetWarehouseItemByKind(uint kind) => mWarehouseItems.OfKind(kind).FirstOrDefault();
    public void StoreWarehouseItem(WarehouseItem item) => mWarehouseItems.Items.Add(item);
    public void ClearWarehouseItems() => mWarehouseItems.Items.Clear();

    /// <summary>Takes count pieces from the item, and removes the item with its last piece.</summary>
    public void RemoveWarehouseItem(uint id, uint kind, uint count)
    {
        // Id and kind must both match; an id found under another kind counts as absent, and
        // nothing is taken.
        var item = mWarehouseItems.OfKind(kind).FirstOrDefault(item => item.GetInstance().mID == id);
        if (item == null) return;
        // Strictly greater, so the unsigned subtraction can't wrap and no item stays with 0
        // pieces: from 5 pieces, taking 3 leaves 2, while taking 5 or 8 removes the item.
        if (item.GetInstance().mCount > count) item.GetInstance().mCount -= count;
        else mWarehouseItems.Items.Remove(item);
    }

    private class Shelf<T>(Func<T, uint> id, Func<T, uint> kind) where T : class
    {
        /// <summary>All items of this type, in the order in which the server sent them.</summary>
        public readonly List<T> Items = [];

        public T? Get(uint wanted) => Items.Find(item => id(item) == wanted);
        /// <summary>
        /// Evaluated only while it is being walked, directly over Items; adding or removing during
        /// the walk would make the enumerator throw.
        /// </summary>
        public IEnumerable<T> OfKind(uint wanted) => Items.Where(item => kind(item) == wanted);

        public void Remove(uint wanted)
        {
            // An unknown id is ignored.
            if (Get(wanted) is { } item) Items.Remove(item);
        }
    }
}
