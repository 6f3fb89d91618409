namespace Vorrelund;

/// <summary>A video advert that pays a reward.</summary>
public class AdRewardData(Row row)
{
    public readonly int mID = row.Int32();
    public readonly string mProductCode = row.Name();
    public readonly string mAdUnitIDAndroid = row.Name();
    public readonly string mAdUnitIDIOS = row.Name();
    public readonly int mAdType = row.Int32();

    /// <summary>Seconds until it can be watched again.</summary>
    public readonly int mShowInterval = row.Int32();

    /// <summary>How often it can be watched on one day.</summary>
    public readonly int mLimit = row.Int32();

    /// <summary>1: gold; any other: silver.</summary>
    public readonly int mRewardType = row.Int32();
    public readonly int mRewardNum = row.Int32();

    public string GetAdUnitID() => mAdUnitIDAndroid;
}

public class AdRewardDataManager() : DataTable<AdRewardDataManager, string, AdRewardData>("", row => new(row), reward => reward.mProductCode)
{
    public enum AdType { Banner, Rewarded }

    private readonly Dictionary<int, AdRewardData> mDataByID = [];
    private readonly Dictionary<string, AdRewardData> mDataByUnitID = [];

    public AdRewardData? GetDataByID(int id) => mDataByID.GetValueOrDefault(id);
    public AdRewardData? GetDataByUnit(string unitID) => mDataByUnitID.GetValueOrDefault(unitID);
    public List<AdRewardData> GetDatas(AdType adType) => [.. GetDataList().Values.Where(reward => reward.mAdType == (int)adType)];

    protected override void AddData(AdRewardData data)
    {
        base.AddData(data);
        mDataByID[data.mID] = data;
        mDataByUnitID[data.mAdUnitIDAndroid] = data;
    }

    protected override string Duplicate(string known) => $"Duplicate AdRewardData with key '{known}', will overwrite with the new value.";

    protected override void Clear()
    {
        base.Clear();
        mDataByID.Clear();
        mDataByUnitID.Clear();
    }
}
