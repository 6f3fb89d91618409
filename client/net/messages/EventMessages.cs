namespace Vorrelund;

/// <summary>Signing in, events and special offers. The server grants what they bring; goods and money come with messages of their own.</summary>
internal static class EventMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_SIGN] = HandleSign,
        [NetMessage.MSG_GIFT_PACK_PURCHASE] = HandleGiftPackPurchase,
        [NetMessage.MSG_LOGIN_DAYS_UPDATE] = HandleLoginDaysUpdate,
        [NetMessage.MSG_LOGIN_BONUS_RECEIVE] = HandleLoginBonusReceive,
        [NetMessage.MSG_ONLINE_BONUS_RECEIVE] = HandleOnlineBonusReceive,
        [NetMessage.MSG_RECHARGE_DAILY_BONUS_RECEIVE] = HandleRechargeDailyBonusReceive,
        [NetMessage.MSG_RECHARGE_ACCUMULATE_BONUS_RECEIVE] = HandleRechargeAccumulateBonusReceive,
        [NetMessage.MSG_RAFFLE] = HandleRaffle,
        [NetMessage.MSG_WEAPON_RENT] = HandleWeaponRent,
    };

    private static PlayerInfo Player => LocalPlayer.Instance.GetPlayerInfo();

    /// <summary>The rewards are null if the tables do not know them.</summary>
    private static void Raise(Reward[]? rewards)
    {
        new EventsChanged().Raise();
        if (rewards != null) new RewardsReceived(rewards).Raise();
    }

    private static void HandleSign(NetReader br)
    {
        Player.mSignTime = br.Int64();
        Player.mSignTimes = br.U16();
        Raise(SignDataManager.Instance.GetData(Player.mSignTimes)?.mRewards);
    }

    private static void HandleGiftPackPurchase(NetReader br)
    {
        Player.mGiftPackPurchased = true;
        Raise(GiftPackDataManager.Instance.GetData(Defines.GIFT_PACK_AVAILABLE_KIND)?.mRewards);
    }

    private static void HandleLoginDaysUpdate(NetReader br)
    {
        Player.mLoginDays = br.U16();
        new EventsChanged().Raise();
    }

    private static void HandleLoginBonusReceive(NetReader br)
    {
        uint kind = br.U32();
        Player.mLoginBonusReceived = br.U32();
        Raise(LoginBonusDataManager.Instance.GetData(kind)?.mRewards);
    }

    private static void HandleOnlineBonusReceive(NetReader br)
    {
        Player.mOnlineBonusReceiveTime = br.Int64();
        Raise(OnlineBonusDataManager.Instance.GetData(Defines.ONLINE_BONUS_DEFAULT_KIND)?.mRewards);
    }

    private static void HandleRechargeDailyBonusReceive(NetReader br)
    {
        Player.mRechargeDailyBonusReceiveTime = br.Int64();
        Raise(RechargeDailyBonusDataManager.Instance.GetData(Defines.RECHARGE_DAILY_BONUS_DEFAULT_KIND)?.mRewards);
    }

    private static void HandleRechargeAccumulateBonusReceive(NetReader br)
    {
        uint kind = br.U32();
        Player.mRechargeAccumulateBonusReceived = br.U32();
        Raise(RechargeAccumulateBonusDataManager.Instance.GetData(kind)?.mRewards);
    }

    private static void HandleRaffle(NetReader br)
    {
        br.Flag();                                                  // whether it was free; not shown
        var reward = new Reward(br);
        Player.mRafflePoint = br.U32();
        Player.mRaffleTimes = br.U32();
        Player.mRaffleFreeTimes = br.U32();
        Player.mRaffleLastFreeTime = br.Int64();
        new RaffleDrawn(reward).Raise();
    }

    private static void HandleWeaponRent(NetReader br)
    {
        new WeaponsRented().Raise();
        new RewardsReceived([.. Defines.WeaponRentSkins.Select(skin => new Reward(RewardType.RT_SKIN, skin, 1))]).Raise();
    }
}
