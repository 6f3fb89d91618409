namespace Vorrelund;

/// <summary>All characters and their skins. A click shows one in the camp; if the player owns it, it also becomes the player's choice.</summary>
public class GUIEntityCharacter : GUIEntity, GUIEntityProfile.IPage
{
    private const float ItemHeight = 212, SkinWidth = 166, CostGap = 3;
    private const uint TextBuyCharacter = 15302, TextBuySkin = 15342, TextFirstRecharge = 15316;
    private const uint TextCharacterLocked = 15337, TextOwned = 15338, TextNotOwned = 15340, TextDefaultSkin = 15341;

    /// <summary>The texts for characters that come with a recharge; TextFirstRecharge for those without their own.</summary>
    private static readonly Dictionary<uint, uint> sRechargeTexts = new() { [3] = 18103, [6] = 18102 };
    private static readonly Color sGrey = new(182, 182, 182);

    private readonly List<(Node Cell, CharacterSkinData Data)> mSkinItems = [];
    private Rows<UnitData> mItems = null!;
    private TooltipTrigger mTooltip = null!;
    private UnitData mCharacter = null!;
    private CharacterSkinData mSkin = null!;

    /// <summary>The character asked for last, and for each character the skin asked for last. The server may not have confirmed them yet.</summary>
    private uint? mAskedCharacter;
    private readonly Dictionary<uint, uint> mAskedSkins = [];

    private static LocalPlayer Player => LocalPlayer.Instance;
    private static Camp? Camp => (StageManager.Instance.GetCurrentStage() as StageHall)?.GetCamp();

    private bool OwnsCharacter => Player.HasCharacter(mCharacter.mKind);

    public override void Initialise()
    {
        Open("Character");
        mTooltip = mWindow.Get("Panel_Character_Stat/Description").Add(new TooltipTrigger { tooltipName = StandardTooltip.Name });
        AddButton("Panel_Unlock/ButtonPurchase", HandleButtonUnlockClicked);
        mItems = new(mWindow.Get("Panel_Character/Scroll View/Viewport/Content"), "CharacterItem", FillItem) { Step = new(0, ItemHeight) };

        var characters = UnitDataManager.Instance.GetDataList().Values.ToList();
        int current = Math.Max(0, characters.FindIndex(data => data.mKind == Player.GetPlayerInfo().mCharacter));
        Select(characters[current]);
        mItems.Show(characters);
        mItems.ScrollTo(Math.Max(0, current - 1));
    }

