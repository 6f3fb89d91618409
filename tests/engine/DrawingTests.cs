/*
 * Checks where a camera puts a place on the screen, which meshes reach a draw list, how far a mesh
 * may be reduced and how many puffs a particle source shows. All tests but the reducing one start
 * a game and build nodes under Scene.World. For the draw list, Put makes a visible node from a
 * Grid mesh and Collect fills a fresh list from the Scenery. No frame runs between a change and
 * Collect, so the Scenery must know of the change by then.
 */
namespace Vorrelund.Tests;

/// <summary>What is drawn, worked out without a window.</summary>
public class DrawingTests
{
    /// <summary>
    /// The height 155.56 is 110 times the root of 2, the same as the distance along the ground.
    /// Looking down at 45 degrees, the camera therefore has the origin in the middle of its
    /// picture, 220 units away.
    /// </summary>
    private static Camera BattleCamera()
    {
        var node = new Node("Camera", Scene.World) { Position = new Vector3(-110, 155.56f, -110), Rotation = Quaternion.FromAngles(45, 45, 0) };
        return node.Add(new Camera { FieldOfView = 10, Near = 90, Far = 420 });
    }

    /// <summary>
    /// At 220 units, 10 degrees show 19.25 units on each side of the middle, on 540 pixels. So 10
    /// units to the right are 10 / 19.25 * 540 = 280.5 pixels, which gives 1240.5. Ten units along
    /// the line of sight on the ground rise only 7.07 in the picture, and the farther point rises
    /// less than the nearer one sinks.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 960, 540)]
    [InlineData(7.071f, -7.071f, 1240.5f, 540)]      // to the right in the picture
    [InlineData(7.071f, 7.071f, 960, 732)]           // up, and a little smaller than down
    [InlineData(-7.071f, -7.071f, 960, 334.5f)]
    public void APointOfTheGroundIsWhereTheBattleShowsIt(float x, float z, float right, float up)
    {
        using var game = Game.Start();
        var seen = BattleCamera().ToScreen(new Vector3(x, 0, z));
        Assert.True(Vector2.Distance(new Vector2(right, up), seen) < 1.5f, seen.ToString());
    }

    [Fact]
    public void WhatLiesBehindTheCameraIsOutsideOnItsOwnSide()
    {
        using var game = Game.Start();
        var camera = new Node("Camera", Scene.World).Add(new Camera());
        // Dividing by a negative depth would mirror the point to the left edge, so ToScreen has to
        // treat places behind the camera differently.
        Assert.True(camera.ToScreen(new Vector3(1, 0, -5)).X > 1920);
        Assert.True(camera.ToScreen(new Vector3(-1, 0, -5)).X < 0);
    }

    [Fact]
    public void OnlyWhatIsSeenIsDrawnAndEqualThingsTogether()
    {
        using var game = Game.Start();
        var camera = BattleCamera();
        var crate = Grid(1, Vector3.One);
        var crates = Enumerable.Range(0, 5).Select(i => Put(crate, new Vector3(i * 3 - 6, 0, 0))).ToArray();
        Put(crate, new Vector3(300, 0, 0));
        Put(crate, new Vector3(0, 0, 4)).Layer = 2;
        Put(Grid(1, Vector3.UnitX), new Vector3(0, 0, 8));
        // Five crates share one mesh and the last thing has its own: six meshes in two batches.
        // The crate at 300 is out of view, and the one on layer 2 is not asked for.
        Assert.Equal((2, 6, 0), Drawn());

        crates[0].Position = new Vector3(0, 0, 400);
        crates[1].Opacity = 0.5f;
        crates[2].Opacity = 0;
        crates[3].Destroy();
        // Crate 4 and the other mesh stay solid. Crate 1 moves to the transparent list, while an
        // opacity of 0 takes crate 2 out of both.
        Assert.Equal((2, 2, 1), Drawn());

        crates[0].Position = Vector3.Zero;
        crates[2].Opacity = 1;
        crates[4].Active = false;
        Assert.Equal((2, 3, 1), Drawn());

        (int Calls, int Solid, int Veiled) Drawn()
        {
            var list = Collect(camera);
            return (list.Batches.Count, list.Batches.Sum(batch => batch.Meshes.Count), list.Transparents.Count);
        }
    }

    [Fact]
    public void WhatMovedWhileItWasHiddenIsSeenAgain()
    {
        using var game = Game.Start();
        var camera = BattleCamera();
        var person = new Node("Person", Scene.World);
        var (hand, far) = (new Node("Hand", person), new Vector3(0, 0, 400));
        var gun = Put(Grid(1, Vector3.One), default);
        gun.Parent = hand;
        Assert.Equal(1, Guns());

        person.Opacity = 0;
        Assert.Equal(0, Guns());
        person.Position = far;
        Assert.Equal(0, Guns());
        person.Position = default;
        person.Opacity = 1;
        Assert.Equal(1, Guns());

        person.Opacity = 0;
        person.Position = far;
        Assert.Equal(0, Guns());
        // Setting Parent keeps the local position, so the hand leaves both the hidden person and
        // the far place and is at the origin again.
        hand.Parent = Scene.World;
        Assert.Equal(1, Guns());

        int Guns() => Collect(camera).Batches.Sum(batch => batch.Meshes.Count);
    }

