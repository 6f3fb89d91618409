namespace Vorrelund;

/// <summary>The four perks of a membership, and the ways to buy it and to read about it.</summary>
public abstract class PellVipPage(string template, Func<ushort, PellPerks> getPerks, string website) : PellPage
{
    private const string Rows = "Panel/Scroll View/Viewport/Content/";

    protected abstract PellVipInfo Vip { get; }
    protected abstract PellVipRewardInfo Received { get; }

    public abstract void HandleButtonPurchaseClicked();
    public void HandleTextLinkClicked() => Environment.Instance.OpenWindow(website);

    public override void Initialise()
    {
        OpenPage(template);
        var (beginner, daily, yearDaily, superDaily) = getPerks(Vip.mLevel);
        Add("ItemBeginner", beginner, () => Received.mBeginnerReceived, () => Received.IsBeginnerReceivable(Vip));
        Add("ItemDaily", daily, () => Utility.IsReceivedToday(Received.mDailyReceiveTime), () => Received.IsDailyReceivable(Vip));
        Add("ItemYearDaily", yearDaily, () => Utility.IsReceivedToday(Received.mYearDailyReceiveTime), () => Received.IsYearDailyReceivable(Vip));
        Add("ItemSuperDaily", superDaily, () => Utility.IsReceivedToday(Received.mSuperDailyReceiveTime), () => Received.IsSuperDailyReceivable(Vip));
        AddButton("Panel/ButtonPurchase", HandleButtonPurchaseClicked);
        mWindow.Get("Panel/Website").Clicked += _ => HandleTextLinkClicked();
        Refresh();

        void Add(string row, PellPerks.Perk perk, Func<bool> isReceived, Func<bool> isReceivable)
            => AddRow(Rows + row, perk.Silver, perk.Request, isReceived, isReceivable);
    }
}
