namespace Vorrelund;

/// <summary>The older opening screen, which stands alone and shows only skins. No button leads to it.</summary>
public class GUIEntityChestOpen() : ChestOpeningScreen("ChestOpen")
{
    protected override void ShowChest(ChestData chest) => SetText("ChestName", chest.mName);

    protected override void HandleChestOpen(Reward reward, uint[] receives)
    {
        if (FindSkin(reward, receives) is not { } skin || SkinDataManager.Instance.GetData(reward.mData[0]) is not { } data) return;
        mLootGroup.SetPicture("LootIcon", data.mIcon, AssetBundleNames.Icon);
        Reveal(reward, skin, new Vector2(18, -75), new Vector2(18, -25));
    }

    protected override void HandleButtonBackClicked()
    {
        Close();
        GUISystem.Instance.AddEntity<GUIEntityChest>();
    }
}
