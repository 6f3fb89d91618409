namespace Vorrelund.Forge;

/// Everything that can be given another look has a standard one. Paints and outfits bring the others.
internal static class Skins
{
    /// For each sheet of items: its number in the game, and where the numbers of its skins begin.
    private static readonly (string Sheet, int Type, int First, int Step)[] sItems =
    [
        ("gun", 1, 10000, 200),
        ("melee", 0, 20000, 100),
        ("equipment", 2, 30000, 100),
        ("throwable", 3, 40000, 100),
        ("consumable", 4, 50000, 100),
        ("vehicle", 5, 60000, 100),
    ];

    private const int StandardLook = 20001, FirstName = 2800000;

    public static Sheet All(Sheets sheets) => new("skin", "SkinData", [.. Standard(sheets), .. Paints(sheets), .. Outfits(sheets)]);

    private static IEnumerable<SheetRow> Standard(Sheets sheets)
    {
        foreach (var (sheet, _, _, _) in sItems)
            foreach (var item in sheets[sheet])
                switch (item["model"])
                {
                    case "-": break;
                    case var model when model.StartsWith("VL_Cloth_"):      // men and women have clothes of their own
                        yield return Skin(sheets, item, item.Key, sheet, item, 1, "common", model + "_Male", model + "_Male");
                        yield return Skin(sheets, item, item.Key + "_Female", sheet, item, 2, "common", model + "_Female", model + "_Female");
                        break;
                    case var model: yield return Skin(sheets, item, item.Key, sheet, item, 1, "common", model, model); break;
                }
    }

    private static IEnumerable<SheetRow> Paints(Sheets sheets)
    {
        foreach (var paint in sheets["paint"])
            foreach (var name in paint.List("on"))
            {
                var item = sheets.Find(name, paint.Line);
                var model = $"{item["model"]}_{paint.Key}";
                yield return Skin(sheets, paint, $"{item.Key}_{paint.Key}", name.Split('.')[0], item, (int)paint.Number("number"), paint["quality"], model, model);
            }
    }

    private static IEnumerable<SheetRow> Outfits(Sheets sheets)
    {
        foreach (var outfit in sheets["outfit"])
            foreach (var piece in sheets["equipment"].Where(item => item["group"] == "clothes"))
            {
                var model = $"VL_Cloth_{piece.Key}_{outfit.Key}";
                yield return Skin(sheets, outfit, $"{piece.Key}_{outfit.Key}", "equipment", piece, 10 + outfit.Kind, outfit["quality"],
                    model + "_Male", model + "_Female", outfit.Kind, piece.Key == "Hat" ? outfit["hides"] : "0");
            }
    }

    private static SheetRow Skin(Sheets sheets, SheetRow source, string key, string sheet, SheetRow item, int number, string quality, string male, string female, int set = 0, string hides = "0")
    {
        var (_, type, first, step) = Array.Find(sItems, items => items.Sheet == sheet);
        var grade = sheets.Find("quality", quality, source.Line);
        int kind = first + step * (item.Kind - 1) + number;
        bool isStandard = grade.Kind == 0;
        return source.Make(key,
            ("kind", kind), ("name", isStandard ? StandardLook : FirstName + kind), ("quality", grade.Kind), ("type", type), ("item", item.Kind),
            ("attributes", isStandard ? 0 : sheets.Find("group", item["group"], item.Line).Kind + grade.Kind), ("set", set),
            ("currency", set > 0 ? 5 : 100), ("cost", grade[set > 0 ? "clothes" : "paint"]), ("male", male), ("female", female),
            ("free", 0), ("hides", hides), ("icon", male.Replace("VL_", "VL_Icon_")), ("large", male.Replace("VL_", "VL_Icon_")));
    }

    /// The better a skin, the more its attributes can reach. The upper quarters of the range come ever more seldom.
    public static Sheet Attributes(Sheets sheets) => new("attribute-data", "AttributeRandomData", [..
        from attribute in sheets["attribute"]
        from name in attribute.List("groups")
        from quality in sheets["quality"].Where(quality => quality.Kind is > 0 and < 5)
        let unit = attribute.Number("unit")
        let most = attribute.Number("most") * quality.Kind / 4
        let steps = Enumerable.Range(0, 5).Select(part => Math.Max(1, Math.Round(most * (1 + part) / 5 / unit)) * unit).ToArray()
        select attribute.Make($"{name}_{attribute.Key}_{quality.Key}", [("group", sheets.Find("group", name, attribute.Line).Kind + quality.Kind), ("attribute", attribute.Kind), ("chances", 4),
            .. new[] { 0.5, 0.3, 0.15, 0.05 }.SelectMany((chance, part) => new (string, object)[] { ("chance", chance), ("min", steps[part]), ("max", steps[part + 1]), ("unit", unit) })])]);
}
