namespace Vorrelund;

/// <summary>A group of ladder ranks under one name.</summary>
public class LadderGroupData(Row row)
{
    public readonly ushort mGroup = row.U16();
    public readonly string mName = row.Text();
    public readonly string mIcon = row.Name();
    public readonly List<LadderData> mLadders = [];
}

/// <summary>The ranks have to be loaded before.</summary>
public class LadderGroupDataManager()
    : DataTable<LadderGroupDataManager, uint, LadderGroupData>("A ladder group data with the same group ", row => new(row), group => group.mGroup)
{
    protected override void Parse(IEnumerable<Row> rows)
    {
        base.Parse(rows);
        foreach (var ladder in LadderDataManager.Instance.GetDataList().Values) GetData(ladder.mRankGroup)?.mLadders.Add(ladder);
    }
}
