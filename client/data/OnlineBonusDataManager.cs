namespace Vorrelund;

/// <summary>The bonus for playing Defines.ONLINE_BONUS_DURATION seconds on one day.</summary>
public class OnlineBonusData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly Reward[] mRewards = row.Many(Defines.ONLINE_BONUS_MAX_REWARDS, row => new Reward(row));
}

public class OnlineBonusDataManager()
    : DataTable<OnlineBonusDataManager, uint, OnlineBonusData>("An online bonus data with the same kind ", row => new(row), bonus => bonus.mKind);
