using System.Globalization;
using System.Text.RegularExpressions;

namespace Vorrelund.Forge;

/// Rows of one kind. If a table of the game has their columns, it is named.
internal sealed record Sheet(string Name, string? Table, IReadOnlyList<SheetRow> Rows)
{
    private static readonly Regex sColumn = new(@"^(?<hidden>\()?(?<name>\w+)\)?(?<mark>[=+*:]?)(?<rest>\S*)$");

    /// What stands in a .sheet file. Its words are explained at the top of characters.sheet.
    public static IEnumerable<Sheet> Read(SourceFile file)
    {
        Sheet? sheet = null;
        List<SheetRow> rows = [];
        string[] columns = [];
        foreach (var line in file.Lines)
        {
            var text = line.Text.Split('#')[0];
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            if (words[0] == "|") columns = [.. columns, .. words[1..]];
            else if (text[0] == ' ') rows.Add(sheet == null ? throw line.Wrong("the row has no sheet") : Row(line, words, columns));
            else
            {
                if (sheet != null) yield return sheet;
                bool isTable = words.Length > 2 && words[1] == ">";
                sheet = new Sheet(words[0], isTable ? words[2] : null, rows = []);
                columns = words[(isTable ? 3 : 1)..];
            }
        }
        if (sheet != null) yield return sheet;
    }

    private static SheetRow Row(SourceLine line, string[] words, string[] columns)
    {
        var values = new Queue<string>(words[1..]);
        var cells = new List<Cell>();
        foreach (var column in columns.Select(column => sColumn.Match(column)))
        {
            string name = column.Groups["name"].Value, rest = column.Groups["rest"].Value;
            foreach (var value in Values(line, column.Groups["mark"].Value, name, rest, values, cells)) cells.Add(new Cell(name, value, !column.Groups["hidden"].Success));
        }
        if (values.Count > 0) throw line.Wrong($"\"{values.Peek()}\" stands behind the last column");

        var row = new SheetRow(words[0], line, cells);
        for (int i = 0; i < cells.Count; i++)
            cells[i] = cells[i] with { Value = Regex.Replace(cells[i].Value, @"\{(\w+)\}", name => name.Groups[1].Value is "key" ? row.Key : row[name.Groups[1].Value]) };
        return row;
    }

    private static IEnumerable<string> Values(SourceLine line, string mark, string name, string rest, Queue<string> values, List<Cell> cells)
    {
        switch (mark)
        {
            case "": return [values.TryDequeue(out var value) ? value : throw line.Wrong($"column \"{name}\" is missing")];
            case "=": return [rest];
            case "+": return [$"{int.Parse(rest, CultureInfo.InvariantCulture) + int.Parse(cells[0].Value, CultureInfo.InvariantCulture)}"];
        }
        string[] left = [.. values];
        values.Clear();
        if (rest == "") return [$"{left.Length}", .. left];
        return [.. left, .. Enumerable.Repeat(mark == "*" ? "0 0 0" : "0 0", Math.Max(0, int.Parse(rest, CultureInfo.InvariantCulture) - left.Length))];
    }
}
