using System.Numerics;
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// Battles from the queue to the result, at the pace for the impatient.
public sealed class BattleTests : AtTheServers
{
    private const uint Maya = 70000, Noa = 70001;

    public BattleTests() => mServers.Order("pace 2");

    private static Frame Join(BattleMode mode) => new Frame(NetMessage.MSG_PLAYER_JOIN_BATTLE_QUEUE).U16((int)mode);

    /// Time goes on until it is reached.
    private void Until(Func<bool> reached, params BattleGuest[] guests)
    {
        for (int steps = 0; !reached(); steps++)
        {
            Assert.True(steps < 2000, "It never happens.");
            mClock.Now += TimeSpan.FromSeconds(0.05);
            mServers.Step();
            foreach (var guest in guests) guest.Listen();
        }
    }

    private BattleGuest Fight(Caller player, uint account)
    {
        Request? assignment = null;
        Until(() => player.HasNews && (assignment = player.Hear()).Message == NetMessage.MSG_ASSIGN_BATTLE);
        return new BattleGuest(mServers, assignment!, account);
    }

    [Fact]
    public void TwoPlayersAndManyBotsFightUntilOneIsLeft()
    {
        using Caller maya = Enter("Maya"), noa = Enter("Noa");
        maya.Send(Join(BattleMode.BM_SURVIVAL_SOLO));
        noa.Send(Join(BattleMode.BM_SURVIVAL_SOLO));
        using BattleGuest one = Fight(maya, Maya), two = Fight(noa, Noa);
        BattleGuest[] both = [one, two];
        Until(() => one.Bodies.Count > 0 && two.Bodies.Count > 0, both);
        Assert.Equal((50, 2, 48, 50), (one.Bodies.Count, one.Players.Count, one.Bots.Count, one.Bodies.Values.DistinctBy(body => body.Team).Count()));

        one.Send(new Frame(NetMessage.MSG_LOADING_PROGRESS).F32(1));
        Until(() => two.Loaded.Contains(Maya), both);
        two.Send(new Frame(NetMessage.MSG_LOADING_PROGRESS).F32(1));
        Until(() => one.Has(NetMessage.MSG_BATTLE_PRELOADED), both);

        one.Send(new Frame(NetMessage.MSG_SPAWN_CHOICE).U16(0));
        Until(() => two.Has(NetMessage.MSG_SPAWN_CHOICE), both);
        Until(() => one.Has(NetMessage.MSG_BATTLE_BEGIN), both);
        foreach (var guest in both) guest.SendDatagram(NetMessage.MSG_NULL);

        Until(() => one.Has(NetMessage.MSG_BATTLE_CLOSE), both);
        Assert.Equal([NetMessage.MSG_BATTLE_END, NetMessage.MSG_BATTLE_CLOSE], one.Heard[^2..]);
    }
}
