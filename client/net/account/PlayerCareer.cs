/*
 * Gives one view of ladder and survival values to two records that receive them in different
 * layouts. A derived class reads the four objects from its own message and supplies them through
 * the abstract properties; the ref properties below then reach into those objects under flat
 * names. Nothing is stored twice, so a change made by either route is seen by the other.
 */
namespace Vorrelund;

/// <summary>A player's place on the ladder of one mode.</summary>
public class LadderStanding(NetReader br)
{
    /// <summary>
    /// Field initializers run from top to bottom and each takes the next value from the reader, so
    /// the order of these fields is the wire format.
    /// </summary>
    public ushort mRank = br.U16();
    public long mPoint = br.Int64();
    public ushort mRankTop = br.U16();
}

/// <summary>
/// The ladders and survival statistics that the player's own record and every player's card both hold, each at its own place on the wire.
/// </summary>
public abstract class PlayerCareer
{
    /// <summary>
    /// Abstract because derived field initializers run before the base constructor: values read
    /// here would be taken only after all fields of the derived record, not at their place among
    /// them.
    /// </summary>
    public abstract LadderStanding LadderSolo { get; set; }
    public abstract LadderStanding LadderSquad { get; set; }
    public abstract SurvivalTotals Solo { get; set; }
    public abstract SurvivalTotals Squad { get; set; }

    // ---------- the same values, by the names of their fields on the wire

    public ref ushort mLadderRankSolo => ref LadderSolo.mRank;
    /// <summary>
    /// This returns the field itself and not a copy, so assignment, ++ and ref arguments write into
    /// the LadderStanding. A ref kept while LadderSolo is replaced still points into the old
    /// object.
    /// </summary>
    public ref long mLadderPointSolo => ref LadderSolo.mPoint;
    public ref ushort mLadderRankTopSolo => ref LadderSolo.mRankTop;
    public ref uint mBattlesSolo => ref Solo.mBattles;
    public ref uint mWinsSolo => ref Solo.mWins;
    public ref uint mTopsSolo => ref Solo.mTops;
    public ref uint mRatingSolo => ref Solo.mRating;
    public ref uint mKillsSolo => ref Solo.mKills;
    public ref uint mMaxKillsSingleBattleSolo => ref Solo.mMaxKills;
    public ref float mDamageSolo => ref Solo.mDamage;
    public ref float mMaxDamageSingleBattleSolo => ref Solo.mMaxDamage;
    public ref float mTimeSurvivedSolo => ref Solo.mTimeSurvived;
    public ref float mMaxTimeSurvivedSingleBattleSolo => ref Solo.mMaxTimeSurvived;
    public ref float mTraveledSolo => ref Solo.mTraveled;
    public ref float mMaxTraveledSingleBattleSolo => ref Solo.mMaxTraveled;
    public ref float mHealSolo => ref Solo.mHeal;

    public ref ushort mLadderRankSquad => ref LadderSquad.mRank;
    public ref long mLadderPointSquad => ref LadderSquad.mPoint;
    public ref ushort mLadderRankTopSquad => ref LadderSquad.mRankTop;
    public ref uint mBattlesSquad => ref Squad.mBattles;
    public ref uint mWinsSquad => ref Squad.mWins;
    public ref uint mTopsSquad => ref Squad.mTops;
    public ref uint mRatingSquad => ref Squad.mRating;
    public ref uint mKillsSquad => ref Squad.mKills;
    public ref uint mMaxKillsSingleBattleSquad => ref Squad.mMaxKills;
    public ref float mDamageSquad => ref Squad.mDamage;
    public ref float mMaxDamageSingleBattleSquad => ref Squad.mMaxDamage;
    public ref float mTimeSurvivedSquad => ref Squad.mTimeSurvived;
    public ref float mMaxTimeSurvivedSingleBattleSquad => ref Squad.mMaxTimeSurvived;
    public ref float mTraveledSquad => ref Squad.mTraveled;
    public ref float mMaxTraveledSingleBattleSquad => ref Squad.mMaxTraveled;
    public ref float mHealSquad => ref Squad.mHeal;
}
