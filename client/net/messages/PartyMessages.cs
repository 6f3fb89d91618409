namespace Vorrelund;

/// Who goes into battle together, and what players say to each other.
internal static class PartyMessages
{
    private const uint TextDeclined = 10209, TextInviteeInParty = 10207, TextInviteeBusy = 10208, TextPartyFull = 10210, TextKicked = 10211;
    private const uint TextWhisperOffline = 10290;

    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_PARTY_INVITE] = HandlePartyInvite,
        [NetMessage.MSG_PARTY_INVITE_RESP] = HandlePartyInviteResp,
        [NetMessage.MSG_PARTY_REJECT] = HandlePartyReject,
        [NetMessage.MSG_PARTY_ACCEPT_RESP] = HandlePartyAcceptResp,
        [NetMessage.MSG_PARTY_JOIN] = HandlePartyJoin,
        [NetMessage.MSG_PARTY_LEAVE] = HandlePartyLeave,
        [NetMessage.MSG_PARTY_KICK] = HandlePartyKick,
        [NetMessage.MSG_PARTY_MEMBER_STATUS] = HandlePartyMemberStatus,
        [NetMessage.MSG_CHAT] = HandleChat,
    };

    private static Party Party => LocalPlayer.Instance.GetParty();
    private static bool IsLocal(uint guid) => guid == LocalPlayer.Instance.GetDUID().mSub;

    /// A text about a friend.
    private static void Notify(uint text, uint friend)
        => GUIEntitySystemMessage.Notify(Utility.GetText(text, Text.Escape(LocalPlayer.Instance.GetSocial().GetPlayerNameFromCache(friend))));

    // ---------- invitations

    private static void HandlePartyInvite(NetReader br)
    {
        var notification = new NotificationPartyInvite(br.U32(), new SocialStats(br));
        if (LocalPlayer.Instance.GetNotificationManager().AddNotification(notification)) new NotificationArrived(notification).Tell();
    }

    private static void HandlePartyInviteResp(NetReader br)
    {
        var (result, invitee) = ((NetErrorCode)br.U16(), br.U32());
        if (result == NetErrorCode.ERR_PARTY_ALREADY_IN) Notify(TextInviteeInParty, invitee);
        if (result == NetErrorCode.ERR_PARTY_BUSY) Notify(TextInviteeBusy, invitee);
    }

    // ---------- coming

    private static void HandlePartyReject(NetReader br) => Notify(TextDeclined, br.U32());

    private static void HandlePartyAcceptResp(NetReader br)
    {
        var result = (NetErrorCode)br.U16();
        if (result == NetErrorCode.ERR_PARTY_FULL) GUIEntitySystemMessage.Notify(Utility.GetText(TextPartyFull));
        if (result == NetErrorCode.ERR_SUCCESSED) ReadParty(br);
    }

    /// Who was alone hears of the whole party.
    private static void HandlePartyJoin(NetReader br)
    {
        if (Party.IsEmpty())
        {
            ReadParty(br);
            return;
        }
        Party.AddMember(new PartyMember(br));
        new PartyChanged(Rebuild: true).Tell();
    }

    private static void ReadParty(NetReader br)
    {
        var members = br.Many(br.U16(), br => new PartyMember(br));
        uint leader = br.U32();
        Party.Clear();
        foreach (var member in members) Party.AddMember(member);
        Party.SetLeader(leader);
        if (LocalPlayer.Instance.GetPreferedBattleMode() is not (BattleMode.BM_SURVIVAL_DUO or BattleMode.BM_DEATHMATCH or BattleMode.BM_ZOMBIE
            or BattleMode.BM_SURVIVAL_SQUAD)) LocalPlayer.Instance.SetPreferedBattleMode(Defines.PartyPreferedBattleMode);
        new PartyChanged(Rebuild: true).Tell();
        new PreferedBattleModeChanged().Tell();
    }

    // ---------- going

    private static void HandlePartyLeave(NetReader br)
    {
        uint guid = br.U32();
        if (!IsLocal(guid) && br.Flag()) Party.SetLeader(br.U32());
        Remove(guid);
    }

    private static void HandlePartyKick(NetReader br)
    {
        uint guid = br.U32();
        Remove(guid);
        if (IsLocal(guid)) GUIEntitySystemMessage.Notify(Utility.GetText(TextKicked));
    }

    /// A party of one is dissolved.
    private static void Remove(uint guid)
    {
        Party.RemoveMember(guid);
        if (IsLocal(guid) || Party.GetSize() < 2) Party.Clear();
        new PartyChanged(Rebuild: true).Tell();
    }

    // ---------- talking

    private static void HandlePartyMemberStatus(NetReader br)
    {
        var (member, status) = (Party.GetMember(br.U32()), (PartyMemberStatus)br.U16());
        member?.mStatus = status;
        new PartyChanged(Rebuild: false).Tell();
    }

    private static void HandleChat(NetReader br)
    {
        var chats = LocalPlayer.Instance.GetChatCache();
        var result = chats.CacheChat(br);
        if (result == NetErrorCode.ERR_SUCCESSED) new ChatArrived(chats.GetLastChat()!).Tell();
        else new ChatRefused(Utility.GetText(result == NetErrorCode.ERR_PLAYER_OFFLINE ? TextWhisperOffline : TextDefines.TEXT_ERROR_UNKNOWN)).Tell();
    }
}
