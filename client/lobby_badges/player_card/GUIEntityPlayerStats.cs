using System.Collections;

namespace Vorrelund;

/// <summary>A player's character beside the statistics. The local player can slide over to a second view and choose a nameplate.</summary>
public partial class GUIEntityPlayerStats : GUIEntity, GUIEntity.IModal
{
    public enum Tab { PlayerStats, Nameplate }
    public enum StatsTab { BattleStats, WeaponStats, Achievement }
    public enum TabBattleStats { Solo, Duo, Squad }

    private const float SlideTime = 0.3f, AvatarScale = 2;
    private const float StatsShown = -45, StatsHidden = 1000, AvatarBesideStats = -515, GroupsShown = 69, GroupsHidden = -328;
    private const uint TextWealthHelp = 10281;

    private readonly StateMachine mStateMachine = new();
    private readonly PlayerName mName = new();
    private Node mAvatarTrans = null!, mPanelStats = null!;
    private Tabs<StatsTab> mStatsTabs = null!;
    private Tabs<TabBattleStats> mBattleStatsTabs = null!;
    private UnitBox? mUnitBox;
    private Tab mTab;
    private uint mGUID;
    private PlayerStats mStats = new(NetReader.Nothing);

    private bool IsLocal => mGUID == LocalPlayer.Instance.GetDUID().mSub;

    public override void Initialise()
    {
        Open("PlayerStats");
        mAvatarTrans = mWindow.Get("Panel/AvatarGroup");
        mPanelStats = mWindow.Get("Panel/PanelStats");
        AddButton("Panel/ButtonClose/Button", HandleButtonCloseClicked);
        mAvatarTrans.AddButton("ButtonAddFriend", () => GUIEntitySocial.AddFriend(mStats.mSocialStats.mName));
        mPanelStats.AddButton("ButtonNameplate", HandleButtonNameplateClicked);
        mName.Setup(mPanelStats.Get<Text>("Panel_1/Item_1/Name/Text"));
        TooltipTrigger.AddText(mPanelStats.Get("Panel_1/Item_4/ButtonInfo"), Utility.GetText(TextWealthHelp));

        mStatsTabs = new(SetStatsTab);
        mBattleStatsTabs = new(SetBattleStatsTab);
        foreach (var tab in Enum.GetValues<StatsTab>()) mStatsTabs.Add(tab, mPanelStats.Get($"Panel_2/Tab_{(int)tab}"));
        foreach (var tab in Enum.GetValues<TabBattleStats>()) mBattleStatsTabs.Add(tab, mPanelStats.Get($"Panel_2/Group_0/Tab_0_{(int)tab}"));
        SetupNameplates();

        var avatar = mAvatarTrans.Get<Image>("Avatar");
        mUnitBox = new UnitBox((int)avatar.Node.Width, (int)avatar.Node.Height, AvatarScale);
        avatar.Sprite = mUnitBox.GetTexture();
    }

    public override void Destroy()
    {
        base.Destroy();
        mUnitBox?.Destroy();
    }

