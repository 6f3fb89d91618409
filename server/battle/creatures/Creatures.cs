namespace Vorrelund.Server;

/// <summary>All creatures of a battle, the dead among them until they are taken away.</summary>
internal sealed class Creatures(ServerBattle battle)
{
    private const float StatusTime = 0.2f;

    /// <summary>Creatures appear outside everybody's view, but not so far off, or beyond so much water, that one has to wait for them.</summary>
    private const float Nearest = 48, Farthest = 65, LongestWay = 100;

    private readonly List<ServerCreature> mAll = [];
    private readonly Interval mStatus = new(StatusTime);

    public IReadOnlyList<ServerCreature> All => mAll;
    public int Living => mAll.Count(creature => creature.IsExposed);

    /// <summary>Lets a creature appear out of everybody's sight. False if no place was found this time.</summary>
    public bool TrySend(CreatureData kind, float health)
    {
        if (FindLair(kind) is not { } position) return false;
        Add(kind, health, position);
        return true;
    }

    public ServerCreature Add(CreatureData kind, float health, Vector2 position)
    {
        var creature = new ServerCreature(battle, kind, health, position);
        mAll.Add(creature);
        battle.WalkingEntities.Add(creature);
        battle.Broadcast(creature.Write(new ServerPacket(NetMessage.MSG_CREATURE_SPAWN)));
        return creature;
    }

    private Vector2? FindLair(CreatureData kind)
    {
        Vector2[] prey = [.. battle.Units.Where(unit => !unit.IsDead).Select(unit => unit.Ground)];
        if (prey.Length == 0) return null;
        var random = battle.Random;
        var goal = random.Pick(prey);
        var around = goal + Flat.Direction(random.Between(0, 360)) * random.Between(Nearest, Farthest);
        if (battle.Field.FindPosition(around, 3, random) is not { } position || battle.Field.GetRoom(position) != null) return null;

        List<Vector2> way = [];
        if (prey.Any(other => other.To(position) < Nearest) || !battle.Map.FindPath(position, goal, kind.mRadius + 1, way)) return null;
        return position.Along(way) <= LongestWay ? position : null;
    }

    public void Step(int tick)
    {
        foreach (var creature in mAll) creature.Step(tick);
        if (mAll.Find(creature => creature.HasDecayed) is { } corpse) Remove(corpse);

        // A wave must not wait for one that never arrives.
        if (mAll.Find(creature => creature.IsLost) is { } stray && TrySend(stray.Data, stray.Health)) Remove(stray);
    }

    private void Remove(ServerCreature creature)
    {
        mAll.Remove(creature);
        creature.Remove();
        battle.Broadcast(new ServerPacket(NetMessage.MSG_CREATURE_EXPIRE).U32(creature.Id));
    }

    public void Report(float seconds)
    {
        if (!mStatus.Passes(seconds) || Living == 0) return;
        var packet = new ServerPacket(NetMessage.MSG_CREATURES_STATUS).U16(Living);
        foreach (var creature in mAll.Where(creature => creature.IsExposed)) creature.Report(packet);
        battle.Broadcast(packet);
    }
}
