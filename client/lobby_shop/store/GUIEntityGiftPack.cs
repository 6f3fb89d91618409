/*
 * Shows the pack's price, rewards and remaining time, and sends the purchase after the player
 * confirms. Initialise fills the fixed parts from the pack's row, while Update rewrites the
 * countdown from the running event's end and the server's clock. Confirming leads to Purchase,
 * which sends and closes.
 */
namespace Vorrelund;

/// <summary>The event's gift pack, which each player can buy once. No button leads to it.</summary>
public class GUIEntityGiftPack : GUIEntity
{
    private const uint TextCountdown = 15183;

    /// <summary>Seconds. An offer that lasts longer shows no countdown.</summary>
    private const long LongestCountdown = 366 * 24 * 3600;

    public static void RequestPurchaseGiftPack() => Send(new NetPacket(NetMessage.MSG_GIFT_PACK_PURCHASE));

    public override void Initialise()
    {
        Open("GiftPack");
        AddButton("Panel/ButtonClose/Button", Close);
        Update(0);
        // Without a row the window stays open with its close button and countdown, but no purchase
        // is wired up.
        if (GiftPackDataManager.Instance.GetData(Defines.GIFT_PACK_AVAILABLE_KIND) is not { } pack) return;

        var price = new Price(CurrencyType.CRT_GOLD, pack.mCost);
        AddButton("Panel/ButtonPurchase", () => price.Confirm(price.Question, Purchase));
        SetText("Panel/ButtonPurchase/Text", pack.mCost.ToText());
        RewardRow.AddCentered(mWindow.Get("Panel/Rewards"), pack.mRewards, 0);
    }

    public override void Update(float deltaTime)
    {
        var running = ServerProxyManager.Instance.GetWorldServerProxy()?.GetAvailableEvent(EventType.ET_GIFT_PACK);
        // Without a running event this is 0, which shows the expired text below.
        long left = running == null ? 0 : running.mEndTime - Utility.GetServerTime();
        var time = left > 0 ? Utility.GetTimeShortString(left) : Utility.GetText(TextDefines.TEXT_EXPIRED);
        SetText("Panel/Countdown", Utility.GetText(TextCountdown, time));
        mWindow.Get("Panel/Countdown").Active = left <= LongestCountdown;
    }

    private void Purchase()
    {
        // Read at the moment of confirming, so a pack already bought sends nothing and the window
        // stays open.
        if (LocalPlayer.Instance.GetPlayerInfo().mGiftPackPurchased) return;
        RequestPurchaseGiftPack();
        Close();
    }
}
