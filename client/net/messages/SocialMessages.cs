namespace Vorrelund;

/// <summary>Friends and friend requests.</summary>
internal static class SocialMessages
{
    private const uint TextNoSuchPlayer = 10204, TextRequestSent = 10203, TextNewFriend = 10205, TextFriendsFull = 10206;

    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_CONTACT_STATUS] = HandleContactStatus,
        [NetMessage.MSG_FRIENDS_GET] = HandleGetFriends,
        [NetMessage.MSG_FRIEND_REMOVE] = HandleFriendRemove,
        [NetMessage.MSG_FRIEND_APPLIES_GET] = HandleGetFriendApplies,
        [NetMessage.MSG_FRIEND_APPLY] = HandleFriendApply,
        [NetMessage.MSG_FRIEND_APPLIED] = HandleFriendApplied,
        [NetMessage.MSG_FRIEND_APPLY_APPROVE] = HandleFriendApplyApprove,
        [NetMessage.MSG_FRIEND_APPLY_REJECT] = HandleFriendApplyReject,
        [NetMessage.MSG_FRIEND_APPLY_REJECTED] = HandleFriendApplyRejected,
    };

    private static Social Social => LocalPlayer.Instance.GetSocial();
    private static NotificationManager Notifications => LocalPlayer.Instance.GetNotificationManager();

    private static void HandleFriendApplyReject(NetReader br) => Social.RemoveFriendApplied(br.U32());
    private static void HandleFriendApplyRejected(NetReader br) => Social.RemoveFriendApply(br.U32());

    private static void HandleContactStatus(NetReader br)
    {
        var friend = Social.GetFriend(br.U32());
        var status = new SocialStatus(br);
        friend?.mStatus = status;
        new FriendsChanged(Rebuild: false).Raise();
    }

    private static void HandleGetFriends(NetReader br)
    {
        var friends = br.Many(br.U32(), br => new FriendInfo(br));
        Social.ClearFriends();
        foreach (var friend in friends) Social.AddFriend(friend);
        new FriendsChanged(Rebuild: true).Raise();
    }

    private static void HandleFriendRemove(NetReader br)
    {
        Social.RemoveFriend(br.U32());
        new FriendsChanged(Rebuild: true).Raise();
    }

    private static void HandleGetFriendApplies(NetReader br)
    {
        if (!br.List(br => new FriendApply(br), Social.ClearFriendApplies, Social.AddFriendApply)) return;
        foreach (var apply in Social.GetFriendApplies()) Notifications.AddNotification(new NotificationFriendApply(apply.mGUID, apply.mName));
    }

    private static void HandleFriendApply(NetReader br)
    {
        var apply = new FriendApply(br);
        Social.AddFriendApply(apply);
        if (Notifications.GetFriendApplyNotification(apply.mGUID) != null) return;
        var notification = new NotificationFriendApply(apply.mGUID, apply.mName);
        Notifications.AddNotification(notification);
        Notifications.Announce(notification);
    }

    private static void HandleFriendApplied(NetReader br)
    {
        var result = (NetErrorCode)br.U16();
        if (result == NetErrorCode.ERR_PLAYER_NOT_EXIST) GUIEntitySystemMessage.Notify(Utility.GetText(TextNoSuchPlayer));
        if (result != NetErrorCode.ERR_SUCCESSED) return;
        uint guid = br.U32();
        var name = br.Text();
        Social.AddFriendApplied(guid, name);
        GUIEntitySystemMessage.Notify(Utility.GetText(TextRequestSent));
    }

    /// <summary>Ends the request, whichever of the two players sent it, and whether or not they are friends now.</summary>
    private static void HandleFriendApplyApprove(NetReader br)
    {
        uint guid = Defines.INVALID_ID;
        switch ((NetErrorCode)br.U16())
        {
            case NetErrorCode.ERR_SUCCESSED:
                var friend = new FriendInfo(br);
                guid = friend.mGUID;
                Social.AddFriend(friend);
                new FriendsChanged(Rebuild: true).Raise();
                GUIEntitySystemMessage.Notify(Utility.GetText(TextNewFriend, Text.Escape(friend.mStats.mName)));
                break;
            case NetErrorCode.ERR_FRIEND_FRIEND_FULL:
                guid = br.U32();
                GUIEntitySystemMessage.Notify(Utility.GetText(TextFriendsFull));
                break;
        }
        Social.RemoveFriendApplied(guid);
        Social.RemoveFriendApply(guid);
        if (Notifications.GetFriendApplyNotification(guid) is { } notification) Notifications.RemoveNotification(notification);
    }
}
