namespace Vorrelund;

/// <summary>What lies within a unit's reach, as the loot list and the bag list it.</summary>
public static class NearbyLoot
{
    /// <summary>Crates before single items, and of each the nearest first.</summary>
    public static IEnumerable<Loot> GetSorted(Unit unit) => unit.GetLootsNearby(Defines.LOOT_RANGE)
        .OrderByDescending(IsCrate).ThenBy(loot => Vector3.Distance(loot.GetPosition(), unit.GetPosition())).ThenBy(loot => loot.GetID());

    public static bool IsCrate(Loot loot) => loot.GetNumSlots() > 1;
    public static bool IsInReach(Loot loot, Unit unit) => Vector3.Distance(loot.GetPosition(), unit.GetPosition()) <= Defines.LOOT_RANGE;

    public static IEnumerable<ItemSlot> GetFilledSlots(Loot loot)
        => Enumerable.Range(0, loot.GetNumSlots()).Select(position => loot.GetSlot((ushort)position)!).Where(slot => slot.GetItem() != null);
}
