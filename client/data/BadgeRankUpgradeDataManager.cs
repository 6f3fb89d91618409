/*
 * Reads the costs of badge ranks and finds them by quality, slot and rank together. AddData lets
 * only the first row of a step in, and GetUpgradeCost then picks the amount for one currency out
 * of the record.
 */
namespace Vorrelund;

/// <summary>What it costs to bring a badge to a rank.</summary>
public class BadgeRankUpgradeData
{
    public readonly ushort mQuality, mSlot, mRank;
    public readonly ushort[] mCostType = new ushort[Defines.BADGE_RANK_UPGRADE_COSTS];
    public readonly long[] mCost = new long[Defines.BADGE_RANK_UPGRADE_COSTS];

    public BadgeRankUpgradeData(Row row)
    {
        mQuality = row.U16();
        mSlot = row.U16();
        mRank = row.U16();
        // The columns alternate between a currency and its amount, so both arrays are filled in
        // one pass and the same place in each belongs together.
        for (int i = 0; i < mCost.Length; i++)
        {
            mCostType[i] = row.U16();
            mCost[i] = row.Int64();
        }
    }
}

/// <summary>If two rows describe one step, the first counts.</summary>
public class BadgeRankUpgradeDataManager()
    : DataTable<BadgeRankUpgradeDataManager, (ushort Quality, ushort Slot, ushort Rank), BadgeRankUpgradeData>(
        "", row => new(row), data => (data.mQuality, data.mSlot, data.mRank))
{
    public BadgeRankUpgradeData? GetData(ushort quality, ushort slot, ushort rank) => GetData((quality, slot, rank));
    public new IEnumerable<BadgeRankUpgradeData> GetDataList() => base.GetDataList().Values;

    public long GetUpgradeCost(BadgeRankUpgradeData data, CurrencyType currency)
    {
        // Only the first place with this currency counts. With the types 2 and 5, currency 5 is
        // found at place 1 and gives mCost[1]; a currency that is not there costs 0.
        int place = Array.IndexOf(data.mCostType, (ushort)currency);
        return place < 0 ? 0 : data.mCost[place];
    }

    protected override void AddData(BadgeRankUpgradeData data)
    {
        var step = $"{data.mQuality}, {data.mSlot}, {data.mRank}";
        // The check comes before base.AddData, which would overwrite the earlier record. For the
        // same reason the empty duplicate text of the constructor is not needed.
        if (GetData(data.mQuality, data.mSlot, data.mRank) == null) base.AddData(data);
        else Log.Warning($"A badge rank upgrade data with the same quality, slot, rank {step} already exists, will ignore the new one.");
    }
}
