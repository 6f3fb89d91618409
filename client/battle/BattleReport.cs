namespace Vorrelund;

/// <summary>What the result window shows of one battle.</summary>
public class BattleReport
{
    private PlayerBattleResult? mResult;
    private long mMoney, mExperience, mAddMoney, mAddExperience, mLadderPoint;

    /// <summary>The result; null until it has arrived.</summary>
    public PlayerBattleResult? GetResult() => mResult;
    public void RecordResult(PlayerBattleResult result) => mResult = result;

    /// <summary>True once the player has seen the result.</summary>
    public bool IsSeen;

    // ---------- what the battle has earned; the added amounts are bonuses on top

    public long GetMoney() => mMoney;
    public long GetExperience() => mExperience;
    public long GetAddMoney() => mAddMoney;
    public long GetAddExperience() => mAddExperience;
    public long GetLadderPoint() => mLadderPoint;

    public void RecordReward(long money, long experience, long ladderPoint, long addmoney, long addexperience)
        => (mMoney, mExperience, mLadderPoint, mAddMoney, mAddExperience) = (money, experience, ladderPoint, addmoney, addexperience);
}
