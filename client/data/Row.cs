using System.Globalization;
using System.Text.RegularExpressions;

namespace Vorrelund;

/// <summary>One line of a table. Each call reads the next column and ends with a FormatException if it does not hold what it should.</summary>
public partial class Row(TableText text, string[] fields)
{
    private readonly string mPlace = text.Place;
    private int mColumn;

    public static string[] Split(string line) => line.Split(' ', '\t');

    // ---------- single columns

    public ushort U16() => Whole<ushort>(NumberStyles.None);
    public uint U32() => Whole<uint>(NumberStyles.None);
    public ulong U64() => Whole<ulong>(NumberStyles.None);
    public int Int32() => Whole<int>(NumberStyles.AllowLeadingSign);
    public long Int64() => Whole<long>(NumberStyles.AllowLeadingSign);
    public bool Flag() => U16() != 0;

    public float Float()
    {
        var field = Next();
        if (Decimal().IsMatch(field) && float.Parse(field, CultureInfo.InvariantCulture) is var number && float.IsFinite(number)) return number;
        throw Wrong($"\"{field}\" is no decimal number");
    }

    /// <summary>The number of a text; the record keeps the text itself.</summary>
    public string Text() => TextDataManager.Instance.GetData(U32(), true)!;

    /// <summary>The column as it stands, such as the name of an asset.</summary>
    public string Name() => Next();

    // ---------- groups of columns

    public Vector2 Vector2() => new(Float(), Float());
    public Vector3 Vector3() => new(Float(), Float(), Float());

    /// <summary>Reads count values or records: row.Many(3, row => row.Float()).</summary>
    public T[] Many<T>(uint count, Func<Row, T> read)
    {
        // The list grows while reading: a count that is much too large ends at the missing column.
        var all = new List<T>();
        for (uint i = 0; i < count; i++) all.Add(read(this));
        return [.. all];
    }

    /// <summary>All columns that are left.</summary>
    public string[] Rest()
    {
        var rest = fields[mColumn..];
        mColumn = fields.Length;
        return rest;
    }

    // ---------- records of several lines: the later ones belong to the record that asks for them

    public Row NextLine() => new(text, Split(Line()));

    /// <summary>The next line as a single column.</summary>
    public Row NextWholeLine() => new(text, [Line()]);

    private string Line() => text.ReadLine() ?? throw new FormatException($"{text.Place} is missing");

    // ---------- moving on: row.Skip().Name()

    public bool IsEmpty => fields.Length == 0;

    public Row From(int column)
    {
        mColumn = column;
        return this;
    }

    /// <summary>Skips a column that nobody reads.</summary>
    public Row Skip() => From(mColumn + 1);

    /// <summary>Skips the cells that a spreadsheet leaves empty behind a short list.</summary>
    public Row SkipEmpty()
    {
        while (mColumn < fields.Length && fields[mColumn] == "") mColumn++;
        return this;
    }

    // ---------- reading

    private T Whole<T>(NumberStyles style) where T : struct, IBinaryInteger<T>, IMinMaxValue<T>
    {
        var field = Next();
        return T.TryParse(field, style, CultureInfo.InvariantCulture, out var number) ? number
            : throw Wrong($"\"{field}\" is no whole number from {T.MinValue} to {T.MaxValue}");
    }

    private string Next()
        => mColumn < fields.Length ? fields[mColumn++] : throw new FormatException($"{mPlace}: column {mColumn} is missing");

    /// <summary>Columns count from 0.</summary>
    private FormatException Wrong(string what) => new($"{mPlace}, column {mColumn - 1}: {what}");

    [GeneratedRegex(@"^[+-]?[0-9]+(\.[0-9]+)?([eE][+-]?[0-9]+)?\z")]
    private static partial Regex Decimal();
}
