/*
 * Keeps the blocked words and checks or masks texts with them. Parse collects the words from all
 * columns of all lines; IsValid and Filter then go through the whole list, ignoring case.
 */
namespace Vorrelund;

/// <summary>Words that no name may hold and that chat shows as asterisks.</summary>
public class BlockedTextDataManager() : DataTable("BlockedTextData")
{
    private const string EscapedCharacter = "\\.$^{[(|)*+?";
    private const char MaskCharacter = '*';

    public static BlockedTextDataManager Instance => Game.Current.Single<BlockedTextDataManager>();

    private readonly List<string> mDataList = [];

    public bool IsValid(string text) => !mDataList.Exists(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));

    public string Filter(string text)
    {
        // The order of the words matters: if "bad" comes before "badge", the text "badge" becomes
        // "***ge" and the longer word is no longer found.
        foreach (var word in mDataList) text = text.Replace(word, Mask(word), StringComparison.OrdinalIgnoreCase);
        return text;
    }

    /// <summary>
    /// Each character of EscapedCharacter counts twice, so "a.b" gives four asterisks.
    /// </summary>
    private static string Mask(string word) => new(MaskCharacter, word.Length + word.Count(EscapedCharacter.Contains));

    protected override string[] Split(string line) => line.Split('\t');

    protected override void Parse(IEnumerable<Row> rows)
    {
        // Empty words must stay out: every text contains the empty string, so no name would be
        // valid, and Replace throws on it.
        foreach (var row in rows) mDataList.AddRange(row.Rest().Select(word => word.Trim()).Where(word => word != ""));
    }

    protected override void Clear() => mDataList.Clear();
}
