namespace Vorrelund;

/// <summary>
/// A table of steps such as levels, each reached with a certain total. The totals rise from row to row. The table has score curves of its own.
/// </summary>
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

    /// <summary>The last step whose total the amount reaches; `first` if there is none.</summary>
    protected ushort Reached(long amount, ushort first)
        => GetDataList().TakeWhile(data => total(data.Value) <= amount).Select(data => data.Key).LastOrDefault(first);

    /// <summary>The part of the amount beyond the step's total.</summary>
    protected long Within(ushort number, long amount) => GetData(number) is { } data ? Math.Max(0, amount - total(data)) : amount;

    /// <summary>The difference between the totals of a step and the next; 0 for the last step.</summary>
    protected long Size(ushort number)
        => number < Highest && GetData(number) is { } from && GetData((ushort)(number + 1)) is { } to ? total(to) - total(from) : 0;
}
