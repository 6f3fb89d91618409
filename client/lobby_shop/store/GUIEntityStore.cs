namespace Vorrelund;

/// Where gold is had, and spent for silver. Its two pages are windows of their own.
public class GUIEntityStore : GUIEntity, GUIEntity.IModal, GUIEntitySystemBar.IScreen
{
    public enum Tab { None = -1, Recharge, CurrencyExchange, Count }

    private Tabs<Tab> mTabs = null!;

    public override void Initialise()
    {
        Open("Store");
        PageHead.Add(mWindow.Get("Background"));
        mTabs = new Tabs<Tab>(HandleTabClicked);
        mTabs.Add(Tab.Recharge, mWindow.Get("TabGroup/TabRecharge"));
        mTabs.Add(Tab.CurrencyExchange, mWindow.Get("TabGroup/TabCurrencyExchange"));
        SetTab(Tab.Recharge);
    }

    public override void Destroy()
    {
        ClearEntitiesReferenced();
        base.Destroy();
    }

    public void SetTab(Tab tab)
    {
        if (!mTabs.Choose(tab)) return;
        ClearEntitiesReferenced();
        if (tab == Tab.Recharge) GUISystem.Instance.AddEntity<GUIEntityRecharge>();
        if (tab == Tab.CurrencyExchange) GUISystem.Instance.AddEntity<GUIEntityCurrencyExchange>();
    }

    private void HandleTabClicked(Tab tab)
    {
        if (tab != Tab.Recharge || !GUIEntitySystemBar.OpenRechargePage()) SetTab(tab);
    }

    private static void ClearEntitiesReferenced()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityRecharge>();
        GUISystem.Instance.RemoveEntity<GUIEntityCurrencyExchange>();
    }
}
