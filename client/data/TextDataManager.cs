namespace Vorrelund;

/// <summary>Every text that the player reads, by its number, in the player's language.</summary>
public class TextDataManager() : DataTable("TextData")
{
    public static TextDataManager Instance => Game.Current.Single<TextDataManager>();

    private readonly Dictionary<uint, string> mDatas = [];

    public override string Asset => Settings.Instance.Language switch
    {
        Language.ChineseSimplified => "TextData",
        Language.ChineseTraditional => "TextData_tw",
        _ => "TextData_en",
    };

    public void AddData(uint kind, string data)
    {
        if (!mDatas.TryAdd(kind, data)) Log.Warning($"A text data with the same kind {kind} already exists, will overwrite it with the new value.");
        mDatas[kind] = data;
    }

    /// <summary>A missing text is null, or with revealKind its number.</summary>
    public string? GetData(uint kind, bool revealKind) => mDatas.GetValueOrDefault(kind) ?? (revealKind ? kind.ToText() : null);

    /// <summary>A missing text shows as its number, and is logged.</summary>
    public string GetText(uint kind)
    {
        if (mDatas.TryGetValue(kind, out var text)) return text;
        if (IsLoaded() && kind != TextDefines.TEXT_NONE) Log.Once($"{Asset} has no text {kind}");
        return kind.ToText();
    }

    /// <summary>A number, a tab and the text, which may hold tabs itself. \n breaks its line.</summary>
    protected override string[]? Split(string line) => line == "" ? null : line.Split('\t', 2);

    protected override void Parse(IEnumerable<Row> rows)
    {
        foreach (var row in rows) AddData(row.U32(), row.Name().Replace("\\n", "\n"));
    }

    protected override void Clear() => mDatas.Clear();
}