    /// <summary>In the camp he is himself again, whom and what he has only looked at here.</summary>
    public override void Destroy()
    {
        base.Destroy();
        uint own = mAskedCharacter ?? Player.GetPlayerInfo().mCharacter;
        if (mCharacter.mKind != own || !IsWorn(mSkin)) Camp?.RestoreLocalDressingRoom(own);
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is CharactersChanged or PlayerChanged) Refresh();
    }

    // ---------- choosing

    /// <summary>A click on the character that is shown already chooses it, too: it may have been bought since.</summary>
    public void HandleItemClicked(UnitData data)
    {
        if (data != mCharacter)
        {
            Select(data);
            Camp?.RestoreLocalDressingRoom(data.mKind);
            Camp?.GetLocalDressingRoom().Show();
        }
        uint current = Player.GetPlayerInfo().mCharacter;
        if (!OwnsCharacter || data.mKind == current && data.mKind == (mAskedCharacter ?? current)) return;
        mAskedCharacter = data.mKind;
        RequestSelectCharacter(data.mKind);
    }

    public void HandleItemSkinClicked(CharacterSkinData data)
    {
        if (data != mSkin)
        {
            mSkin = data;
            Refresh();
            Camp?.GetLocalDressingRoom().SetUnit(mCharacter.mKind, data.mKind);
            Camp?.GetLocalDressingRoom().Show();
        }
        bool isChosen = IsWorn(data) && mAskedSkins.GetValueOrDefault(mCharacter.mKind, data.mKind) == data.mKind;
        if (!OwnsCharacter || !Owns(data) || isChosen) return;
        mAskedSkins[mCharacter.mKind] = data.mKind;
        RequestApplySkin(mCharacter.mKind, IsDefault(data) ? Defines.INVALID_KIND : data.mKind);
    }

    private void Select(UnitData character)
    {
        var skins = CharacterSkinDataManager.Instance;
        mCharacter = character;
        mSkin = skins.GetData(Player.GetCharacterManager().GetCharacterSkin(character.mKind)) ?? skins.GetData(character.mDefaultSkin)!;
        RebuildSkinItems();
        Refresh();
    }

    private bool IsDefault(CharacterSkinData skin) => skin.mKind == mCharacter.mDefaultSkin;
    private bool IsWorn(CharacterSkinData skin) => skin.mKind == Player.GetCharacterManager().GetCharacterSkin(mCharacter.mKind);
    private bool Owns(CharacterSkinData skin) => IsDefault(skin) || Player.GetCharacterSkinManager().GetSkin(skin.mKind) != null;

    // ---------- buying

    /// <summary>The price of the character or, once it is owned, of the skin. Null if money does not buy it.</summary>
    private Price? GetPrice()
    {
        var (type, amount) = OwnsCharacter ? (mSkin.mUnlockType, mSkin.mUnlockData) : (mCharacter.mUnlockType, mCharacter.mUnlockData);
        return (CharacterUnlockType)type switch
        {
            CharacterUnlockType.CUT_SILVER => new Price(CurrencyType.CRT_SILVER, amount),
            CharacterUnlockType.CUT_GOLD => new Price(CurrencyType.CRT_GOLD, amount),
            _ => null,
        };
    }

    public void HandleButtonUnlockClicked()
    {
        if (GetPrice() is not { } price) return;
        var (character, skin) = (mCharacter.mKind, mSkin.mKind);
        if (OwnsCharacter) price.Confirm(Utility.GetText(TextBuySkin, price.Describe()), () => RequestUnlockSkin(skin));
        else price.Confirm(Utility.GetText(TextBuyCharacter, price.Describe()), () => RequestUnlockCharacter(character));
    }

    public static void RequestSelectCharacter(uint character) => Send(new NetPacket(NetMessage.MSG_CHARACTER_SELECT).Push(character));
    public static void RequestUnlockCharacter(uint character) => Send(new NetPacket(NetMessage.MSG_CHARACTER_UNLOCK).Push(character));
    public static void RequestUnlockSkin(uint skin) => Send(new NetPacket(NetMessage.MSG_CHARACTER_SKIN_UNLOCK).Push(skin));

    public static void RequestApplySkin(uint character, uint skin)
        => Send(new NetPacket(NetMessage.MSG_CHARACTER_SKIN_APPLY).Push(character).Push(skin));

    // ---------- showing

    private void Refresh()
    {
        RefreshInfo();
        RefreshUnlock();
        foreach (var (row, data) in mItems.Shown) RefreshItem(row, data);
        foreach (var (cell, data) in mSkinItems) RefreshSkinItem(cell, data);
    }

    private void RefreshInfo()
    {
        var panel = mWindow.Get("Panel_Character_Stat");
        var space = Utility.GetText(TextDefines.TEXT_SPACE);
        var skinName = IsDefault(mSkin) ? "" : space + Utility.GetText(TextDefines.TEXT_CHARACTER_SKIN_NAME, mSkin.mName);
        panel.SetText("Name", mCharacter.mName + skinName);
        panel.SetText("Story", mCharacter.mDescription);
        for (int i = 0; i < Defines.CHARACTER_RATING_NUM; i++) panel.Get<Image>($"StatGroup/Stat_{i}/StatBar/Bar").Amount = mCharacter.mStatRating[i];

        var className = Utility.GetText(Utility.GetCharacterClassName((CharacterClass)mCharacter.mClass));
        panel.SetText("Description/Text", className);
        panel.SetPicture("Description/Icon", Utility.GetCharacterClassIcon((CharacterClass)mCharacter.mClass));
        mTooltip.userData[StandardTooltip.DataTitle] = className;
        mTooltip.userData[StandardTooltip.DataDescription] = AbilityDataManager.Instance.GetData(mCharacter.mAbility)?.mDescription ?? "";

        mWindow.Get("Panel_Skin_Stat").Active = !IsDefault(mSkin);
        SetText("Panel_Skin_Stat/StatGroup/Stat", string.Join('\n', mSkin.mStats.Where(stat => stat.mType != 0).Select(stat =>
            Utility.GetText(Utility.GetStatName((ItemStat)stat.mType)) + space + Utility.GetText(TextDefines.TEXT_PLUS) + stat.mValue.ToText())));
    }

    private void RefreshUnlock()
    {
        var panel = mWindow.Get("Panel_Unlock");
        var button = mWindow.Get("Panel_Unlock/ButtonPurchase");
        panel.Active = !OwnsCharacter || !Owns(mSkin);
        panel.Get("Description").Active = !OwnsCharacter && mCharacter.mUnlockType == (int)CharacterUnlockType.CUT_FIRST_RECHARGE;
        panel.SetText("Description/Text", Utility.GetText(sRechargeTexts.GetValueOrDefault(mCharacter.mKind, TextFirstRecharge)));
        button.Active = GetPrice() != null;
        if (GetPrice() is not { } price) return;
        button.SetPicture("CostCurrency", Utility.GetCurrencyIcon(price.Currency));
        button.SetText("Cost", price.Amount.ToText("N0"));
        Utility.CenterAlignGraphics([button.Get<Image>("CostCurrency"), button.Get<Text>("Cost")], CostGap);
    }

    private void FillItem(Node row, UnitData data)
    {
        row.SetPicture("Icon", CharacterSkinDataManager.Instance.GetData(data.mDefaultSkin)?.mPortrait ?? "");
        row.SetPicture("Class", Utility.GetCharacterClassIcon((CharacterClass)data.mClass));
        row.SetText("Name", data.mName);
        row.AddButton("Button", () => HandleItemClicked(data));
        RefreshItem(row, data);
    }

    private void RefreshItem(Node row, UnitData data)
    {
        row.Get("Selected").Active = data == mCharacter;
        row.Get("Lock").Active = row.Get<Image>("Icon").Grey = !Player.HasCharacter(data.mKind);
        row.Get("InUse").Active = data.mKind == Player.GetPlayerInfo().mCharacter;
    }

    private void RebuildSkinItems()
    {
        var view = mWindow.Get("Panel_Skin/Scroll View Horizontal");
        var content = view.Get("Viewport/Content");
        content.DestroyChildren();
        mSkinItems.Clear();
        foreach (var data in CharacterSkinDataManager.Instance.GetDataList().Values.Where(data => data.mApplicable == mCharacter.mKind))
        {
            var cell = Utility.GetTemplate(AssetBundleNames.GUI, "CharacterSkinItem", content);
            cell.SetPicture("IconGroup/Icon", data.mIcon);
            cell.AddButton("IconGroup/Button", () => HandleItemSkinClicked(data));
            mSkinItems.Add((cell, data));
        }
        float hidden = content.Width - view.Get("Viewport").Width;
        view.Get<ScrollView>().Scroll = hidden > 0 ? 1 - SkinWidth * mSkinItems.FindIndex(item => item.Data == mSkin) / hidden : 1;
    }

    private void RefreshSkinItem(Node cell, CharacterSkinData data)
    {
        var status = cell.Get<Text>("StatusGroup/Status");
        status.Content = Utility.GetText(GetStatusText(data));
        status.Color = OwnsCharacter && Owns(data) ? Color.White : sGrey;
        cell.Get("Selected").Active = data == mSkin;
        cell.Get("InUse").Active = OwnsCharacter && IsWorn(data);
    }

    private uint GetStatusText(CharacterSkinData data)
    {
        if (!OwnsCharacter) return TextCharacterLocked;
        if (IsDefault(data)) return TextDefaultSkin;
        return Owns(data) ? TextOwned : TextNotOwned;
    }
}
