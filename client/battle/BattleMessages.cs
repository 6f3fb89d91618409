namespace Vorrelund;

/// What the battle's server says, over either of its links. The handlers stand in files by what they are about; each reads its message to the
/// end, also when somebody in it is not known here.
public abstract partial class Battle
{
    private static readonly Dictionary<NetMessage, Action<Battle, NetReader>> sHandlers = new()
    {
        // the course of the match: BattleLifecycle.cs
        [NetMessage.MSG_PLAYERS_BATTLE_INFO] = (battle, br) => battle.HandlePlayersBattleInfo(br),
        [NetMessage.MSG_LOADING_PROGRESS] = (battle, br) => battle.HandlePlayerLoadingProgress(br),
        [NetMessage.MSG_BATTLE_PRELOADED] = (battle, br) => battle.HandleBattlePreloaded(br),
        [NetMessage.MSG_BATTLE_LOADED] = (battle, br) => battle.HandleBattleLoaded(br),
        [NetMessage.MSG_BATTLE_BEGIN] = (battle, _) => battle.HandleBattleBegin(),
        [NetMessage.MSG_BATTLE_END] = (battle, _) => battle.HandleBattleEnd(),
        [NetMessage.MSG_BATTLE_CLOSE] = (battle, _) => battle.HandleBattleClose(),
    };

    /// A mode with messages of its own passes each to this one first. What is not in the table is left unread.
    public virtual void HandleMessages(NetReader br)
    {
        if (sHandlers.TryGetValue(br.Message, out var handle)) handle(this, br);
    }
}
