using System.Numerics;

namespace Vorrelund.Forge;

// The places where units start, and where the server may put loot and vehicles.
internal sealed partial class MapLayout
{
    /// <summary>Loot within this distance of a start belongs to it.</summary>
    private const float Neighbourhood = 40;

    /// <summary>All that stands in the way, once everything is built.</summary>
    private PlotGrid AllBarriers => field ??= new PlotGrid(Barriers);

    private bool IsOnMap(Vector2 position, float margin) => MathF.Max(MathF.Abs(position.X), MathF.Abs(position.Y)) <= Side / 2 - margin;
    private bool IsClear(Vector2 position, float radius)
        => AllBarriers.Near(position, radius + 1).All(barrier => barrier.Distance(position) > radius);
    private int CountLootNear(Vector2 position) => Loot.Count(loot => (loot.At - position).LengthSquared() < Neighbourhood * Neighbourhood);

    /// <summary>Adds places for loot in the open, and removes those that nobody can reach.</summary>
    private void ChooseLootPlaces()
    {
        const float reach = 3.2f;
        foreach (var thing in Things)
            if (thing.Thing.Name is "Stump" or "Boulder" or "Well" && OneIn(4))
                Loot.Add((thing.At + Heading.Ahead(Any(0, 360)) * 3.6f, LootPlace.Outdoors));
        Loot.RemoveAll(loot => !IsOnMap(loot.At, 3) || loot.Place == LootPlace.Outdoors && IsWet(loot.At) || !IsClear(loot.At, 0.3f)
            || !Walkable.Touches(loot.At, reach));
    }

    /// <summary>Chooses a start in each of 10 x 10 squares, where much loot is near. Nobody starts in a house.</summary>
    private void ChooseStarts()
    {
        const int squares = 10;
        var rooms = new PlotGrid(Things.SelectMany(thing => thing.Rooms));
        float side = Side / squares;
        for (int i = 0; i < squares * squares; i++)
        {
            var corner = new Vector2(i % squares, i / squares) * side - new Vector2(Side / 2);
            var positions = Enumerable.Range(0, 200).Select(_ => corner + new Vector2(Any(0.06f, 0.94f), Any(0.06f, 0.94f)) * side)
                .Where(position => !IsWet(position) && IsClear(position, StartSize / 2) && rooms.IsFree(position, StartSize / 2))
                .OrderByDescending(CountLootNear);
            Starts.AddRange(positions.Where(Walkable.Holds).Take(1));
        }
    }

    /// <summary>Adds loot within sight of starts that are far from all houses.</summary>
    private void EnrichPoorStarts()
    {
        const int fewest = 6;
        foreach (var start in Starts)
        {
            var positions = Enumerable.Range(0, 60).Select(i => start + Heading.Ahead(i * 137.5f) * Any(8, 19))
                .Where(position => IsClear(position, 2.5f) && Walkable.Holds(position));
            foreach (var position in positions.Take(fewest - CountLootNear(start))) Loot.Add((position, LootPlace.Outdoors));
        }
    }

    /// <summary>Removes places for vehicles where the largest one would not fit, or where nobody could walk round it.</summary>
    private void KeepFreeVehiclePlaces()
    {
        var parked = new PlotGrid();
        Vehicles.RemoveAll(vehicle =>
        {
            var ground = new Plot(vehicle.At, new(2.8f, 5.5f), vehicle.Yaw);
            if (!IsOnMap(ground.At, 10) || !Walkable.Holds(ground.At) || !AllBarriers.IsFree(ground) || !parked.IsFree(ground)) return true;
            parked.Add(ground);
            return false;
        });
    }
}
