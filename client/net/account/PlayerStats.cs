namespace Vorrelund;

/// What the player information tells of another player. Its fields mean the same as those of PlayerInfo.
public class PlayerStats(NetReader br)
{
    public SocialStats mSocialStats = new(br);
    public ushort mLevel = br.U16();
    public long mExperience = br.Int64();

    public ushort mLadderRankSolo = br.U16();
    public long mLadderPointSolo = br.Int64();
    public ushort mLadderRankTopSolo = br.U16();
    public ushort mLadderRankSquad = br.U16();
    public long mLadderPointSquad = br.Int64();
    public ushort mLadderRankTopSquad = br.U16();

    public uint mBattlesSolo = br.U32();
    public uint mWinsSolo = br.U32();
    public uint mTopsSolo = br.U32();
    public uint mRatingSolo = br.U32();
    public uint mKillsSolo = br.U32();
    public uint mMaxKillsSingleBattleSolo = br.U32();
    public float mDamageSolo = br.Float();
    public float mMaxDamageSingleBattleSolo = br.Float();
    public float mTimeSurvivedSolo = br.Float();
    public float mMaxTimeSurvivedSingleBattleSolo = br.Float();
    public float mTraveledSolo = br.Float();
    public float mMaxTraveledSingleBattleSolo = br.Float();
    public float mHealSolo = br.Float();

    public uint mBattlesSquad = br.U32();
    public uint mWinsSquad = br.U32();
    public uint mTopsSquad = br.U32();
    public uint mRatingSquad = br.U32();
    public uint mKillsSquad = br.U32();
    public uint mMaxKillsSingleBattleSquad = br.U32();
    public float mDamageSquad = br.Float();
    public float mMaxDamageSingleBattleSquad = br.Float();
    public float mTimeSurvivedSquad = br.Float();
    public float mMaxTimeSurvivedSingleBattleSquad = br.Float();
    public float mTraveledSquad = br.Float();
    public float mMaxTraveledSingleBattleSquad = br.Float();
    public float mHealSquad = br.Float();

    public ushort mNameplate = br.U16();

    /// The one that he used most.
    public uint mCharacter = br.U32();
    public uint mCharacterBattles = br.U32();
    public uint mCharacterWins = br.U32();
}
