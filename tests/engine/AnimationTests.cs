/*
 * Builds a small two-boned figure as a model file in memory, brings it to life in a running game
 * and reads off how its bones are turned. Puppet writes the file, Wake reads it and puts a copy
 * into the world, and Yaw measures a bone after some frames. Since each clip has its own angles,
 * the measured pair tells which clip moves the hips and which the chest. The chest hangs on the
 * hips, so its measured yaw is the sum of both turns unless a layer of its own holds it. Changes
 * take time to blend, so tests let frames pass before they measure.
 */
using System.Text.Json;

namespace Vorrelund.Tests;

public class AnimationTests
{
    /// <summary>A clip: how far the hips are turned to the right, and the chest on them, which turns on by Swing until the end.</summary>
    private record Stance(string Name, float Hips, float Chest, float Length = 0.5f, bool Loops = true, string Marks = "", float Swing = 0);

    /// <summary>Hips, a chest on them, and a cloth that both bend.</summary>
    private static byte[] Puppet(string chest, params Stance[] stances)
    {
        // All numbers of the file share one buffer, and accessors tell where each piece begins.
        var numbers = new List<float>();
        var accessors = new List<object>();
        // Returns the index by which the rest of the file refers to these values. The offset must
        // be taken before the values are appended; 5126 is the glTF code for float.
        int Numbers(string type, int each, params float[] values)
        {
            accessors.Add(new { bufferView = 0, byteOffset = numbers.Count * 4, componentType = 5126, count = values.Length / each, type });
            numbers.AddRange(values);
            return accessors.Count - 1;
        }
        int Turn(float from, float to)
        {
            var a = Quaternion.FromAngles(0, -from, 0);
            var b = Quaternion.FromAngles(0, -to, 0);       // the file is mirrored
            return Numbers("VEC4", 4, a.X, a.Y, a.Z, a.W, b.X, b.Y, b.Z, b.W);
        }
        object Animation(Stance stance)
        {
            // Each clip has two keys, at the start and at the end. The hips keep their angle, and
            // the chest moves only if Swing is not 0.
            int times = Numbers("SCALAR", 1, 0, stance.Length);
            int[] turns = [Turn(stance.Hips, stance.Hips), Turn(stance.Chest, stance.Chest + stance.Swing)];
            return new
            {
                name = stance.Name,
                extras = new { loop = stance.Loops, marks = stance.Marks },
                samplers = turns.Select(output => new { input = times, output }),
                channels = new[] { 0, 1 }.Select(node => new { sampler = node, target = new { node, path = "rotation" } }),
            };
        }
        // The first corner hangs on joint 0 alone, the other two on joint 1, so each bone can be
        // checked by one corner.
        var cloth = new
        {
            POSITION = Numbers("VEC3", 3, 0, 1, 1, 0, 2, 1, 1, 2, 1),
            JOINTS_0 = Numbers("VEC4", 4, 0, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0),
            WEIGHTS_0 = Numbers("VEC4", 4, 1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0),
        };
        // These matrices undo the rest pose: the hips stand at height 1 and the chest at 1 + 1 =
        // 2, hence -1 and -2. They must change together with the translations of the nodes below.
        int binds = Numbers("MAT4", 16, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, -1, 0, 1, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, -2, 0, 1);
        // The order of the members matters. Animation adds numbers to the buffer, so ToArray has
        // to run it before the two byteLength members below read the count; a lazy Select would
        // leave the clips out of the length.
        object file = new
        {
            asset = new { version = "2.0" },
            scenes = new[] { new { nodes = new[] { 0, 2 } } },
            nodes = new object[]
            {
                new { name = "Hips", translation = new[] { 0, 1, 0 }, children = new[] { 1 } },
                new { name = chest, translation = new[] { 0, 1, 0 } },
                new { name = "Cloth", mesh = 0, skin = 0 },
            },
            meshes = new[] { new { primitives = new[] { new { attributes = cloth } } } },
            skins = new[] { new { joints = new[] { 0, 1 }, inverseBindMatrices = binds } },
            animations = stances.Select(Animation).ToArray(),
            accessors,
            bufferViews = new[] { new { buffer = 0, byteLength = numbers.Count * 4 } },
            buffers = new[] { new { byteLength = numbers.Count * 4 } },
        };
        return ModelFileTests.Glb(JsonSerializer.Serialize(file), [.. numbers]);
    }

    /// <summary>
    /// Only the copy is in the world; the template is not kept.
    /// </summary>
    private static Node Wake(params Stance[] stances) => ModelFile.Read("Puppet", Puppet("Chest", stances)).Copy(Scene.World);

    private static Node Bone(Node figure, string name) => figure.Search(name)!;

