/*
 * Stages the store and the offers around it. StoreExhibit records watched adverts on the account
 * and opens its page through the handler of the bar's button; its subclasses change the edition or
 * use another handler. Gift packs and weapon rent open their entity directly and prepare nothing
 * of their own.
 */
using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>The page of gold, on which one video has just been watched.</summary>
public class StoreExhibit : OnlineExhibit
{
    private protected override void Prepare(Account account, WorldServer world)
    {
        // The time comes from the world's calendar, so the adverts are fresh by the servers' own
        // clock.
        foreach (var code in (string[])["gold02", "cash02"])
            account.Player!.Adverts.Add(new WatchedAdvert { Id = AdRewardDataManager.Instance.GetData(code)!.mID, Time = world.Calendar.Now });
    }

    protected override void OpenWindow() => GUISystem.Instance.GetEntity<GUIEntitySystemBar>()!.HandleButtonRechargeClicked();
}

/// <summary>The store in an edition that offers a membership.</summary>
public class StoreMembershipExhibit : StoreExhibit
{
    protected override void OpenWindow()
    {
        // Set first, because base.OpenWindow brings up the page that is to show this edition.
        Settings.Instance.Edition = Publisher.PUB_MB_PELL;
        base.OpenWindow();
    }
}

public class CurrencyExchangeExhibit : StoreExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.GetEntity<GUIEntitySystemBar>()!.HandleButtonCurrencyExchangeClicked();
}

public class GiftPackExhibit : OnlineExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityGiftPack>();
}

public class WeaponRentExhibit : OnlineExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityWeaponRent>();
}
