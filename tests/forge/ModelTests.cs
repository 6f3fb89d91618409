using System.IO.Compression;
using Vorrelund.Forge;
using Gltf = SharpGLTF.Schema2;

namespace Vorrelund.Tests;

public class ModelTests
{
    private class Entry : Component;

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
                var fault = Record.Exception(() => Gltf.ModelRoot.ParseGLB(bytes, new Gltf.ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Strict }));
                Assert.True(fault == null, $"{Path.GetFileName(bundle)}/{entry.FullName}: {fault?.Message}");
                count++;
            }
        }
        Assert.True(count > 10);
    }

    [Fact]
    public void PeopleHaveAllThatTheGameHangsThingsOn()
    {
        using var game = Game.Start(new Entry());
        var person = Person("Ranger");
        Assert.NotNull(person.Find("Hair"));
        Assert.NotNull(person.Find("Bone_Root/Bone_Body/Bone_Up_Down/Bone_Spine/Bone_Head/Dummy_EquipPoint_Helm"));
        foreach (var name in Defines.UnitDummyNames) Assert.True(person.Search(name) != null, name);

        var (right, left, foot) = (Place("Dummy_ArmPoint_Right_0"), Place("Dummy_ArmPoint_Left_0"), Place("Bone_Foot_Right"));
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
        using var game = Game.Start(new Entry());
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
        using var game = Game.Start(new Entry());
        Assert.InRange(Person(name).All<Mesh>().Sum(mesh => mesh.Data!.Triangles.Length / 3), 1000, 3500);
    }

    [Fact]
    public void TheLoginSceneIsWhole()
    {
        using var game = Game.Start(new Entry());
        var scene = new Bundle("Data/login").Get<Node>("login");
        Assert.Equal("Dummy_ArmPoint_Right_1", scene.Search("Rifle")?.Parent?.Name);
        Assert.NotNull(scene.Find<Camera>("Camera"));
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void ARecipeAlwaysGivesTheSameBytes() => Assert.Equal(GlbWriter.Write(Recipes.All["Fire"]()), GlbWriter.Write(Recipes.All["Fire"]()));

    private static Node Person(string name) => new Bundle("Data/unit").Get<Node>(name);
}
