namespace Vorrelund;

/// <summary>The bonus for logging in on mDays days of the event.</summary>
public class LoginBonusData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly ushort mDays = row.U16();
    public readonly Reward[] mRewards = row.Many(Defines.LOGIN_BONUS_MAX_REWARDS, row => new Reward(row));
}

public class LoginBonusDataManager()
    : DataTable<LoginBonusDataManager, uint, LoginBonusData>("A login bonus data with the same kind ", row => new(row), bonus => bonus.mKind);
