using System.Runtime.CompilerServices;
using Jitter2.Dynamics;
using Shapes = Jitter2.Collision.Shapes;

namespace Vorrelund.Tests;

public class PhysicsTests
{
    private const uint Ground = 1, Wall = 2, Unit = 4, Grenade = 8, Roof = 16;
    private const float Radius = 0.4f, Height = 1.8f, Step = 0.02f;

    private static Game Start()
    {
        var game = Game.Start();
        Physics.Blocks(Unit, Wall | Unit);
        Physics.Blocks(Grenade, Ground | Wall);
        return game;
    }

    private static Node Box(Vector3 center, Vector3 size, float yaw = 0, uint layer = Wall)
    {
        var node = new Node("Box", Scene.World) { Position = center, Rotation = Quaternion.FromAngles(0, yaw, 0), Layer = layer };
        node.Add(Collider.Box(size));
        return node;
    }

    /// <summary>A piece of a wall, 3 high.</summary>
    private static Node Piece(float x, float z, float sizeX, float sizeZ, float yaw = 0)
        => Box(new Vector3(x, 1.5f, z), new Vector3(sizeX, 3, sizeZ), yaw);

    private static Body Walker(float x, float z)
    {
        var node = new Node("Unit", Scene.World) { Position = new Vector3(x, 0, z), Layer = Unit };
        node.Add(Collider.Capsule(Radius, Height, new Vector3(0, Height / 2, 0)));
        return node.Add(new Body { Upright = true });
    }

    private static void Walk(Game game, Body body, Vector3 velocity, int steps)
    {
        for (int i = 0; i < steps; i++)
        {
            body.Velocity = velocity;
            game.Frames(1, Step);
        }
    }

    private static Vector3 Towards(float yaw, float speed) => Vector3.Transform(new Vector3(0, 0, speed), Quaternion.FromAngles(0, yaw, 0));

    private static void Near(float expected, float actual, float tolerance = 0.002f)
        => Assert.True(MathF.Abs(expected - actual) <= tolerance, $"{actual} is not {expected}");

    [Fact]
    public void BeingPushedOutGivesNoSpeed()
    {
        using var game = Start();
        Piece(10, 0, 1, 4);
        Body left = Walker(0, 0), right = Walker(0.5f, 0), inWall = Walker(10.7f, 0);
        game.Frames(100, Step);
        Near(-0.15f, left.Node.Position.X);
        Near(0.65f, right.Node.Position.X);
        Near(10.9f, inWall.Node.Position.X);
    }

