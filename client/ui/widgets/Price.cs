namespace Vorrelund;

/// <summary>What something costs.</summary>
public readonly record struct Price(CurrencyType Currency, long Amount)
{
    public bool Affordable => LocalPlayer.Instance.GetMoney(Currency) >= Amount;

    private string CurrencyName => Utility.GetText(Utility.GetCurrencyName(Currency));

    /// <summary>The price in words: "Gold x 20".</summary>
    public string Describe() => Utility.GetText(TextDefines.TEXT_NAME_X_COUNT, CurrencyName, Amount.ToText("N0"));

    /// <summary>"Buy this for Gold x 20?"</summary>
    public string Question => Utility.GetText(TextDefines.TEXT_CONFIRM_PURCHASE, Describe());

    /// <summary>Fills the children "Currency" and "Price", which the theme's part Price keeps side by side in its middle.</summary>
    public void ShowIn(Node node)
    {
        node.SetPicture("Currency", Utility.GetCurrencyIcon(Currency));
        node.SetText("Price", Amount.ToText("N0"));
    }

    /// <summary>True if the player can pay the price. If not, a message box or a toast says what is missing.</summary>
    public bool Check(bool asToast = false)
    {
        if (Affordable) return true;
        var text = Utility.GetText(TextDefines.TEXT_NOT_ENOUGH_MONEY, CurrencyName);
        if (asToast) GUIEntitySystemMessage.Notify(text);
        else MessageboxManager.Instance.Show(text, Messagebox.Buttons.OK);
        return false;
    }

    /// <summary>Asks the question, and buys if the answer is OK and the player can pay.</summary>
    public void Confirm(string question, Action buy)
    {
        var price = this;
        MessageboxManager.Instance.Confirm(question, () =>
        {
            if (price.Check()) buy();
        });
    }
}
