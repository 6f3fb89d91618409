/*
 * Loads the leaderboard bonuses, looked up by mKind, the only column besides the rewards.
 */
namespace Vorrelund;

/// <summary>The bonus for a place among those who recharged most.</summary>
public class RechargeLeaderboardBonusData(Row row)
{
    public readonly uint mKind = row.U32();
    /// <summary>
    /// The Reward constructor runs once per slot on the same row, so each slot starts where the one
    /// before ended.
    /// </summary>
    public readonly Reward[] mRewards = row.Many(Defines.RECHARGE_LEADERBOARD_BONUS_MAX_REWARDS, row => new Reward(row));
}

public class RechargeLeaderboardBonusDataManager()
    : DataTable<RechargeLeaderboardBonusDataManager, uint, RechargeLeaderboardBonusData>(
        "A recharge leaderboard bonus data with the same kind ", row => new(row), bonus => bonus.mKind);
