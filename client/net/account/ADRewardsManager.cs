namespace Vorrelund;

/// <summary>How often an advert has paid, and when it last did.</summary>
public class RechargeRecord(NetReader br)
{
    public readonly int mItemID = br.Int32();
    public readonly long mLastRechargeTime = br.Int32();

    /// <summary>How often the advert's reward was taken on the day of mLastRechargeTime.</summary>
    public readonly int mLastDayRepeat = br.Int32();
}

/// <summary>The day's counters of all adverts.</summary>
public class ADRewardsInstance
{
    public readonly uint mGUID;
    public readonly int mDayId;
    public readonly long mEndTime;
    public readonly int[] mGetTimes, mCurrencys, mTotalTimes;

    public ADRewardsInstance(NetReader br)
    {
        uint count = br.U32();
        mGUID = br.U32();
        mDayId = br.Int32();
        mGetTimes = br.Many(count, br => br.Int32());
        mEndTime = br.Int64();
        mCurrencys = br.Many(count, br => br.Int32());
        mTotalTimes = br.Many(count, br => br.Int32());
    }
}

public class ADRewardsManager
{
    private readonly Dictionary<int, RechargeRecord> mRewardRecord = [];
    private ADRewardsInstance mRewards = new(NetReader.Nothing);

    public ADRewardsInstance GetADRewards() => mRewards;
    public void UpdateData(NetReader br) => mRewards = new ADRewardsInstance(br);

    /// <summary>Null if the advert has not paid yet.</summary>
    public RechargeRecord? GetRecrod(int id) => mRewardRecord.GetValueOrDefault(id);
    public void OnAdRewardRecordLoad(NetReader br) => Array.ForEach(br.Many(br.U32(), br => new RechargeRecord(br)), Store);
    public void OnAdRewardRecordUpdate(NetReader br) => Store(new RechargeRecord(br));

    private void Store(RechargeRecord record) => mRewardRecord[record.mItemID] = record;
}
