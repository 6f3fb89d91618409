/*
 * Stages the page of chests and the windows that belong to it. Prepare sets what the account owns,
 * OpenWindow turns the system bar to the chest tab, and subclasses call base.OpenWindow before
 * they put up their own window. ChestOpen2Exhibit goes further and opens a chest, and its Play
 * waits until the player's count shows it.
 */
using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>The page of chests, with every kind to buy and to open.</summary>
public class ChestExhibit : OnlineExhibit
{
    /// <summary>
    /// The kind that the purchase, preview and opening exhibits share. It has to exist in the chest
    /// table, as its data is used without a null check.
    /// </summary>
    protected const uint Lantern = 20001;

    private protected override void Prepare(Account account, WorldServer world)
    {
        foreach (uint kind in ChestDataManager.Instance.GetDataList().Keys) new Goods(account).Give(RewardType.RT_CHEST, kind, 2);
    }

    protected override void OpenWindow() => GUISystem.Instance.GetEntity<GUIEntitySystemBar>()!.SetTab(GUIEntitySystemBar.Tab.Chest, false);
}

public class ChestEmptyExhibit : ChestExhibit
{
    /// <summary>
    /// Clears what the account already holds and gives nothing, since the base's Prepare is not
    /// called.
    /// </summary>
    private protected override void Prepare(Account account, WorldServer world) => account.Player!.Chests.Clear();
}

public class ChestPurchaseExhibit : ChestExhibit
{
    protected override void OpenWindow()
    {
        base.OpenWindow();
        GUISystem.Instance.OpenEntity<GUIEntityChestPurchase>().SetData(ChestDataManager.Instance.GetData(Lantern)!);
    }
}

public class ChestPreviewExhibit : ChestExhibit
{
    protected virtual uint Kind => Lantern;

    protected override void OpenWindow()
    {
        base.OpenWindow();
        GUISystem.Instance.OpenEntity<GUIEntityChestPreview>().SetChest(ChestDataManager.Instance.GetData(Kind)!);
    }
}

/// <summary>The chest of badges.</summary>
public class ChestPreviewEmptyExhibit : ChestPreviewExhibit
{
    protected override uint Kind => 40002;
}

/// <summary>The tenth of its kind, which holds a legendary skin for sure.</summary>
public class ChestOpen2Exhibit : ChestExhibit
{
    /// <summary>
    /// Looks the chest up in the depot at each read. ChestOpenExhibit reads it twice, once through
    /// its base.
    /// </summary>
    protected static Chest TenthChest => LocalPlayer.Instance.GetDepot().GetChestByKind(Lantern)!;

    private protected override void Prepare(Account account, WorldServer world)
    {
        base.Prepare(account, world);
        // One short of the guarantee, so the next opening reaches it.
        account.Player!.PremiumChestsOpened[0] = Defines.CHEST_PREMIUM_OPEN_GUARANTEE_TIMES - 1;
    }

    protected override void OpenWindow()
    {
        base.OpenWindow();
        GUISystem.Instance.GetEntity<GUIEntityChest>()!.StoreUI(false);
        GUISystem.Instance.AddEntity<GUIEntityChestOpen2>().Open(TenthChest);
    }

    /// <summary>
    /// The count starts one below the limit, so the loop ends only once the opening has reached the
    /// client's data.
    /// </summary>
    protected override IEnumerable<float> Play()
    {
        while (LocalPlayer.Instance.GetPlayerInfo().mChestPremiumOpenTimes[0] < Defines.CHEST_PREMIUM_OPEN_GUARANTEE_TIMES) yield return 0;
        yield return 0.8f;
    }
}

public class ChestOpenExhibit : ChestOpen2Exhibit
{
    protected override void OpenWindow()
    {
        base.OpenWindow();
        // Removes the screen by its interface, whatever its class, before the other opening window
        // is added.
        GUISystem.Instance.RemoveEntity<GUIEntitySystemBar.IScreen>();
        GUISystem.Instance.AddEntity<GUIEntityChestOpen>().Open(TenthChest);
    }
}
