namespace Vorrelund;

/// <summary>
/// A player's card: who he is, and what he has done in battles. It takes the place of the lobby until the money bar's button closes it.
/// </summary>
public class GUIEntityPlayerInfo : GUIEntity, GUIEntity.IModal
{
    public enum Tab { Profile, BattleStats }

    private const uint TextTitle = 15283;

    private Tabs<Tab> mTabs = null!;
    private PlayerInfoPanelProfile mPanelProfile = null!;
    private PlayerInfoPanelBattleStats mPanelBattleStats = null!;

    public override void Initialise()
    {
        Open("PlayerInfo");
        GUISystem.Instance.GetEntity<GUIEntitySystemBar>()?.Show(false);
        GUISystem.Instance.RemoveEntity<GUIEntitySystemBar.IScreen>();
        GUISystem.Instance.RemoveEntity<GUIEntitySystemBar.IFrame>();

        mTabs = new(SetTab);
        mTabs.Add(Tab.Profile, mWindow.Get("Panel/TabGroup/TabProfile"));
        mTabs.Add(Tab.BattleStats, mWindow.Get("Panel/TabGroup/TabBattleStats"));
        mPanelProfile = new(mWindow.Get("Panel/PanelProfile"));
        mPanelBattleStats = new(mWindow.Get("Panel/PanelBattleStats"));
        SetTab(Tab.Profile);

        var head = GUISystem.Instance.OpenEntity<GUIEntityMoneyBar>();
        head.SetTitleName(Utility.GetText(TextTitle));
        head.ShowMoney(false);
        head.ShowMaterial(false);
    }

    public void SetTab(Tab tab)
    {
        if (!mTabs.Choose(tab)) return;
        mPanelProfile.Show(tab == Tab.Profile);
        mPanelBattleStats.Show(tab == Tab.BattleStats);
    }

    public void SetStats(PlayerStats stats)
    {
        mPanelProfile.SetStats(stats);
        mPanelBattleStats.SetStats(stats);
    }

    public void SetLocalStats() => SetStats(LocalPlayer.Instance.MakePlayerStats());
}
