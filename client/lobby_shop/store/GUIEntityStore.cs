/*
 * Hosts the two pages as separate entities in GUISystem. Initialise registers the tab buttons and
 * opens the gold page. SetTab removes both pages before it adds the chosen one, so they do not
 * overlap.
 */
namespace Vorrelund;

/// <summary>The store, in which players get gold and exchange it for silver. Its two pages are windows of their own.</summary>
public class GUIEntityStore : TabbedScreen<GUIEntityStore.Tab>, GUIEntity.IModal
{
    public enum Tab { None = -1, Recharge, CurrencyExchange, Count }

    public override void Initialise()
    {
        Open("Store");
        PageHead.Add(mWindow.Get("Background"));
        mTabs.Add(Tab.Recharge, mWindow.Get("TabGroup/TabRecharge"));
        mTabs.Add(Tab.CurrencyExchange, mWindow.Get("TabGroup/TabCurrencyExchange"));
        SetTab(Tab.Recharge);
    }

    public override void SetTab(Tab tab)
    {
        // If Choose turns the tab down, the open page is left alone instead of being rebuilt.
        if (!mTabs.Choose(tab)) return;
        ClearEntitiesReferenced();
        if (tab == Tab.Recharge) GUISystem.Instance.AddEntity<GUIEntityRecharge>();
        if (tab == Tab.CurrencyExchange) GUISystem.Instance.AddEntity<GUIEntityCurrencyExchange>();
    }

    protected override void HandleTabClicked(Tab tab)
    {
        // A click on the gold tab tries OpenRechargePage first, and the tab changes here only if
        // that returns false.
        if (tab != Tab.Recharge || !GUIEntitySystemBar.OpenRechargePage()) SetTab(tab);
    }

    protected override void ClearEntitiesReferenced()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityRecharge>();
        GUISystem.Instance.RemoveEntity<GUIEntityCurrencyExchange>();
    }
}
