namespace Vorrelund;

public class ScoreData(Row row)
{
    public readonly float mStats = row.Float();
    public readonly long mScore = row.Int64();
}

/// <summary>A curve in steps, from a statistic to a score.</summary>
public class ScoreDataList
{
    private readonly List<ScoreData> mDataList = [];

    public void AddData(ScoreData data) => mDataList.Add(data);

    /// <summary>The score of the last point that stats reaches; 0 before the first.</summary>
    public long GetScore(float stats) => mDataList.TakeWhile(point => point.mStats <= stats).LastOrDefault()?.mScore ?? 0;
}

/// <summary>The curves of another table, numbered from 1. An empty line or a comment ends a curve.</summary>
public class ScoreDataManager(string asset) : DataTable(asset)
{
    private const string Comment = "//";

    private readonly Dictionary<uint, ScoreDataList> mDataListMap = [];

    public ScoreDataList? GetScoreDataList(uint idx) => mDataListMap.GetValueOrDefault(idx);
    public long GetScore(uint idx, float stats) => GetScoreDataList(idx)?.GetScore(stats) ?? 0;

    protected override string[] Split(string line) => line == "" || line.StartsWith(Comment) ? [] : Row.Split(line);

    protected override void Parse(IEnumerable<Row> rows)
    {
        uint number = 0;
        ScoreDataList? curve = null;
        foreach (var row in rows)
        {
            if (row.IsEmpty)
            {
                End();
                continue;
            }
            curve ??= new();
            curve.AddData(new ScoreData(row));
        }
        End();

        void End()
        {
            if (curve != null) mDataListMap[++number] = curve;
            curve = null;
        }
    }

    protected override void Clear() => mDataListMap.Clear();
}