    public override void Update(float deltaTime)
    {
        mUnitBox!.Update(deltaTime);
        mStateMachine.Update();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is NameplateChanged) HandleNameplateUpdate();
    }

    // ---------- the player

    /// <summary>`skins` holds the kinds that the player's character wears.</summary>
    public void SetStats(uint id, PlayerStats stats, IReadOnlyList<uint> skins)
    {
        (mGUID, mStats) = (id, stats);
        Dress(skins);
        mAvatarTrans.Get("ButtonAddFriend").Active = !IsLocal;
        mPanelStats.Get("ButtonNameplate").Active = IsLocal;
        mName.SetData(stats.mSocialStats);
        mAvatarTrans.SetText("Nameplate/Name", Text.Escape(stats.mSocialStats.mName));
        ShowNameplate((Nameplate)stats.mNameplate);

        // A card tells nothing of wealth: only the player's own is known.
        var player = LocalPlayer.Instance.GetPlayerInfo();
        ushort wealthRank = player.mLeaderboardInfo.mRankPrev[(int)LeaderboardType.LT_WEALTH];
        mPanelStats.SetText("Panel_1/Item_4/Stat", IfLocal(Utility.GetTenThousandText(player.mWealth)));
        mPanelStats.SetText("Panel_1/Item_6/Stat", IfLocal(Utility.GetLeaderboardRank(wealthRank)));
        SetStatsTab(StatsTab.BattleStats);
        RefreshBattleStats();
    }

    private string IfLocal(string value) => IsLocal ? value : Utility.GetText(TextDefines.TEXT_NAN);

    private void Dress(IReadOnlyList<uint> skins)
    {
        if (UnitDataManager.Instance.GetData(mStats.mCharacter) is not { } character) return;
        mPanelStats.SetPicture("Panel_1/Portrait", CharacterSkinDataManager.Instance.GetData(character.mDefaultSkin)?.mPortrait ?? "");
        var room = mUnitBox!.GetDressingRoom();
        var body = Utility.GetBodyType(character.mDefaultSkin);
        room.SetUnit(character.mKind, character.mDefaultSkin);
        for (var slot = EquipmentSlot.ES_HAT; slot <= EquipmentSlot.ES_GLOVE; slot++)
            if (EquipmentDataManager.Instance.GetDataByEquipmentSlot(slot) is { } equipment)
                room.Equip(Utility.GetSkinKindApplying(SkinApplicableType.SAT_EQUIPMENT, equipment.mKind, body, skins));
    }

    private void SetStatsTab(StatsTab tab)
    {
        if (tab != StatsTab.BattleStats) GUIEntitySystemMessage.Notify(Utility.GetText(TextDefines.TEXT_DEVELOPING));
        else if (mStatsTabs.Choose(tab)) SetBattleStatsTab(TabBattleStats.Solo);
    }

    private void SetBattleStatsTab(TabBattleStats tab)
    {
        if (mBattleStatsTabs.Choose(tab)) RefreshBattleStats();
    }

    /// <summary>Shows battles, wins and kills, then the best ranks on the mode's four leaderboards. A card holds neither duos nor ranks.</summary>
    private void RefreshBattleStats()
    {
        var mode = mBattleStatsTabs.Current;
        var player = LocalPlayer.Instance.GetPlayerInfo();
        var counts = mode switch
        {
            TabBattleStats.Solo => Counts(mStats.mBattlesSolo, mStats.mWinsSolo, mStats.mKillsSolo),
            TabBattleStats.Duo => Counts(player.mBattlesDuo, player.mWinsDuo, player.mKillsDuo).Select(IfLocal),
            _ => Counts(mStats.mBattlesSquad, mStats.mWinsSquad, mStats.mKillsSquad),
        };
        var ranks = player.mLeaderboardInfo.mTopRank.Chunk(GUIEntityLeaderboard.BoardsOfMode).ElementAt((int)mode);
        foreach (var (row, value) in counts.Concat(ranks.Select(Utility.GetLeaderboardRank).Select(IfLocal)).Index())
            mPanelStats.SetText($"Panel_2/Group_0/Group/Item_{row + 1}/Stat", value);

        static IEnumerable<string> Counts(params uint[] counts) => counts.Select(count => count.ToText("N0"));
    }

    // ---------- from view to view

    private void HandleButtonCloseClicked()
    {
        if (mTab == Tab.PlayerStats) Close();
        else SetTab(Tab.PlayerStats);
    }

    private void HandleButtonNameplateClicked()
    {
        mPanelStats.Get("ButtonNameplate").Active = false;
        SetTab(Tab.Nameplate);
    }

    /// <summary>Slides to a view. A change waits for those before it.</summary>
    public void SetTab(Tab tab)
    {
        if (tab == mTab) return;
        mTab = tab;
        mStateMachine.PushState(StateChangePanel(tab));
    }

    private IEnumerable StateChangePanel(Tab tab)
    {
        yield return tab == Tab.Nameplate ? PlayerStateStateTween(false) : NameplateStateTween(false);
        yield return tab == Tab.Nameplate ? NameplateStateTween(true) : PlayerStateStateTween(true);
    }

    private IEnumerable PlayerStateStateTween(bool enter) => Slide(mPanelStats, enter, shown =>
    {
        mPanelStats.X = float.Lerp(StatsHidden, StatsShown, shown);
        mAvatarTrans.X = AvatarBesideStats * shown;
    });

    private IEnumerable NameplateStateTween(bool enter)
    {
        if (enter) RebuildNameplates();
        yield return Slide(mPanelNameplate, enter, shown =>
        {
            float x = float.Lerp(GroupsHidden, GroupsShown, shown);
            mPanelNameplate.Get("PanelLeft").X = x;
            mPanelNameplate.Get("PanelRight").X = -x;
            mPanelNameplate.Get("Background").Opacity = shown;
        });
        if (!enter) mPanelStats.Get("ButtonNameplate").Active = true;
    }

    /// <summary>`place` is told how much of the view is shown, from 0 to 1.</summary>
    private IEnumerable Slide(Node view, bool enter, Action<float> place)
    {
        float from = enter ? 0 : 1;
        view.Active = true;
        place(from);
        new TweenRunner(mWindow).StartTween(new EaseTween(from, 1 - from, SlideTime, place) { ease = Ease.EaseOutCirc });
        yield return UtilityStates.Delay(SlideTime);
        view.Active = enter;
    }
}
