using Vorrelund.Server;

namespace Vorrelund.Tests;

/// Two whole games at the real servers, steered by clicks and keys.
public sealed class TwoPlayersTests : IDisposable
{
    private readonly DirectoryInfo mFolder = Directory.CreateTempSubdirectory("Company");
    private readonly Clock mClock = new();
    private readonly Servers mServers;
    private readonly List<(Visit Visit, Game Game)> mPlayers = [];

    public TwoPlayersTests() => mServers = new Servers(mFolder.CreateSubdirectory("servers").FullName, mClock);

    public void Dispose()
    {
        foreach (var (visit, game) in mPlayers)
            using (game.Enter()) visit.Dispose();
        mServers.Dispose();
        mFolder.Delete(recursive: true);
    }

    private static string Text(string path) => Playing.FindWidget(path)?.Get<Text>().Content ?? "";

    private Game Enter(string name)
    {
        var visit = new Visit(mServers, mFolder.CreateSubdirectory($"player{mPlayers.Count}").FullName);
        mPlayers.Add((visit, Game.Current));
        visit.ChooseName(name);
        visit.AwaitHall();
        return Game.Current;
    }

    /// Both games run meanwhile. Afterwards this one is the current game.
    private void Until(Game player, Func<bool> reached) => player.Until(() =>
    {
        if (!Visit.IsLoadingBattle(mServers)) mClock.Now += TimeSpan.FromSeconds(1 / 60.0);
        mServers.Step();
        foreach (var (_, game) in mPlayers) game.Frames(1);
        player.Frames(1);
        return reached();
    });

    private void Click(Game player, params string[] paths)
    {
        foreach (var path in paths)
        {
            Until(player, () => Playing.Shows(path));
            player.Click(path);
        }
    }

    private static void Type(Game player, string text)
    {
        player.Frames(1);
        Input.Type(text);
        player.Frames(1);
        Input.Press(Key.Return);
        player.Frames(2);
    }

    [Fact]
    public void TheyMeetTalkFightAndFindTheirResults()
    {
        Game maya = Enter("Maya"), noa = Enter("小诺");
        Click(maya, "SocialBar/ButtonSocial", "Social/ButtonAddFriend");
        Type(maya, "小诺");
        Click(noa, "NotificationBox/ButtonOK");
        Click(maya, "SocialItem/Button", "SocialMenu/MenuItem_2");
        Type(maya, "你好");
        Until(noa, () => Text("MiniPanel/Message").Contains("你好"));

        Click(maya, "SocialBar/ButtonSocial", "SocialItem/Button", "SocialMenu/MenuItem_1");
        Click(noa, "NotificationBox/ButtonOK", "Chat/MiniPanel");
        Until(noa, () => !LocalPlayer.Instance.GetParty().IsEmpty());
        Type(noa, "Duo?");
        Until(maya, () => Text("MiniPanel/Message").Contains("Duo?"));
        Click(maya, "SocialItem/Button", "SocialMenu/MenuItem_0");
        Until(maya, () => Text("CharacterPortrait/Name") == "小诺");
        Click(maya, "MoneyBar/ButtonClose");

        mServers.Order("pace 2");
        Click(noa, "BattleBar/ButtonBattle");
        Until(maya, () => LocalPlayer.Instance.GetParty().CheckReady());
        GUIEntity.Send(new NetPacket(NetMessage.MSG_PARTY_JOIN_BATTLE_QUEUE).Push((ushort)BattleMode.BM_SURVIVAL_DUO));
        foreach (var player in new[] { maya, noa })
        {
            Until(player, () => Playing.FindWidget("BattleResult")?.Opacity == 1);
            Click(player, "BattleResult/ButtonExit", "Messagebox/Panel/ButtonOK");
            Until(player, () => Playing.IsInHall);
            GUISystem.Instance.RemoveEntity<GUIEntity.IPopup>();
        }

        // The bots of that battle fill the board, and one of them becomes a friend at once.
        Click(maya, "SystemBar/GroupButton/ButtonLeaderboard", "Leaderboard/Tabs/Tab_2");
        Until(maya, () => Playing.Shows("LeaderboardItem"));
        Assert.InRange(int.Parse(Text("Item_10/Rank")), 1, 50);
        Click(maya, "Leaderboard/List/ButtonPageNext");
        Until(maya, () => Text("List/Page") == "2/5");
        Assert.True(GUIEntitySocial.AddFriend("old fern"));
        Until(maya, () => LocalPlayer.Instance.GetSocial().IsFriend("Old Fern"));
        Assert.Equal("Welcome to the camp", Assert.Single(LocalPlayer.Instance.GetMailManager().GetMails()).mSubject);
        Assert.Empty(Log.Problems);

        mServers.Change(world =>
        {
            var fighters = world.Accounts.All.Select(account => account.Player!).Where(player => player.Duo.Battles == 1).ToArray();
            Assert.Equal(50, fighters.Length);
            Assert.Contains(fighters, player => player.Duo.Travelled > 0);
            Assert.Equal(fighters.Sum(player => player.Duo.Wins), fighters.Sum(player => player.Ranking.Day.Counts[3]));
        });
    }
}
