namespace Vorrelund;

/// <summary>The text of a table, line by line.</summary>
public sealed class TableText(string table, string text)
{
    private readonly StringReader mLines = new(text);
    private int mNumber;

    /// <summary>Null at the end.</summary>
    public string? ReadLine()
    {
        mNumber++;
        return mLines.ReadLine();
    }

    /// <summary>The table and the line that was read last, for messages.</summary>
    public string Place => $"{table}, line {mNumber}";
}
