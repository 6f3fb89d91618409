/*
 * Compares the server's state of a battle with the state a game has built up from its messages,
 * and writes what differs as readable sentences. The constructor does the whole work: it goes
 * through units, loot, vehicles, creatures, doorways and breakable obstacles, and leaves the
 * result in Differences, which is empty if both agree. Same demands equality, Near allows a
 * tolerance, and both add to that list instead of throwing. Items are turned into text by Describe
 * first, so that a difference shows both sides in full.
 */
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>Holds a game's picture of a battle against the server's, at a moment when no message is under way.</summary>
internal sealed class Agreement
{
    private const float Rounding = 0.01f;

    private readonly ServerBattle mTruth;
    private readonly Battle mSeen;
    /// <summary>
    /// How far apart the two places of a unit or creature may lie: 4 if messages are delayed,
    /// otherwise 1.5.
    /// </summary>
    private readonly float mPlaceTolerance;
    private readonly uint[] mBeingFired;

    public List<string> Differences { get; } = [];

    public Agreement(ServerBattle truth, Battle seen, bool isDelayed)
    {
        (mTruth, mSeen, mPlaceTolerance) = (truth, seen, isDelayed ? 4 : 1.5f);
        // Must be filled before the first Compare, because Describe looks up guns here. OfType
        // drops the players for whom Counted is null.
        mBeingFired = [.. truth.Players.Select(player => player.Operators.Counted?.GetID()).OfType<uint>()];
        // Units are looked up by id, and the game must know every unit of the server.
        foreach (var serverUnit in truth.Units) Compare(serverUnit, seen.GetUnit(serverUnit.UnitId)!, $"unit {serverUnit.UnitId}");
        CompareLoot();
        // Zip stops at the shorter list, so the numbers are compared first. Vehicles and creatures
        // are paired by their order, which has to be the same on both sides.
        Same(truth.Vehicles.All.Count, seen.GetVehicles().Count, "number of vehicles");
        foreach (var (serverVehicle, vehicle) in truth.Vehicles.All.Zip(seen.GetVehicles()))
            Compare(serverVehicle, vehicle, $"vehicle {serverVehicle.Id}");
        Same(truth.Creatures.All.Count, seen.GetCreatures().Count, "number of creatures");
        foreach (var (creature, shown) in truth.Creatures.All.Zip(seen.GetCreatures())) Compare(creature, shown, $"creature {creature.Id}");
        foreach (var doorway in truth.Field.Doorways.Values)
            Same(doorway.IsOpen, seen.GetDoorway(doorway.Id)!.IsOpen(), $"doorway {doorway.Id} open");
        foreach (var thing in truth.Field.Breakables)
            Near(thing.Health, seen.GetObstacle(thing.Id)!.GetDestroyable()!.GetHealth(), Rounding, $"health of obstacle {thing.Id}");
    }

    private void Same<T>(T truth, T seen, string what)
    {
        // Equals takes tuples part by part and treats two nulls as equal, so an empty seat or hand
        // needs no case of its own.
        if (!Equals(truth, seen)) Differences.Add($"{what} is {truth} at the server and {seen} in the game");
    }

    private void Near(float truth, float seen, float tolerance, string what)
    {
        // Written as a negation so that NaN, for which each comparison is false, counts as too far
        // apart. Two equal infinities also get here, as their difference is NaN, but Same then
        // finds them equal.
        if (!(MathF.Abs(truth - seen) <= tolerance)) Same(truth, seen, what);
    }

    // ---------- units

    private static UnitCondition GetCondition(Unit unit)
    {
        if (unit.IsAlive()) return UnitCondition.Alive;
        return unit.IsDown() ? UnitCondition.Down : UnitCondition.Dead;
    }

    private void Compare(ServerUnit serverUnit, Unit unit, string who)
    {
        Same(serverUnit.Condition, GetCondition(unit), who);
        // The health of a unit that is down keeps sinking, so the two sides may differ by as much
        // as the loss speed.
        float bleeding = serverUnit.Condition == UnitCondition.Down ? serverUnit.Data.mDownHealthLossSpeed : Rounding;
        Near(serverUnit.Health, unit.GetHealth(), bleeding, $"health of {who}");
        CompareScore(serverUnit.Score, unit.GetCombatant()!.GetBattleScore(), who);
        // Of a dead unit only condition, health and score have to agree; place and belongings are
        // not compared.
        if (serverUnit.IsDead) return;

        Near(serverUnit.MaxHealth, unit.GetMaxHealth(), Rounding, $"greatest health of {who}");
        Near(serverUnit.Shield, unit.GetShield(), Rounding, $"shield of {who}");
        // The distance is held against 0, so a difference reads as "is 0 at the server". While the
        // battle is not running places are left out.
        if (mTruth.IsRunning) Near(0, serverUnit.Ground.To(unit.GetPosition().Ground), mPlaceTolerance, $"distance between the two places of {who}");
        Same(serverUnit.Operators.Armed?.GetID(), unit.GetWeapon()?.GetID(), $"armed item of {who}");
        Same(mTruth.Revivals.IsHelping(serverUnit), unit.IsReviving(), $"{who} reviving");

        var inventory = serverUnit.Inventory.Slots;
        var seen = unit.GetInventory();
        Same(inventory.GetStorageCapacity(), seen.GetStorageCapacity(), $"capacity of {who}");
        Same(Describe(inventory.GetStorageSlots()), Describe(seen.GetStorageSlots()), $"storage of {who}");
        Same(Describe(inventory.GetWeaponSlots()), Describe(seen.GetWeaponSlots()), $"weapons of {who}");
        Same(Describe(inventory.GetEquipmentSlots()), Describe(seen.GetEquipmentSlots()), $"equipment of {who}");
        foreach (var armor in serverUnit.Inventory.Worn.OfType<ItemArmor>())
            Near(armor.GetDurability(), (mSeen.GetItem(armor.GetID()) as ItemArmor)?.GetDurability() ?? -1, Rounding,
                $"durability of {who}'s armour");
    }

