namespace Vorrelund;

public partial class LocalPlayer
{
    /// The player's own card. Those of others come from the server.
    public PlayerStats MakePlayerStats()
    {
        var (me, favourite) = (mPlayerInfo, mCharacterMgr.GetCharactersByBattles().FirstOrDefault());
        var stats = new PlayerStats(NetReader.Nothing)
        {
            mLevel = me.mLevel, mExperience = me.mExperience,
            mLadderRankSolo = me.mLadderRankSolo, mLadderPointSolo = me.mLadderPointSolo, mLadderRankTopSolo = me.mLadderRankTopSolo,
            mLadderRankSquad = me.mLadderRankSquad, mLadderPointSquad = me.mLadderPointSquad, mLadderRankTopSquad = me.mLadderRankTopSquad,

            mBattlesSolo = me.mBattlesSolo, mWinsSolo = me.mWinsSolo, mTopsSolo = me.mTopsSolo, mRatingSolo = me.mRatingSolo,
            mKillsSolo = me.mKillsSolo, mMaxKillsSingleBattleSolo = me.mMaxKillsSingleBattleSolo,
            mDamageSolo = me.mDamageSolo, mMaxDamageSingleBattleSolo = me.mMaxDamageSingleBattleSolo,
            mTimeSurvivedSolo = me.mTimeSurvivedSolo, mMaxTimeSurvivedSingleBattleSolo = me.mMaxTimeSurvivedSingleBattleSolo,
            mTraveledSolo = me.mTraveledSolo, mMaxTraveledSingleBattleSolo = me.mMaxTraveledSingleBattleSolo, mHealSolo = me.mHealSolo,

            mBattlesSquad = me.mBattlesSquad, mWinsSquad = me.mWinsSquad, mTopsSquad = me.mTopsSquad, mRatingSquad = me.mRatingSquad,
            mKillsSquad = me.mKillsSquad, mMaxKillsSingleBattleSquad = me.mMaxKillsSingleBattleSquad,
            mDamageSquad = me.mDamageSquad, mMaxDamageSingleBattleSquad = me.mMaxDamageSingleBattleSquad,
            mTimeSurvivedSquad = me.mTimeSurvivedSquad, mMaxTimeSurvivedSingleBattleSquad = me.mMaxTimeSurvivedSingleBattleSquad,
            mTraveledSquad = me.mTraveledSquad, mMaxTraveledSingleBattleSquad = me.mMaxTraveledSingleBattleSquad, mHealSquad = me.mHealSquad,

            mCharacter = favourite?.mKind ?? Defines.DEFAULT_CHARACTER_KIND_1,
            mCharacterBattles = favourite?.mBattlesSolo + favourite?.mBattlesSquad ?? 0,
            mCharacterWins = favourite?.mWinsSolo + favourite?.mWinsSquad ?? 0,
        };
        PopulateSocialStats(stats.mSocialStats);
        return stats;
    }
}
