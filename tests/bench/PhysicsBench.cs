/*
 * Builds a map of houses and obstacles at random and times the physics on it: steps with 160
 * walkers, rays and points asked of the grid, the same kind of ray asked of each wall in turn, and
 * steps with grenades added. The parts share one world and one frame counter, so the walkers move
 * on from where the part before left them. BuildMap must run first, because walkers, rays and
 * grenades are placed by its houses.
 */
namespace Vorrelund.Bench;

/// <summary>A battle's map: 160 units and creatures among 1,500 colliders, and the questions of a busy frame.</summary>
public class PhysicsBench : Benchmark
{
    /// <summary>
    /// Each layer is a bit of its own, so that several fit into one mask, as in Wall | Unit.
    /// </summary>
    private const uint Ground = 1, Wall = 2, Unit = 4, Grenade = 8, Roof = 16;
    private const float Step = 0.02f, HalfMap = 400;

    /// <summary>
    /// The fixed seed gives the same map and rays in each run. One more draw changes all that are
    /// drawn after it.
    /// </summary>
    private readonly Random mRandom = new(1);
    private readonly List<Vector3> mHouses = [];

    public override void Run()
    {
        using var game = Game.Start();
        Physics.Blocks(Unit, Wall | Unit);
        Physics.Blocks(Grenade, Ground | Wall);
        BuildMap();
        // 160 walkers over 40 houses: four start at each.
        var walkers = Enumerable.Range(0, 160).Select(i => Walker(mHouses[i % 40] + Near(8))).ToArray();

        int frame = 0;
        void Walk()
        {
            frame++;
            // The whole-number division keeps a heading for 40 frames and then turns it by 57
            // degrees. In frame 80, walker 1 heads for 2 * 57 + 57 = 171 degrees at speed 6.
            for (int i = 0; i < walkers.Length; i++) walkers[i].Velocity = Towards(frame / 40 * 57 + i * 57, 5 + i % 8);
            game.Frames(1, Step);
        }
        // The warm-up of 2,000 steps is 40 seconds of the game, in which the walkers spread out
        // from the houses.
        Print("a step of 160 movers among 1,500 colliders", Median(Walk, warmUp: 2000), 0.3);

        var rays = Enumerable.Range(0, 2000).Select(i => (From: mHouses[i % 100] + Near(24) + Vector3.UnitY, Way: Towards(Between(0, 360), 1)))
            .ToArray();
        int found = 0;
        Print("2,000 rays of 10 to 100 and 500 points under roofs", Median(() =>
        {
            for (int i = 0; i < rays.Length; i++) found += Physics.Cast(rays[i].From, rays[i].Way, i % 2 == 0 ? 10 : 100, Wall).Length;
            for (int i = 0; i < 500; i++) found += Physics.At(rays[i].From, Roof).Length;
        }), 1);
        // The same rays asked of every collider in turn: what the grid saves.
        var walls = Scene.World.All<Collider>().Where(collider => collider.Node.Layer == Wall).ToArray();
        // This is the time of 20 rays, against 2,000 above: multiply it by 100 to compare.
        Print("   without the grid, 20 of these rays", Median(() =>
        {
            for (int i = 0; i < 20; i++)
                foreach (var wall in walls)
                    if (wall.Cast(rays[i].From, rays[i].Way, out _)) found++;
        }, runs: 21));

        var thrown = Enumerable.Range(0, 20).Select(i => Throw(mHouses[i] + new Vector3(0, 1.5f, -2))).ToArray();
        Print("a step with 20 grenades in the air as well", Median(() =>
        {
            // Walk advances the counter, so the grenades are thrown anew once in 50 steps, which
            // is one second.
            if (frame % 50 == 0)
                foreach (var body in thrown) body.Velocity = new Vector3(Between(-3, 3), 4, 8);
            Walk();
        }), 1);
    }

    private void BuildMap()
    {
        // The box is 1 high with its centre at -0.5, so the ground's surface is at height 0.
        Box(new Vector3(0, -0.5f, 0), new Vector3(10_000, 1, 10_000), 0, Ground);
        for (int i = 0; i < 100; i++)
        {
            // Walls of two flush pieces each, with a gap for the door, under a roof.
            var house = new Vector3(Between(-HalfMap, HalfMap), 0, Between(-HalfMap, HalfMap));
            // Even houses stand at right angles to the axes, odd ones at any angle.
            float yaw = i % 2 == 0 ? 90 * mRandom.Next(4) : Between(0, 360);
            void Piece(float x, float z, float sizeX, float sizeZ, uint layer = Wall)
                => Box(house + Vector3.Transform(new Vector3(x, 1.5f, z), Quaternion.FromAngles(0, yaw, 0)),
                    new Vector3(sizeX, 3, sizeZ), yaw, layer);
            // Each side gets four pieces. With the roof that makes 9 for a house and 900 for all;
            // 600 obstacles and the ground bring it to 1,501.
            foreach (int side in new[] { -1, 1 })
            {
                Piece(side * 2.5f, 4, 5, 0.2f);
                Piece(side * 5, -2, 0.2f, 4);
                Piece(side * 5, 2, 0.2f, 4);
                // It reaches from 0.7 to 5 on its side, which leaves a door 1.4 wide between the
                // two.
                Piece(side * 2.85f, -4, 4.3f, 0.2f);
            }
            // As high as the walls, it fills the house from 0 to 3, so a point 1 above the floor
            // lies within it.
            Piece(0, 0, 10, 8, Roof);
            mHouses.Add(house);
        }
        for (int i = 0; i < 600; i++)
        {
            // The first 500 are blocks, the last 100 long, thin and 1.2 high. Half the height as
            // centre puts them on the ground.
            var size = i < 500 ? new Vector3(Between(0.5f, 3), Between(0.3f, 2.5f), Between(0.5f, 3)) : new Vector3(Between(5, 20), 1.2f, 0.1f);
            Box(new Vector3(Between(-HalfMap, HalfMap), size.Y / 2, Between(-HalfMap, HalfMap)), size, Between(0, 360), Wall);
        }
    }

    private static void Box(Vector3 center, Vector3 size, float yaw, uint layer)
        => new Node("Box", Scene.World) { Position = center, Rotation = Quaternion.FromAngles(0, yaw, 0), Layer = layer }.Add(Collider.Box(size));

    private static Body Walker(Vector3 position)
    {
        var node = new Node("Unit", Scene.World) { Position = position, Layer = Unit };
        // A centre at 0.9 for a height of 1.8 puts the feet at the node's position.
        node.Add(Collider.Capsule(0.4f, 1.8f, new Vector3(0, 0.9f, 0)));
        return node.Add(new Body { Upright = true });
    }

    private static Body Throw(Vector3 position)
    {
        var node = new Node("Grenade", Scene.World) { Position = position, Layer = Grenade };
        node.Add(Collider.Box(new Vector3(0.1f, 0.14f, 0.1f)));
        return node.Add(new Body { Friction = 0.3f });
    }

    /// <summary>
    /// The distance is the whole width: Near(8) gives -4 to 4 on both axes.
    /// </summary>
    private Vector3 Near(float distance) => new(Between(-distance, distance) / 2, 0, Between(-distance, distance) / 2);
    private float Between(float least, float most) => mRandom.Between(least, most);
    private static Vector3 Towards(float yaw, float speed) => Vector3.Transform(new Vector3(0, 0, speed), Quaternion.FromAngles(0, yaw, 0));
}
