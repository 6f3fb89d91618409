namespace Vorrelund;

/// <summary>Gold is bought outside the game; the server tells when it has been paid.</summary>
internal static class RechargeMessages
{
    private const uint TextPaid = 10162;

    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_RECHARGES_GET] = HandleRechargesGet,
        [NetMessage.MSG_GM_RECHARGE] = HandleRecharge,
        [NetMessage.MSG_FIRST_RECHARGE_BONUS_RECEIVE] = HandleFirstRechargeBonusReceive,
    };

    private static AccountInfo Account => LocalPlayer.Instance.GetAccountInfo();
    private static RechargeManager Recharges => LocalPlayer.Instance.GetRechargeManager();

    private static void HandleRechargesGet(NetReader br) => br.List(br => new RechargeInfo(br), Recharges.Clear, Recharges.AddRecharge);

    private static void HandleRecharge(NetReader br)
    {
        var recharge = new RechargeInfo(br);
        LocalPlayer.Instance.ModifyMoney(CurrencyType.CRT_GOLD, recharge.mMoney);
        if (Account.mFirstRechargeStatus == 0) Account.mFirstRechargeStatus = 1;
        Recharges.AddRecharge(recharge);
        new PlayerChanged().Raise();
        new RechargesChanged().Raise();
        GUIEntitySystemMessage.Notify(Utility.GetText(TextPaid));
    }

    private static void HandleFirstRechargeBonusReceive(NetReader br)
    {
        Account.mFirstRechargeStatus = 2;
        new FirstRechargeRewarded().Raise();
        new RewardsReceived(Reward.ForFirstRecharge).Raise();
    }
}
