namespace Vorrelund;

/// <summary>
/// Connects the theme's Header: the button back to the camp, the two buttons into the store, and the player's money, which it keeps up to date.
/// </summary>
public class PageHead : Component
{
    private (long Silver, long Gold)? mShown;
    private MoneyLabels mMoney = null!;

    private static GUIEntitySystemBar? SystemBar => GUISystem.Instance.GetEntity<GUIEntitySystemBar>();

    /// <summary>Without `close`, its button leads to the lobby's first tab.</summary>
    public static void Add(Node header, Action? close = null)
    {
        header.AddButton("ButtonClose", close ?? (() => SystemBar?.SetTab(GUIEntitySystemBar.Tab.Home, false)));
        header.AddButton("Money_0/ButtonCurrencyExchange", () => SystemBar?.HandleButtonCurrencyExchangeClicked());
        header.AddButton("Money_Premium/ButtonRecharge", () => SystemBar?.HandleButtonRechargeClicked());
        var money = new MoneyLabels(header, ("Money_0", CurrencyType.CRT_SILVER), ("Money_Premium", CurrencyType.CRT_GOLD));
        header.Add(new PageHead { mMoney = money }).LateUpdate(0);
    }

    protected override void LateUpdate(float dt)
    {
        var balances = (LocalPlayer.Instance.GetMoney(CurrencyType.CRT_SILVER), LocalPlayer.Instance.GetMoney(CurrencyType.CRT_GOLD));
        if (balances != mShown) mMoney.Refresh();
        mShown = balances;
    }
}
