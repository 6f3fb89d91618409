namespace Vorrelund;

/// <summary>A badge beside what it will be at its next rank, and between them what that costs.</summary>
public class GUIEntityBadgeRankUpgrade : GUIEntity, GUIEntityProfile.IPage
{
    private static readonly CurrencyType[] sCurrencies =
    [
        CurrencyType.CRT_SILVER,
        CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_0,
        CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_1,
        CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_2,
        CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_3,
        CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_4,
    ];

    private Rows<Price> mItemCosts = null!;
    private Badge mBadge = null!;

    public static void RequestBadgeRankUpgrade(uint badge) => Send(new NetPacket(NetMessage.MSG_BADGE_RANK_UPGRADE).Push(badge));

    public override void Initialise()
    {
        Open("BadgeRankUpgrade");
        mItemCosts = new Rows<Price>(mWindow.Get("Panel/CostGroup"), "BadgeRankUpgradeCost", BadgeFilling.ShowCost)
            { Start = new Vector2(0, -235), Step = new Vector2(0, 35) };
        AddButton("Panel/Background/ButtonClose", Close);
        AddButton("Panel/ButtonCancel", Close);
        AddButton("Panel/ButtonOK", HandleButtonOKClicked);
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is BadgeRankUpgraded) Close();
        if (accountEvent is PlayerChanged) Refresh();
    }

    public void SetBadge(Badge badge)
    {
        mBadge = badge;
        Refresh();
    }

    public void Refresh()
    {
        if (mBadge.NextRank is not { } step) return;
        ShowBadge(mWindow.Get("Panel/BadgeGroup"), mBadge.Stats.mRank);
        ShowBadge(mWindow.Get("Panel/BadgeGroup_Next"), step.mRank);
        var costs = sCurrencies.Select(currency => new Price(currency, BadgeRankUpgradeDataManager.Instance.GetUpgradeCost(step, currency)));
        mItemCosts.Show(costs.Where(cost => cost.Amount > 0));
    }

    /// <summary>Shows the badge at a rank. Beside each value stands what it can grow to.</summary>
    private void ShowBadge(Node column, ushort rank)
    {
        ushort cap = Utility.GetBadgeMaxLevel(rank);
        column.ShowHead(mBadge, rank, $"{mBadge.Stats.mLevel}/{BadgeFilling.Highlight($"{cap}")}");
        column.Get("StatGroup").ShowStats(mBadge, stat => "/" + BadgeFilling.Highlight(BadgeStatDataManager.Instance.FormatStat(stat, cap)));
        column.Get("StatGroup/Ability").ShowAbility(mBadge.Stats.mAbility, rank);
    }

    private void HandleButtonOKClicked()
    {
        if (mBadge.NextRank is not { } step) return;
        var costs = step.mCostType.Zip(step.mCost, (currency, amount) => new Price((CurrencyType)currency, amount));
        if (costs.Where(cost => cost.Amount > 0).All(cost => cost.Check())) RequestBadgeRankUpgrade(mBadge.ID);
    }
}
