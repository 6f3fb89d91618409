namespace Vorrelund.Forge;

/// Ways up: the sheet "way" tells how many steps each has, and how much they take.
internal static class Curves
{
    public static Sheet Levels(Sheets sheets) => new("level-data", "LevelData", [.. Totals(sheets, "level", out var way).Select((total, i)
        => way.Make($"{i + 1}", ("level", i + 1), ("experience", total)))]);

    /// Three ranks make a group.
    public static Sheet Ladder(Sheets sheets) => new("ladder-data", "LadderData", [.. Totals(sheets, "ladder", out var way).Select((total, i)
        => way.Make($"{i + 1}", ("rank", i + 1), ("name", 2500000 + i + 1), ("group", i / 3 + 1), ("points", total)))]);

    public static Sheet Ratings(Sheets sheets) => new("rating-data", "BattleRatingData", [.. Totals(sheets, "rating", out var way).Select((total, i)
        => way.Make($"{i + 1}", ("rank", i + 1), ("points", total), ("icon", $"VL_UI_BattleRating_{i + 1}")))]);

    /// Here each row holds its own step.
    public static Sheet BadgeLevels(Sheets sheets)
    {
        var totals = Totals(sheets, "badge", out var way);
        return new Sheet("badgelevel-data", "BadgeLevelUpgradeData", [.. totals.Skip(1).Select((total, i) => way.Make($"{i + 1}", ("level", i + 1), ("experience", total - totals[i])))]);
    }

    private static double[] Totals(Sheets sheets, string name, out SheetRow way)
    {
        way = sheets["way"].First(row => row.Key == name);
        double total = way.Number("start"), first = way.Number("first"), more = way.Number("more"), evenMore = way.Number("evenMore");
        var totals = new List<double>();
        for (int i = 0; i < way.Number("steps"); i++)
        {
            totals.Add(total);
            total += Math.Round((first + more * i + evenMore * i * i) / 10) * 10;
        }
        return [.. totals];
    }
}
