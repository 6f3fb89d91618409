namespace Vorrelund;

/// <summary>A player's statistics in one survival mode: the sums of all battles, and the best values of a single one.</summary>
public class SurvivalTotals(NetReader br)
{
    public uint mBattles = br.U32();
    public uint mWins = br.U32();

    /// <summary>Battles with a place among the first five.</summary>
    public uint mTops = br.U32();
    public uint mRating = br.U32();
    public uint mKills = br.U32();
    public uint mMaxKills = br.U32();
    public float mDamage = br.Float();
    public float mMaxDamage = br.Float();
    public float mTimeSurvived = br.Float();
    public float mMaxTimeSurvived = br.Float();
    public float mTraveled = br.Float();
    public float mMaxTraveled = br.Float();
    public float mHeal = br.Float();

    public void Count(PlayerBattleScore score)
    {
        mBattles++;
        if (score.mRank == Defines.BATTLE_SCORE_WINNER_RANK) mWins++;
        if (score.mRank <= Defines.BATTLE_SCORE_TOP_RANK) mTops++;
        mRating += score.mRating;
        mHeal += score.mHeal;
        Utility.AddToTotal(ref mKills, ref mMaxKills, score.mKills);
        Utility.AddToTotal(ref mDamage, ref mMaxDamage, score.mDamage);
        Utility.AddToTotal(ref mTimeSurvived, ref mMaxTimeSurvived, score.mTimeSurvived);
        Utility.AddToTotal(ref mTraveled, ref mMaxTraveled, score.mTraveled);
    }
}
