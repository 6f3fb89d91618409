/*
 * Repaints a finished model by exchanging its colours one by one. A colour's place in the two
 * lists decides whether it stays, becomes the metal or becomes the body.
 */
namespace Vorrelund.Forge;

/// <summary>
/// Other looks of weapons: a colour for their metal and one for the rest. Parts that are black, brass, glass or glow stay as they are.
/// </summary>
internal static class Paints
{
    public static readonly Dictionary<string, (string Metal, string Body)> All = new()
    {
        ["Birch"] = ("565B55", "CFC3A8"),
        ["Moss"] = ("4C5540", "5A6A34"),
        ["Harvest"] = ("6B4A2C", "D8912E"),
        ["Tidewater"] = ("2D4A66", "2A7F7B"),
        ["Robin"] = ("5B4636", "CC4A30"),
        ["Silver"] = ("D5DBE2", "2E3036"),
        ["Thunder"] = ("E3B42C", "3F4260"),
        ["Glass"] = ("C4ECF4", "7FCFE4"),
        ["Furrow"] = ("8C9C58", "6E4128"),
        ["Keeper"] = ("C9A24B", "24397A"),
        ["Fortune"] = ("F2C14A", "B3262B"),
        ["Meteor"] = ("F0743A", "5B2A6E"),
        ["Northern"] = ("A4EBD4", "2E7D6B"),
        ["Moon"] = ("4E5480", "DCDFEA"),
        ["Flood"] = ("84C8EA", "2B63A8"),
        ["Comet"] = ("F2E0AE", "CC5034"),
    };

    /// <summary>
    /// Compared as exact text, so a new metal colour in a weapon must be added here in the same
    /// spelling, or it counts as body.
    /// </summary>
    private static readonly string[] sMetal = ["3B4048", "4A515B", "C9CDD2", "AEB6BD", "9AA3AB"],
        sKept = ["25282D", "C9A24B", "6FC6E8", "E05A3A", "121316", "FFE9A8"];

    public static Model Paint(Model model, string name)
    {
        var (metal, body) = All[name];
        // Changes the given model itself. Paint a fresh one each time: after Moss, metal is
        // "4C5540", which is in neither list, and would next be taken for body.
        foreach (var part in model.Parts) part.Shape.Paint(Exchange);
        return model;

        string Exchange(string color)
        {
            if (sKept.Contains(color)) return color;
            return sMetal.Contains(color) ? metal : body;
        }
    }
}
