namespace Vorrelund;

// What the player has to spend, and what his progress entitles him to.
public partial class LocalPlayer
{
    public const uint FortuneWealth = 16_659_999;

    private static WorldServerProxy? World => ServerProxyManager.Instance.GetWorldServerProxy();

    /// <summary>0 for an unknown currency.</summary>
    public long GetMoney(CurrencyType currency) => currency switch
    {
        CurrencyType.CRT_GOLD => mAccountInfo.mMoney,
        >= 0 and < CurrencyType.CRT_NORMAL_COUNT => mPlayerInfo.mMoney[(int)currency],
        _ => 0,
    };

    public void ModifyMoney(CurrencyType currency, long diff)
    {
        if (currency == CurrencyType.CRT_GOLD) mAccountInfo.mMoney += diff;
        else if (currency is >= 0 and < CurrencyType.CRT_NORMAL_COUNT) mPlayerInfo.mMoney[(int)currency] += diff;
    }

    /// <summary>
    /// The price of the next chest. Normal chests cost more with each that is bought on a day; without a connection their price is 0.
    /// </summary>
    public (CurrencyType, long) GetChestPrice(ChestData chest)
    {
        if (World is not { } world) return chest.mType == (int)ChestType.CT_PREMIUM ? chest.GetPrice(0) : (CurrencyType.CRT_SILVER, 0);
        return chest.GetPrice(world.IsToday(mPlayerInfo.mChestPurchaseTime0) ? mPlayerInfo.mChestPurchaseTimesDaily0 : 0);
    }

    /// <summary>How many chests of this type the server still sells today.</summary>
    public int GetChestsLeftToday(ChestData chest)
    {
        var (time, bought) = chest.mType == (int)ChestType.CT_PREMIUM
            ? (mPlayerInfo.mChestPurchaseTime1, mPlayerInfo.mChestPurchaseTimesDaily1)
            : (mPlayerInfo.mChestPurchaseTime0, mPlayerInfo.mChestPurchaseTimesDaily0);
        return Defines.MAX_CHEST_PURCHASE_TIMES_DAILY - (World?.IsToday(time) == true ? bought : 0);
    }

    public uint GetBattleZombieTimesDaily() => World?.IsToday(mPlayerInfo.mBattleZombieTime) == true ? mPlayerInfo.mBattleZombieTimesDaily : 0;

    /// <summary>True if the reward for the previous period's rank can be collected.</summary>
    public bool LeaderboardReceivable(ushort type)
    {
        var info = mPlayerInfo.mLeaderboardInfo;
        return type < info.mRewardReceived.Length && info.mRankPrev[type] != 0 && !info.mRewardReceived[type];
    }

    public bool IsNameplateValid(Nameplate nameplate)
    {
        ushort rank = mPlayerInfo.mLeaderboardInfo.mRankPrev[(int)LeaderboardType.LT_WEALTH];
        return nameplate switch
        {
            Nameplate.NP_WEALTH_RANK_10 => rank is >= 1 and <= 10,
            Nameplate.NP_WEALTH_RANK_100 => rank is >= 1 and <= 100,
            Nameplate.NP_WEALTH_16M => mPlayerInfo.mWealth > FortuneWealth,
            _ => true,
        };
    }
}
