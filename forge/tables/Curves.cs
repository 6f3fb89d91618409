namespace Vorrelund.Forge;

/// <summary>Levels, ranks and ratings: the sheet "way" tells how many steps each has, and how much they take.</summary>
internal static class Curves
{
    public static Sheet Levels(Sheets sheets) => new("level-data", "LevelData", Steps(sheets, "level", (step, total)
        => [("level", step), ("experience", total)]));

    /// <summary>Three ranks make a group.</summary>
    public static Sheet Ladder(Sheets sheets) => new("ladder-data", "LadderData", Steps(sheets, "ladder", (step, total)
        => [("rank", step), ("name", 2500000 + step), ("group", (step + 2) / 3), ("points", total)]));

    public static Sheet Ratings(Sheets sheets) => new("rating-data", "BattleRatingData", Steps(sheets, "rating", (step, total)
        => [("rank", step), ("points", total), ("icon", $"VL_UI_BattleRating_{step}")]));

    /// <summary>Each row holds the experience for its own level, not the total.</summary>
    public static Sheet BadgeLevels(Sheets sheets)
    {
        double last = 0;
        return new Sheet("badgelevel-data", "BadgeLevelUpgradeData", [.. Steps(sheets, "badge", (step, total) =>
        {
            double before = last;
            last = total;
            return [("level", step - 1), ("experience", total - before)];
        }).Skip(1)]);
    }

    private static List<SheetRow> Steps(Sheets sheets, string name, Func<int, double, (string, object)[]> cells)
    {
        var rows = new List<SheetRow>();
        foreach (var way in sheets["way"].Where(way => way.Key == name))
        {
            double total = way.Number("start");
            for (int i = 0; i < way.Number("steps"); i++)
            {
                rows.Add(way.Make($"{i + 1}", cells(i + 1, total)));
                total += Math.Round((way.Number("first") + way.Number("more") * i + way.Number("evenMore") * i * i) / 10) * 10;
            }
        }
        return rows;
    }
}
