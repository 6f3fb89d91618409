namespace Vorrelund;

/// <summary>Parties, which go into battle together, and the chat.</summary>
internal static class PartyMessages
{
    private const uint TextDeclined = 10209, TextInviteeInParty = 10207, TextInviteeBusy = 10208, TextPartyFull = 10210, TextKicked = 10211;
    private const uint TextInvited = 19360, TextOwnInvitation = 19361, TextYourPartyFull = 10231, TextPartyBusy = 19362, TextInParty = 10233;
    private const uint TextInvitationClosed = 19363, TextJoined = 19364, TextLeft = 19365, TextOtherKicked = 19366, TextWhisperOffline = 10290;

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

    private static void Notify(uint text) => GUIEntitySystemMessage.Notify(Utility.GetText(text));

    /// <summary>A text about another player: a friend, or a stranger whom the player knows from the chat.</summary>
    private static void Notify(uint text, uint player)
    {
        var friend = LocalPlayer.Instance.GetSocial().GetPlayerNameFromCache(player);
        var name = friend != "" ? friend : LocalPlayer.Instance.GetChatCache().FindName(player);
        GUIEntitySystemMessage.Notify(Utility.GetText(text, Text.Escape(name)));
    }

    /// <summary>Reports who came or went, also during a battle.</summary>
    private static void Report(uint text, PartyMember member)
        => GUIEntitySystemMessage.Report(Utility.GetText(text, Text.Escape(member.mStats.mName)));

    // ---------- invitations

    private static void HandlePartyInvite(NetReader br)
    {
        var notifications = LocalPlayer.Instance.GetNotificationManager();
        var invitation = new NotificationPartyInvite(br.U32(), new SocialStats(br));
        bool isFirst = notifications.AddNotification(invitation);
        notifications.Announce(isFirst ? invitation : notifications.GetPartyInviteNotification(invitation.mPlayerID)!);
    }

    private static void HandlePartyInviteResp(NetReader br)
    {
        var result = (NetErrorCode)br.U16();
        uint invitee = br.U32();
        switch (result)
        {
            case NetErrorCode.ERR_SUCCESSED: Notify(TextInvited); break;
            case NetErrorCode.ERR_PARTY_ALREADY_IN: Notify(TextInviteeInParty, invitee); break;
            case NetErrorCode.ERR_PARTY_BUSY: Notify(TextInviteeBusy, invitee); break;
            case NetErrorCode.ERR_PARTY_FULL: Notify(TextYourPartyFull); break;
            case NetErrorCode.ERR_PLAYER_OFFLINE: Notify(TextDefines.TEXT_PLAYER_OFFLINE); break;
            case NetErrorCode.ERR_PLAYER_OWN: Notify(TextOwnInvitation); break;
        }
    }

    // ---------- joining

    private static void HandlePartyReject(NetReader br) => Notify(TextDeclined, br.U32());

    private static void HandlePartyAcceptResp(NetReader br)
    {
        switch ((NetErrorCode)br.U16())
        {
            case NetErrorCode.ERR_SUCCESSED: ReadParty(br); break;
            case NetErrorCode.ERR_PARTY_FULL: Notify(TextPartyFull); break;
            case NetErrorCode.ERR_PARTY_BUSY: Notify(TextPartyBusy); break;
            case NetErrorCode.ERR_PARTY_ALREADY_IN: Notify(TextInParty); break;
            case NetErrorCode.ERR_PLAYER_OFFLINE: Notify(TextDefines.TEXT_PLAYER_OFFLINE); break;
            default: Notify(TextInvitationClosed); break;
        }
    }

    /// <summary>
    /// A player who was alone gets the whole party, others get the new member. A member who is there already has only changed looks.
    /// </summary>
    private static void HandlePartyJoin(NetReader br)
    {
        if (Party.IsEmpty())
        {
            ReadParty(br);
            foreach (var other in Party.GetMembers().Where(other => !IsLocal(other.mGUID))) Report(TextJoined, other);
            return;
        }
        var member = new PartyMember(br);
        bool isNew = Party.GetMember(member.mGUID) == null;
        Party.AddMember(member);
        new PartyChanged(Rebuild: true).Raise();
        if (!isNew) return;
        new PartyGathered().Raise();
        Report(TextJoined, member);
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
        new PartyChanged(Rebuild: true).Raise();
        new PreferedBattleModeChanged().Raise();
        new PartyGathered().Raise();
    }

    // ---------- leaving

    private static void HandlePartyLeave(NetReader br)
    {
        uint guid = br.U32();
        if (!IsLocal(guid) && br.Flag()) Party.SetLeader(br.U32());
        Remove(guid, TextLeft);
    }

    private static void HandlePartyKick(NetReader br)
    {
        uint guid = br.U32();
        Remove(guid, TextOtherKicked);
        if (IsLocal(guid)) Notify(TextKicked);
    }

    /// <summary>The text tells the others why the member is gone. A party of one is dissolved.</summary>
    private static void Remove(uint guid, uint text)
    {
        if (!IsLocal(guid) && Party.GetMember(guid) is { } member) Report(text, member);
        Party.RemoveMember(guid);
        if (IsLocal(guid) || Party.GetSize() < 2) Party.Clear();
        new PartyChanged(Rebuild: true).Raise();
    }

    // ---------- status and chat

    private static void HandlePartyMemberStatus(NetReader br)
    {
        var member = Party.GetMember(br.U32());
        var status = (PartyMemberStatus)br.U16();
        member?.mStatus = status;
        new PartyChanged(Rebuild: false).Raise();
    }

    private static void HandleChat(NetReader br)
    {
        var chats = LocalPlayer.Instance.GetChatCache();
        var result = chats.CacheChat(br);
        if (result == NetErrorCode.ERR_SUCCESSED) new ChatArrived(chats.GetLastChat()!).Raise();
        else new ChatRefused(
            Utility.GetText(result == NetErrorCode.ERR_PLAYER_OFFLINE ? TextWhisperOffline : TextDefines.TEXT_ERROR_UNKNOWN)).Raise();
    }
}
