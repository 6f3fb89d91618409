namespace Vorrelund;

/// Where gold is bought, and spent for silver.
public class GUIEntityStore() : GUIEntityComing(15400), GUIEntitySystemBar.IScreen
{
    public enum Tab { None = -1, Recharge, CurrencyExchange, Count }

    public void SetTab(Tab tab) => SetTitle(tab == Tab.CurrencyExchange ? TextDefines.TEXT_EXCHANGE : 15400);
}
