namespace Vorrelund;

/// <summary>
/// All that the player has reached, as the world server sends it. Times are Unix seconds; counters "Daily" hold for the day of their time.
/// Messages replace the record: ask LocalPlayer for it at each use.
/// </summary>
public class PlayerInfo(NetReader br) : PlayerCareer
{
    public string mName = br.Text(Defines.MAX_PLAYER_NAME_WSTR);
    public long mCreateTime = br.Int64();

    /// <summary>Amounts by CurrencyType; gold is in the account.</summary>
    public long[] mMoney = br.Many((uint)CurrencyType.CRT_NORMAL_COUNT, br => br.Int64());

    public ushort mLevel = br.U16();

    /// <summary>The experience of all levels together.</summary>
    public long mExperience = br.Int64();
    public long mExperienceReceiveDaily = br.Int64();
    public long mExperienceReceiveTime = br.Int64();

    public override LadderStanding LadderSolo { get; set; } = new(br);
    public override LadderStanding LadderSquad { get; set; } = new(br);

    public uint mCharacter = br.U32();
    public uint[] mTalents = br.Many(Defines.NUM_TALENTS, br => br.U32());

    // ---------- battles

    public override SurvivalTotals Solo { get; set; } = new(br);

    public uint mBattlesDuo = br.U32();
    public uint mWinsDuo = br.U32();
    public uint mKillsDuo = br.U32();

    public override SurvivalTotals Squad { get; set; } = new(br);

    public uint mBattlesDeathmatch = br.U32();
    public uint mWinsDeathmatch = br.U32();
    public uint mKillsDeathmatch = br.U32();

    public long mBattleZombieTime = br.Int64();
    public uint mBattleZombieTimesDaily = br.U32();
    public uint mBattlesZombie = br.U32();
    public uint mWinsZombie = br.U32();
    public uint mKillsZombie = br.U32();

    // ---------- chests, by the kind of their price

    public long mChestPurchaseTime0 = br.Int64();
    public ushort mChestPurchaseTimesDaily0 = br.U16();
    public long mChestPurchaseTime1 = br.Int64();
    public ushort mChestPurchaseTimesDaily1 = br.U16();
    public uint[] mChestPremiumPurchaseTimes = br.Many(Defines.CHEST_PREMIUM_PURCHASE_COUNT, br => br.U32());
    public uint[] mChestPremiumOpenTimes = br.Many(Defines.CHEST_PREMIUM_OPEN_COUNT, br => br.U32());

    // ---------- rewards of the Pell platform

    public PellBlueVipRewardInfo mPellBlueVipRewardInfo = new(br);
    public PellYellowVipRewardInfo mPellYellowVipRewardInfo = new(br);
    public PellGameRewardInfo mPellGameRewardInfo = new(br);

    // ---------- fame

    public uint mWealth = br.U32();
    public LeaderboardInfo mLeaderboardInfo = new(br);
    public ushort mNameplate = br.U16();

    // ---------- signing in, the tutorial, events

    public long mSignTime = br.Int64();
    public ushort mSignTimes = br.U16();
    public bool mTutored = br.Flag();
    public uint mBattlesTutorial = br.U32();
    public bool mGiftPackPurchased = br.Flag();
    public ushort mLoginDays = br.U16();

    /// <summary>Bit k - 1 is set when the bonus of kind k has been received.</summary>
    public uint mLoginBonusReceived = br.U32();
    public long mOnlineTimeDaily = br.Int64();
    public long mOnlineBonusReceiveTime = br.Int64();
    public long mRechargeDailyBonusReceiveTime = br.Int64();

    /// <summary>Bit k - 1 is set when the bonus of kind k has been received.</summary>
    public uint mRechargeAccumulateBonusReceived = br.U32();
    public uint mRafflePoint = br.U32();
    public uint mRaffleTimes = br.U32();
    public uint mRaffleFreeTimes = br.U32();
    public long mRaffleLastFreeTime = br.Int64();

    // ---------- effects of items: when they end, and how often they still work

    public long mMoneyTime = br.Int64();
    public uint mMoneyCount = br.U32();
    public long mExpTime = br.Int64();
    public uint mExpCount = br.U32();
}
