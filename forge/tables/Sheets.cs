using System.Text.RegularExpressions;

namespace Vorrelund.Forge;

/// <summary>All sheets. A cell can name a row of another sheet, such as "gun.Wren".</summary>
internal sealed class Sheets
{
    /// <summary>The sheets whose things a player can be given, with the game's numbers for them.</summary>
    private static readonly Dictionary<string, int> sRewards
        = new() { ["currency"] = 1, ["skin"] = 2, ["unit"] = 3, ["chest"] = 4, ["badge"] = 5, ["chip"] = 6, ["look"] = 7 };

    private readonly Dictionary<string, Sheet> mSheets = [];

    public IEnumerable<Sheet> All => mSheets.Values;
    public IReadOnlyList<SheetRow> this[string sheet] => mSheets.TryGetValue(sheet, out var found) ? found.Rows : [];

    public void Add(Sheet sheet)
    {
        if (!mSheets.TryAdd(sheet.Name, sheet)) throw sheet.Rows[0].Line.Wrong($"there are two sheets \"{sheet.Name}\"");
    }

    public SheetRow Find(string sheet, string key, SourceLine line)
        => this[sheet].FirstOrDefault(row => row.Key == key) ?? throw line.Wrong($"there is no {sheet} \"{key}\"");

    /// <summary>Finds a row by a name such as "gun.Wren".</summary>
    public SheetRow Find(string name, SourceLine line)
        => name.Split('.', 2) is [var sheet, var key] ? Find(sheet, key, line) : throw line.Wrong($"\"{name}\" names nothing");

    /// <summary>A row as the game reads it.</summary>
    public string Write(SheetRow row)
        => string.Join(' ', row.Cells.Where(cell => cell.IsInTable).Select(cell => Write(cell.Value, row.Line))).Replace(" \n ", "\n");

    private string Write(string value, SourceLine line)
    {
        if (value.Split('*') is [var gift, var amount])
        {
            if (!gift.Contains('.')) gift = "currency." + gift;
            return sRewards.TryGetValue(gift.Split('.')[0], out int type) ? $"{type} {Find(gift, line).Kind} {amount}"
                : throw line.Wrong($"nobody can be given \"{gift}\"");
        }
        if (value.Split(':') is [var stat, var strength]) return $"{Find("stat", stat, line).Kind} {strength}";
        return value.Split('.') is [var sheet, _] && mSheets.ContainsKey(sheet) ? $"{Find(value, line).Kind}" : value;
    }

    /// <summary>The first number of the texts about things. Lower ones belong to windows and messages.</summary>
    private const int FirstOfThings = 1000000;

    /// <summary>Fills values of the row that a text belongs to into the text: "[bonus%] more health".</summary>
    public string Fill(SourceFile file)
    {
        var owners = new Dictionary<string, SheetRow>();
        foreach (var row in All.SelectMany(sheet => sheet.Rows))
            foreach (var cell in row.Cells)
                if (cell.Column is "name" or "about" or "tip" or "format") owners.TryAdd(cell.Value, row);

        string Fill(string text, SourceLine line)
        {
            var number = text.Split('\t')[0];
            if (owners.TryGetValue(number, out var owner)) return Regex.Replace(text, @"\[(\w+)(%?)\]", place => Value(place, owner, line));
            return int.TryParse(number, out int id) && id >= FirstOfThings ? throw line.Wrong($"nothing has the text {number}") : text;
        }

        // Spaces at the end belong to a text.
        return string.Join('\n', file.Text.ReplaceLineEndings("\n").Split('\n').Select((text, i) => Fill(text, file.Line(i + 1))));
    }

    private static string Value(Match place, SheetRow owner, SourceLine line)
    {
        var column = place.Groups[1].Value;
        if (!owner.Cells.Any(cell => cell.Column == column)) throw line.Wrong($"{owner.Key} has no column \"{column}\"");
        return place.Groups[2].Value == "" ? owner[column] : SheetRow.Text(owner.Number(column) * 100) + "%";
    }
}
