namespace Vorrelund.Gallery;

/// <summary>The loading screen on the way to the camp.</summary>
public class LoadingExhibit : Exhibit
{
    public override bool InTheGame => true;
    public override void Open()
        => GUISystem.Instance.AddEntity<GUIEntityLoading>().ShowNotice(Settings.Instance.Language == Language.ChineseSimplified);
}

/// <summary>The loading screen on the way into a battle.</summary>
public class LoadingBattleExhibit : Exhibit
{
    public override bool InTheGame => true;

    public override void Open()
    {
        var window = GUISystem.Instance.AddEntity<GUIEntityLoading>();
        window.SetBackground(Utility.GetAsset<Texture>(AssetBundleNames.GUI, "VL_UI_Loading_BG_2"));
        window.ShowLogo(false);
        window.ShowCountdown(42);
        window.ShowTooltip(true);
        window.SetCirclingColor(new Color(251, 183, 36));
        window.SetText(Utility.GetText(10165, 31, 50));
        window.ShowTopWealth(Nameplate.NP_WEALTH_RANK_100, "Marlow");
    }
}
