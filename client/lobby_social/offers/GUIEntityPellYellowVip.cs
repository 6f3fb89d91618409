namespace Vorrelund;

/// The perks of the yellow membership, which Ambrel sells.
public class GUIEntityPellYellowVip : PellVipPage
{
    protected override PellVipInfo Vip => LocalPlayer.Instance.GetAccountInfo().mPellYellowVipInfo;
    protected override PellVipRewardInfo Received => Player.mPellYellowVipRewardInfo;

    public override void Initialise()
    {
        int level = Math.Clamp(Vip.mLevel, Defines.PELL_YELLOW_VIP_LEVEL_MIN, Defines.PELL_YELLOW_VIP_LEVEL_MAX);
        long daily = Defines.PELL_YELLOW_VIP_REWARD_DAILY_BASE + Defines.PELL_YELLOW_VIP_REWARD_DAILY_EXTRA * level;
        OpenPage("PellYellowVip",
            new Perk(Defines.PELL_YELLOW_VIP_REWARD_BEGINNER, NetMessage.MSG_PELL_YELLOW_VIP_REWARD_BEGINNER_RECEIVE),
            new Perk(daily, NetMessage.MSG_PELL_YELLOW_VIP_REWARD_DAILY_RECEIVE),
            new Perk(Defines.PELL_YELLOW_VIP_REWARD_YEAR_DAILY, NetMessage.MSG_PELL_YELLOW_VIP_REWARD_YEAR_DAILY_RECEIVE),
            new Perk(Defines.PELL_YELLOW_VIP_REWARD_SUPER_DAILY, NetMessage.MSG_PELL_YELLOW_VIP_REWARD_SUPER_DAILY_RECEIVE));
    }

    public override void HandleButtonPurchaseClicked() => GUIEntityRecharge.HandleButtonYellowVipPurchase();
    public override void HandleTextLinkClicked() => Environment.Instance.OpenWindow(Defines.YELLOW_VIP_WEBSITE_URL);
}
