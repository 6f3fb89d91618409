/*
 * Shows two membership boxes, depending on publisher and channel, and one card for each entry of
 * sOffers. SetupItem makes a video card if the offer's code has an advert row; otherwise the card
 * shows a price and a click only brings a notice. AdvertOffer passes RequestGetRewards to
 * MobAd.ShowAd as its callback, for the silver page's videos as well.
 */
namespace Vorrelund;

/// <summary>The store's page of gold. An offer whose code stands in the table of adverts is paid for by watching a video.</summary>
public class GUIEntityRecharge : GUIEntity
{
    private const uint TextPrice = 10265, TextNotSoldHere = 16101;
    private const string Icon = "VL_UI_Recharge_Icon_";

    /// <summary>
    /// The index is the option, which sets a card's place and its icon's number, so moving a row
    /// changes both.
    /// </summary>
    private static readonly (string ProductCode, int Gold, int Price)[] sOffers =
        [("gold01", 10, 1), ("gold02", 30, 3), ("gold03", 60, 6), ("gold04", 300, 30), ("gold05", 980, 98), ("gold06", 3280, 328)];

    public static void RequestGetRewards(int id) => Send(new NetPacket(NetMessage.MSG_AD_GET_REWARDS).Push((long)id));

    public override void Initialise()
    {
        Open("Recharge");
        bool pell = Utility.IsPellGamePublisher(Defines.PUBLISHER);
        // At most one box shows: both need the Pell publisher, and the channel flag then picks
        // between them.
        SetupMembership("BlueVip", pell && !Defines.CHANNEL_PELL_AMBREL, HandleButtonBlueVipPurchase);
        SetupMembership("YellowVip", pell && Defines.CHANNEL_PELL_AMBREL, HandleButtonYellowVipPurchase);
        for (int option = 0; option < sOffers.Length; option++) SetupItem(option);
    }

    private void SetupItem(int option)
    {
        var (code, gold, price) = sOffers[option];
        if (AdRewardDataManager.Instance.GetData(code) is { } advert)
        {
            // The card shows the advert's own reward, and the gold and price from sOffers go
            // unused.
            AdvertOffer.Add(OfferCard.Add(mWindow, "RechargeADItem", option, Icon, CurrencyType.CRT_GOLD, advert.mRewardNum), "Price", advert);
            return;
        }
        var card = OfferCard.Add(mWindow, "RechargeItem", option, Icon, CurrencyType.CRT_GOLD, gold);
        card.SetText("Price", Utility.GetText(TextPrice, price.ToText("N0"), Utility.GetText(TextDefines.TEXT_YUAN)));
        card.AddButton("", () => GUIEntitySystemMessage.Notify(Utility.GetText(TextNotSoldHere)));
    }

    private void SetupMembership(string box, bool offered, Action purchase)
    {
        mWindow.Get(box).Active = offered;
        mWindow.Get<Button>(box + "/ButtonPurchase").Clicked += purchase;
    }

    /// <summary>
    /// The address is filled in with the number of the server that the player last logged in to.
    /// </summary>
    public static void HandleButtonBlueVipPurchase() => Environment.Instance.OpenWindowInPanecraft(
        Environment.FillAddress(Defines.BLUE_VIP_PURCHASE_URL, LocalPlayer.Instance.GetCachedInfo().mLastLoginServer.ToText()));

    public static void HandleButtonYellowVipPurchase() => Environment.Instance.OpenWindow(Defines.YELLOW_VIP_PURCHASE_URL);
}
