/*
 * Parses the text of sheets into rows of named cells. Read goes through the lines and keeps the
 * current sheet's columns and rows; Row lets each column in turn take its values from the line,
 * then fills in the placeholders. What does not fit throws with its line.
 */
using System.Text.RegularExpressions;

namespace Vorrelund.Forge;

/// <summary>Rows of one kind. Table names the game's table that has their columns, if there is one.</summary>
internal sealed record Sheet(string Name, string? Table, IReadOnlyList<SheetRow> Rows)
{
    /// <summary>Reads a .sheet file. Its form is explained at the top of characters.sheet.</summary>
    public static List<Sheet> Read(SourceFile file)
    {
        var sheets = new List<Sheet>();
        var columns = new List<Column>();
        var rows = new List<SheetRow>();
        foreach (var line in file.Lines)
        {
            var text = line.Text.Split('#')[0];
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            if (text[0] != ' ')
            {
                bool isTable = words is [_, ">", _, ..];
                // A new list, not a cleared one, because the sheet before still holds the old one.
                // Rows read later reach their sheet through this shared list.
                rows = [];
                sheets.Add(new Sheet(words[0], isTable ? words[2] : null, rows));
                columns = [.. words[(isTable ? 3 : 1)..].Select(word => Column.Read(word, line))];
            }
            else if (sheets.Count == 0) throw line.Wrong("the row belongs to no sheet");
            else if (words[0] == "|") columns.AddRange(words[1..].Select(word => Column.Read(word, line)));
            else rows.Add(Row(line, words, columns));
        }
        return sheets;
    }

    private static SheetRow Row(SourceLine line, string[] words, List<Column> columns)
    {
        var values = new Queue<string>(words[1..]);
        var cells = new List<Cell>();
        // The first cell serves as the row's kind: with columns "kind name+1000000", the values
        // "7" give the name 1000007.
        foreach (var column in columns)
            foreach (var value in column.Take(values, cells.FirstOrDefault().Value, line)) cells.Add(new Cell(column.Name, value, column.IsInTable));
        if (values.Count > 0) throw line.Wrong($"\"{values.Peek()}\" stands behind the last column");

        var row = new SheetRow(words[0], line, cells);
        string Fill(string value) => Regex.Replace(value, @"\{(\w+)\}", place => place.Value == "{key}" ? row.Key : row[place.Groups[1].Value]);
        // The row shares this list, so a placeholder sees cells before it already filled, but
        // later ones as they were written.
        for (int i = 0; i < cells.Count; i++) cells[i] = cells[i] with { Value = Fill(cells[i].Value) };
        return row;
    }
}
