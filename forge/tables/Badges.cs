namespace Vorrelund.Forge;

/// <summary>Badges come in sets of three, one for each slot.</summary>
internal static class Badges
{
    private const int Slots = 3, Ranks = 3;

    /// <summary>Added to a badge's kind, this is the kind of its pieces. Lower ones are pieces of characters.</summary>
    private const int FirstBadgeChip = 1000;

    public static Sheet All(Sheets sheets) => new("badge", "BadgeData", [..
        from set in sheets["badgeset"]
        from slot in Enumerable.Range(0, Slots)
        let kind = set.Kind * 10 + slot + 1
        select set.Make($"{set.Key}_{slot}",
            ("kind", kind), ("name", 3300000 + kind), ("about", 3400000 + kind), ("quality", set["quality"]), ("slot", slot),
            ("ranks", Ranks), ("set", set.Kind), ("icon", $"VL_UI_Badge_Icon_{set.Key}_{slot}"))]);

    /// <summary>Every rank takes silver, a common material and that of the slot; the best badges want the rarest material too.</summary>
    public static Sheet RankCosts(Sheets sheets) => new("badgerank-data", "BadgeRankUpgradeData", [..
        from quality in sheets["badgequality"]
        from slot in Enumerable.Range(0, Slots)
        from rank in Enumerable.Range(2, Ranks - 1)
        let step = quality.Number("cost") * (rank - 1)
        select quality.Make($"{quality.Key}_{slot}_{rank}",
            ("quality", quality.Kind), ("slot", slot), ("rank", rank),
            ("silver", $"0 {step * 1000}"), ("common", $"9 {step * 2}"), ("special", $"{10 + slot} {step}"),
            ("rare", $"13 {(rank == Ranks ? step / 2 : 0)}"), ("none", "0 0"))]);

    public static Sheet Chips(Sheets sheets) => new("chip", "ChipData", [
        .. sheets["unit"].Select(unit => unit.Make(unit.Key, ("kind", unit.Kind), ("type", 1), ("whole", unit.Kind), ("needed", 50))),
        .. sheets["badge"].Select(badge => badge.Make(badge.Key, ("kind", FirstBadgeChip + badge.Kind), ("type", 2), ("whole", badge.Kind),
            ("needed", sheets["badgequality"].First(quality => quality["kind"] == badge["quality"])["chips"])))]);
}
