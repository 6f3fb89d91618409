/*
 * Stages windows about other people: friends, chat, mail, leaderboard and player cards. OpenWindow
 * brings up the window, and Play clicks on to a menu or tab inside it. Exhibits derived from
 * CompanyExhibit find invented friends and ranks on the servers, while the chat is fed by hand and
 * the mail has a Prepare of its own. Where content arrives later, Play yields 0 until the awaited
 * node is there.
 */
using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>
/// Zip ends with the shorter side, so at most three friends get a made-up status and the rest keep
/// theirs. Each is read from six bytes, the fifth of which is the status, and is set before the
/// window is added.
/// </summary>
public class FriendsExhibit : CompanyExhibit
{
    protected override void OpenWindow()
    {
        // Only the player himself is logged in here.
        foreach (var (friend, status) in LocalPlayer.Instance.GetSocial().GetFriends().Zip(new byte[] { 1, 3, 2 }))
            friend.mStatus = new SocialStatus(new NetReader([0, 0, 0, 0, status, 0]));
        GUISystem.Instance.AddEntity<GUIEntitySocialSwitch>();
    }
}

public class FriendsMenuExhibit : FriendsExhibit
{
    protected override IEnumerable<float> Play() => Click("Social", "Scroll View/Viewport/Content/SocialItem/Button");
}

public class FriendsAddExhibit : FriendsExhibit
{
    protected override IEnumerable<float> Play() => Click("Social", "ButtonAddFriend");
}

/// <summary>What a new player finds, with the chat open.</summary>
public class FriendsEmptyExhibit : OnlineExhibit
{
    protected override void OpenWindow()
    {
        GUISystem.Instance.AddEntity<GUIEntitySocialSwitch>();
        Input.Click(Scene.Canvas.Search("MiniPanel")!);
    }
}

/// <summary>
/// Runs without servers: the lines go straight to the chat entity's handlers.
/// </summary>
public class ChatExhibit : LobbyExhibit
{
    protected override void OpenWindow()
    {
        var wren = Chatter(2);
        var fox = Chatter(4);
        var me = Chatter(Sample.Me);
        var chat = GUISystem.Instance.AddEntity<GUIEntityChat>();
        // Five lines, said three times, make fifteen.
        for (int i = 0; i < 3; i++)
        {
            Say(wren, "Bridge first, then the old mill?");
            Say(me, "The mill is always crowded. I would rather land at the quarry, take what the sheds hold and come down the river.");
            Say(wren, "好的，河边见！");
            Say(fox, "Do you have a place left?", me);
            Say(me, "One. Come along!", fox);
        }
        chat.HandleSystemMessage(Utility.GetText(TextDefines.TEXT_PLAYER_OFFLINE));
        chat.Whisper(fox);

        // The guid must belong to a member of the sample party, whose stats the chatter takes
        // over.
        static ChatCache.Chatter Chatter(uint guid) => new(guid, LocalPlayer.Instance.GetParty().GetMember(guid)!.mStats);
        // With a receiver the line is a whisper, without one it goes to the party.
        void Say(ChatCache.Chatter sender, string words, ChatCache.Chatter? receiver = null)
            => chat.HandleChat(new(DateTime.Now, receiver == null ? ChatChannel.CC_PARTY : ChatChannel.CC_WHISPER, sender, words, receiver));
    }
}

public class MailExhibit : OnlineExhibit
{
    private protected override void Prepare(Account account, WorldServer world)
    {
        foreach (var letter in LetterDataManager.Instance.GetDataList().Values.Skip(1)) world.Post(letter);
        // Moves the mails back by 50, 3 and 0 hours and 12 minutes more, in seconds: 3 hours
        // become 10800 + 720 = 11520. Zip stops after three, so further mails keep their time.
        foreach (var (mail, hours) in account.Player!.Mails.Zip([50, 3, 0])) mail.Sent -= hours * 3600 + 720;
    }

    protected override void OpenWindow() => GUISystem.Instance.GetEntity<GUIEntitySystemBar>()!.SetTab(GUIEntitySystemBar.Tab.Mail, false);
}

public class MailEmptyExhibit : MailExhibit
{
    /// <summary>
    /// Posts no letters and removes those the account already has.
    /// </summary>
    private protected override void Prepare(Account account, WorldServer world) => account.Player!.Mails.Clear();
}

