namespace Vorrelund;

/// <summary>Opens a chest beside the list of the player's other ones.</summary>
public class GUIEntityChestOpen2() : ChestOpeningScreen("ChestOpen2")
{
    private const uint TextUntilGuarantee = 15317, TextGuaranteed = 15318;
    private const float GuaranteeFadeTime = 0.3f;

    private static readonly Vector2 sLootPosition = new(242.2f, 27.93f);

    protected override void ShowChest(ChestData chest)
    {
        var opened = LocalPlayer.Instance.GetPlayerInfo().mChestPremiumOpenTimes;
        int slot = Utility.GetPremiumChestOpenIndex(chest.mKind);
        if (chest.mType != (int)ChestType.CT_PREMIUM || slot >= opened.Length) return;

        const uint every = Defines.CHEST_PREMIUM_OPEN_GUARANTEE_TIMES;
        uint round = (opened[slot] + 1) % every;
        SetText("Guarantee", round == 0 ? Utility.GetText(TextGuaranteed) : Utility.GetText(TextUntilGuarantee, every - round));
        var line = mWindow.Get("Guarantee");
        new TweenRunner(line).StartTween(new EaseTween(0, 1, GuaranteeFadeTime, value => line.Opacity = value));
    }

    protected override void HandleChestOpen(Reward reward, uint[] receives)
    {
        Utility.ApplyRewardIcon(mLootGroup.Get("LootIcon"), reward, adjust: false);
        Reveal(reward, FindSkin(reward, receives), sLootPosition, sLootPosition);
    }

    protected override void HandleButtonBackClicked()
    {
        Close();
        GUISystem.Instance.GetEntity<GUIEntityChest>()?.StoreUI(true);
    }
}
