using static Vorrelund.Tests.AccountLink;

namespace Vorrelund.Tests;

/// <summary>Friends, parties, chats and leaderboards, as the world server tells of them.</summary>
public class SocialTests
{
    private static LocalPlayer Player => LocalPlayer.Instance;
    private static Social Social => Player.GetSocial();
    private static Party Party => Player.GetParty();
    private static IReadOnlyList<Notification> Notifications => Player.GetNotificationManager().GetNotifications();

    private static object[] Friend(uint guid, string name, ushort status) => [guid, Card(name), status];
    private static byte[] Member(uint guid, ushort status)
        => Wire.Packet(NetMessage.MSG_NULL, guid, Card($"P{guid}"), 1u, 0u, 2u, 10001u, 10002u, status)[4..];

    [Fact]
    public void WhoAsksForFriendshipWaitsForAnAnswer()
    {
        using var account = new AccountLink();
        Assert.Contains(account.Hear(NetMessage.MSG_FRIEND_APPLY, 7u, Name("Maya")), accountEvent => accountEvent is NotificationArrived);
        Assert.Empty(account.Hear(NetMessage.MSG_FRIEND_APPLY, 7u, Name("Maya")));
        Assert.Equal("Maya", Assert.IsType<NotificationFriendApply>(Assert.Single(Notifications)).mPlayerName);

        account.Hear(NetMessage.MSG_FRIEND_APPLIED, (ushort)0, 7u, "maya");
        Assert.Contains(account.Hear(NetMessage.MSG_FRIEND_APPLY_APPROVE, [(ushort)0, .. Friend(7, "Maya", 1)]),
            accountEvent => accountEvent is FriendsChanged { Rebuild: true });
        Assert.True(Social.IsFriend("MAYA") && !Social.HasFriendApply(7) && !Social.IsFriendApplied(7));
        Assert.Empty(Notifications);

        account.Hear(NetMessage.MSG_CONTACT_STATUS, 7u, (ushort)0);
        account.Hear(NetMessage.MSG_CONTACT_STATUS, 8u, (ushort)1);
        Assert.Equal((1, 0), (Social.GetNumFriends(), Social.GetNumFriendsOnline()));
        account.Hear(NetMessage.MSG_FRIEND_REMOVE, 7u);
        Assert.Equal("", Social.GetPlayerNameFromCache(7));
    }

    [Fact]
    public void TheOldestOfFiftyNotificationsMakesRoom()
    {
        using var account = new AccountLink();
        for (uint player = 1; player <= 51; player++) account.Hear(NetMessage.MSG_FRIEND_APPLY, player, Name("Somebody"));
        Assert.Equal((50, 2u), (Notifications.Count, ((NotificationFriendApply)Notifications[0]).mPlayerID));

        Social.AddFriendApplied(5, "Maya");
        Social.AddFriendApplied(7, "MAYA");
        Assert.False(Social.IsFriendApplied(5));
        Assert.True(Social.IsFriendApplied(7) && Social.IsFriendApplied("maya"));
    }

    [Fact]
    public void AnswersReachTheServerUnlessThereIsNoRoom()
    {
        using var game = Game.Start();
        using var server = new TestServer(game);
        ServerProxyManager.Instance.ConnectToWorldServer("127.0.0.1", server.Port);
        server.Accept();

        Answer(new NotificationFriendApply(7, "Maya"), yes: true, NetMessage.MSG_FRIEND_APPLY_APPROVE);
        Answer(new NotificationFriendApply(7, "Maya"), yes: false, NetMessage.MSG_FRIEND_APPLY_REJECT);
        Answer(new NotificationPartyInvite(7, new SocialStats(NetReader.Nothing)), yes: true, NetMessage.MSG_PARTY_ACCEPT);
        Answer(new NotificationPartyInvite(7, new SocialStats(NetReader.Nothing)), yes: false, NetMessage.MSG_PARTY_REJECT);

        Party.AddMember(new PartyMember(NetReader.Nothing));
        for (int i = 0; i < 50; i++) Social.AddFriend(new FriendInfo(new NetReader(Wire.Packet(NetMessage.MSG_FRIENDS_GET, Friend((uint)i, "", 0)))));
        Notification[] tooMany = [new NotificationFriendApply(99, ""), new NotificationPartyInvite(99, new SocialStats(NetReader.Nothing))];
        foreach (var late in tooMany)
        {
            Player.GetNotificationManager().AddNotification(late);
            late.Affirmative();
            Assert.Contains(late, Notifications);
        }
        void Answer(Notification notification, bool yes, NetMessage request)
        {
            Player.GetNotificationManager().AddNotification(notification);
            if (yes) notification.Affirmative();
            else notification.Negative();
            Assert.DoesNotContain(notification, Notifications);
            Assert.Equal(Wire.Packet(request, 7u), server.ReceivePacket((NetMessage)request));
        }
    }

