/*
 * Loads the accumulated recharge bonuses by kind, each with its threshold and its rewards.
 */
namespace Vorrelund;

/// <summary>The bonus for recharging at least mRecharge during the event.</summary>
public class RechargeAccumulateBonusData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly long mRecharge = row.Int64();
    /// <summary>
    /// The number of slots is fixed, so an unused one still needs its columns, or reading ends with
    /// a FormatException.
    /// </summary>
    public readonly Reward[] mRewards = row.Many(Defines.RECHARGE_ACCUMULATE_BONUS_MAX_REWARDS, row => new Reward(row));
}

public class RechargeAccumulateBonusDataManager()
    : DataTable<RechargeAccumulateBonusDataManager, uint, RechargeAccumulateBonusData>(
        "A recharge accumulate bonus data with the same kind ", row => new(row), bonus => bonus.mKind);
