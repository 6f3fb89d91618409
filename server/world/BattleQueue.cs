namespace Vorrelund.Server;

/// <summary>The matchmaking queue. A party joins it, leaves it and fights together.</summary>
internal static class BattleQueue
{
    /// <summary>
    /// Seconds that pass before a battle opens, even if enough players wait: a client that queues without pause must not keep the servers busy.
    /// </summary>
    private const double ShortestWait = 1;

    [Answers(NetMessage.MSG_PLAYER_JOIN_BATTLE_QUEUE, NetMessage.MSG_PARTY_JOIN_BATTLE_QUEUE)]
    internal static void Join(Visitor visitor, Request request)
    {
        var mode = Choose(visitor, asked: (BattleMode)request.U16());
        var result = Check(visitor, mode);
        if (result == NetErrorCode.ERR_SUCCESSED) Enter(visitor, mode, request.Message);
        else visitor.Send(new ServerPacket(request.Message, result));
    }

    /// <summary>A new player's first battle is the tutorial, unless friends take him along.</summary>
    private static BattleMode Choose(Visitor visitor, BattleMode asked)
    {
        var mischief = visitor.World.Mischief;
        bool learns = visitor.Party == null && mischief.MustLearn(visitor.Player) && BattleModeDataManager.Instance.GetData(asked) != null;
        return mischief.Mode ?? (learns ? BattleMode.BM_TUTORIAL : asked);
    }

    private static void Enter(Visitor visitor, BattleMode mode, NetMessage message)
    {
        var size = BattleModeDataManager.Instance.GetData(mode)!;
        var members = GetMembers(visitor);
        foreach (var member in members) (member.WaitsFor, member.WaitsSince) = (mode, visitor.World.Mischief.Now);
        var answer = new ServerPacket(message, NetErrorCode.ERR_SUCCESSED)
            .U16((int)mode).U16(size.mMinPlayers).U16(size.mMaxPlayers).U32((uint)Waiting(visitor.World, mode).Count());
        foreach (var member in members)
        {
            member.Send(answer);
            Parties.SetStatus(member, PartyMemberStatus.PMS_BATTLE_QUEUE);
            Friends.SendStatus(member);
        }
        SendCount(visitor.World, mode, except: members);
    }

    private static NetErrorCode Check(Visitor visitor, BattleMode mode)
    {
        if (visitor.WaitsFor != null) return NetErrorCode.ERR_ALREADY_IN_BATTLE_QUEUE;
        if (BattleModeDataManager.Instance.GetData(mode) == null) return NetErrorCode.ERR_JOIN_BATTLE_QUEUE_NO_QS;
        if (mode == BattleMode.BM_ZOMBIE && GetMembers(visitor).Any(member => CountZombieBattles(member) >= Defines.BATTLE_ZOMBIE_TIMES_LIMIT_DAILY))
            return NetErrorCode.ERR_JOIN_BATTLE_QUEUE_DAILY_LIMIT;
        if (visitor.Party is not { } party) return NetErrorCode.ERR_SUCCESSED;
        bool fits = party.Leader == visitor && party.Members.Count <= Utility.GetBattleModePartySize(mode);
        bool ready = party.Members.TrueForAll(member => member == visitor || member.PartyStatus == PartyMemberStatus.PMS_READY);
        return fits && ready ? NetErrorCode.ERR_SUCCESSED : NetErrorCode.ERR_FAILED;
    }

    [Answers(NetMessage.MSG_PLAYER_LEAVE_BATTLE_QUEUE, NetMessage.MSG_PARTY_LEAVE_BATTLE_QUEUE)]
    internal static void Leave(Visitor visitor, Request request)
    {
        if (!Leave(visitor)) visitor.Send(new ServerPacket(request.Message, NetErrorCode.ERR_NOT_IN_BATTLE_QUEUE));
    }

    /// <summary>False if the visitor was in no queue.</summary>
    internal static bool Leave(Visitor visitor)
    {
        if (visitor.WaitsFor is not { } mode) return false;
        var message = visitor.Party == null ? NetMessage.MSG_PLAYER_LEAVE_BATTLE_QUEUE : NetMessage.MSG_PARTY_LEAVE_BATTLE_QUEUE;
        foreach (var member in GetMembers(visitor))
        {
            member.WaitsFor = null;
            if (member.Link.Closed) continue;
            member.Send(new ServerPacket(message, NetErrorCode.ERR_SUCCESSED));
            Parties.SetStatus(member, PartyMemberStatus.PMS_UNREADY);
            Friends.SendStatus(member);
        }
        SendCount(visitor.World, mode, except: []);
        return true;
    }

    private static IReadOnlyList<Visitor> GetMembers(Visitor visitor) => visitor.Party?.Members ?? [visitor];

