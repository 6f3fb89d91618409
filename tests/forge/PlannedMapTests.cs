using System.Collections.Concurrent;
using System.Text;
using System.Xml.Linq;
using Vorrelund.Forge;

namespace Vorrelund.Tests;

/// <summary>The battles' maps as their plans make them.</summary>
public class PlannedMapTests
{
    private const string Survival = "VL_Scene_Ember";

    /// <summary>The radius of walkers, and how far the game moves the bends of their ways from corners.</summary>
    private const float Radius = 0.8f, Space = Radius + 1;

    private sealed class Map
    {
        public readonly MapLayout Layout;
        public readonly XDocument Scene;
        public readonly Navigation.Graph Graph = new(1);

        private Map(string name)
        {
            Layout = new MapLayout(File(name, "plan.txt"), new ThingBook(File(Survival, "things.txt")));
            Scene = XDocument.Parse(Encoding.UTF8.GetString(SceneWriter.Write(Layout)));
            Graph.Setup(NavigationInfo.Parse(Scene.Descendants("component").Attributes("mGraphText").Single().Value).mGraphs.Single());
        }

        private static readonly ConcurrentDictionary<string, Lazy<Map>> sMade = new();

        public static Map Get(string name) => sMade.GetOrAdd(name, _ => new(() => new Map(name))).Value;

        private static SourceFile File(string bundle, string name)
            => new(Path.Combine(AppContext.BaseDirectory, "maps", bundle, name), $"{bundle}/{name}");
    }

    [Theory]
    [InlineData(Survival, 500)]
    [InlineData("VL_Scene_Quarry", 20)]
    [InlineData("VL_Scene_Millpond", 20)]
    public void EveryRoomCanBeReachedFromEveryStart(string name, int fewestRooms)
    {
        var map = Map.Get(name);
        Assert.InRange(map.Graph.mNodes.Count, 100, 12000);
        var rooms = map.Layout.Things.SelectMany(thing => thing.Rooms).ToArray();
        Assert.True(rooms.Length > fewestRooms, $"{rooms.Length} rooms");
        var way = new List<Vector2>();
        for (int i = 0; i < Math.Max(rooms.Length, map.Layout.Starts.Count); i++)
        {
            var (start, room) = (map.Layout.Starts[i % map.Layout.Starts.Count], rooms[i % rooms.Length].At);
            Assert.True(map.Graph.CalcPath(start, room, Space, way), $"no way leads from {start} to the room at {room}");
            Assert.True(Vector2.Distance(way[0], start) + Vector2.Distance(way[^1], room) < 0.1f,
                $"the way from {start} to the room at {room} leads past it");
        }
    }

    [Theory]
    [InlineData(Survival)]
    [InlineData("VL_Scene_Quarry")]
    [InlineData("VL_Scene_Millpond")]
    public void HousesStandApartAndTheirDoorsAreFree(string name)
    {
        var layout = Map.Get(name).Layout;
        var houses = new PlotGrid();
        foreach (var house in layout.Things.Where(thing => thing.Thing.IsHouse))
        {
            var ground = house.Ground.Grown(-1);
            Assert.True(houses.IsFree(ground), $"{house.Thing.Name} at {house.At} stands in another house");
            Assert.DoesNotContain(ground.Corners, layout.IsWet);
            houses.Add(ground);
        }

        var barriers = new PlotGrid();
        barriers.AddRange(layout.Barriers);
        foreach (var door in layout.Things.SelectMany(thing => thing.Doors))
            foreach (var way in new[] { -1.5f, 0, 1.5f })
            {
                var step = door.ToWorld(new(0, way));
                var near = barriers.Near(step, Radius).FirstOrDefault(barrier => barrier.Distance(step) < Radius);
                Assert.True(near == default, $"a {near.Barrier} at {near.At} stands in the door at {door.At}");
            }
    }

    [Fact]
    public void NoTwoMarkersHaveTheSameNumber()
    {
        var numbers = Map.Get(Survival).Scene.Descendants("component").Attributes("id").Select(id => id.Value).ToArray();
        Assert.True(numbers.Length > 5000, $"{numbers.Length} markers");
        Assert.Equal(numbers.Length, numbers.Distinct().Count());
    }

    [Theory]
    [InlineData(Survival, 40)]
    [InlineData("VL_Scene_Quarry", 1)]
    [InlineData("VL_Scene_Millpond", 1)]
    public void VehiclesStandFreeAndEveryStartHasLoot(string name, int fewestVehicles)
    {
        var layout = Map.Get(name).Layout;
        var barriers = new PlotGrid(layout.Barriers);
        Assert.InRange(layout.Vehicles.Count, fewestVehicles, 100);
        Assert.All(layout.Vehicles, vehicle =>
            Assert.True(layout.Walkable.Holds(vehicle.At) && barriers.IsFree(new Plot(vehicle.At, new(2, 4.5f), vehicle.Yaw))));
        Assert.All(layout.Starts, start => Assert.True(layout.Loot.Count(loot => Vector2.Distance(loot.At, start) < 40) >= 5));
    }

    [Fact]
    public void CreaturesMeetNoDoors() => Assert.Empty(Map.Get("VL_Scene_Millpond").Scene.Descendants().Attributes("doors"));

