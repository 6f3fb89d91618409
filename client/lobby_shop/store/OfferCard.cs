namespace Vorrelund;

/// <summary>A card on a page of the store: an amount of money under its picture.</summary>
public static class OfferCard
{
    public static Node Add(Node page, string template, int option, string icon, CurrencyType currency, long amount)
    {
        var card = Utility.GetTemplate(AssetBundleNames.GUI, template, page.Get("Scroll View/Viewport/Content"));
        card.Offset = new Vector2(196 + 371 * option, -599);
        card.SetPicture("Icon", icon + option.ToText());
        card.SetText("Currency", amount.ToText("N0"));
        card.SetText("CurrencyName", Utility.GetText(Utility.GetCurrencyName(currency)));
        return card;
    }
}
