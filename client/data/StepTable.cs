namespace Vorrelund;

/// A table whose rows are steps, each reached with a total of its own. The totals rise. Score curves belong to it.
public abstract class StepTable<TTable, TData>(
    string scores, string duplicate, Func<Row, TData> read, Func<TData, ushort> step, Func<TData, long> total)
    : DataTable<TTable, ushort, TData>(duplicate, read, step)
    where TTable : DataTable, new()
    where TData : class
{
    private readonly ScoreDataManager mScoreDataMgr = new(scores);

    public bool IsScoreDataLoaded() => mScoreDataMgr.IsLoaded();
    public bool LoadScoreData(string stream) => mScoreDataMgr.Load(stream);
    public ScoreDataManager GetScoreDataManager() => mScoreDataMgr;

    protected ushort Highest => GetDataList().Keys.DefaultIfEmpty().Max();

    /// The last step that is reached before one that is not.
    protected ushort Reached(long amount, ushort first)
        => GetDataList().TakeWhile(data => total(data.Value) <= amount).Select(data => data.Key).LastOrDefault(first);

    /// What has been gathered since the step was reached.
    protected long Within(ushort number, long amount) => GetData(number) is { } data ? Math.Max(0, amount - total(data)) : amount;

    /// From a step to the next; 0 at the end.
    protected long Size(ushort number)
        => number < Highest && GetData(number) is { } from && GetData((ushort)(number + 1)) is { } to ? total(to) - total(from) : 0;
}
