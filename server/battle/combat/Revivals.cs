/*
 * Keeps the list of running revives and ends each in one of three ways. Begin adds an entry with
 * its finishing time, Disturb only marks entries, and Step, which has to be called regularly,
 * interrupts, cancels or completes them.
 */
namespace Vorrelund.Server;

/// <summary>Revives in progress. Each takes a while, during which both have to stay together and unhurt.</summary>
internal sealed class Revivals(ServerBattle battle)
{
    private readonly List<Revival> mAll = [];

    private sealed record Revival(ServerUnit Helper, ServerUnit Fallen, float Done)
    {
        public bool IsDisturbed { get; set; }
    }

    public bool IsHelped(ServerUnit unit) => mAll.Exists(revival => revival.Fallen == unit);
    public bool IsHelping(ServerUnit unit) => mAll.Exists(revival => revival.Helper == unit);

    private static bool IsPossible(ServerUnit helper, ServerUnit fallen)
        => helper.IsAlive && helper.IsExposed && fallen.Condition == UnitCondition.Down;

    public void Begin(ServerUnit helper, ServerUnit fallen)
    {
        // Refuses silently. A unit helps at most one other and has at most one helper, which is
        // why End can name a revive by its helper alone.
        if (!IsPossible(helper, fallen) || helper.IsEnemyOf(fallen) || IsHelping(helper) || IsHelped(fallen)) return;
        if (!helper.CanReach(fallen.Ground, Defines.REVIVE_DISTANCE)) return;
        // Done is a point in battle time, fixed here: begun at 50 with a revive time of 6, it is
        // due at 56.
        mAll.Add(new Revival(helper, fallen, battle.Time + helper.Perks.GetReviveTime(fallen.Perks)));
        battle.Broadcast(new ServerPacket(NetMessage.MSG_REVIVE_BEGIN).U32(helper.UnitId).U32(fallen.UnitId));
        helper.Operators.Block();
    }

    /// <summary>Called when somebody has hit this unit: no revive goes on after that.</summary>
    public void Disturb(ServerUnit unit)
    {
        foreach (var revival in mAll) revival.IsDisturbed |= revival.Helper == unit || revival.Fallen == unit;
    }

    public void Step()
    {
        // Loops over a copy because End removes from mAll. Disturbance is checked before time, so
        // a hit noted before the final Step still spoils the revive.
        foreach (var revival in mAll.ToArray())
        {
            var (helper, fallen, done) = revival;
            if (revival.IsDisturbed || !IsPossible(helper, fallen)) End(revival, NetMessage.MSG_REVIVE_INTERRUPT);
            else if (!helper.CanReach(fallen.Ground, Defines.REVIVE_DISTANCE)) End(revival, NetMessage.MSG_REVIVE_CANCEL);
            else if (battle.Time >= done)
            {
                End(revival, NetMessage.MSG_REVIVE_END);
                fallen.StandUp();
            }
        }
    }

    private void End(Revival revival, NetMessage message)
    {
        mAll.Remove(revival);
        battle.Broadcast(new ServerPacket(message).U32(revival.Helper.UnitId));
    }
}
