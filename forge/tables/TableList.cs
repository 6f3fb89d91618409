/*
 * Runs the whole way from sheets to table files. Make reads the sheets, adds those that are
 * calculated from them, and only then writes rows, vehicle shapes and texts. This order matters
 * because a cell may name a row of a sheet that is made later, as guns name their skins.
 */
using System.Text;

namespace Vorrelund.Forge;

/// <summary>Makes the design tables of the game from the sheets, and fills their values into the texts.</summary>
internal static class TableList
{
    /// <summary>Sheets that follow from others. Each can use those before it.</summary>
    private static readonly Func<Sheets, Sheet>[] sMade =
    [
        Guns.Data,
        Guns.Modified,
        Guns.Attachments,
        Badges.All,
        Badges.RankCosts,
        Badges.Chips,
        Skins.All,
        Skins.Attributes,
        Chests.All,
        Chests.Raffle,
        Curves.Levels,
        Curves.Ladder,
        Curves.Ratings,
        Curves.BadgeLevels,
    ];

    public static IEnumerable<Product> Make(ContentFolder content)
    {
        var files = content.Take("*.sheet").ToArray();
        if (files.Length == 0) yield break;

        var sheets = new Sheets();
        foreach (var sheet in files.SelectMany(Sheet.Read)) sheets.Add(sheet);
        // Each result is added at once, so the next function can read it. A name that exists
        // already throws.
        foreach (var make in sMade) sheets.Add(make(sheets));

        // Sheets without a table only serve others, and empty ones give no file.
        foreach (var sheet in sheets.All.Where(sheet => sheet is { Table: not null, Rows.Count: > 0 }))
            yield return Text(sheet.Table!, sheet.Rows[0].Line, string.Concat(sheet.Rows.Select(row => sheets.Write(row) + "\n")));
        foreach (var shape in sheets["shape"]) yield return Text($"Vehicle{shape.Key}", shape.Line, VehicleShapes.Write(shape));
        foreach (var file in content.Take("TextData*.txt"))
            yield return Text(file.NameOnly, file.Line(1), sheets.Fill(file));
    }

    private static Product Text(string name, SourceLine line, string text)
        => new($"database/{name}.txt", line, text, () => Encoding.UTF8.GetBytes(text));
}