    [Fact]
    public void ARayWithoutADirectionHitsNothing()
    {
        using var game = Start();
        var box = Box(new Vector3(5, 0, 0), Vector3.One).Get<Collider>();
        Assert.True(box.Cast(default, Vector3.UnitX, out _));
        Assert.False(box.Cast(default, default, out _));
        Assert.True(Physics.Cast(default, default, 100, Wall).IsEmpty);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void PeopleMoveEvenlyAtEachFrameRate(int rate)
    {
        using var game = Start();
        var body = Walker(0, 0);
        for (int frame = 1; frame <= rate; frame++)
        {
            body.Velocity = new Vector3(0, 0, 6);
            game.Frames(1, 1f / rate);
            Near(6f * frame / rate, body.Node.Position.Z);
        }
    }

    [Fact(Timeout = 20000)]
    public async Task AMadSpeedDoesNotHoldUpTheGame()
    {
        await Task.Run(() =>
        {
            using var game = Start();
            Piece(0, 5, 4, 1);
            var node = new Node("Grenade", Scene.World) { Layer = Grenade };
            node.Add(Collider.Box(Vector3.One));
            node.Add(new Body { Velocity = new Vector3(1e9f, 0, 1e9f) });
            game.Frames(2, Step);
        });
    }

    [Theory]
    [InlineData(45, 8.485f)]
    [InlineData(10, 2.084f)]
    public void AlongAWallOfFlushPiecesItWalksWithoutCatching(float yaw, float speed)
    {
        using var game = Start();
        for (int i = 0; i < 40; i++) Piece(i * 2, 2, 2, 0.2f);
        var body = Walker(0, 1.5f);
        Walk(game, body, Towards(yaw, 12), 5);
        for (int i = 0; i < 200; i++)
        {
            Walk(game, body, Towards(yaw, 12), 1);
            Near(speed, body.Velocity.Length(), 0.01f);
        }
        Near(1.9f - Radius, body.Node.Position.Z);
    }

    [Fact]
    public void InACornerItStandsStill()
    {
        using var game = Start();
        Piece(0, 4, 10, 0.2f);
        Piece(4, 0, 0.2f, 10);
        var body = Walker(0, 0);
        Walk(game, body, Towards(30, 12), 100);
        var corner = body.Node.Position;
        Walk(game, body, Towards(30, 12), 50);
        Near(0, Vector3.Distance(corner, body.Node.Position), 0.0005f);
        Near(3.9f - Radius, corner.X);
        Near(3.9f - Radius, corner.Z);
    }

    [Theory]
    [InlineData(12)]
    [InlineData(30)]
    [InlineData(90)]
    public void NothingRunsThroughAThinFence(float speed)
    {
        using var game = Start();
        Piece(0, 5, 400, 0.1f);
        var runners = Enumerable.Range(0, 50).Select(i => Walker(i * 3 - 75, i * 0.037f)).ToArray();
        for (int step = 0; step < 60; step++)
        {
            foreach (var runner in runners) runner.Velocity = new Vector3(0, 0, speed);
            game.Frames(1, Step);
        }
        foreach (var runner in runners) Near(4.95f - Radius, runner.Node.Position.Z);
    }

    [Theory]
    [InlineData(0.82f, true)]
    [InlineData(0.78f, false)]
    public void ADoorwayLetsThroughWhoFits(float width, bool fits)
    {
        using var game = Start();
        Piece(-5 - width / 2, 3, 10, 0.2f);
        Piece(5 + width / 2, 3, 10, 0.2f);
        var body = Walker(-0.1f, 1);
        Walk(game, body, new Vector3(0, 0, 5), 150);
        Assert.Equal(fits, body.Node.Position.Z > 3.6f);
    }

    [Fact]
    public void AClosingDoorSweepsAsideWhoStandsThere()
    {
        using var game = Start();
        var hinge = new Node("Hinge", Scene.World) { Layer = Wall };
        hinge.Add(Collider.Box(new Vector3(1.4f, 3, 0.1f), new Vector3(0.7f, 1.5f, 0)));
        var body = Walker(0.8f, 0.7f);
        for (int i = 0; i < 60; i++)
        {
            hinge.Rotation = Quaternion.FromAngles(0, -MathF.Min(90, i * 6), 0);
            game.Frames(1, Step);
        }
        var position = body.Node.Position;
        Assert.True(position.X < 0 || position.Z > 1.4f, position.ToString());
        Assert.InRange(
            Vector3.Distance(position, Vector3.Clamp(position, new Vector3(-0.05f, 0, 0), new Vector3(0.05f, 0, 1.4f))), Radius - 0.002f, 1);
    }

    [Fact]
    public void WhoIsPushedGivesWayUnlessSwitchedOff()
    {
        using var game = Start();
        var pusher = Walker(0, 0);
        var idle = Walker(0.05f, 2);
        Walk(game, pusher, new Vector3(0, 0, 5), 50);
        Assert.True(idle.Node.Position.Z > 2.5f);

        idle.Enabled = false;
        var position = idle.Node.Position;
        Walk(game, pusher, Vector3.Normalize(position - pusher.Node.Position) * 5, 50);
        Assert.Equal(position, idle.Node.Position);
        Assert.True(Vector3.Distance(position, pusher.Node.Position) >= 2 * Radius - 0.002f);
    }

    [Fact]
    public void AQuestionFindsEveryColliderWhereItIsNow()
    {
        using var game = Start();
        var house = new Node("House", Scene.World) { Scale = new Vector3(2) };
        var wall = new Node("Wall", house) { Layer = Roof, LocalPosition = new Vector3(0, 0, 5) };
        wall.Add(Collider.Box(new Vector3(1)));
        Assert.Equal(9, Distance());

        house.Position = new Vector3(0, 0, 10);
        Assert.Equal(19, Distance());
        Assert.Equal(1, Physics.At(new Vector3(0.9f, 0.9f, 20.9f), Roof).Length);
        Assert.Equal(0, Physics.At(new Vector3(0.9f, 0.9f, 21.1f), Roof).Length);

        house.Active = false;
        Assert.Equal(-1, Distance());
        house.Active = true;
        Assert.Equal(19, Distance());
        wall.Layer = Wall;
        Assert.Equal(-1, Distance());
        wall.Layer = Roof;
        house.Destroy();
        Assert.Equal(-1, Distance());

        static float Distance() => Physics.Cast(default, Vector3.UnitZ, 100, Roof) is [var hit] ? hit.Distance : -1;
    }

    [Fact]
    public void ScenesSayHowLargeAColliderIs()
    {
        using var game = Start();
        Template.Read("Wall", """<node box="4 3 0.2 0 1.5 0"><node capsule="0.5 2"/></node>""", Bundle.None).Copy(Scene.World);
        Assert.Equal([0.9f, 0.5f],
            Physics.Cast(new Vector3(0, 0.5f, -1), Vector3.UnitZ, 5, 1).ToArray().Select(hit => hit.Distance).OrderDescending());
        Assert.Equal(1, Physics.Cast(new Vector3(1.9f, 2.9f, -1), Vector3.UnitZ, 5, 1).Length);
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void HitsComeInTheirOrderAlongTheRay()
    {
        using var game = Start();
        foreach (float z in new[] { 30f, 10f, 50f, 20f }) Piece(0, z, 2, 1);
        Assert.Equal([9.5f, 19.5f, 29.5f], Physics.Cast(Vector3.UnitY, new Vector3(0, 0, 3), 40, Wall).ToArray().Select(hit => hit.Distance));
        Assert.True(Piece(100, 0, 2, 1).Get<Collider>().Cast(Vector3.UnitY, Vector3.UnitX, out var only));
        Assert.Equal((99, -Vector3.UnitX), (only.Distance, only.Normal));
    }

    /// <summary>Compares our rays with those of the library for tumbling things, which reckons them in another way.</summary>
    [Fact]
    public void RaysHitWhatAnotherEngineHits()
    {
        using var game = Start();
        using var library = new Jitter2.World();
        var random = new Random(5);
        var twins = new Dictionary<Collider, RigidBody>();
        for (int i = 0; i < 300; i++)
        {
            bool box = i % 4 > 0;
            var size = new Vector3(Between(0.3f, 8), Between(0.3f, 4), Between(0.3f, 8));
            var node = new Node("Thing", Scene.World) { Layer = Wall, Position = new Vector3(Between(-40, 40), Between(0, 3), Between(-40, 40)) };
            if (box) node.Rotation = Quaternion.FromAngles(Between(-30, 30), Between(0, 360), Between(-30, 30));
            var collider = node.Add(box ? Collider.Box(size) : Collider.Capsule(size.X / 4, size.X / 2 + size.Y));
            var twin = library.CreateRigidBody();
            twin.AddShape(box ? new Shapes.BoxShape(size) : new Shapes.CapsuleShape(size.X / 4, size.Y));
            (twin.Position, twin.Orientation, twin.MotionType) = (node.Position, node.Rotation, MotionType.Static);
            twins[collider] = twin;
        }

        int count = 0;
        for (int i = 0; i < 1000; i++)
        {
            var from = new Vector3(Between(-50, 50), Between(0, 3), Between(-50, 50));
            var direction = Vector3.Normalize(new Vector3(Between(-1, 1), Between(-0.2f, 0.2f), Between(-1, 1)));
            var hits = Physics.Cast(from, direction, 60, Wall).ToArray().ToDictionary(hit => hit.Collider);
            count += hits.Count;
            foreach (var (collider, twin) in twins)
            {
                bool expected = twin.Shapes[0].RayCast(from, direction, out var normal, out float distance) && distance <= 60 && normal != default;
                Assert.True(expected == hits.ContainsKey(collider), $"ray {i}: {from} {direction}, {collider.Node.Position}, at {distance}");
                if (expected) Near(distance, hits[collider].Distance, 0.02f);
            }
        }
        Assert.True(count > 1000, $"only {count} hits");

        float Between(float least, float most) => random.Between(least, most);
    }

    private static Body Throw(Vector3 from, Vector3 velocity)
    {
        var node = new Node("Grenade", Scene.World) { Position = from, Layer = Grenade };
        node.Add(Collider.Box(new Vector3(0.1f, 0.14f, 0.1f)));
        return node.Add(new Body { Mass = 0.5f, Velocity = velocity, Spin = new Vector3(5, 2, 3) });
    }

    [Fact]
    public void GrenadesStayInFrontOfTheFenceAndAboveTheGround()
    {
        using var game = Start();
        Box(new Vector3(0, -0.5f, 0), new Vector3(10000, 1, 10000), layer: Ground);
        Box(new Vector3(0, 15, 8), new Vector3(400, 30, 0.1f));
        var thrown = Enumerable.Range(0, 40).Select(i => Throw(new Vector3(i * 4 - 80, 1.5f, 0), new Vector3(0, 3, 10 + i))).ToArray();
        for (int i = 0; i < 400; i++) game.Frames(1, Step);
        foreach (var grenade in thrown)
        {
            Assert.InRange(grenade.Node.Position.Z, -40, 8);
            Near(0.05f, grenade.Node.Position.Y, 0.03f);
            Near(0, grenade.Velocity.Length(), 0.01f);
        }
    }

    [Theory]
    [InlineData(1e18f, 1, 1, 1)]
    [InlineData(1, 1e18f, 1, 1)]
    [InlineData(1, 1, 1e18f, 1)]
    [InlineData(1, 1, 1, 1e18f)]
    [InlineData(1, 1, 1, 0)]
    public void NumbersBeyondAllSenseLeaveABodyInTheWorld(float place, float speed, float spin, float turn)
    {
        using var game = Start();
        Box(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100), layer: Ground);
        var node = new Node("Grenade", Scene.World) { Position = new Vector3(place, 0.2f, 0), Layer = Grenade };
        node.Rotation = new Quaternion(0, 0, 0, turn);
        node.Add(Collider.Capsule(0.2f, 0.6f));
        node.Add(new Body { Velocity = new Vector3(speed, 0, 0), Spin = new Vector3(spin, spin, 0) });
        game.Frames(50, Step);
        Assert.InRange(node.Position.Length(), 0, 10);
        Near(1, node.Rotation.Length(), 0.01f);
    }

    [Fact]
    public void AGroundThatWasHitAndRolledOnLeavesTheMemoryWithItsScene()
    {
        using var game = Start();
        var ground = Use();
        Memory.Tidy();
        GC.Collect();
        Assert.False(ground.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Use()
        {
            Box(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100), layer: Ground);
            Throw(Vector3.UnitY, Vector3.UnitX);
            game.Frames(50, Step);
            var hit = Physics.Cast(Vector3.UnitY, -Vector3.UnitY, 5, Ground)[0].Collider;
            Scene.World.DestroyChildren();
            game.Frames(1, Step);
            return new WeakReference(hit);
        }
    }

    [Fact]
    public void ABrokenDoorFliesFromTheBlast()
    {
        using var game = Start();
        Box(new Vector3(0, -0.5f, 0), new Vector3(10000, 1, 10000), layer: Ground);
        var door = Piece(0, 0, 2, 0.2f);
        new Node("Leaf", door).Add(Collider.Box(new Vector3(1, 1, 0.3f)));
        game.Frames(5, Step);
        Assert.Equal(new Vector3(0, 1.5f, 0), door.Position);

        door.Layer = Grenade;
        var debris = door.Add(new Body());
        debris.Blast(new Vector3(0, 1, -3), 500, 6);
        game.Frames(1, Step);
        Assert.InRange(debris.Velocity.Z, 3, 10);
        for (int i = 0; i < 300; i++) game.Frames(1, Step);
        Assert.True(door.Position.Z > 0.5f);
        Assert.InRange(door.Position.Y, 0.05f, 0.3f);
    }

    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    [InlineData(1e30f)]
    public void WhatIsNoNumberIsRefused(float bad)
    {
        using var game = Start();
        Box(new Vector3(0, -0.5f, 0), new Vector3(10000, 1, 10000), layer: Ground);
        var body = Walker(0, 0);
        var grenade = Throw(new Vector3(3, 1, 0), default);
        var wall = Piece(0, 5, 2, 0.2f);
        var value = new Vector3(bad, 0, bad);
        body.Velocity = grenade.Velocity = grenade.Spin = value;
        grenade.Push(value, default);
        game.Frames(2, Step);
        wall.Position = grenade.Node.Position = value;
        game.Frames(5, Step);
        Assert.Equal(0, Physics.Cast(value, value, bad, Wall).Length);

        wall.Position = new Vector3(0, 1.5f, 5);
        for (int i = 0; i < 100; i++) game.Frames(1, Step);
        Near(0, body.Node.Position.Length());
        Near(0.05f, grenade.Node.Position.Y, 0.03f);
        Assert.Equal(1, Physics.Cast(Vector3.UnitY, Vector3.UnitZ, 10, Wall).Length);
        Assert.NotEmpty(Log.Problems);
    }

    [Fact]
    public void TheSameInputGivesTheSameResult()
    {
        Assert.Equal(Play(), Play());

        static string Play()
        {
            using var game = Start();
            Box(new Vector3(0, -0.5f, 0), new Vector3(10000, 1, 10000), layer: Ground);
            var random = new Random(9);
            for (int i = 0; i < 60; i++) Piece(random.Next(-20, 20), random.Next(-20, 20), 3, 0.2f, random.Next(360));
            var walkers = Enumerable.Range(0, 40).Select(i => Walker(random.Next(-20, 20), random.Next(-20, 20))).ToArray();
            var grenades = Enumerable.Range(0, 20).Select(i => Throw(new Vector3(i, 2, 0), Towards(random.Next(360), 9))).ToArray();
            for (int step = 0; step < 200; step++)
            {
                foreach (var walker in walkers) walker.Velocity = Towards(random.Next(360), 5);
                game.Frames(1, Step);
            }
            return string.Join('\n', walkers.Concat(grenades).Select(body => $"{body.Node.Position:R}"));
        }
    }
}
