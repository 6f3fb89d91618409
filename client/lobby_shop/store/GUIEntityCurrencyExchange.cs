/*
 * Builds one card for each entry of Defines.CurrencyExchangeCurrency, with the entry's index as
 * its option. Initialise hands an option to AdvertOffer if its product code has a row in the table
 * of adverts, and to SetupExchange if not. An exchange card asks the player through Price.Confirm,
 * whose callback sends the option alone, so the amounts shown are not part of the request.
 */
namespace Vorrelund;

/// <summary>The store's page of silver: the first cards give it for a video, the others for gold.</summary>
public class GUIEntityCurrencyExchange : GUIEntity
{
    private const uint TextBonus = 10237, TextQuestion = 15300;
    private const string Icon = "VL_UI_CurrencyExchange_Icon_";
    private const CurrencyType Silver = CurrencyType.CRT_SILVER;

    /// <summary>
    /// The position is the option: cash01 belongs to card 0 and cash02 to card 1.
    /// </summary>
    private static readonly string[] mCurrencyAdUnitProductCode = ["cash01", "cash02"];

    public static void RequestCurrencyExchange(ushort option) => Send(new NetPacket(NetMessage.MSG_CURRENCY_EXCHANGE).Push(option));

    public override void Initialise()
    {
        Open("CurrencyExchange");
        for (ushort option = 0; option < Defines.CurrencyExchangeCurrency.Length; option++)
        {
            // Without its row in the table of adverts, a card exchanges as the others do.
            var advert = option < mCurrencyAdUnitProductCode.Length ? AdRewardDataManager.Instance.GetData(mCurrencyAdUnitProductCode[option]) : null;
            if (advert == null) SetupExchange(option);
            else AdvertOffer.Add(OfferCard.Add(mWindow, "CurrencyAdItem", option, Icon, Silver, advert.mRewardNum), "PriceGroup/Price", advert);
        }
    }

    private void SetupExchange(ushort option)
    {
        // The bonus and price tables need an entry at this index too, or building the page throws.
        var (silver, bonus) = (Defines.CurrencyExchangeCurrency[option], Defines.CurrencyExchangeBonus[option]);
        var price = new Price(CurrencyType.CRT_GOLD, Defines.CurrencyExchangePrice[option]);
        var card = OfferCard.Add(mWindow, "CurrencyExchangeItem", option, Icon, Silver, silver);
        if (bonus >= 1) card.SetText("Bonus", Utility.GetText(TextBonus, bonus.ToText("N0"), GetName(Silver)));
        price.ShowIn(card.Get("PriceGroup"));

        // The question names the total: 1000 silver with a bonus of 100 asks about 1,100, while
        // the card shows the two apart.
        var question = Utility.GetText(TextQuestion, Describe(price.Currency, price.Amount), Describe(Silver, silver + bonus));
        card.AddButton("", () => price.Confirm(question, () => RequestCurrencyExchange(option)));
    }

    private static string GetName(CurrencyType currency) => Utility.GetText(Utility.GetCurrencyName(currency));
    private static string Describe(CurrencyType currency, long amount)
        => GetName(currency) + Utility.GetText(TextDefines.TEXT_X_COUNT, amount.ToText("N0"));
}
