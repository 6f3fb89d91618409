using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>
/// Plays a battle with keys and mouse alone: finds things, keeps to the zone, shoots, heals and revives.
/// It looks at the server's map to find its way, where a person would look at the picture.
/// </summary>
internal sealed class Autopilot(Desk desk, Unit unit, ServerPlayer player)
{
    private const float Range = 26, Reach = 2.5f;

    private readonly List<Vector2> mPath = [];
    private readonly HashSet<uint> mVisited = [];
    private Vector2 mGoal, mLastPosition, mSideStep;
    private (uint Loot, float Until) mVisit;
    private int mFrame;

    private ServerBattle Truth => player.Battle;
    private Vector2 Here => unit.GetPosition().Ground;

    public void Step()
    {
        using var inside = Truth.Enter();
        mFrame++;
        var enemy = player.IsAlive ? FindEnemy() : null;
        Shoot(enemy);
        if (enemy == null && mFrame % 15 == 0) Tend();
        desk.Walk(player.IsAlive && ChooseGoal(enemy) is { } goal ? Steer(goal) : default);
    }

    // ---------- his hands

    private ServerWalkingEntity? FindEnemy() => Truth.WalkingEntities
        .Where(other => other.IsExposed && other.IsEnemyOf(player) && other.Ground.To(Here) < Range && Truth.Field.IsFree(Here, other.Ground))
        .MinBy(other => other.Ground.To(Here));

    private bool CanFire(Item? item)
        => item is ItemGun gun && (gun.GetAmmo() > 0 || !Truth.Mode.UsesAmmunition || player.Inventory.CountRounds(gun) > 0);

    /// <summary>The first weapon slot with a gun that can fire.</summary>
    private int? FindGun()
        => Enumerable.Range(0, 3).Cast<int?>().FirstOrDefault(slot => CanFire(player.Inventory.Slots.GetWeaponSlot((ushort)slot!)!.GetItem()));

    private void Shoot(ServerWalkingEntity? enemy)
    {
        if (enemy != null) desk.PointAt(enemy.Position + Vector3.UnitY * player.Data.mFireHeight);
        bool isArmed = CanFire(player.Operators.Armed) || player.Operators.Current is ServerOperatorMelee && enemy?.Ground.To(Here) < 4;
        bool mustClick = player.Operators.Current is not ServerOperatorGun { IsSingle: false, IsPredicted: true };
        desk.Hold(Key.MouseLeft, enemy != null && isArmed && !(mustClick && mFrame % 10 < 2));
        bool isBandaging = enemy == null && NeedsConsumable;
        if (mFrame % 15 == 0 && !CanFire(player.Operators.Armed) && !isBandaging && FindGun() is { } slot) desk.Strike(Key.Digit1 + slot);
    }

    private void Tend()
    {
        if (FindFallen() is { } fallen && fallen.Ground.To(Here) < Reach && !Truth.Revivals.IsHelping(player)) desk.Strike(Key.F);
        else if (NeedsConsumable) desk.Strike(player.Operators.Armed is ItemConsumable ? Key.MouseLeft : Key.Digit6);
        else if (player.Operators.Armed is ItemGun) desk.Strike(Key.R);
    }

    private bool IsSafe => Truth.Mode.Zone?.Now.Contains(Here) != false;
    private bool NeedsConsumable => player.Health < player.MaxHealth * 0.7f && IsSafe && player.Inventory.Stored.Any(item => item is ItemConsumable);
    private ServerUnit? FindFallen() => player.Comrades.FirstOrDefault(comrade => comrade.Condition == UnitCondition.Down);

    // ---------- his legs

    private Vector2? ChooseGoal(ServerWalkingEntity? enemy)
    {
        var zone = Truth.Mode.Zone;
        if (enemy is ServerCreature && enemy.Ground.To(Here) < Range / 2) return FindRetreat();
        if (enemy != null && FindGun() != null && IsSafe)
            return Here + MathHelper.Perpendicular(enemy.Ground - Here).Normalized * (mFrame / 45 % 2 == 0 ? 6 : -6);
        if (enemy == null && NeedsConsumable) return null;
        if (FindFallen() is { } fallen && IsSafe) return fallen.Ground.To(Here) < Reach ? null : fallen.Ground;
        if (zone != null && !zone.Goal.Contains(Here) && (!IsSafe || FindLoot() == null)) return zone.Goal.Center;
        return FindLoot()?.Position ?? Truth.WalkingEntities.Where(other => other.IsExposed && other.IsEnemyOf(player))
            .MinBy(other => other.Ground.To(Here))?.Ground;
    }

    /// <summary>A few free steps, away from the creatures.</summary>
    private Vector2 FindRetreat() => Enumerable.Range(0, 8).Select(eighth => Flat.Direction(eighth * 45))
        .Where(way => Truth.Field.IsFree(Here, Here + way * 8) && Enumerable.Range(1, 4).All(step => Truth.Map.IsWalkable(Here + way * step * 2)))
        .Select(way => Here + way * 5).DefaultIfEmpty(Here)
        .MinBy(position => Truth.Creatures.All.Where(creature => creature.IsExposed)
            .Sum(creature => 1 / (creature.Ground - position).LengthSquared()));

    /// <summary>The loot to go to: the game picks up by itself what the player stands beside. Without a gun he only goes for guns.</summary>
    private ServerLoot? FindLoot()
    {
        var (loots, now) = (Truth.Loots, Truth.Time);
        if (loots.Find(mVisit.Loot) is { } loot && now < mVisit.Until)
        {
            if (loot.Position.To(Here) < Reach + 1) mVisit.Until = Math.Min(mVisit.Until, now + 0.5f * loot.Slots.Count + 0.5f);
            return loot;
        }
        if (mFrame % 10 != 0 && mVisit.Loot == 0) return null;
        mVisited.Add(mVisit.Loot);
        var here = Here;
        bool hasGun = FindGun() != null;
        var next = loots.All.Where(loot => loot.Position.To(here) < (hasGun ? 60 : 200) && !mVisited.Contains(loot.Id))
            .Where(loot => hasGun ? IsInTime(loot.Position) : loot.Slots.Exists(slot => slot.GetItem() is ItemGun))
                .MinBy(loot => loot.Position.To(here));
        float distance = next?.Position.To(here) ?? 0;
        mVisit = (next?.Id ?? 0, now + 5 + distance / 4);
        return next;
    }

    /// <summary>Whether the player could still stroll into the next zone from there.</summary>
    private bool IsInTime(Vector2 position) => Truth.Mode.Zone is not { } zone || zone.Goal.Contains(position)
        || zone.Now.Contains(position) && zone.Goal.DistanceFrom(position) / 4 + 60 < zone.SecondsLeft;

    /// <summary>The direction in which to walk: along the walking mesh, and round what it does not know.</summary>
    private Vector2 Steer(Vector2 goal)
    {
        if (goal.To(Here) < Reach) return default;
        if (mFrame % 30 == 0)
        {
            mSideStep = mLastPosition.To(Here) < 1 && mSideStep == default ? Flat.Direction(mFrame * 1.7f) : default;
            mLastPosition = Here;
        }
        if (mSideStep != default && mFrame % 30 < 12) return mSideStep;
        if (mPath.Count == 0 || goal.To(mGoal) > 3 || mFrame % 30 == 12)
        {
            mGoal = goal;
            Truth.Map.FindPath(Here, goal, player.Radius + 1, mPath);
        }
        while (mPath.Count > 0 && mPath[0].To(Here) < 1) mPath.RemoveAt(0);
        return (mPath.Count > 0 ? mPath[0] : goal) - Here;
    }
}
