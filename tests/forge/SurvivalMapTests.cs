using System.Xml.Linq;
using Vorrelund.Forge;

namespace Vorrelund.Tests;

/// The survival map as its plan makes it.
public class SurvivalMapTests(SurvivalMapTests.Map map) : IClassFixture<SurvivalMapTests.Map>
{
    /// What walkers take, and how far the game moves the bends of their ways from corners.
    private const float Radius = 0.8f, Space = Radius + 1;

    public sealed class Map
    {
        private static SourceFile File(string name) => new(Path.Combine(AppContext.BaseDirectory, "map", name), "VL_Scene_Ember/" + name);

        internal readonly MapLayout Layout = new(File("plan.txt"), new ThingBook(File("things.txt")));
        internal readonly XDocument Scene;
        internal readonly Navigation.Graph Graph = new(1);

        public Map()
        {
            Scene = XDocument.Parse(System.Text.Encoding.UTF8.GetString(SceneWriter.Write(Layout)));
            Graph.Setup(NavigationInfo.Parse(Scene.Descendants("component").Attributes("mGraphText").Single().Value).mGraphs.Single());
        }
    }

    [Fact]
    public void EveryRoomCanBeReachedFromEveryStart()
    {
        Assert.InRange(map.Graph.mNodes.Count, 1000, 12000);
        var rooms = map.Layout.Things.SelectMany(thing => thing.Rooms).ToArray();
        Assert.True(rooms.Length > 500, $"{rooms.Length} rooms");
        var way = new List<Vector2>();
        foreach (var (number, room) in rooms.Index())
        {
            var start = map.Layout.Starts[number % map.Layout.Starts.Count];
            Assert.True(map.Graph.CalcPath(start, room.At, Space, way), $"no way leads from {start} to the room at {room.At}");
            Assert.True(Vector2.Distance(way[^1], room.At) < 0.1f, $"the way to the room at {room.At} ends at {way[^1]}");
        }
    }

    [Fact]
    public void HousesStandApartAndTheirDoorsAreFree()
    {
        var walls = new PlotGrid();
        foreach (var house in map.Layout.Things.Where(thing => thing.Thing.IsHouse))
        {
            var ground = house.Ground.Grown(-1);
            Assert.True(walls.IsFree(ground), $"{house.Thing.Name} at {house.At} stands in another house");
            Assert.DoesNotContain(ground.Corners, map.Layout.IsWet);
            walls.Add(ground);
        }

        var barriers = new PlotGrid();
        barriers.AddRange(map.Layout.Barriers);
        foreach (var door in map.Layout.Things.SelectMany(thing => thing.Doors))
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
        var numbers = map.Scene.Descendants("component").Attributes("id").Select(id => id.Value).ToArray();
        Assert.True(numbers.Length > 5000, $"{numbers.Length} markers");
        Assert.Equal(numbers.Length, numbers.Distinct().Count());
    }

    private class Entry : Component;

    /// Somebody who goes from corner to corner, as bots do.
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
        using var game = Game.Start(new Entry());
        new Bundle("Data/vl_scene_ember").Get<Node>("VL_Scene_Ember").Copy(Scene.World);
        CollideLayer.Establish();
        // Only what stands may stop them.
        foreach (var obstacle in Scene.World.All<ObstacleMarker>()) obstacle.Node.Layer = CollideLayer.CL_OBSTACLE;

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