    [Fact]
    public void APartyGathersAndFallsApart()
    {
        using var account = new AccountLink();
        for (int i = 0; i < 2; i++)
            Assert.Contains(account.Hear(NetMessage.MSG_PARTY_INVITE, 1u, Card("Maya")), accountEvent => accountEvent is NotificationArrived);
        Assert.Single(Notifications);

        Player.SetPreferedBattleMode(BattleMode.BM_TUTORIAL);
        var accountEvent = account.Hear(NetMessage.MSG_PARTY_ACCEPT_RESP, (ushort)0, (ushort)2, Member(1, status: 0), Member(Me, status: 1), 1u);
        Assert.Contains(new PreferedBattleModeChanged(), accountEvent);
        Assert.Equal((BattleMode.BM_SURVIVAL_SOLO, 2), (Player.GetPreferedBattleMode(), Party.GetSize()));
        Assert.True(Party.CheckReady());                                // the leader need not be

        Assert.Equal([new PartyChanged(Rebuild: true), new PartyGathered()], account.Hear(NetMessage.MSG_PARTY_JOIN, Member(2, status: 0)));
        Assert.Equal(
            [new PartyChanged(Rebuild: true)], account.Hear(NetMessage.MSG_PARTY_JOIN, Member(2, status: 0)));     // he has changed his clothes
        Assert.False(Party.CheckReady());
        account.Hear(NetMessage.MSG_PARTY_MEMBER_STATUS, 2u, (ushort)1);
        Assert.True(Party.CheckReady());

        account.Hear(NetMessage.MSG_PARTY_LEAVE, 1u, (byte[])[1], 2u);
        Assert.True(Party.IsLeader(2));
        account.Hear(NetMessage.MSG_PARTY_KICK, 2u);
        Assert.True(Party.IsEmpty());                                   // nobody is a party alone

        Player.SetPreferedBattleMode(BattleMode.BM_SURVIVAL_SQUAD);
        account.Hear(NetMessage.MSG_PARTY_JOIN, (ushort)2, Member(Me, status: 0), Member(3, status: 0), Me);
        Assert.Equal((BattleMode.BM_SURVIVAL_SQUAD, true), (Player.GetPreferedBattleMode(), Party.IsLeader(Me)));
        account.Hear(NetMessage.MSG_PARTY_LEAVE, Me);
        Assert.True(Party.IsEmpty());
    }

    [Fact]
    public void ChatsAreKeptWithWhomTheyAreFor()
    {
        using var account = new AccountLink();
        var chats = Player.GetChatCache();
        account.Hear(NetMessage.MSG_CHAT, (ushort)1, 1u, Card("Maya"), "Hello");
        Assert.Equal((ChatChannel.CC_PARTY, "Maya", "Hello", null), Last());

        account.Hear(NetMessage.MSG_CHAT, (ushort)2, (ushort)0, Me, Card("Marlow"), "Psst", 1u);
        Assert.Null(chats.GetLastChat()!.mReceiver);
        chats.CacheChatter(1, new SocialStats(NetReader.Nothing) { mName = "Maya" });
        account.Hear(NetMessage.MSG_CHAT, (ushort)2, (ushort)0, Me, Card("Marlow"), "Psst", 1u);
        Assert.Equal((ChatChannel.CC_WHISPER, "Marlow", "Psst", "Maya"), Last());

        Player.GetPlayerInfo().mName = "Marlow";
        account.Hear(NetMessage.MSG_CHAT, (ushort)2, (ushort)0, 1u, Card("Maya"), "Yes?", Me);
        Assert.Equal((ChatChannel.CC_WHISPER, "Maya", "Yes?", "Marlow"), Last());

        Assert.IsType<ChatRefused>(Assert.Single(account.Hear(NetMessage.MSG_CHAT, (ushort)2, (ushort)21)));
        Assert.Equal(4, chats.GetChats().Count);

        (ChatChannel, string, string, string?) Last()
        {
            var chat = chats.GetLastChat()!;
            return (chat.mChannel, chat.mSender.mStats.mName, chat.mMessage, chat.mReceiver?.mStats.mName);
        }
    }

    [Fact]
    public void LeaderboardsAndTheirRewardsArrive()
    {
        using var account = new AccountLink();
        byte[] row = Wire.Packet(NetMessage.MSG_NULL, 1u, Card("Maya"), 10u, 20u, 30u)[4..];
        var now = Assert.IsType<LeaderboardArrived>(
            Assert.Single(account.Hear(NetMessage.MSG_LEADERBOARD_GET, (ushort)0, (ushort)13, (ushort)2, (ushort)1, row, (ushort)44)));
        Assert.Equal((false, LeaderboardType.LT_RECHARGE, 2, 44), (now.Prev, now.Type, now.Page, now.MyRank));
        Assert.Equal(("Maya", 30u), (now.Items[0].mSocialStats.mName, now.Items[0].mData[2]));
        var before = Assert.IsType<LeaderboardArrived>(
            Assert.Single(account.Hear(NetMessage.MSG_LEADERBOARD_GET, (ushort)1, (ushort)0, (ushort)0, (ushort)0)));
        Assert.Equal((true, 0, 0), (before.Prev, before.Items.Length, before.MyRank));

        var info = new byte[150];
        (info[8], info[100], info[124]) = (3, 0, 9);                    // wins of the day; no reward received; a place for the first type
        account.Hear(NetMessage.MSG_LEADERBOARD_RESET_DAILY, 1234L, info);
        Assert.Equal((3u, 1234L), (Player.GetPlayerInfo().mLeaderboardInfo.mWinsSoloDaily,
            ServerProxyManager.Instance.GetWorldServerProxy()!.GetServerInfo().mLeaderboardResetTimeDaly));
        Assert.True(Player.LeaderboardReceivable(0));
        account.Hear(NetMessage.MSG_LEADERBOARD_REWARD_RECEIVE, (ushort)0);
        Assert.False(Player.LeaderboardReceivable(0) || Player.LeaderboardReceivable(1) || Player.LeaderboardReceivable(12));
        Assert.Empty(account.Hear(NetMessage.MSG_LEADERBOARD_REWARD_RECEIVE, (ushort)12));
        Assert.False(IsLost);

        var stats = new byte[196];
        (stats[44], stats[192]) = (30, 5);
        var maya = Assert.IsType<PlayerStatsArrived>(Assert.Single(account.Hear(NetMessage.MSG_PLAYER_STATS, 1u, stats)));
        Assert.Equal((1u, 30, 5u), (maya.Player, maya.Stats.mLevel, maya.Stats.mCharacterWins));
    }
}
