namespace Vorrelund.Server;

/// Who waits for others to fight with.
internal static class BattleQueue
{
    [Answers(NetMessage.MSG_PLAYER_JOIN_BATTLE_QUEUE)]
    internal static void Join(Visitor visitor, Request request)
    {
        var mode = (BattleMode)request.U16();
        var result = Check(visitor, mode);
        var answer = new Frame(request.Message, result);
        if (result == NetErrorCode.ERR_SUCCESSED)
        {
            var size = BattleModeDataManager.Instance.GetData(mode)!;
            visitor.WaitsFor = mode;
            answer.U16((int)mode).U16(size.mMinPlayers).U16(size.mMaxPlayers).U32(Count(visitor.World, mode));
            Tell(visitor.World, mode, except: visitor);
            Friends.TellStatus(visitor);
        }
        visitor.Send(answer);
    }

    private static NetErrorCode Check(Visitor visitor, BattleMode mode)
    {
        if (visitor.WaitsFor != null) return NetErrorCode.ERR_ALREADY_IN_BATTLE_QUEUE;
        if (BattleModeDataManager.Instance.GetData(mode) == null) return NetErrorCode.ERR_JOIN_BATTLE_QUEUE_NO_QS;
        uint today = visitor.Player.ZombieTime >= visitor.World.Calendar.Today ? visitor.Player.ZombieBattlesOfDay : 0;
        return mode == BattleMode.BM_ZOMBIE && today >= Defines.BATTLE_ZOMBIE_TIMES_LIMIT_DAILY
            ? NetErrorCode.ERR_JOIN_BATTLE_QUEUE_DAILY_LIMIT : NetErrorCode.ERR_SUCCESSED;
    }

    [Answers(NetMessage.MSG_PLAYER_LEAVE_BATTLE_QUEUE)]
    internal static void Leave(Visitor visitor, Request request)
    {
        bool waited = Leave(visitor);
        if (waited) Friends.TellStatus(visitor);
        visitor.Send(new Frame(request.Message, waited ? NetErrorCode.ERR_SUCCESSED : NetErrorCode.ERR_NOT_IN_BATTLE_QUEUE));
    }

    /// False if they did not wait.
    internal static bool Leave(Visitor visitor)
    {
        if (visitor.WaitsFor is not { } mode) return false;
        visitor.WaitsFor = null;
        Tell(visitor.World, mode, except: visitor);
        return true;
    }

    private static void Tell(WorldServer world, BattleMode mode, Visitor except)
    {
        foreach (var other in Waiting(world, mode).Where(other => other != except))
            other.Send(new Frame(NetMessage.MSG_PLAYERS_IN_BATTLE_QUEUE).U32(Count(world, mode)));
    }

    private static IEnumerable<Visitor> Waiting(WorldServer world, BattleMode mode) => world.Visitors.Where(visitor => visitor.WaitsFor == mode);
    private static uint Count(WorldServer world, BattleMode mode) => (uint)Waiting(world, mode).Count();
}
