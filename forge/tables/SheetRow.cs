using System.Globalization;

namespace Vorrelund.Forge;

/// <summary>A value of a thing. Some only serve other sheets and stay out of the table.</summary>
internal readonly record struct Cell(string Column, string Value, bool IsInTable = true);

/// <summary>A thing of the game and its values, by the names of their columns.</summary>
internal sealed record SheetRow(string Key, SourceLine Line, IReadOnlyList<Cell> Cells)
{
    public string this[string column]
        => Cells.FirstOrDefault(cell => cell.Column == column).Value ?? throw Line.Wrong($"{Key} has no column \"{column}\"");

    public int Kind => (int)Number("kind");

    public double Number(string column) => double.TryParse(this[column], CultureInfo.InvariantCulture, out double number) ? number
        : throw Line.Wrong($"\"{this[column]}\" is no number");

    /// <summary>The values of a cell that holds several, such as "Pistol,Rifle".</summary>
    public string[] List(string column) => this[column].Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Another row that is made from this one.</summary>
    public SheetRow Make(string key, params (string, object)[] cells)
        => new(key, Line, [.. cells.Select(cell => new Cell(cell.Item1, Text(cell.Item2)))]);

    /// <summary>The same row with more columns at its end.</summary>
    public SheetRow With(params (string, object)[] cells) => this with { Cells = [.. Cells, .. Make(Key, cells).Cells] };

    public static string Text(object value) => string.Create(CultureInfo.InvariantCulture, $"{value:0.######}");
}