/// <summary>Yesterday's ranks, with a reward to collect.</summary>
public class LeaderboardExhibit : CompanyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.GetEntity<GUIEntitySystemBar>()!.SetTab(GUIEntitySystemBar.Tab.Leaderboard, false);

    /// <summary>
    /// Waits for a first row of the list before it looks for the reward, then touches the middle of
    /// its bounds.
    /// </summary>
    protected override IEnumerable<float> Play()
    {
        while (Scene.Canvas.Search("LeaderboardItem") == null) yield return 0;
        var reward = Scene.Canvas.Search("Leaderboard")!.Get("Bottom/Prev/Money_0").Bounds.Center;
        Input.Touch(new Vector2(reward.X, reward.Y));
    }
}

public class LeaderboardMenuExhibit : LeaderboardExhibit
{
    /// <summary>
    /// The order counts: the group's tab comes first, then the tab within it, and last the button
    /// on a row of the list.
    /// </summary>
    protected override IEnumerable<float> Play()
        => Click("Leaderboard", "Tabs/Tab_2").Concat(Click("Leaderboard", "Tab_Group_2/Tab_2_0"))
            .Concat(Click("Leaderboard", "List/Scroll View/Viewport/Content/LeaderboardItem/Button"));
}

public class LeaderboardWealthExhibit : LeaderboardExhibit
{
    protected override IEnumerable<float> Play() => Click("Leaderboard", "Tabs/Tab_0");
}

public class LeaderboardEmptyExhibit : LeaderboardExhibit
{
    /// <summary>
    /// Without the base's Prepare no figures, friends or ranks are invented.
    /// </summary>
    private protected override void Prepare(Account account, WorldServer world) { }

    /// <summary>
    /// Waits for the notice and not for a row, as the base does: on an empty list that wait would
    /// not end.
    /// </summary>
    protected override IEnumerable<float> Play()
    {
        while (!Scene.Canvas.Search("Leaderboard")!.Get("List/Notice").Active) yield return 0;
    }
}

public class PlayerInfoExhibit : CompanyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.GetEntity<GUIEntitySystemBar>()!.HandlePlayerInfoClicked();
}

/// <summary>The battles on another player's card.</summary>
public class PlayerInfoBattlesExhibit : CompanyExhibit
{
    /// <summary>
    /// Needs at least one friend, whom CompanyExhibit's Prepare provides; First throws on an empty
    /// list.
    /// </summary>
    protected override void OpenWindow() => GUIEntitySocial.RequestPlayerStats(LocalPlayer.Instance.GetSocial().GetFriends().First().mGUID);
    protected override IEnumerable<float> Play() => Click("PlayerInfo", "Panel/TabGroup/TabBattleStats");
}

public class LadderExhibit : PlayerInfoExhibit
{
    protected override IEnumerable<float> Play() => Click("PlayerInfo", "Panel/PanelProfile/LadderGroup/ButtonInfo");
}

public class PlayerStatsExhibit : CompanyExhibit
{
    protected override void OpenWindow()
    {
        var player = LocalPlayer.Instance;
        // Built from the local player, whereas PlayerInfoBattlesExhibit requests the stats of a
        // friend. The skins are then looked up for the character named in these stats.
        var stats = LocalPlayer.Instance.MakePlayerStats();
        GUISystem.Instance.AddEntity<GUIEntityPlayerStats>().SetStats(player.GetDUID().mSub, stats, player.GetSkinKindsApplying(stats.mCharacter));
    }
}

public class PlayerStatsNameplatesExhibit : PlayerStatsExhibit
{
    protected override IEnumerable<float> Play()
    {
        // An iterator cannot return another sequence whole, so the waits of Click are passed on
        // one by one. The nameplate is selected only after an item of the list exists.
        foreach (float wait in Click("PlayerStats", "Panel/PanelStats/ButtonNameplate")) yield return wait;
        while (Scene.Canvas.Search("NameplateItem") == null) yield return 0;
        GUISystem.Instance.GetEntity<GUIEntityPlayerStats>()!.SelectNameplate(Nameplate.NP_WEALTH_RANK_100);
        yield return 0.5f;
    }
}
