using System.IO.Compression;
using Vorrelund.Forge;
using Gltf = SharpGLTF.Schema2;

namespace Vorrelund.Tests;

public class ModelTests
{
    [Fact]
    public void EveryModelThatShipsIsAValidFile()
    {
        int count = 0;
        foreach (var bundle in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Data")))
        {
            using var zip = ZipFile.OpenRead(bundle);
            foreach (var entry in zip.Entries.Where(entry => entry.Name.EndsWith(".glb")))
            {
                var bytes = new byte[entry.Length];
                using (var stream = entry.Open()) stream.ReadExactly(bytes);
                var fault = Record.Exception(() =>
                    Gltf.ModelRoot.ParseGLB(bytes, new Gltf.ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Strict }));
                Assert.True(fault == null, $"{Path.GetFileName(bundle)}/{entry.FullName}: {fault?.Message}");
                count++;
            }
        }
        Assert.True(count > 10);
    }

    [Fact]
    public void PeopleHaveAllThatTheGameHangsThingsOn()
    {
        using var game = Game.Start();
        var person = Person("Ranger");
        Assert.NotNull(person.Find("Hair"));
        foreach (var name in Defines.UnitDummyNames) Assert.True(person.Search(name) != null, name);

        var right = Place("Dummy_ArmPoint_Right_0");
        var left = Place("Dummy_ArmPoint_Left_0");
        var foot = Place("Bone_Foot_Right");
        Assert.True(right.X > 0.5f && left.X < -0.5f && foot.X > 0, $"{right} {left} {foot}");
        Assert.InRange(person.Bounds.Max.Y, 3.4f, 3.8f);
        Assert.InRange(person.Bounds.Min.Y, -0.05f, 0.05f);

        Vector3 Place(string name) => person.Search(name)!.Position;
    }

    [Theory]
    [InlineData("Pistol", "Pistol_Fire")]
    [InlineData("Rifle", "Rifle_Fire")]
    public void AGunInTheHandPointsAhead(string gun, string clip)
    {
        using var game = Game.Start();
        var person = Person("Ranger").Copy(Scene.World);
        person.Get<Animator>().AlwaysMoves = true;
        person.Get<Animator>().Play(clip);
        game.Frames(30);
        var hand = person.Search("Dummy_ArmPoint_Right_1")!;
        var muzzle = ModelFile.Read(gun, GlbWriter.Write(Recipes.All[gun]())).Get("Dummy_Muzzle").Position;
        var aim = Vector3.Normalize(hand.ToWorld(muzzle with { Y = 0 }) - hand.Position);
        Assert.True(aim.Z > 0.99f, aim.ToString());
        Assert.True(hand.Position is { Y: > 2.2f, Z: > 0.4f }, hand.Position.ToString());
    }

    [Theory]
    [InlineData("Ranger")]
    [InlineData("Scout")]
    [InlineData("Mechanic")]
    public void PeopleCostWhatABattleCanAfford(string name)
    {
        using var game = Game.Start();
        Assert.InRange(Person(name).All<Mesh>().Sum(mesh => mesh.Data!.Triangles.Length / 3), 1000, 3500);
    }

    [Theory]
    [InlineData("Tin")]
    [InlineData("Wardrobe")]
    public void AChestOpensByItselfAndStaysOpen(string name)
    {
        using var game = Game.Start();
        var chest = new Bundle("Data/chest").Get<Node>($"VL_Chest_{name}").Copy(Scene.World);
        chest.Get<Animator>().AlwaysMoves = true;
        var lid = chest.Search("Lid_0")!;
        game.Frames(30);
        Assert.InRange(Turn(), 0, 10);
        game.Frames(120);
        Assert.InRange(Turn(), 80, 140);
        game.Frames(120);
        Assert.InRange(Turn(), 80, 140);

        float Turn() => 2 * MathF.Acos(Math.Clamp(MathF.Abs(lid.LocalRotation.W), 0, 1)) * 180 / MathF.PI;
    }

    [Theory]
    [InlineData("Husk", 3.2f, 4)]
    [InlineData("Runner", 2.6f, 3.6f)]
    [InlineData("Bloat", 4.2f, 5.2f)]
    [InlineData("Antler", 6, 9)]
    public void ACreatureStandsAsHighAsItIsAndFallsWhenItDies(string name, float least, float most)
    {
        using var game = Game.Start();
        var bundle = new Bundle("Data/creature");
        var creature = bundle.Get<Node>($"VL_Creature_{name}").Copy(Scene.World);
        Assert.InRange(creature.Bounds.Max.Y, least, most);
        var animator = creature.Get<Animator>();
        animator.Graph = bundle.Get<AnimationGraph>("creature");
        animator.AlwaysMoves = true;
        foreach (var what in new[] { "Attack", "Wound" })
        {
            animator.Trigger(what);
            game.Frames(30);
        }
        animator.Set("Run", true);
        game.Frames(30);
        var head = creature.Search("Bone_Head")!;
        Assert.True(head.Position.Y > least / 2);
        animator.Set("Dead", true);
        game.Frames(120);
        Assert.True(head.Position.Y < least / 3, head.Position.ToString());
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void TheLoginSceneIsWhole()
    {
        using var game = Game.Start();
        var scene = new Bundle("Data/login").Get<Node>("login");
        Assert.Equal("Dummy_ArmPoint_Right_1", scene.Search("Rifle")?.Parent?.Name);
        Assert.NotNull(scene.Find<Camera>("Camera"));
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void ARecipeAlwaysGivesTheSameBytes() => Assert.Equal(GlbWriter.Write(Recipes.All["Fire"]()), GlbWriter.Write(Recipes.All["Fire"]()));

    private static Node Person(string name) => new Bundle("Data/unit").Get<Node>(name);
}
