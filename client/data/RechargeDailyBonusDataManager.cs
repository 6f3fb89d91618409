/*
 * Loads the daily recharge bonuses by kind, the rewards filling a fixed number of slots.
 */
namespace Vorrelund;

/// <summary>The bonus for recharging more than Defines.RECHARGE_DAILY_BONUS_MONEY on one day.</summary>
public class RechargeDailyBonusData(Row row)
{
    public readonly uint mKind = row.U32();
    /// <summary>
    /// Each slot takes one column for the type and then Defines.REWARD_DATA_SIZE columns of data.
    /// </summary>
    public readonly Reward[] mRewards = row.Many(Defines.RECHARGE_DAILY_BONUS_MAX_REWARDS, row => new Reward(row));
}

public class RechargeDailyBonusDataManager()
    : DataTable<RechargeDailyBonusDataManager, uint, RechargeDailyBonusData>(
        "A recharge daily bonus data with the same kind ", row => new(row), bonus => bonus.mKind);