    private void CompareScore(Score score, PlayerBattleScore seen, string who)
    {
        Same((score.Kills, score.AlliesKills, score.WeaponSwaps), (seen.mKills, seen.mAlliesKills, seen.mWeaponSwaps), $"kills and swaps of {who}");
        Near(score.Damage, seen.mDamage, Rounding, $"damage dealt by {who}");
        Near(score.Healed, seen.mHeal, Rounding, $"healing of {who}");
        // The rank is compared in these two kinds of battle alone; a rank the server has not given
        // yet is 0 in the game.
        if (mSeen is BattleSurvival or BattleDeathmatch) Same(score.Rank ?? 0, seen.mRank, $"rank of {who}");
    }

    // ---------- vehicles

    private void Compare(ServerVehicle serverVehicle, Vehicle vehicle, string what)
    {
        Same((serverVehicle.Id, !serverVehicle.IsWreck), (vehicle.GetID(), vehicle.IsAlive()), $"id and life of {what}");
        Near(serverVehicle.Durability, vehicle.GetDurability(), Rounding, $"durability of {what}");
        Near(serverVehicle.MaxDurability, vehicle.GetStats().mMaxDurability, Rounding, $"greatest durability of {what}");
        // Vehicles get no allowance for movement or delay: their places must agree within
        // Rounding.
        Near(0, serverVehicle.Ground.To(vehicle.GetPosition().Ground), Rounding, $"distance between the two places of {what}");
        Near(serverVehicle.Speed, vehicle.GetSpeed(), Rounding, $"speed of {what}");
        foreach (var (seat, serverUnit) in serverVehicle.Seats.Index())
            Same(serverUnit?.UnitId, vehicle.GetPassenger((ushort)seat)?.GetID(), $"seat {seat} of {what}");
    }

    // ---------- creatures

    /// <summary>Compares a creature, but not too closely: in a crowd each side jostles it differently until the next report.</summary>
    private void Compare(ServerCreature creature, Creature seen, string what)
    {
        const float JostleTime = 0.4f;
        Same((creature.Id, creature.Data.mKind, creature.IsExposed), (seen.GetID(), seen.GetData().mKind, seen.IsAlive()),
            $"id, kind and life of {what}");
        Near(creature.Health, seen.GetHealth(), Rounding, $"health of {what}");
        float apart = creature.Ground.To(seen.GetPosition().Ground);
        // At speed 5 and without delay this allows 1.5 + 5 * 0.4 = 3.5.
        if (mTruth.IsRunning) Near(0, apart, mPlaceTolerance + creature.Data.mSpeed * JostleTime, $"distance between the two places of {what}");
    }

    // ---------- items

    private void CompareLoot()
    {
        Same(mTruth.Loots.All.Count, mSeen.GetLoots().Count, "number of loots");
        // Sorted by id, because the two sides need not keep loot in the same order. The places
        // must be exactly equal.
        foreach (var (loot, seen) in mTruth.Loots.All.OrderBy(loot => loot.Id).Zip(mSeen.GetLoots().OrderBy(loot => loot.GetID())))
        {
            var slots = Enumerable.Range(0, seen.GetNumSlots()).Select(position => seen.GetSlot((ushort)position)!);
            Same((loot.Id, loot.Position, Describe(loot.Slots)), (seen.GetID(), seen.GetPosition().Ground, Describe(slots)), "a loot");
        }
    }

    /// <summary>
    /// Empty slots are left out here, whereas the overload for a list of slots shows them as "-".
    /// </summary>
    private string Describe(ItemSlotManager slots) => Describe(slots.GetSlotsWithItem());

    /// <summary>
    /// Sorting by position makes the text independent of the order in which the slots are kept.
    /// </summary>
    private string Describe(IEnumerable<ItemSlot> slots) => string.Join(", ", slots.OrderBy(slot => slot.GetPosition()).Select(Describe));

    /// <summary>The rounds of a gun that is being fired are left out: each side has its own count of them.</summary>
    private string Describe(ItemSlot slot)
    {
        if (slot.GetItem() is not { } item) return "-";
        string text = $"{slot.GetPosition()}: #{item.GetID()} {item.GetCount()} x {item.GetName()} skin {(item as ItemSkinnable)?.GetSkin()?.mKind}";
        if (item is not ItemGun gun) return text;
        string rounds = mBeingFired.Contains(gun.GetID()) ? "?" : gun.GetAmmo().ToString();
        // Attachments are slots as well, so the description calls itself for them.
        return $"{text} ({rounds}; {Describe(gun.GetAttachmentSlots())})";
    }
}
