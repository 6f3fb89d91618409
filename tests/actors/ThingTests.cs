/*
 * Feeds records straight to creatures and vehicles through a NetReader, and checks that the battle
 * refuses kinds it does not know. Several records lie one after another in a packet, so each read
 * must take exactly its own bytes. A closing number is read last to prove it.
 */
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>Vehicles, creatures and thrown things, as the battle's server tells of them.</summary>
public class ThingTests
{
    private const uint Truck = 2, Runner = 2, TruckHarvest = 999, End = 0xE0D;

    [Fact]
    public void ABrokenNumberSpoilsItsRecordAndNothingElse()
    {
        using var battle = new SmallBattle(teams: [1]);
        var creature = battle.Battle.AddCreature(7, Runner)!;
        // Health, then a place with a rotation, then two places. The rotation comes with W first,
        // and its length of 2 is brought to 1. The NaN spoils the whole second place, so its two
        // good numbers are not used either.
        var br = new NetReader(Packet(NetMessage.MSG_NULL, 80f, 1f, 2f, 3f, 0f, 0f, 2f, 0f, 9f, float.NaN, 9f, 4f, 5f, 6f, End));
        creature.ReadStats(br);
        creature.ReadStatus(br, rotation: true);
        Assert.Equal((80, new Vector3(1, 2, 3), new Quaternion(0, 1, 0, 0)), (creature.GetHealth(), creature.GetPosition(), creature.GetRotation()));
        creature.ReadStatus(br, rotation: false);
        Assert.Equal(new Vector3(1, 2, 3), creature.GetPosition());
        creature.ReadStatus(br, rotation: false);
        Assert.Equal((new Vector3(4, 5, 6), End), (creature.GetPosition(), br.U32()));
    }

    [Fact]
    public void AVehicleWearsItsSkinAndKeepsItsSeats()
    {
        using var battle = new SmallBattle(teams: [1]);
        VehicleDataManager.Instance.LoadCollisionData(Truck, new Bundle("Data/database").Get<string>("VehicleTruck"));
        var vehicle = battle.Battle.AddVehicle(8, Truck)!;
        // Two stats records and a status. The first has a skin, its flag followed by the kind and
        // 24 bytes; the second is a single 0, which takes the skin off again.
        var br = new NetReader(
            Packet(NetMessage.MSG_NULL, new byte[] { 1 }, TruckHarvest, new byte[24], new byte[1], 1f, 2f, 3f, 1f, 0f, 0f, 0f, 12f, End));
        vehicle.ReadStats(br);
        Assert.Equal((TruckHarvest, Truck), (vehicle.GetSkin()!.mKind, vehicle.GetSkinData()!.mApplicableKind));
        vehicle.ReadStats(br);
        vehicle.ReadStatus(br);
        Assert.Equal((null, 12f, End), (vehicle.GetSkin(), vehicle.GetSpeed(), br.U32()));
        Assert.Equal((true, false), (vehicle.IsValidSeat(1), vehicle.IsValidSeat(2)));
    }

    [Fact]
    public void WhatDoesNotExistIsNotMade()
    {
        using var battle = new SmallBattle(teams: [1]);
        Assert.Null(battle.Battle.AddVehicle(1, 999));
        Assert.Null(battle.Battle.AddCreature(1, 999));
        // Without a throwable or a gun in hand there is no kind to make one from.
        Assert.Null(battle.Battle.AddThrowable(battle.Units[0], 1));      // with empty hands
        Assert.Null(battle.Battle.AddBullet(battle.Units[0], 1));
    }
}
