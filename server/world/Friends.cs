namespace Vorrelund.Server;

internal static class Friends
{
    internal static void SendAll(Visitor visitor)
    {
        visitor.Send(new ServerPacket(NetMessage.MSG_FRIENDS_GET)
            .List(Players(visitor.World, visitor.Player.Friends), (packet, friend) => WriteFriend(packet, friend, visitor.World)));
        visitor.Send(ServerPacket.InParts(NetMessage.MSG_FRIEND_APPLIES_GET, Players(visitor.World, visitor.Player.FriendApplies), WriteApply));
    }

    /// <summary>Online friends are told when a player logs in, logs out or queues for a battle.</summary>
    internal static void SendStatus(Visitor visitor)
    {
        foreach (uint friend in visitor.Account.Player?.Friends ?? [])
            visitor.World.Find(friend)?.Send(new ServerPacket(NetMessage.MSG_CONTACT_STATUS)
                .U32(visitor.Account.Id).U16((int)GetStatus(visitor.World, visitor.Account.Id)));
    }

    // ---------- becoming friends

    [Answers(NetMessage.MSG_FRIEND_APPLY)]
    internal static void Apply(Visitor visitor, Request request)
    {
        var world = visitor.World;
        string name = request.Text();
        var other = world.Accounts.FindPlayer(name) ?? (BotAccounts.FindByName(name) is { } bot ? BotAccounts.Get(world, bot) : null);
        var result = Check(visitor, other);
        var answer = new ServerPacket(NetMessage.MSG_FRIEND_APPLIED, result);
        if (result == NetErrorCode.ERR_SUCCESSED)
        {
            answer.U32(other!.Id).Text(other.Player!.Name);
            if (!other.Player.FriendApplies.Contains(visitor.Account.Id)) other.Player.FriendApplies.Add(visitor.Account.Id);
            world.Find(other.Id)?.Send(ServerPacket.Of(request.Message, visitor.Account, WriteApply));
        }
        visitor.Send(answer);
        if (result == NetErrorCode.ERR_SUCCESSED && other!.IsBot) Approve(world, other, visitor.Account.Id);
    }

    private static NetErrorCode Check(Visitor visitor, Account? other)
    {
        if (other == null) return NetErrorCode.ERR_PLAYER_NOT_EXIST;
        if (other == visitor.Account) return NetErrorCode.ERR_PLAYER_OWN;
        if (visitor.Player.Friends.Contains(other.Id)) return NetErrorCode.ERR_FRIEND_HAS_EXIST;
        return IsFull(visitor.Player) ? NetErrorCode.ERR_FRIEND_FRIEND_FULL : NetErrorCode.ERR_SUCCESSED;
    }

    [Answers(NetMessage.MSG_FRIEND_APPLY_APPROVE)]
    internal static void Approve(Visitor visitor, Request request) => Approve(visitor.World, visitor.Account, request.U32());

    private static void Approve(WorldServer world, Account asked, uint applicantId)
    {
        const NetMessage message = NetMessage.MSG_FRIEND_APPLY_APPROVE;
        if (!asked.Player!.FriendApplies.Remove(applicantId) || world.Accounts.Find(applicantId) is not { Player: not null } applicant)
        {
            world.Find(asked.Id)?.Send(new ServerPacket(message, NetErrorCode.ERR_FAILED));
            return;
        }
        bool full = IsFull(asked.Player) || IsFull(applicant.Player);
        Answer(asked, applicant);
        Answer(applicant, asked);

        void Answer(Account one, Account other)
        {
            if (full)
            {
                world.Find(one.Id)?.Send(new ServerPacket(message, NetErrorCode.ERR_FRIEND_FRIEND_FULL).U32(other.Id));
                return;
            }
            one.Player!.FriendApplies.Remove(other.Id);        // both may have asked
            one.Player.Friends.Add(other.Id);
            var answer = new ServerPacket(message, NetErrorCode.ERR_SUCCESSED);
            WriteFriend(answer, other, world);
            world.Find(one.Id)?.Send(answer);
        }
    }

    [Answers(NetMessage.MSG_FRIEND_APPLY_REJECT)]
    internal static void Reject(Visitor visitor, Request request)
    {
        uint id = request.U32();
        if (!visitor.Player.FriendApplies.Remove(id)) return;
        visitor.World.Find(id)?.Send(new ServerPacket(request.Message).U32(visitor.Account.Id));
        visitor.Send(new ServerPacket(NetMessage.MSG_FRIEND_APPLY_REJECTED).U32(id));
    }

    [Answers(NetMessage.MSG_FRIEND_REMOVE)]
    internal static void Remove(Visitor visitor, Request request)
    {
        uint id = request.U32();
        if (!visitor.Player.Friends.Remove(id)) return;
        visitor.World.Accounts.Find(id)?.Player?.Friends.Remove(visitor.Account.Id);
        visitor.World.Find(id)?.Send(new ServerPacket(request.Message).U32(visitor.Account.Id));
        visitor.Send(new ServerPacket(request.Message).U32(id));
    }

    private static bool IsFull(PlayerRecord player) => player.Friends.Count >= Defines.MAX_FRIEND_PER_PLAYER;

    // ---------- how they are written

    private static void WriteFriend(ServerPacket packet, Account friend, WorldServer world)
    {
        packet.U32(friend.Id);
        WriteCard(packet, friend);
        packet.U16((int)GetStatus(world, friend.Id));
    }

    private static void WriteApply(ServerPacket packet, Account other) => packet.U32(other.Id).Text(other.Player!.Name, Defines.MAX_PLAYER_NAME_WSTR);

    /// <summary>Writes what every list shows of a player.</summary>
    internal static void WriteCard(ServerPacket packet, Account account)
    {
        packet.Text(account.Player!.Name, Defines.MAX_PLAYER_NAME_WSTR);
        account.Blue.Write(packet);
        account.Yellow.Write(packet);
    }

    private static SocialStatusType GetStatus(WorldServer world, uint id) => world.Find(id) switch
    {
        null => SocialStatusType.SST_OFFLINE,
        { WaitsFor: not null } => SocialStatusType.SST_BATTLE_QUEUE,
        { Fights: not null } => SocialStatusType.SST_BATTLE,
        _ => SocialStatusType.SST_ONLINE,
    };

    private static List<Account> Players(WorldServer world, List<uint> ids)
        => [.. ids.Select(world.Accounts.Find).OfType<Account>().Where(account => account.Player != null)];
}
