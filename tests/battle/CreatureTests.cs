using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>The messages about creatures, byte by byte, and what our own server never sends.</summary>
public sealed class CreatureTests : IDisposable
{
    private const uint First = 8, Second = 9, Husk = 1, Unknown = 77, Rifle = 7;

    private readonly SmallBattle mBattle = new(teams: [1, 1]);

    /// <summary>The creature stands 10 north of the player, and is after him.</summary>
    public CreatureTests() => Spawn(First, Husk, 0, 10, Player.GetID());

    public void Dispose() => mBattle.Dispose();

    private Unit Player => mBattle.Units[0];
    private Creature Creature => mBattle.Battle.GetCreature(First)!;

    private void Spawn(uint id, uint kind, float x, float z, uint target)
        => mBattle.HearWhole(Packet(NetMessage.MSG_CREATURE_SPAWN, id, kind, 50f, x, 0f, z, 1f, 0f, 0f, 0f, target));

    [Fact]
    public void ListsAreReadPastUnknownCreaturesAndOddCornersDoNoHarm()
    {
        Spawn(7, Unknown, 0, 0, 0);
        mBattle.HearWhole(Packet(NetMessage.MSG_CREATURES_STATUS, (ushort)2, 7u, new byte[16], First, 3f, 0f, 20f, uint.MaxValue));
        Assert.Equal(new Vector3(3, 0, 20), Assert.Single(mBattle.Battle.GetCreatures()).GetPosition());
        mBattle.Frames(1, seconds: 0);
        mBattle.Frames(61);
        Assert.Equal(20.2f - Creature.GetData().mSpeed, Creature.GetPosition().Length(), 0.3f);
    }

    [Fact]
    public void WithoutATargetTheyOnlyKeepApart()
    {
        mBattle.HearWhole(Packet(NetMessage.MSG_CREATURE_TARGET, First, 12345u));
        Spawn(Second, Husk, 2, 10, 0);
        mBattle.Frames(60);
        Assert.Equal(10, Creature.GetPosition().Z, 0.01f);
        Assert.InRange(mBattle.Battle.GetCreature(Second)!.GetPosition().X - Creature.GetPosition().X, 3.6f, 4.2f);
    }

    [Fact]
    public void OnlyTheHitThatKillsCountsAsAKill()
    {
        mBattle.HearWhole(Packet(NetMessage.MSG_MELEE_HIT_CREATURE, Player.GetID(), new byte[20], First, 20f));
        for (int pellet = 0; pellet < 3; pellet++)
            mBattle.HearWhole(Packet(NetMessage.MSG_BULLET_HIT_CREATURE, Player.GetID(), 0u, 0u, 0u, Rifle, 0u, 0u, First, 0f, 2f, 0f, 0u, 30f));
        Assert.Equal((false, 1), (Creature.IsAlive(), Player.GetCombatant()!.GetBattleScore().mKills));

        mBattle.HearWhole(Packet(NetMessage.MSG_CREATURE_EXPIRE, First));
        Assert.Empty(mBattle.Battle.GetCreatures());
    }

    [Fact]
    public void AVehicleThrowsItAside()
    {
        mBattle.HearWhole(Packet(NetMessage.MSG_CREATURE_TARGET, First, 0u));
        mBattle.HearWhole(Packet(NetMessage.MSG_VEHICLE_HIT_CREATURE, 1u, First, 0f, 0f, 0f, 10f, 20f, 0f, 0f, 0.3f));
        mBattle.Frames(60);
        Assert.Equal(40, Creature.GetHealth());
        Assert.Equal(6, Creature.GetPosition().X, 0.5f);
    }

    [Fact]
    public void ItsBlowKnocksDown()
    {
        mBattle.HearWhole(Packet(NetMessage.MSG_CREATURE_MELEE_HIT_UNIT, First, 0u, 0u, Player.GetID(), 5f, 12f, 0f));
        Assert.True(Player.IsDown());
    }
}