    /// <summary>
    /// Rounding can turn 359.8 into 360, which the remainder brings back to 0. Angles to the left
    /// come out as 320, not -40.
    /// </summary>
    private static float Yaw(Node node) => MathF.Round(node.Rotation.Angles.Y) % 360;

    /// <summary>
    /// The first line whose conditions hold wins, so Dead comes first. With Weapon 2 the braces
    /// give Rifle_Run, and a clip that does not exist falls back to plain Run. A "-" claims the
    /// layer without playing anything, which leaves the chest to the layer below and keeps the dead
    /// from shooting.
    /// </summary>
    private const string Graph = """
        names Weapon 0 Bare, 2 Rifle
        layer
            Dead           when Dead
            {Weapon}_Run   when Run     # one clip for all weapons but the rifle
            Idle
        layer Chest
            -              when Dead
            Fire           on Fire when Weapon > 0
            Reload         when Reloading
        """;

    [Fact]
    public void AGraphChoosesByWhatTheGameTells()
    {
        using var game = Game.Start();
        var person = Wake(new("Idle", 0, 5), new("Run", 30, -10), new("Rifle_Run", 40, -10), new("Dead", 90, 0, Loops: false),
            new("Fire", 0, 60, Loops: false), new("Reload", 0, 70));
        var hips = Bone(person, "Hips");
        var chest = Bone(person, "Chest");
        var animator = person.Get<Animator>();
        animator.Graph = AnimationGraph.Read(Graph);
        (float, float) After(float seconds, Action change)
        {
            change();
            game.Frames((int)(seconds * 60));
            return (Yaw(hips), Yaw(chest));
        }

        // A first frame without time lets the animator start before seconds are counted.
        game.Frames(1, 0);
        Assert.Equal((0, 5), After(1, () => { }));
        // The chest shows 30 - 10 = 20 here, and 40 - 10 = 30 with the rifle.
        Assert.Equal((30, 20), After(1, () => animator.Set("Run", true)));
        Assert.Equal((40, 30), After(1, () => animator.Set("Weapon", 2)));

        // A runner shoots straight ahead, whatever his hips do; and once through.
        Assert.Equal((40, 60), After(0.4f, () => animator.Trigger("Fire")));
        // Fire lasts half a second and does not loop, so the chest is back with the running clip
        // by now.
        Assert.Equal((40, 30), After(1, () => { }));
        Assert.Equal((40, 70), After(1, () => animator.Set("Reloading", true)));
        // The "-" line beats Reloading, which is still set: the chest shows 90 + 0 from the clip
        // Dead.
        Assert.Equal((90, 90), After(1, () => animator.Set("Dead", true)));

        // A shot that the dead did not fire is not made up for.
        animator.Trigger("Fire");
        Assert.Equal((90, 90), After(0.3f, () => { }));
        // Only 0.3 seconds pass, less than the clip Fire takes. A shot that had been kept would
        // still show as 60, whereas 70 is the reloading that goes on.
        Assert.Equal((40, 70), After(0.3f, () => animator.Set("Dead", false)));

        // Nor is one that nobody could see.
        animator.Set("Reloading", false);
        person.Active = false;
        animator.Trigger("Fire");
        // The same short wait: had the trigger outlived the time in which the figure was inactive,
        // the chest would be at 60.
        Assert.Equal((40, 30), After(0.3f, () => person.Active = true));
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void AnAddedLayerChangesWhateverIsBelow()
    {
        using var game = Game.Start();
        var person = Wake(new("Run", 40, -10), new("Wound", 5, 60, Loops: false, Swing: 20));
        var animator = person.Get<Animator>();
        // An added layer contributes only what its clip changes since its own beginning. Wound
        // turns the chest from 60 to 80, so 20 is added to the 40 - 10 = 30 of Run. Its hips are
        // ignored because the layer starts at the chest. After one second the clip is long over,
        // and hold keeps its end pose.
        animator.Graph = AnimationGraph.Read("layer\n Run\nlayer Chest added\n Wound on Wound hold 1");
        animator.Trigger("Wound");
        game.Frames(60);
        Assert.Equal((40, 50), (Yaw(Bone(person, "Hips")), Yaw(Bone(person, "Chest"))));
    }

    [Fact]
    public void PeopleHaveAllClipsThatTheirGraphNames()
    {
        using var game = Game.Start();
        var unit = new Bundle("Data/unit");
        // A line with braces stands for one clip per name, so its variants are checked in place of
        // the pattern. The "-" is no clip and was filtered out before.
        var clips = unit.Get<AnimationGraph>("unit").Layers.SelectMany(layer => layer.Lines).Where(line => line.Clip != "-")
            .SelectMany(line => line.Variants?.Values.ToArray() ?? [line.Clip]).ToArray();
        foreach (var person in new[] { "Ranger", "Scout", "Mechanic" })
            Assert.All(clips, clip => Assert.NotNull(unit.Get<Node>(person).Get<Animator>().Clips.Find(clip)));
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void AChangeIsNeverAJump()
    {
        using var game = Game.Start();
        var person = Wake(new("Idle", 0, 0), new("Run", 80, 0), new("Dead", 0, 0), new("Fire", 0, 60, 0.2f), new("Reload", 0, 70));
        var chest = Bone(person, "Chest");
        var animator = person.Get<Animator>();
        animator.Graph = AnimationGraph.Read(Graph);
        // Fire needs a weapon above 0; without this line the shots would do nothing and the test
        // would cover running only.
        animator.Set("Weapon", 2);
        game.Frames(30);
        float before = 0;
        for (int frame = 0; frame < 200; frame++)
        {
            // Running flips every 7 frames and shots come every 11, so the pattern repeats after
            // 154 frames and the 200 frames meet every offset between the two. A hard switch
            // between Idle and Run would move the chest by 80 degrees in one frame, far over the
            // limit of 15.
            if (frame % 7 == 0) animator.Set("Run", frame % 14 == 0);       // changes its mind while it still changes
            if (frame % 11 == 0) animator.Trigger("Fire");
            game.Frames(1);
            float yaw = chest.Rotation.Angles.Y;
            Assert.True(MathF.Abs(yaw - before) < 15, $"frame {frame}: from {before} to {yaw}");
            before = yaw;
        }
    }

    /// <summary>
    /// The hips turn towards the way, but for ways that lead behind the figure they turn to the
    /// opposite side and the legs walk backwards: -140 + 180 = 40. The chest keeps its 10
    /// throughout.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(40, 40)]
    [InlineData(-40, 320)]
    [InlineData(180, 0)]       // backwards
    [InlineData(-140, 40)]
    public void TheLegsFollowTheWayWhileTheChestLooksAhead(float way, float hips)
    {
        using var game = Game.Start();
        var person = Wake(new Stance("Run", 0, 10));
        person.Get<Animator>().Graph = AnimationGraph.Read("layer\n Run pace 6\nlayer Chest\n");
        for (int i = 0; i < 60; i++)
        {
            // 0.1 in each of 60 frames is 6 a second, just the pace given in the graph. The figure
            // is moved but not turned, so the animator has to find the way from the change of
            // position.
            person.Position += Vector3.Transform(Vector3.UnitZ, Quaternion.FromAngles(0, way, 0)) * 0.1f;
            game.Frames(1);
        }
        Assert.Equal((hips, 10), (Yaw(Bone(person, "Hips")), Yaw(Bone(person, "Chest"))));
    }

    /// <summary>
    /// The message has to name either the line, counted from 1, or the word that was not
    /// understood. The second text fails because a clip stands before any layer.
    /// </summary>
    [Theory]
    [InlineData("layer\n  Run when", "line 2")]
    [InlineData("Run when Run", "line 1")]
    [InlineData("layer\n\n  Run_{Weapon}", "no names for Weapon")]
    [InlineData("layer\n  Run whenever Run", "whenever")]
    [InlineData("layer\n  Run when Weapon = Rifle", "line 2")]
    public void ABrokenGraphSaysWhere(string text, string message)
        => Assert.Contains(message, Assert.Throws<InvalidDataException>(() => AnimationGraph.Read(text)).Message);

    [Theory]
    [InlineData(5)]
    [InlineData(60)]
    [InlineData(144)]
    public void AMarkIsReachedOnceInEachRound(int framesInASecond)
    {
        using var game = Game.Start();
        var person = Wake(new Stance("Run", 0, 0, 0.15f, true, "0 OnStep, 0.1 OnStep"), new Stance("Fall", 0, 0, 0.5f, false, "0.5 OnGround"));
        var animator = person.Get<Animator>();
        var heard = new List<string>();
        animator.MarkReached += heard.Add;
        animator.Play("Run");
        // Six seconds hold 6 / 0.15 = 40 rounds with two marks each, so 80, give or take one for
        // rounding at the end. At 5 frames a second a frame lasts 0.2, longer than a whole round,
        // and its marks must still all be counted.
        game.Frames(6 * framesInASecond, 1f / framesInASecond);
        Assert.InRange(heard.Count, 79, 81);

        heard.Clear();
        animator.Play("Fall");
        // The mark sits at the very end of a clip that does not loop. It must be heard although a
        // frame may jump past the end, and not again while the figure stays in the last pose.
        game.Frames(2 * framesInASecond, 1f / framesInASecond);
        Assert.Equal(["OnGround"], heard);
    }

    [Fact]
    public void WhomNoCameraSeesIsNotPosedButLivesOn()
    {
        using var game = Game.Start();
        // The camera stands behind the figure and is turned by 180 degrees, so it looks away from
        // it.
        var camera = new Node("Camera", Scene.World) { Position = new Vector3(0, 1, -20), Rotation = Quaternion.FromAngles(0, 180, 0) };
        camera.Add(new Camera());
        var person = Wake(new Stance("Run", 20, 0, 0.5f, true, "0.1 OnStep"));
        int steps = 0;
        person.Get<Animator>().MarkReached += _ => steps++;
        game.Frames(60);
        // The hips are still at 0, but time went on: the mark at 0.1 was passed at 0.1 and at 0.6
        // seconds.
        Assert.Equal((0, 2), (Yaw(Bone(person, "Hips")), steps));

        camera.Rotation = Quaternion.Identity;
        // One frame is enough for the full 20 degrees; a figure that comes into view does not
        // blend in from its rest pose.
        game.Frames(1);
        Assert.Equal(20, Yaw(Bone(person, "Hips")));
    }

    [Fact]
    public void AModelsOwnClipBeginsWhenACopyWakes()
    {
        using var game = Game.Start();
        // Without a graph or a call, a copy starts the looping clip, Turn, although Open is listed
        // first. Play before the first frame must not be overruled by that start, and the template
        // itself stays unposed at 0.
        var template = ModelFile.Read("Puppet", Puppet("Chest", new Stance("Open", 50, 0, Loops: false), new Stance("Turn", 20, 0)));
        var first = template.Copy(Scene.World);
        var second = template.Copy(Scene.World);
        second.Get<Animator>().Play("Open");
        game.Frames(1, 0);      // as a window's first frame
        game.Frames(1);
        Assert.Equal((0, 20, 50), (Yaw(Bone(template, "Hips")), Yaw(Bone(first, "Hips")), Yaw(Bone(second, "Hips"))));
    }

    [Fact]
    public void WhatHangsOnABoneFollowsItInEveryCopy()
    {
        using var game = Game.Start();
        var template = ModelFile.Read("Puppet", Puppet("Chest", new Stance("Aim", 30, 60)));
        // The bone is destroyed and then asked for again: the search must still yield a node in
        // the right place to hang the hat on.
        Bone(template, "Chest").Destroy();
        var hat = new Node("Hat", Bone(template, "Chest")) { LocalPosition = Vector3.UnitZ };
        var person = template.Copy(Scene.World);
        game.Frames(1);
        person.Position = new Vector3(5, 0, 0);

        var worn = Bone(person, "Hat");
        Assert.Same(Bone(person, "chest"), worn.Parent);
        // The chest is turned by 30 + 60 = 90, which swings the hat from one ahead to one aside: 5
        // + 1 = 6, at the chest's height of 2. The figure was moved after the last frame, so the
        // position must follow without another one. The template's hat stays where it was.
        ModelFileTests.Near(new Vector3(6, 2, 0), worn.Position);
        ModelFileTests.Near(new Vector3(0, 2, 1), hat.Position);
    }

    /// <summary>The coat has a bone that the wearer lacks: there it follows the one above.</summary>
    [Theory]
    [InlineData("chest", 90)]
    [InlineData("Cape", 30)]
    public void ClothesFollowTheBonesOfTheSameNames(string bone, float yaw)
    {
        using var game = Game.Start();
        var person = Wake(new Stance("Aim", 30, 60));
        // The coat has a clip of its own with other angles. After SkinWith the wearer's bones must
        // count instead, or the corners would turn by 10 and 20.
        var coat = ModelFile.Read("Coat", Puppet(bone, new Stance("Flap", 10, 10))).Copy(person);
        var mesh = coat.Get<Mesh>("Cloth");
        mesh.SkinWith(person);
        game.Frames(1);

        var bones = new Matrix4x4[2];
        mesh.Skin(bones);
        var points = mesh.Data!.Positions;
        // Both bones lie on the vertical axis through the origin, so turning a corner around that
        // axis gives the expected place directly. The wearer's chest is at 90, and its name
        // matches in spite of the small letter.
        ModelFileTests.Near(Vector3.Transform(new Vector3(0, 1, 1), Quaternion.FromAngles(0, 30, 0)), Vector3.Transform(points[0], bones[0]));
        ModelFileTests.Near(Vector3.Transform(new Vector3(0, 2, 1), Quaternion.FromAngles(0, yaw, 0)), Vector3.Transform(points[1], bones[1]));
    }
}
