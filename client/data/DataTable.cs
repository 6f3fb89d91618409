namespace Vorrelund;

/// <summary>Fixed values of the game, read once from a text of the same name.</summary>
public abstract class DataTable(string asset)
{
    private bool mLoaded;
    private string? mBroken;

    public virtual string Asset => asset;
    public bool IsLoaded() => mLoaded;

    /// <summary>
    /// Reads the table. A line that cannot be read throws a FormatException: the lines before it stay, but the table does not count as loaded.
    /// </summary>
    public bool Load(string stream)
    {
        if (!mLoaded) Clear();
        Parse(Rows(new TableText(Asset, stream)));
        mLoaded = true;
        return true;
    }

    /// <summary>
    /// Loads the table from a bundle, unless it is loaded already. BrokenFiles tells the player what is wrong with it.
    /// A broken text is tried again only when the bundle has been read anew, even if that brings the same text.
    /// </summary>
    public bool LoadFrom(string bundle)
    {
        if (mLoaded) return true;
        var loader = AssetBundleManager.Instance.Retrieve(bundle);
        if (loader == null || loader.IsFailed()) return false;

        var text = loader.GetAsset<string>(Asset);
        if (text == null) BrokenFiles.Instance.Add(Asset, $"{bundle} has no text \"{Asset}\"");
        if (text == null || ReferenceEquals(text, mBroken)) return false;
        try { return Load(text); }
        catch (FormatException error)
        {
            mBroken = text;
            BrokenFiles.Instance.Add(Asset, error.Message);
            return false;
        }
    }

    protected abstract void Parse(IEnumerable<Row> rows);
    protected abstract void Clear();

    /// <summary>The columns of a line with which a record begins; null for a line that holds none.</summary>
    protected virtual string[]? Split(string line) => line == "" ? null : Row.Split(line);

    private IEnumerable<Row> Rows(TableText text)
    {
        while (text.ReadLine() is { } line)
            if (Split(line) is { } fields) yield return new Row(text, fields);
    }
}

/// <summary>
/// A table of records, each found by its key. Its text has the name of the record. To declare one, write the record, whose fields read their
/// columns in order, and one line for the table:
///
/// <code>
///     public class MapData(Row row)
///     {
///         public readonly uint mKind = row.U32();
///         public readonly string mName = row.Text();
///         public readonly Vector2 mCenter = row.Vector2();
///     }
///
///     public class MapDataManager()
///         : DataTable&lt;MapDataManager, uint, MapData>("A map data with the same kind ", row => new(row), map => map.mKind);
/// </code>
///
/// The fields of a base record are read after those of its heirs, so both say where they begin: row.From(0).
/// Relations between records are built in Parse, after the rows have been read.
/// </summary>
public abstract class DataTable<TTable, TKey, TData>(string duplicate, Func<Row, TData> read, Func<TData, TKey> key) : DataTable(typeof(TData).Name)
    where TTable : DataTable, new()
    where TKey : notnull
    where TData : class
{
    public static TTable Instance => Game.Current.Single<TTable>();

    private readonly OrderedDictionary<TKey, TData> mDataList = [];

    /// <summary>Null for an unknown key.</summary>
    public TData? GetData(TKey wanted) => mDataList.GetValueOrDefault(wanted);

    /// <summary>All records in the order of the text. One that has replaced another stands in the other's place.</summary>
    public IReadOnlyDictionary<TKey, TData> GetDataList() => mDataList;

    protected virtual void AddData(TData data)
    {
        if (mDataList.ContainsKey(key(data))) Log.Warning(Duplicate(key(data)));
        mDataList[key(data)] = data;
    }

    protected virtual string Duplicate(TKey known) => $"{duplicate}{known} already exists, will overwrite it with the new value.";

    protected override void Parse(IEnumerable<Row> rows)
    {
        foreach (var row in rows) AddData(read(row));
    }

    protected override void Clear() => mDataList.Clear();
}