    private static DrawList Collect(Camera camera)
    {
        var list = new DrawList(new InstanceBuffer(), new BoneRows());
        list.Begin(camera.Node.Position, 1000, new Detail(1, 1));
        // The Scenery comes from the current game, so a game must be started before this is
        // called.
        Game.Current.Single<Scenery>().Collect(new Frustum(camera.ViewProjection), layers: 1, list);
        list.Close();
        return list;
    }

    [Fact]
    public void AModelLosesOnlyTrianglesThatNobodyMisses()
    {
        var fine = Grid(12, Vector3.One);
        var coarse = MeshReducer.Reduce(fine, 0.1f);
        // The fine grid has 12 * 12 * 2 = 288 triangles, or 864 indices; 864 / 30 allows 28, a
        // tenth of them.
        Assert.InRange(coarse.Triangles.Length / 3, 8, fine.Triangles.Length / 30);
        Vector3[] corners = [new(-1, 0, -1), new(1, 0, -1), new(1, 0, 1), new(-1, 0, 1)];
        Assert.All(corners, corner => Assert.Contains(corner, coarse.Positions));

        // A border between two colours stays where it is.
        var bright = coarse.Triangles.Where(point => coarse.Colors[point].X > 0.9f).Select(point => coarse.Positions[point].X);
        // The white half begins at x = 0, so a white point farther left would mean that the seam
        // had moved.
        Assert.True(bright.Min() > -0.01f);
    }

    [Fact]
    public void SmokeRisesAsLongAsItPlaysAndThenThinsOut()
    {
        using var game = Game.Start();
        var camera = BattleCamera();
        var smoke = new Node("Smoke", Scene.World).Add(new Particles { Style = new ParticleStyle { Rate = 20, Life = new Vector2(1) } });
        var sprites = new Sprites();
        // One frame is a sixtieth of a second and earns a third of a puff, so nothing shows yet.
        // After two seconds, births and deaths balance at about 20.
        Assert.Equal(0, Puffs(1));
        Assert.InRange(Puffs(120), 18, 21);

        smoke.Playing = false;
        // Half a second after the stop about half the puffs are left; 40 frames later all are
        // older than their one second.
        Assert.InRange(Puffs(30), 8, 12);
        Assert.Equal(0, Puffs(40));

        int Puffs(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                game.Frames(1);
                sprites.Begin(camera);
                smoke.AddTo(sprites);
            }
            return sprites.Count;
        }
    }

    [Fact]
    public void ABurstIsSeenInItsFirstPicture()
    {
        using var game = Game.Start();
        var style = new ParticleStyle { Burst = 3, Rate = 0, Life = new Vector2(1) };
        var flash = new Node("Flash", Scene.World).Add(new Particles { Style = style });
        var sprites = new Sprites();
        sprites.Begin(BattleCamera());
        flash.AddTo(sprites);
        Assert.Equal(3, sprites.Count);
    }

    private static Node Put(MeshData data, Vector3 position)
    {
        var node = new Node("Thing", Scene.World) { Position = position };
        node.Add(new Mesh { Data = data, Material = "Solid" });
        return node;
    }

    /// <summary>A flat square of 2 x 2, its right half white, the left one in another colour.</summary>
    private static MeshData Grid(int parts, Vector3 left)
    {
        // Each cell gets six points of its own, so neighbours share none and the seam has points
        // in both colours. With one part the only cell counts as left, and the whole square has
        // that colour. Indices are ushort, which allows at most 104 parts.
        var points = new List<Vector3>();
        var colors = new List<Vector4>();
        for (int x = 0; x < parts; x++)
            for (int z = 0; z < parts; z++)
                foreach (var corner in new[] { (0, 0), (0, 1), (1, 1), (0, 0), (1, 1), (1, 0) })
                {
                    points.Add(new Vector3(x + corner.Item1, 0, z + corner.Item2) * (2f / parts) - new Vector3(1, 0, 1));
                    colors.Add(new Vector4(x * 2 < parts ? left * 0.5f : Vector3.One, 0));
                }
        return new MeshData
        {
            Positions = [.. points],
            Normals = [.. points.Select(_ => Vector3.UnitY)],
            Colors = [.. colors],
            Triangles = [.. Enumerable.Range(0, points.Count).Select(i => (ushort)i)],
            Bounds = new Box(new Vector3(-1, 0, -1), new Vector3(1, 0, 1)),
        };
    }
}
