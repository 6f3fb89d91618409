namespace Vorrelund;

/// <summary>The perks of the blue membership, which the game hall sells.</summary>
public class GUIEntityPellBlueVip() : PellVipPage("PellBlueVip", PellPerks.OfBlue, Defines.BLUE_VIP_WEBSITE_URL)
{
    protected override PellVipInfo Vip => LocalPlayer.Instance.GetAccountInfo().mPellBlueVipInfo;
    protected override PellVipRewardInfo Received => Player.mPellBlueVipRewardInfo;

    public override void HandleButtonPurchaseClicked() => GUIEntityRecharge.HandleButtonBlueVipPurchase();
}
