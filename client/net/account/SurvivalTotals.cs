namespace Vorrelund;

/// A player's statistics in one survival mode: the sums of all battles, and the best values of a single one.
public class SurvivalTotals(NetReader br)
{
    /// A top is a place among the first five.
    public uint mBattles = br.U32(), mWins = br.U32(), mTops = br.U32(), mRating = br.U32();
    public uint mKills = br.U32(), mMaxKills = br.U32();
    public float mDamage = br.Float(), mMaxDamage = br.Float();
    public float mTimeSurvived = br.Float(), mMaxTimeSurvived = br.Float();
    public float mTraveled = br.Float(), mMaxTraveled = br.Float();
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
