using static Vorrelund.Tests.Wire;
using Zone = Vorrelund.BattleWithZone.SafeZone;

namespace Vorrelund.Tests;

public sealed class SafeZoneTests : IDisposable
{
    /// <summary>The units stand at 0, 10, 20 and 30 on the way east.</summary>
    private readonly SmallBattle mBattle = new([1, 1, 2, 3], BattleMode.BM_SURVIVAL_DUO);
    private BattleSurvival Battle => (BattleSurvival)mBattle.Battle;

    public void Dispose() => mBattle.Dispose();

    private static byte[] Circle(float x, float radius) => BattleWire.Body(x, 0f, 0f, radius);

    private static byte[] Poison(float damage, params (uint Unit, float Health)[] victims)
        => Packet(NetMessage.MSG_UNITS_POISION,
            [damage, (ushort)victims.Length, .. victims.SelectMany(victim => new object[] { victim.Unit, victim.Health })]);

    private void CheckZone(float x, float radius, params bool[] poisoned)
    {
        Assert.Equal(new Zone(new Vector3(x, 0, 0), radius), Battle.GetSafeZone());
        Assert.Equal(poisoned, mBattle.Units.Select(Battle.IsVictim));
    }

    [Fact]
    public void TheZoneClosesAsItsServerSays()
    {
        CheckZone(0, 0, false, false, false, false);
        mBattle.Hear(Packet(NetMessage.MSG_SAFE_ZONE_SPAWN, Circle(0, 25), Circle(10, 5), 60f));
        CheckZone(0, 25, false, false, false, true);
        mBattle.Frames(4, 0.5f);
        CheckZone(0, 25, false, false, false, true);

        mBattle.Hear(Packet(NetMessage.MSG_SAFE_ZONE_SHRINK, 4f));
        mBattle.Frames(2, 0.5f);
        CheckZone(2.5f, 20, false, false, false, true);
        mBattle.Frames(2, 0.5f);
        CheckZone(5, 15, false, false, false, true);

        // The server is faster.
        mBattle.Hear(Packet(NetMessage.MSG_SAFE_ZONE_STEADY, Circle(10, 0), 30f));
        CheckZone(10, 5, true, false, true, true);

        // At once.
        mBattle.Hear(Packet(NetMessage.MSG_SAFE_ZONE_SHRINK, 0f));
        CheckZone(10, 0, true, false, true, true);
        mBattle.Frames(1, 0);
        CheckZone(10, 0, true, false, true, true);
        mBattle.Hear(Packet(NetMessage.MSG_SAFE_ZONE_STOP));
        CheckZone(10, 0, true, false, true, true);
        Assert.Equal(BattleWithZone.SafeZoneState.SZ_STOP, Battle.GetSafeZoneState());
    }

    /// <summary>The window's loop counts a long frame as a short one, but the server's zone goes on.</summary>
    [Fact]
    public void AfterAStandstillItIsWhereTheServerHasIt()
    {
        mBattle.Hear(Packet(NetMessage.MSG_SAFE_ZONE_SPAWN, Circle(0, 25), Circle(10, 5), 60f));
        mBattle.Hear(Packet(NetMessage.MSG_SAFE_ZONE_SHRINK, 20f));
        mBattle.StandStill(10);
        CheckZone(5, 15, false, false, false, true);
    }

    /// <summary>Two units of a team, two that are alone. The health in the message is that before the damage.</summary>
    [Fact]
    public void WhoDiesInThePoisonTakesHisPlace()
    {
        mBattle.Hear(Packet(NetMessage.MSG_SAFE_ZONE_SPAWN, Circle(0, 0), Circle(0, 0), 60f));
        mBattle.Hear(Poison(5, (504, 100), (999, 1), (503, 80)));
        Assert.Equal([100, 100, 75, 95], mBattle.Units.Select(unit => unit.GetHealth()));

        mBattle.Hear(Poison(5, (504, 3)));
        Assert.Equal([0, 0, 0, 3], Ranks);
        Assert.False(Battle.IsVictim(mBattle.Units[3]));

        // His friend could still help him up, until he falls himself.
        mBattle.Hear(Poison(5, (501, 2)));
        Assert.True(mBattle.Units[0].IsDown());
        Assert.Equal([0, 0, 0, 3], Ranks);
        mBattle.Hear(Poison(5, (502, 2)));
        Assert.Equal([true, true, false, true], mBattle.Units.Select(unit => unit.IsDead()));
        Assert.Equal([2, 2, 0, 3], Ranks);
        mBattle.Hear(Packet(NetMessage.MSG_BATTLE_END));
        Assert.Equal([2, 2, 1, 3], Ranks);
    }

    private IEnumerable<int> Ranks => mBattle.Units.Select(unit => (int)unit.GetCombatant()!.GetBattleScore().mRank);
}
