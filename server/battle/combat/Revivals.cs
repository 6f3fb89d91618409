namespace Vorrelund.Server;

/// Revives in progress. Each takes a while, during which both have to stay together and unhurt.
internal sealed class Revivals(Battle battle)
{
    private readonly List<Revival> mAll = [];

    private sealed record Revival(Fighter Helper, Fighter Fallen, float Done)
    {
        public bool IsDisturbed { get; set; }
    }

    public bool IsHelped(Fighter fighter) => mAll.Exists(revival => revival.Fallen == fighter);
    public bool IsHelping(Fighter fighter) => mAll.Exists(revival => revival.Helper == fighter);

    private static bool IsPossible(Fighter helper, Fighter fallen) => helper.IsAlive && helper.IsExposed && fallen.Condition == Condition.Down;

    public void Begin(Fighter helper, Fighter fallen)
    {
        if (!IsPossible(helper, fallen) || helper.IsEnemyOf(fallen) || IsHelping(helper) || IsHelped(fallen)) return;
        if (!helper.CanReach(fallen.Ground, Defines.REVIVE_DISTANCE)) return;
        mAll.Add(new Revival(helper, fallen, battle.Time + helper.Perks.GetReviveTime(fallen.Perks)));
        battle.Tell(new Frame(NetMessage.MSG_REVIVE_BEGIN).U32(helper.Unit).U32(fallen.Unit));
        helper.Hands.Block();
    }

    /// Called when somebody has hit this fighter: no revive goes on after that.
    public void Disturb(Fighter fighter)
    {
        foreach (var revival in mAll) revival.IsDisturbed |= revival.Helper == fighter || revival.Fallen == fighter;
    }

    public void Step()
    {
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
        battle.Tell(new Frame(message).U32(revival.Helper.Unit));
    }
}
