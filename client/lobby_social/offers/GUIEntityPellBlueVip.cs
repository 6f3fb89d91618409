namespace Vorrelund;

/// The perks of the blue membership, which the game hall sells.
public class GUIEntityPellBlueVip : PellVipPage
{
    protected override PellVipInfo Vip => LocalPlayer.Instance.GetAccountInfo().mPellBlueVipInfo;
    protected override PellVipRewardInfo Received => Player.mPellBlueVipRewardInfo;

    public override void Initialise()
    {
        int level = Math.Clamp(Vip.mLevel, Defines.PELL_BLUE_VIP_LEVEL_MIN, Defines.PELL_BLUE_VIP_LEVEL_MAX);
        long daily = Defines.PELL_BLUE_VIP_REWARD_DAILY_BASE + Defines.PELL_BLUE_VIP_REWARD_DAILY_EXTRA * level;
        OpenPage("PellBlueVip",
            new Perk(Defines.PELL_BLUE_VIP_REWARD_BEGINNER, NetMessage.MSG_PELL_BLUE_VIP_REWARD_BEGINNER_RECEIVE),
            new Perk(daily, NetMessage.MSG_PELL_BLUE_VIP_REWARD_DAILY_RECEIVE),
            new Perk(Defines.PELL_BLUE_VIP_REWARD_YEAR_DAILY, NetMessage.MSG_PELL_BLUE_VIP_REWARD_YEAR_DAILY_RECEIVE),
            new Perk(Defines.PELL_BLUE_VIP_REWARD_SUPER_DAILY, NetMessage.MSG_PELL_BLUE_VIP_REWARD_SUPER_DAILY_RECEIVE));
    }

    public override void HandleButtonPurchaseClicked() => GUIEntityRecharge.HandleButtonBlueVipPurchase();
    public override void HandleTextLinkClicked() => Environment.Instance.OpenWindow(Defines.BLUE_VIP_WEBSITE_URL);
}
