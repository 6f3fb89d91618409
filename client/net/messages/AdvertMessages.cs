namespace Vorrelund;

/// <summary>Rewarded video adverts. The money itself comes with a message of its own.</summary>
internal static class AdvertMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_AD_REWARDS_UPDATE] = br => Adverts.UpdateData(br),
        [NetMessage.MSG_AD_GET_REWARDS] = HandleADGetRewards,
        [NetMessage.MSG_AD_BATTLE_REWARDS] = HandleADBattleRewards,
        [NetMessage.MSG_AD_RECORD_LOAD] = br => Adverts.OnAdRewardRecordLoad(br),
        [NetMessage.MSG_AD_RECORD_UPDATE] = br => Adverts.OnAdRewardRecordUpdate(br),
    };

    private static ADRewardsManager Adverts => LocalPlayer.Instance.GetADRewardsManager();

    private static void HandleADGetRewards(NetReader br)
    {
        if (AdRewardDataManager.Instance.GetDataByID(br.Int32()) is { } advert)
            RewardsReceived.RaiseMoney(advert.mRewardType == 1 ? CurrencyType.CRT_GOLD : CurrencyType.CRT_SILVER, advert.mRewardNum);
    }

    /// <summary>The message may come after the player has left the battle and its result.</summary>
    private static void HandleADBattleRewards(NetReader br)
    {
        int silver = br.Int32();
        if (GUISystem.Instance.GetEntity<GUIEntityBattleResult>() is { } result) result.ShowRewards(silver);
        else RewardsReceived.RaiseMoney(CurrencyType.CRT_SILVER, silver);
    }
}
