/*
 * Lists the skins of Defines.WeaponRentSkins side by side and rents them out together. Confirming
 * the price runs Rent, which sends a request without skin or price and closes the window at once.
 * A WeaponsRented event closes it too, if it is open when the event comes.
 */
namespace Vorrelund;

/// <summary>Rents out eleven legendary skins for one price. No button leads to it.</summary>
public class GUIEntityWeaponRent : GUIEntity
{
    private const float Margin = 33, Step = 247;

    private static readonly SkinAttribute[] sAttributes = [SkinAttribute.SA_MONEY_BONUS, SkinAttribute.SA_CAPACITY, SkinAttribute.SA_DAMAGE];

    public static void RequestWeaponRent() => Send(new NetPacket(NetMessage.MSG_WEAPON_RENT));

    public override void Initialise()
    {
        Open("WeaponRent");
        var price = new Price(CurrencyType.CRT_GOLD, Defines.WEAPON_RENT_PRICE);
        AddButton("Panel/ButtonClose/Button", Close);
        AddButton("Panel/ButtonYellow", () => price.Confirm(price.Question, Rent));
        SetText("Panel/Description/Price", price.Amount.ToText());
        SetText("Panel/ButtonYellow/Price", price.Amount.ToText());

        var content = mWindow.Get("Panel/Scroll View/Viewport/Content");
        // OfType drops the nulls of kinds without a row before places are given out, so the line
        // of cards has no gaps.
        var skins = Defines.WeaponRentSkins.Select(SkinDataManager.Instance.GetData).OfType<SkinData>().ToArray();
        for (int i = 0; i < skins.Length; i++) SetupItem(content, Margin + Step * i, skins[i]);
        // Three skins stand at 33, 280 and 527, and the content is 33 + 247 * 3 = 774 wide.
        content.Width = Margin + Step * skins.Length;
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is WeaponsRented) Close();
    }

    private static void SetupItem(Node parent, float x, SkinData skin)
    {
        var card = Utility.GetTemplate(AssetBundleNames.GUI, "WeaponRentItem", parent);
        card.X = x;
        card.SetText("Name", skin.mName);
        card.SetPicture("Icon", skin.mIcon, AssetBundleNames.Icon);
        // The index in sAttributes picks the text node, so the template needs Title_0 to Title_2.
        for (int i = 0; i < sAttributes.Length; i++)
            card.SetText($"Title_{i}", Utility.GetText(Utility.GetSkinAttributeName(sAttributes[i])) + Utility.GetText(TextDefines.TEXT_COLON));
    }

    private void Rent()
    {
        RequestWeaponRent();
        Close();
    }
}
