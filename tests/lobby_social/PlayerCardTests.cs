using Vorrelund.Gallery;
using static Vorrelund.NetMessage;

namespace Vorrelund.Tests;

public class PlayerCardTests
{
    /// <summary>The card of a player with four solo battles and ten in squads, at the highest level.</summary>
    private static object[] Card(ushort level = 30, ushort rank = 7, uint character = 2) =>
    [
        9u, AccountLink.Card("<b>Ida"), level, 9_000_000L, rank, 2100L, rank, (ushort)1, 1000L, (ushort)18,
        4u, 1u, 2u, 250u, 1200u, 8u, 1000f, 700f, 9600f, 7500f, 5000f, 2400f, 90f,
        10u, 3u, 5u, 330u, 21u, 6u, 1f, 1f, 1f, 1f, 1f, 1f, 1f,
        (ushort)0, character, 1400u, 4u,
    ];

    private static string Stats(Node group)
        => string.Join('|', group.Children.Where(row => row.Name.StartsWith("Stat_")).Select(row => row.Get<Text>("Stat").Content));

    [Fact]
    public void ACardTakesThePlaceOfTheLobbyUntilItIsClosed()
    {
        using var lobby = new Lobby();
        lobby.Click("SystemBar/TooltipTrigger");
        var profile = lobby.Get("PlayerInfo/Panel/PanelProfile");
        Assert.Equal(("Marlow", "Level 9"), (profile.Get<Text>("CharacterPortrait/Name").Content, profile.Get<Text>("Level").Content));
        Assert.False(lobby.Shows("SystemBar") || lobby.Shows("Chat") || lobby.Shows("MoneyBar/Money_0"));

        lobby.Hear(MSG_PLAYER_STATS, Card(LevelDataManager.Instance.GetMaxLevel()));
        Assert.Equal(("<<b>Ida", "0/0", 1), (profile.Get<Text>("CharacterPortrait/Name").Content,
            profile.Get<Text>("ExperienceBar/Text").Content, profile.Get<Image>("ExperienceBar/Bar").Amount));
        Assert.Equal("1400|4", Stats(profile.Get("CharacterGroup/Icon/StatGroup")));
        Assert.Same(Utility.GetAsset<Texture>(AssetBundleNames.GUI, "VL_UI_Ladder_Legend"), profile.Get<Image>("LadderRankTopGroup/Icon").Sprite);

        lobby.Click("PlayerInfo/Panel/TabGroup/TabBattleStats");
        var battles = lobby.Get("PlayerInfo/Panel/PanelBattleStats");
        Assert.Equal(("62.5|4|1|1,200|2", "8|700|250", "125 min|40 min|2,400 m|1,250 m|90"),
            (Stats(battles.Get("RatingGroup")), Stats(battles.Get("BattleStatsGroup/Stats")), Stats(battles.Get("SurviveStatsGroup/Stats"))));
        lobby.Click(battles.Get("TabGroup/TabSquad"));
        Assert.Equal(("33|10|3|21|5", false), (Stats(battles.Get("RatingGroup")), battles.Get("BattleStatsGroup").Active));

        lobby.Hear(MSG_PLAYER_STATS, Card(level: 999, rank: 999, character: 999));
        lobby.Click("MoneyBar/ButtonClose");
        Assert.True(lobby.Shows("SystemBar") && lobby.Shows("Chat") && !lobby.Shows("PlayerInfo"));
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void WhoHasNotFoughtHasNoAverages()
    {
        using var lobby = new Lobby();
        var card = GUISystem.Instance.OpenEntity<GUIEntityPlayerInfo>();
        card.SetStats(new PlayerStats(NetReader.Nothing));
        card.SetTab(GUIEntityPlayerInfo.Tab.BattleStats);
        var battles = lobby.Get("PlayerInfo/Panel/PanelBattleStats");
        Assert.Equal(("0|0|0", "0 min|0 min|0 m|0 m|0"),
            (Stats(battles.Get("BattleStatsGroup/Stats")), Stats(battles.Get("SurviveStatsGroup/Stats"))));
    }

    [Fact]
    public void ACardThatComesOutsideTheHallIsIgnored()
    {
        using var account = new AccountLink();
        account.Hear(MSG_PLAYER_STATS, Card());
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityPlayerInfo>());
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void OnlyAnUnlockedNameplateIsAskedForAndOnlyTheAnswerPutsItOn()
    {
        using var lobby = new Lobby(() => LocalPlayer.Instance.GetPlayerInfo().mLeaderboardInfo.mRankPrev[(int)LeaderboardType.LT_WEALTH] = 11);
        GUISystem.Instance.AddEntity<GUIEntityPlayerStats>().SetStats(Sample.Me, LocalPlayer.Instance.MakePlayerStats(), []);
        lobby.Click("PlayerStats/Panel/PanelStats/ButtonNameplate");
        lobby.Wait(1);
        var rows = lobby.Get("PanelLeft/Scroll View/Viewport/Content").Children;
        Assert.Equal((0, 69, false), (lobby.Get("AvatarGroup").X, lobby.Get("PanelLeft").X, lobby.Shows("PanelStats")));

        foreach (var row in rows) lobby.Click(row.Get("Button"));
        lobby.AssertSent(MSG_NAMEPLATE_UPDATE, (ushort)2);
        Assert.Equal(("Locked", true), (lobby.Text("PanelRight/PlateState"), rows[0].Get("Applying").Active));
        lobby.Hear(MSG_NAMEPLATE_UPDATE, (ushort)2);
        Assert.Equal([false, false, true, false], rows.Select(row => row.Get("Applying").Active));

        lobby.Click("PlayerStats/Panel/ButtonClose/Button");
        lobby.Wait(1);
        Assert.Equal((-45, true), (lobby.Get("PanelStats").X, lobby.Shows("PanelStats/ButtonNameplate")));
        lobby.Click("PlayerStats/Panel/ButtonClose/Button");
        Assert.False(lobby.Shows("PlayerStats"));
        Assert.Empty(Log.Problems);
    }
}
