namespace Vorrelund.Forge;

/// <summary>The contents of chests and of the raffle. The sheets give weights, the game needs chances that add up to 1.</summary>
internal static class Chests
{
    public static Sheet All(Sheets sheets) => new("chest-data", "ChestData", [.. sheets["chest"].Select(chest =>
    {
        var loots = sheets["loot"].Where(loot => loot.Key == chest.Key).SelectMany(loot => Pool(sheets, loot)).ToArray();
        var chances = Chances([.. loots.Select(loot => loot.Weight)]);
        return chest.With([
            ("end", "\n"), ("count", loots.Length),
            .. loots.SelectMany((loot, i) => new (string, object)[]
            {
                ("end", "\n"), ("sure", loot.Row["sure"]), ("chance", chances[i]), ("reward", loot.Reward),
            })]);
    })]);

    public static Sheet Raffle(Sheets sheets)
    {
        var chances = Chances([.. sheets["raffle"].Select(prize => prize.Number("weight"))]);
        return new Sheet("raffle-data", "RaffleData", [.. sheets["raffle"].Take(1).Select(first => first.Make("Raffle", [("kind", 1),
            .. sheets["raffle"].SelectMany((prize, i) => new (string, object)[] { ("chance", chances[i]), ("reward", prize["reward"]) })]))]);
    }

    /// <summary>"any.weapon.2*1" stands for one of all such skins with that quality, "any.badge.1*1" for one of such badges.</summary>
    private static IEnumerable<(SheetRow Row, double Weight, string Reward)> Pool(Sheets sheets, SheetRow loot)
    {
        if (loot["reward"].Split('.', '*') is not ["any", var group, var quality, var amount]) return [(loot, loot.Number("weight"), loot["reward"])];

        string sheet = group == "badge" ? "badge" : "skin";
        var all = sheets[sheet].Where(thing => thing["quality"] == quality && (sheet == "badge" || IsOf(thing))).ToArray();
        if (all.Length == 0) throw loot.Line.Wrong($"nothing is \"{loot["reward"]}\"");
        return all.Select(thing => (loot, loot.Number("weight") / all.Length, $"{sheet}.{thing.Key}*{amount}"));

        // Looks share the group of their attributes, which begins with the number of the group.
        bool IsOf(SheetRow skin)
            => skin["inChests"] == "1" && (int)skin.Number("attributes") / 10 * 10 == sheets.Find("group", group, loot.Line).Kind;
    }

    /// <summary>Turns weights into rounded chances. The likeliest one takes up the rounding error.</summary>
    private static decimal[] Chances(double[] weights)
    {
        var chances = weights.Select(weight => Math.Round((decimal)(weight / weights.Sum()), 6)).ToArray();
        if (chances.Length > 0) chances[Array.IndexOf(chances, chances.Max())] += 1 - chances.Sum();
        return chances;
    }
}