    [Fact]
    public void OnlyLightThingsBreakAndEachAlone()
    {
        using var game = Game.Start();
        new Bundle("Data/vl_scene_quarry").Get<Node>("VL_Scene_Quarry").Copy(Scene.World);
        var groups = Scene.World.All<DestroyableMarker>().ToLookup(marker => marker.flags.HasFlag(ObstacleFlags.OF_DESTROYABLE));
        Assert.Superset(new HashSet<string> { "Crate", "Barrel", "Fence", "Left" }, groups[true].Select(marker => marker.Node.Name).ToHashSet());
        Assert.All(groups[true], marker =>
        {
            Assert.InRange(marker.health, 60, 300);
            Assert.Single(marker.Node.All<ObstacleMarker>());
            // Bullets leave their marks on it, and none above it.
            float top = marker.visual!.Get<Mesh>().Bounds.Max.Y;
            Assert.False(marker.Node.Get<Collider>().Cast(marker.Node.Position + new Vector3(-9, top + 0.2f, 0), Vector3.UnitX, out _));
        });
        Assert.All(groups[false], marker => Assert.True(marker.health > 1e6f));
    }

    [Fact]
    public void ClosedLeavesFillTheirDoorway()
    {
        using var game = Game.Start();
        new Bundle("Data/vl_scene_quarry").Get<Node>("VL_Scene_Quarry").Copy(Scene.World);
        var doorways = Scene.World.All<DoorwayMarker>();
        Assert.NotEmpty(doorways);
        foreach (var doorway in doorways)
            foreach (float aside in new[] { -2.1f, -0.1f, 0.1f, 2.1f })
            {
                var leaf = doorway.doors[0].Node;
                var muzzle = doorway.position + leaf.Right * aside - leaf.Forward + new Vector3(0, 2.5f, 0);
                Assert.Contains(doorway.doors, door => door.Node.Get<Collider>().Cast(muzzle, leaf.Forward, out _));
            }
    }

    [Fact]
    public void TheTutorialLeadsThroughItsDoorAndNowhereElse()
    {
        var map = Map.Get("VL_Scene_Tutorial");
        var doorway = map.Scene.Descendants("component").Single(marker => marker.Attribute("doors") != null);
        Assert.Equal(("39", "185.8 0 212"), (doorway.Attribute("id")!.Value, doorway.Attribute("position")!.Value));

        Vector2 middle = new(200, 225), door = new(185.8f, 212), loot = new(198.8f, 215.4f), safe = new(202, 250);
        Vector2 start = map.Layout.Starts[0] + middle, enemy = map.Layout.Starts[1] + middle;
        var barriers = map.Layout.Barriers.ToArray();
        // The arrows lead straight from each place to the next.
        foreach (var (from, to) in new[] { (start, door), (door, loot), (loot, safe), (safe, enemy) })
            for (float share = 0; share <= 1; share += 0.01f)
                Assert.DoesNotContain(barriers, barrier => barrier.Distance(Vector2.Lerp(from, to, share) - middle) < Radius);

        Assert.True(map.Graph.Contains(enemy));
        Assert.All(map.Layout.Walkable.Corners.Select(corner => map.Layout.Walkable.Points[corner]),
            point => Assert.True(point is { X: > -42 and < 42, Y: > -25 and < 44 }, $"one gets out to {point}"));
    }

    /// <summary>Somebody who goes from corner to corner, as bots do.</summary>
    private sealed class Walker(Node node, List<Vector2> way)
    {
        private int mCorner;

        public Vector2 At => new(node.Position.X, node.Position.Z);
        public bool HasArrived => mCorner >= way.Count;

        public void Walk()
        {
            while (!HasArrived && Vector2.Distance(At, way[mCorner]) < Radius) mCorner++;
            var ahead = HasArrived ? default : Vector2.Normalize(way[mCorner] - At) * 9;
            node.Get<Body>().Velocity = new Vector3(ahead.X, 0, ahead.Y);
        }
    }

    [Fact]
    public void WalkersArriveInEveryHouse()
    {
        using var game = Game.Start();
        new Bundle("Data/" + Survival.ToLowerInvariant()).Get<Node>(Survival).Copy(Scene.World);
        // The map is what may stop them, not a crowd in a door.
        Physics.Blocks(CollideLayer.CL_UNIT, CollideLayer.CL_OBSTACLE);
        foreach (var leaf in Scene.World.All<DoorMarker>())
        {
            leaf.Node.Position = leaf.openPosition;
            leaf.Node.Rotation = Quaternion.FromAngles(0, leaf.openRotation.Y, 0);
        }
        foreach (var obstacle in Scene.World.All<ObstacleMarker>()) obstacle.Node.Layer = CollideLayer.CL_OBSTACLE;

        var map = Map.Get(Survival);
        var walkers = new List<Walker>();
        foreach (var house in map.Layout.Things.Where(thing => thing.Thing.IsHouse))
        {
            var way = new List<Vector2>();
            var start = map.Layout.Starts.MinBy(start => Vector2.Distance(start, house.At));
            Assert.True(map.Graph.CalcPath(start, house.Rooms.First().At, Space, way));
            var node = new Node("Walker", Scene.World) { Position = new Vector3(start.X, 0, start.Y), Layer = CollideLayer.CL_UNIT };
            node.Add(Collider.Capsule(Radius, 3.6f, new Vector3(0, 1.8f, 0)));
            node.Add(new Body { Upright = true });
            walkers.Add(new Walker(node, way));
        }
        for (int frame = 0; frame < 3000 && walkers.Exists(walker => !walker.HasArrived); frame++)
        {
            foreach (var walker in walkers) walker.Walk();
            game.Frames(1, 0.02f);
        }
        Assert.Empty(walkers.Where(walker => !walker.HasArrived).Select(walker => walker.At));
    }
}
