using static Vorrelund.Tests.BattleWire;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

public class UnitMessageTests
{
    /// <summary>The own unit stands where the player has steered it, unless the server insists.</summary>
    [Fact]
    public void AThousandPlacesAtOnce()
    {
        using var battle = new SmallBattle([1, 2, 3]);
        object[] entries = [.. Enumerable.Range(0, 1000).SelectMany(i => new object[] { (uint)i, Status(i, -i) })];
        battle.Hear(Packet(NetMessage.MSG_PLAYERS_STATUS, [(ushort)1000, .. entries]));
        Assert.Equal([0, 502, 503], battle.Units.Select(unit => unit.GetPosition().X));
        battle.Hear(Packet(NetMessage.MSG_UNIT_CHEAT_FIX, Mine, Status(7)));
        Assert.Equal(7, battle.Units[0].GetPosition().X);
        Assert.Throws<InvalidDataException>(() => battle.Hear(Packet(NetMessage.MSG_PLAYERS_STATUS, (ushort)3, 502u, Status(1))));
    }

    [Fact]
    public void OthersMoveAsTheServerSays()
    {
        using var battle = new SmallBattle([1, 2]);
        foreach (uint unit in new[] { Mine, Other, 999u })
        {
            battle.Hear(Packet(NetMessage.MSG_MOVE, unit, 90f, new byte[] { 1 }, Status(50)));
            battle.Hear(Packet(NetMessage.MSG_MOVE, unit, 45f, new byte[] { 0 }));
        }
        Assert.Equal([(false, 0), (true, 50)], battle.Units.Select(unit => (unit.IsMoving(), unit.GetPosition().X)));
        Assert.Equal(45, battle.Units[1].GetMoveDirection());
        battle.Hear(Packet(NetMessage.MSG_MOVE_STOP, Other, new byte[] { 1 }, Status(60)));
        Assert.Equal((false, 60), (battle.Units[1].IsMoving(), battle.Units[1].GetPosition().X));
    }

    [Fact]
    public void APlayerWatchesWhomTheServerShowsHim()
    {
        using var battle = new SmallBattle([1, 1, 2]);
        battle.Hear(Packet(NetMessage.MSG_SPECTATE, (ushort)3, Mine, Other));
        battle.Hear(Packet(NetMessage.MSG_SPECTATE, (ushort)3, Mine, 999u));
        battle.Hear(Packet(NetMessage.MSG_SPECTATE, (ushort)3, 999u, Mine));
        Assert.Equal([Other, Other, 503], battle.Battle.GetPlayers().Select(player => player.GetSpectate()!.GetID()));
    }

    /// <summary>A newer server may know more kinds of things than this game.</summary>
    [Fact]
    public void AnUnknownThingDoesNotHoldUpTheBattle()
    {
        using var battle = new SmallBattle([1], running: false);
        ServerProxyManager.Instance.Offline = true;
        Assert.Throws<UnreadableMessageException>(
            () => battle.Hear(Packet(NetMessage.MSG_BATTLE_LOADED, (ushort)1, Mine, Status(40), (ushort)1, (ushort)0, 1u, (ushort)8, 1u)));
        Assert.Equal((Battle.State.LOADED, 40), (battle.Battle.GetState(), battle.Units[0].GetPosition().X));
        Assert.NotNull(ServerProxyManager.Instance.GetBattleUdpServerProxy());
    }

    /// <summary>Each message tells the health before it.</summary>
    [Fact]
    public void TheServerKnowsHowTheyFare()
    {
        using var battle = new SmallBattle([1, 2]);
        var unit = battle.Units[1];
        battle.Hear(Packet(NetMessage.MSG_UNIT_FALL, Other, 60f, 10f));
        Assert.Equal(50, unit.GetHealth());
        battle.Hear(Packet(NetMessage.MSG_UNIT_RECOVER, Other, 40f, 25f));
        Assert.Equal(65, unit.GetHealth());
        battle.Hear(Packet(NetMessage.MSG_AURA_ADD, Other, 1u, 5f, 4f, 0.5f));
        Assert.Equal(4, unit.GetAura(AuraType.ART_RIFLE_DAMAGE)!.GetDuration());
        battle.Hear(Packet(NetMessage.MSG_AURA_REMOVE, Other, 1u));
        battle.Hear(Packet(NetMessage.MSG_AURA_ADD, Other, 99u, 5f, 4f, 0.5f));
        Assert.Empty(unit.GetAuras());

        battle.Hear(Packet(NetMessage.MSG_UNIT_FALL, Other, 5f, 10f));
        Assert.True(unit.IsDead());
        battle.Hear(Packet(NetMessage.MSG_UNIT_RESPAWN, Other, Status(80), new byte[6]));
        Assert.Equal((true, 100, 80), (unit.IsAlive(), unit.GetHealth(), unit.GetPosition().X));
    }
}