    private static IEnumerable<Visitor> Waiting(WorldServer world, BattleMode mode) => world.Visitors.Where(visitor => visitor.WaitsFor == mode);

    private static void SendCount(WorldServer world, BattleMode mode, IReadOnlyList<Visitor> except)
    {
        Visitor[] waiting = [.. Waiting(world, mode)];
        foreach (var other in waiting.Except(except)) other.Send(new ServerPacket(NetMessage.MSG_PLAYERS_IN_BATTLE_QUEUE).U32((uint)waiting.Length));
    }

    // ---------- into battle

    /// <summary>Nobody waits for long: bots take the places that are left.</summary>
    internal static void Advance(WorldServer world)
    {
        if (world.Mischief.Mode == BattleMode.BM_SURVIVAL_SQUAD) QueueSquads(world);
        foreach (var mode in BattleModeDataManager.Instance.GetDataList().Keys)
        {
            Visitor[] waiting = [.. Waiting(world, mode).OrderBy(visitor => visitor.WaitsSince)];
            if (waiting.Length == 0) continue;
            int size = BattleModeDataManager.Instance.GetData(mode)!.mMaxPlayers;
            double wait = world.Battles.Pace.mQueueTime;
            if (waiting.Length >= size) wait = Math.Min(wait, ShortestWait);
            if (world.Mischief.Now - waiting[0].WaitsSince >= wait)
                WorldServer.Guard("Opening a battle", waiting, () => Begin(world, mode, waiting, size));
        }
    }

    /// <summary>A party of more than two joins the squad queue by itself once all are ready: the game has no button for it.</summary>
    private static void QueueSquads(WorldServer world)
    {
        const BattleMode Squad = BattleMode.BM_SURVIVAL_SQUAD;
        foreach (var visitor in world.Visitors.Where(visitor => visitor is { Party.Members.Count: > 2, Fights: null }))
            if (Check(visitor, Squad) == NetErrorCode.ERR_SUCCESSED) Enter(visitor, Squad, NetMessage.MSG_PARTY_JOIN_BATTLE_QUEUE);
    }

    /// <summary>The zombie battles that the player has fought today.</summary>
    private static uint CountZombieBattles(Visitor visitor)
        => visitor.Player.ZombieTime >= visitor.World.Calendar.Today ? visitor.Player.ZombieBattlesOfDay : 0;

    private static void BookZombieBattle(Visitor visitor)
    {
        var player = visitor.Player;
        player.ZombieBattlesOfDay = CountZombieBattles(visitor) + 1;
        player.ZombieTime = visitor.World.Calendar.Now;
        visitor.Send(new ServerPacket(NetMessage.MSG_BATTLE_ZOMBIE_PARTICIPATE).I64(player.ZombieTime).U32(player.ZombieBattlesOfDay));
        visitor.World.MarkChanged();
    }

    private static void Begin(WorldServer world, BattleMode mode, Visitor[] waiting, int size)
    {
        var parties = new List<IReadOnlyList<Visitor>>();
        foreach (var party in waiting.Select(GetMembers).DistinctBy(party => party[0]))
            if (parties.Sum(other => other.Count) + party.Count <= size) parties.Add(party);

        foreach (var visitor in parties.SelectMany(party => party))
        {
            world.Battles.Leave(visitor.Account);
            Skins.RemoveExpired(visitor);
        }
        var battle = world.Battles.Open(mode, [.. parties.Select(party => party.Select(visitor => visitor.Account).ToArray())],
            (battle, unit) => BattleResults.Settle(world, battle, unit));
        foreach (var (visitor, player) in parties.SelectMany(party => party).Zip(battle.Players))
        {
            (visitor.WaitsFor, visitor.Fights, visitor.Fought) = (null, battle, null);
            if (mode == BattleMode.BM_ZOMBIE) BookZombieBattle(visitor);
            visitor.Send(new ServerPacket(NetMessage.MSG_ASSIGN_BATTLE).Ascii(Listener.Host).U32((uint)world.Battles.Port).U32(player.BattleId));
            Parties.SetStatus(visitor, PartyMemberStatus.PMS_BATTLE);
            Friends.SendStatus(visitor);
        }
        SendCount(world, mode, except: []);
    }

    internal static void ComeBack(Visitor visitor, ServerBattle battle, bool hasFought)
    {
        if (visitor.Fights != battle) return;               // he has left it, and is in the next one
        (visitor.Fights, visitor.Fought) = (null, hasFought ? battle.Rules.mMode : null);
        if (visitor.PartyStatus == PartyMemberStatus.PMS_BATTLE) Parties.SetStatus(visitor, PartyMemberStatus.PMS_UNREADY);
        Friends.SendStatus(visitor);
    }
}
