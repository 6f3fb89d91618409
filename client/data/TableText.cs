namespace Vorrelund;

/// The text of a table, line by line.
public sealed class TableText(string table, string text)
{
    private readonly StringReader mLines = new(text);
    private int mNumber;

    /// Null at the end.
    public string? ReadLine()
    {
        mNumber++;
        return mLines.ReadLine();
    }

    /// The table and the line that was read last, for messages.
    public string Place => $"{table}, line {mNumber}";
}
