namespace Vorrelund;

/// <summary>Makes a card of the store play a video that pays, and count down in its price line until it may be watched again.</summary>
public class AdvertOffer : Component
{
    private const uint TextWatch = 15414;

    private AdRewardData mAdData = null!;
    private Text mPrice = null!;
    private bool mCanAccpetAdReward;

    public static void Add(Node card, string pricePath, AdRewardData advert)
    {
        var offer = card.Add(new AdvertOffer { mAdData = advert, mPrice = card.Get<Text>(pricePath) });
        card.AddButton("", offer.HandleClicked);
        offer.RefreshTime();
    }

    protected override void Update(float dt) => RefreshTime();

    private void RefreshTime()
    {
        long lastClaim = LocalPlayer.Instance.GetADRewardsManager().GetRecrod(mAdData.mID)?.mLastRechargeTime ?? 0;
        long left = lastClaim + mAdData.mShowInterval - Utility.GetServerTime();
        mCanAccpetAdReward = left <= 0;
        mPrice.Content = mCanAccpetAdReward ? Utility.GetText(TextWatch) : Utility.GetTimeShortString(left);
        Node.Get("Ready").Active = mCanAccpetAdReward;
    }

    private void HandleClicked()
    {
        if (mCanAccpetAdReward) MobAd.ShowAd(mAdData.GetAdUnitID(), mAdData.mAdType, GUIEntityRecharge.RequestGetRewards);
    }
}
