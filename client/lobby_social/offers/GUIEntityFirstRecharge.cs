namespace Vorrelund;

/// <summary>The bonus for the first gold that a player pays for: it leads to the store, and afterwards hands the bonus out.</summary>
public class GUIEntityFirstRecharge : GUIEntity, GUIEntity.IModal
{
    public static void RequestFirstRechargeBonusReceive() => Send(new NetPacket(NetMessage.MSG_FIRST_RECHARGE_BONUS_RECEIVE));

    public override void Initialise()
    {
        Open("FirstRecharge");
        AddButton("Panel/ButtonClose", Close);
        AddButton("Panel/ButtonRecharge", HandleButtonRechargeClicked);
        AddButton("Panel/ButtonReceive", RequestFirstRechargeBonusReceive);
        RewardRow.AddCentered(mWindow.Get("Panel/Rewards"), Reward.ForFirstRecharge, 0);
        Refresh();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is RechargesChanged) Refresh();
        if (accountEvent is FirstRechargeRewarded) Close();
    }

    public void Refresh()
    {
        var status = LocalPlayer.Instance.GetFirstRechargeRewardStatus();
        mWindow.Get("Panel/ButtonRecharge").Active = status == RewardStatus.RTS_UNRECEIVABLE;
        mWindow.Get("Panel/ButtonReceive").Active = status == RewardStatus.RTS_RECEIVABLE;
    }

    private void HandleButtonRechargeClicked()
    {
        if (GUIEntitySystemBar.OpenRechargePage()) return;
        Close();
        GUISystem.Instance.GetEntity<GUIEntitySystemBar>()?.SetTab(GUIEntitySystemBar.Tab.Recharge, false);
    }
}
