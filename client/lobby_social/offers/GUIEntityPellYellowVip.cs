namespace Vorrelund;

/// <summary>The perks of the yellow membership, which Ambrel sells.</summary>
public class GUIEntityPellYellowVip() : PellVipPage("PellYellowVip", PellPerks.OfYellow, Defines.YELLOW_VIP_WEBSITE_URL)
{
    protected override PellVipInfo Vip => LocalPlayer.Instance.GetAccountInfo().mPellYellowVipInfo;
    protected override PellVipRewardInfo Received => Player.mPellYellowVipRewardInfo;

    public override void HandleButtonPurchaseClicked() => GUIEntityRecharge.HandleButtonYellowVipPurchase();
}
