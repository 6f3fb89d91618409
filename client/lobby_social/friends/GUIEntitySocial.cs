namespace Vorrelund;

/// <summary>The player's friends. Its static requests serve all windows that show other players.</summary>
public class GUIEntitySocial : GUIEntity
{
    private const float Left = 6, RowPitch = 100, Gap = 8;

    private const uint TextCount = 10235, TextPartyFull = 10231, TextInParty = 10232;
    private const uint TextFriendsFull = 10230, TextOwnName = 10229, TextIsFriend = 10228, TextApplied = 10203;

    /// <summary>The texts by SocialStatusType.</summary>
    private static readonly uint[] sStatusTexts = [19302, 19303, 10214, 10215];
    private static readonly Color sOfflineIcons = new(128, 128, 128);

    private Rows<FriendInfo> mRows = null!;
    private Node? mWindowAddFriend;
    private TextField mAddFriendEditor = null!;
    private uint mMenuFriend = Defines.INVALID_ID;

    private static Social Social => LocalPlayer.Instance.GetSocial();

    public override void Initialise()
    {
        Open("Social");
        AddButton("ButtonClose/Button", HandleButtonCloseClicked);
        AddButton("ButtonAddFriend", () => ShowWindowAddFriend(true));
        mRows = new(mWindow.Get("Scroll View/Viewport/Content"), "SocialItem", FillRow) { Start = new(Left, 0), Step = new(0, RowPitch), Gap = Gap };

        mWindowAddFriend = Utility.OpenWindow("SocialAddFriend");
        mAddFriendEditor = mWindowAddFriend.Get<TextField>("Panel/InputField");
        mAddFriendEditor.Limit = Defines.MAX_PLAYER_NAME_WSTR;
        mAddFriendEditor.Submitted += _ => HandleAddFriendConfirmed();
        mWindowAddFriend.AddButton("Panel/ButtonOK", HandleAddFriendConfirmed);
        mWindowAddFriend.AddButton("Panel/ButtonCancel", () => ShowWindowAddFriend(false));

        ShowWindowAddFriend(false);
        Refresh(rebuild: true);
    }

    public override void Destroy()
    {
        base.Destroy();
        mWindowAddFriend?.Destroy();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is FriendsChanged friends) Refresh(friends.Rebuild);
    }

    public void Show(bool show) => mWindow.Active = show;

    private static void HandleButtonCloseClicked() => GUISystem.Instance.RemoveEntity<GUIEntitySocialSwitch>();

    // ---------- requests

    public static void RequestPlayerStats(uint playerID) => Send(new NetPacket(NetMessage.MSG_PLAYER_STATS).Push(playerID));

    /// <summary>False if a toast has said why not.</summary>
    public static bool PartyInvite(uint invite)
    {
        var party = LocalPlayer.Instance.GetParty();
        if (party.GetSize() >= Defines.MAX_PARTY_SIZE) return Refuse(TextPartyFull);
        if (party.GetMember(invite) != null) return Refuse(TextInParty);
        if (GUIEntityBattleQueue.IsOpen) return Refuse(TextDefines.TEXT_LEAVE_QUEUE_FIRST);
        Send(new NetPacket(NetMessage.MSG_PARTY_INVITE).Push(invite));
        return true;
    }

    /// <summary>False if a toast has said why not.</summary>
    public static bool AddFriend(string name)
    {
        if (Social.GetNumFriends() >= Defines.MAX_FRIEND_PER_PLAYER) return Refuse(TextFriendsFull);
        if (name.Equals(LocalPlayer.Instance.GetPlayerInfo().mName, StringComparison.OrdinalIgnoreCase)) return Refuse(TextOwnName);
        if (Social.IsFriend(name)) return Refuse(TextIsFriend);
        if (Social.IsFriendApplied(name)) return Refuse(TextApplied);
        Send(new NetPacket(NetMessage.MSG_FRIEND_APPLY).Push(name));
        return true;
    }

    private static bool Refuse(uint reason)
    {
        GUIEntitySystemMessage.Notify(Utility.GetText(reason));
        return false;
    }

    // ---------- the list

    /// <summary>Refreshes the list. Without a rebuild, only the friends' states are shown anew.</summary>
    public void Refresh(bool rebuild)
    {
        if (!Social.IsFriend(mMenuFriend)) mMenuFriend = Defines.INVALID_ID;
        if (rebuild) mRows.Show(Social.GetFriends());
        else foreach (var (row, friend) in mRows.Shown) ShowStatus(row, friend);
        SetText("Count", Utility.GetText(TextCount, Social.GetNumFriendsOnline(), Social.GetNumFriends()));
        mWindow.Get("Notice").Active = Social.GetNumFriends() == 0;
    }

    private void FillRow(Node row, FriendInfo friend)
    {
        var name = new PlayerName();
        name.Setup(row.Get<Text>("Name"));
        name.SetData(friend.mStats);
        ShowStatus(row, friend);
        row.Get("Button").Clicked += _ => ShowMenu(friend.mGUID);
        if (friend.mGUID != mMenuFriend) return;

        var menu = row.Get("SocialMenu");
        PlayerMenu.Show(menu, () => ShowMenu(Defines.INVALID_ID), PlayerMenu.Stats(friend.mGUID), PlayerMenu.Invite(() => Invite(friend)),
            PlayerMenu.Whisper(() => Whisper(friend)), PlayerMenu.Remove(() => Send(new NetPacket(NetMessage.MSG_FRIEND_REMOVE).Push(friend.mGUID))));
        row.Get("Chosen").Active = true;
        row.Height += menu.Height + 2 * Gap;
    }

    private static void ShowStatus(Node row, FriendInfo friend)
    {
        var status = friend.mStatus.mStatus;
        bool offline = status == SocialStatusType.SST_OFFLINE;
        row.Get<Text>("Name").Color = row.Get<Image>("Icon").Color = Utility.GetSocialStatusColor(status);
        foreach (var membership in row.Get("Name").All<Image>()) membership.Color = offline ? sOfflineIcons : Color.White;
        row.Get("Online").Active = !offline;
        row.SetText("Status", (int)status < sStatusTexts.Length ? Utility.GetText(sStatusTexts[(int)status]) : "");
    }

    /// <summary>Opens the menu under this friend's row, and scrolls both into view. INVALID_ID hides the menu.</summary>
    private void ShowMenu(uint friend)
    {
        mMenuFriend = friend;
        Refresh(rebuild: true);
        mRows.Reveal(shown => shown.mGUID == friend);
    }

    private static void Invite(FriendInfo friend)
    {
        if (friend.mStatus.mStatus == SocialStatusType.SST_OFFLINE) Refuse(TextDefines.TEXT_PLAYER_OFFLINE);
        else PartyInvite(friend.mGUID);
    }

    private static void Whisper(FriendInfo friend)
    {
        GUISystem.Instance.GetEntity<GUIEntityChat>()?.Whisper(new ChatCache.Chatter(friend.mGUID, friend.mStats));
        HandleButtonCloseClicked();
    }

    // ---------- asking for a name

    public void ShowWindowAddFriend(bool visible)
    {
        mWindowAddFriend!.Active = visible;
        if (!visible) return;
        mWindowAddFriend.ToFront();
        (mAddFriendEditor.Content, mAddFriendEditor.Focused) = ("", true);
    }

    /// <summary>A refused name stays, to be corrected.</summary>
    private void HandleAddFriendConfirmed()
    {
        var name = mAddFriendEditor.Content.Trim();
        if (name != "" && AddFriend(name)) ShowWindowAddFriend(false);
        else mAddFriendEditor.Focused = true;
    }
}
