namespace Vorrelund.Forge;

/// <summary>Everything that can be given another look has a standard one. Paints and outfits bring the others.</summary>
internal static class Skins
{
    /// <summary>For each sheet of items: its number in the game, and where the numbers of its skins begin.</summary>
    private static readonly (string Sheet, int Type, int First, int Step)[] sItems =
    [
        ("gun", 1, 10000, 200),
        ("melee", 0, 20000, 100),
        ("equipment", 2, 30000, 100),
        ("throwable", 3, 40000, 100),
        ("consumable", 4, 50000, 100),
        ("vehicle", 5, 60000, 100),
    ];

    /// <summary>What the game hides while something is worn, as in SkinHideFlags.</summary>
    private const string Hair = "1", HairAndHat = "3";

    private const int StandardText = 20001, FirstText = 2800000;

    /// <summary>The first number that is the whole kind of a skin: a prize that the game knows by it, and that no chest holds.</summary>
    private const int FirstKind = 10000;

    /// <summary>Source is what brings it: a paint, an outfit or the item itself. The number is its place among the looks of the item.</summary>
    private record Look(string Key, SheetRow Source, string Item, int Number, string Quality, string Male, string Female)
    {
        public int Set { get; init; }
        public string Hides { get; init; } = "0";
    }

    public static Sheet All(Sheets sheets)
        => new("skin", "SkinData", [.. Standard(sheets).Concat(Paints(sheets)).Concat(Outfits(sheets)).Select(look => Row(sheets, look))]);

    /// <summary>Men and women have clothes of their own.</summary>
    private static IEnumerable<Look> Standard(Sheets sheets)
    {
        foreach (var (sheet, _, _, _) in sItems)
            foreach (var item in sheets[sheet].Where(item => item["model"] != "-"))
            {
                string name = $"{sheet}.{item.Key}", model = item["model"];
                if (item["group"] != "clothes")
                    yield return new Look(item.Key, item, name, 1, "common", model, model) { Hides = Hidden(sheet, item) };
                else
                    foreach (var (number, key, body) in new[] { (1, item.Key, "_Male"), (2, item.Key + "_Female", "_Female") })
                        yield return new Look(key, item, name, number, "common", model + body, model + body);
            }
    }

    private static string Hidden(string sheet, SheetRow item) => sheet == "equipment" && item["type"] == "1" ? HairAndHat : "0";

    private static IEnumerable<Look> Paints(Sheets sheets)
        => from paint in sheets["paint"]
           from name in paint.List("on")
           let item = sheets.Find(name, paint.Line)
           let model = $"{item["model"]}_{paint.Key}"
           select new Look($"{item.Key}_{paint.Key}", paint, name, (int)paint.Number("number"), paint["quality"], model, model)
           {
               Hides = Hidden(name.Split('.')[0], item),
           };

    private static IEnumerable<Look> Outfits(Sheets sheets)
        => from outfit in sheets["outfit"]
           from piece in sheets["equipment"].Where(item => item["group"] == "clothes")
           let model = $"VL_Cloth_{piece.Key}_{outfit.Key}"
           select new Look(
               $"{piece.Key}_{outfit.Key}", outfit, $"equipment.{piece.Key}", 10 + outfit.Kind, outfit["quality"], model + "_Male", model + "_Female")
           {
               Set = outfit.Kind,
               Hides = piece.Key == "Hat" ? Hair : "0",
           };

    private static SheetRow Row(Sheets sheets, Look look)
    {
        var item = sheets.Find(look.Item, look.Source.Line);
        var quality = sheets.Find("quality", look.Quality, look.Source.Line);
        var (_, type, first, step) = Array.Find(sItems, items => look.Item.StartsWith(items.Sheet + "."));
        int kind = look.Number >= FirstKind ? look.Number : first + step * (item.Kind - 1) + look.Number;
        bool isStandard = quality.Kind == 0;
        var icon = look.Male.Replace("VL_", "VL_Icon_");
        var row = look.Source.Make(look.Key,
            ("kind", kind), ("name", isStandard ? StandardText : FirstText + kind), ("quality", quality.Kind), ("type", type), ("item", item.Kind),
            ("attributes", isStandard ? 0 : sheets.Find("group", item["group"], item.Line).Kind + quality.Kind), ("set", look.Set),
            ("currency", "currency.gold"), ("cost", 0),
            ("male", look.Male), ("female", look.Female), ("free", 0), ("hides", look.Hides), ("icon", icon), ("exhibitIcon", icon));
        return row with { Cells = [.. row.Cells, new Cell("inChests", look.Number >= FirstKind ? "0" : "1", IsInTable: false)] };
    }

    /// <summary>How likely each part of the range is, from the lowest to the highest.</summary>
    private static readonly double[] sChances = [0.5, 0.3, 0.15, 0.05];

    /// <summary>The better a skin, the more its attributes can reach.</summary>
    public static Sheet Attributes(Sheets sheets) => new("attribute-data", "AttributeRandomData", [..
        from attribute in sheets["attribute"]
        from name in attribute.List("groups")
        from quality in sheets["quality"].Where(quality => quality.Kind is > 0 and < 5)
        let unit = attribute.Number("unit")
        let most = attribute.Number("most") * quality.Kind / 4
        let steps = Enumerable.Range(1, 5).Select(part => Math.Max(1, Math.Round(most * part / 5 / unit)) * unit).ToArray()
        select attribute.Make($"{name}_{attribute.Key}_{quality.Key}", [
            ("group", sheets.Find("group", name, attribute.Line).Kind + quality.Kind), ("attribute", attribute.Kind), ("chances", sChances.Length),
            .. sChances.SelectMany((chance, part) => new (string, object)[]
            {
                ("chance", chance), ("min", steps[part]), ("max", steps[part + 1]), ("unit", unit),
            })])]);
}
