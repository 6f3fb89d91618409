using Vorrelund.Gallery;
using static Vorrelund.NetMessage;

namespace Vorrelund.Tests;

public sealed class FriendsTests : IDisposable
{
    private readonly Lobby mLobby = new();

    public void Dispose() => mLobby.Dispose();

    private Node[] Rows => mLobby.Get("Social/Scroll View/Viewport/Content").Children;

    /// <summary>Opens the window with these friends. They are numbered from 2, and only the first is online.</summary>
    private void Open(params string[] friends)
    {
        mLobby.Hear(MSG_FRIENDS_GET, [(uint)friends.Length,
            .. friends.SelectMany((name, index) => new object[] { (uint)index + 2, AccountLink.Card(name), (ushort)(index == 0 ? 1 : 0) })]);
        mLobby.Click("SocialBar/ButtonSocial");
    }

    private void Choose(int row, int item)
    {
        mLobby.Click(Rows[row].Get("Button"));
        mLobby.Click(Rows[row].Get($"SocialMenu/MenuItem_{item}"));
    }

    [Fact]
    public void TheMenuMakesRoomUnderItsRowAndStaysWhenAStatusChanges()
    {
        Open("Wren", "Otto", "<b>Ida");
        Assert.Equal([0, -100, -200], Rows.Select(row => row.Y));
        Assert.Equal(("1 of 3 online", "<<b>Ida"), (mLobby.Text("Social/Count"), Rows[2].Get<Text>("Name").Content));

        var finger = Input.Touch(Rows[1].Get("Button"));
        mLobby.Frames(1);
        finger.Position += new Vector2(0, 12);      // he scrolls
        mLobby.Frames(1);
        finger.Lift();
        mLobby.Frames(2);
        Assert.False(Rows[1].Get("SocialMenu").Active);

        mLobby.Click(Rows[1].Get("Button"));
        mLobby.Hear(MSG_CONTACT_STATUS, 3u, (ushort)3);
        Assert.Equal(-200 - Rows[1].Get("SocialMenu").Height - 16, Rows[2].Y);
        Assert.Equal(("2 of 3 online", new Color(254, 25, 22)), (mLobby.Text("Social/Count"), Rows[1].Get<Text>("Name").Color));

        Input.Press(Key.Escape);
        mLobby.Frames(2);
        Assert.Equal([0, -100, -200], Rows.Select(row => row.Y));
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void TheMenuAsksTheServerOrSaysWhyNot()
    {
        Open("Wren", "Otto");
        Choose(0, 0);
        mLobby.AssertSent(MSG_PLAYER_STATS, 2u);
        Choose(0, 1);
        mLobby.AssertSent(MSG_PARTY_INVITE, 2u);

        Choose(1, 1);
        Assert.Equal("This player is offline.", mLobby.Toast);
        Sample.FillParty();
        Choose(0, 1);
        Assert.Equal("Your party is full.", mLobby.Toast);
        LocalPlayer.Instance.GetParty().RemoveMember(4);
        Choose(0, 1);
        Assert.Equal("This player is already in your party.", mLobby.Toast);

        Choose(1, 3);
        mLobby.AssertSent(MSG_FRIEND_REMOVE, 3u);
        Assert.Equal(2, Rows.Length);
        mLobby.Hear(MSG_FRIEND_REMOVE, 3u);
        Assert.Single(Rows);
    }

    [Fact]
    public void EveryAnswerToAnInvitationNamesItsReason()
    {
        const ushort Failed = 1, Offline = 21, Own = 26, InParty = 27, Full = 28, Busy = 29;
        Open("Wren");
        mLobby.Hear(MSG_CHAT, (ushort)ChatChannel.CC_WORLD, 9u, AccountLink.Card("<b>Ida"), "Anybody?");
        foreach (var (result, player, toast) in new[]
            { (0, 2u, "Invitation sent."), (Busy, 2u, "Wren is busy right now."), (InParty, 9u, "<<b>Ida is already in a party."),
                (Full, 9u, "Your party is full."), (Offline, 9u, "This player is offline."), (Own, 1u, "You cannot invite yourself.") })
        {
            mLobby.Hear(MSG_PARTY_INVITE_RESP, (ushort)result, player);
            Assert.Equal(toast, mLobby.Toast);
        }
        foreach (var (result, toast) in new[]
            { (Failed, "This invitation is no longer open."), (Busy, "This party is busy right now."), (Full, "This party is full."),
                (InParty, "You are already in a party."), (Offline, "This player is offline.") })
        {
            mLobby.Hear(MSG_PARTY_ACCEPT_RESP, result);
            Assert.Equal(toast, mLobby.Toast);
        }
    }

    [Fact]
    public void AFriendWhoComesBackFindsNoOpenMenu()
    {
        Open("Wren");
        mLobby.Click(Rows[0].Get("Button"));
        mLobby.Hear(MSG_FRIEND_REMOVE, 2u);
        mLobby.Hear(MSG_FRIEND_APPLY_APPROVE, Wire.Accepted, 2u, AccountLink.Card("Wren"), (ushort)1);
        Assert.False(Rows[0].Get("SocialMenu").Active);
    }

    [Fact]
    public void ARefusedNameStaysInTheDialog()
    {
        Open("Wren");
        mLobby.Hear(MSG_FRIEND_APPLIED, Wire.Accepted, 9u, "Ida");
        mLobby.Click("Social/ButtonAddFriend");
        var field = mLobby.Get("SocialAddFriend/Panel/InputField").Get<TextField>();
        foreach (var (name, toast) in new[]
            { (" mARLOW ", "You cannot add yourself."), ("wren", "You are already friends."), ("IDA", "Friend request sent.") })
        {
            field.Content = name;
            mLobby.Click("SocialAddFriend/Panel/ButtonOK");
            Assert.Equal((toast, name, true), (mLobby.Toast, field.Content, mLobby.Shows("SocialAddFriend")));
        }

        field.Content = " 泥雀 ";
        Input.Press(Key.Return);
        mLobby.Frames(2);
        Assert.Equal("0a00d8000400e56cc096", Convert.ToHexStringLower(Assert.Single(mLobby.Sent())));
        Assert.False(mLobby.Shows("SocialAddFriend"));
    }

    [Fact]
    public void TheSwitchShowsOnePanelAndClosesBoth()
    {
        Open();
        Assert.True(mLobby.Shows("Social/Notice") && !mLobby.Shows("SocialSwitch/NotificationBadge"));
        Sample.FillNotifications();
        mLobby.Click("SocialSwitch/Notification");
        Assert.True(mLobby.Shows("SocialSwitch/NotificationBadge") && mLobby.Shows("NotificationItem") && !mLobby.Shows("Social"));

        mLobby.Click("SocialSwitch/ButtonFold");
        Assert.All(["SocialSwitch", "Social", "SocialAddFriend", "Notification"], window => Assert.Null(GUISystem.Instance.GetLayer(1).Find(window)));
    }

    [Fact]
    public void TheModesCanBeChosenBesideTheFriends()
    {
        Open("Wren");
        mLobby.Click("BattleBar/Mode/Group");
        mLobby.Click(mLobby.Get("BattleBar/ModeMenu").Children[2]);
        Assert.Equal(BattleMode.BM_SURVIVAL_DUO, LocalPlayer.Instance.GetPreferedBattleMode());
    }

    [Fact]
    public void ALongListMakesOnlyTheRowsNearItsView()
    {
        Open([.. Enumerable.Range(0, 100).Select(number => $"Friend{number}")]);
        Assert.Equal(10000, mLobby.Get("Social/Scroll View/Viewport/Content").Height);
        Assert.InRange(Rows.Length, 5, 30);
        Assert.False(GUIEntitySocial.AddFriend("Ida"));
        Assert.Equal("Your friends list is full.", mLobby.Toast);
    }
}
