using System.IO.Compression;

namespace Vorrelund.Tests;

public class UnitEntityTests
{
    private const string Rifle = "VL_Weapon_Rifle_Wayfarer", Shotgun = "VL_Weapon_Shotgun_Ploughman", Sniper = "VL_Weapon_SniperRifle_Heron",
        Pistol = "VL_Weapon_Pistol_Wren", Backpack = "VL_Item_Backpack_1";

    private static SkinData Skin(string model) => Wardrobe.Skin(model);

    [Fact]
    public void AnItemTurnsUntilItsOwnPointMeetsTheAttachPoint()
    {
        using var game = new Wardrobe();
        var attachPoint = new Node("Hand", Scene.World) { Position = new Vector3(3, 4, 5), Rotation = Quaternion.FromAngles(20, 30, 40) };
        var model = new Node("Model", attachPoint);
        var point = new Node("Dummy_ArmPoint", model) { LocalPosition = new Vector3(1, 0, 0), LocalRotation = Quaternion.FromAngles(0, 90, 0) };

        UnitSwitchableSubEntity.Align(model, point);

        Assert.True(Vector3.Distance(new Vector3(0, 0, -1), model.LocalPosition) < 1e-5f);
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(Quaternion.FromAngles(0, -90, 0), model.LocalRotation)), 1e-5f);
        Assert.True(Vector3.Distance(attachPoint.Position, point.Position) < 1e-5f);
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(attachPoint.Rotation, point.Rotation)), 1e-5f);
    }

    [Fact]
    public void OnlyWhatChangesIsBuiltAnew()
    {
        using var game = new Wardrobe();
        var person = Wardrobe.Person(1);
        person.EquipWeapon(0, Skin(Rifle));
        person.EquipWeapon(1, Skin(Shotgun));
        person.ArmWeapon(Skin(Pistol));
        person.Load();
        var body = person.GetBody();
        var rifle = Find(Rifle);
        var shotgun = Find(Shotgun);
        var pistol = Find(Pistol);
        Assert.Equal(("Dummy_EquipPoint_Back_Right_0", "Dummy_EquipPoint_Back_Left_0", "Dummy_ArmPoint_Right_1"),
            (rifle!.Parent!.Name, shotgun!.Parent!.Name, pistol!.Parent!.Name));

        person.SetUnit(person.GetUnit(), person.GetSkin(), reset: false);
        person.Load();
        Assert.Equal((body, rifle, shotgun, pistol), (person.GetBody(), Find(Rifle), Find(Shotgun), Find(Pistol)));

        person.EquipWeapon(1, Skin(Sniper));
        person.Load();
        Assert.Equal((rifle, null, pistol, true), (Find(Rifle), Find(Shotgun), Find(Pistol), shotgun.Destroyed));
        Assert.NotNull(Find(Sniper));

        // A backpack needs the place between the guns.
        person.EquipEquipment(EquipmentSlot.ES_BAG, Skin(Backpack));
        person.Load();
        Assert.Equal(("Dummy_EquipPoint_Back_Right_1", "Dummy_EquipPoint_Back_Left_1"), (Find(Rifle)!.Parent!.Name, Find(Sniper)!.Parent!.Name));

        person.Destroy();
        Assert.Empty(Scene.World.Children);
        Assert.Empty(Log.Problems);

        Node? Find(string model) => person.GetEntity()!.Search(model);
    }

    /// <summary>The flash of a shot shows where a hidden shooter is.</summary>
    [Fact]
    public void AHiddenPersonHoldsHisGunLikeOneWhoIsSeen()
    {
        using var game = new Wardrobe();
        new Node("Camera", Scene.World) { Position = new Vector3(0, 60, 0), Rotation = Quaternion.FromAngles(90, 0, 0) }.Add(new Camera());
        var muzzles = new[] { true, false }.Select(visible =>
        {
            var person = Wardrobe.Person(1);
            person.SetCombat(true);
            person.ArmWeapon(Skin(Rifle));
            person.SetVisible(visible);
            person.Load();
            Game.Current.Frames(60);
            if (!visible) person.PoseUnseen();
            return person.GetArmedWeaponEntity()!.GetEntity().Search("Dummy_Muzzle")!.Position;
        }).ToArray();
        Assert.InRange(Vector3.Distance(muzzles[0], muzzles[1]), 0, 0.1f);
    }

    [Theory]
    [InlineData(SkinApplicableType.SAT_MELEE, 1, UnitDummy.ArmPoint_Right_0, 101)]
    [InlineData(SkinApplicableType.SAT_GUN, (int)GunType.GT_PISTOL, UnitDummy.ArmPoint_Right_1, 1)]
    [InlineData(SkinApplicableType.SAT_GUN, (int)GunType.GT_RIFLE, UnitDummy.ArmPoint_Right_1, 2)]
    [InlineData(SkinApplicableType.SAT_GUN, (int)GunType.GT_SHOTGUN, UnitDummy.ArmPoint_Right_1, 3)]
    [InlineData(SkinApplicableType.SAT_GUN, (int)GunType.GT_RPG, UnitDummy.ArmPoint_Right_0, 4)]
    [InlineData(SkinApplicableType.SAT_GUN, (int)GunType.GT_LIGHT_MACHINE_GUN, UnitDummy.ArmPoint_Right_1, 5)]
    [InlineData(SkinApplicableType.SAT_THROWABLE, 2, UnitDummy.ArmPoint_Right_1, 201)]
    [InlineData(SkinApplicableType.SAT_CONSUMABLE, 0, UnitDummy.ArmPoint_Left_0, 301)]
    [InlineData(SkinApplicableType.SAT_EQUIPMENT, 0, UnitDummy.Count, 0)]
    public void EachKindOfItemIsHeldInItsWay(SkinApplicableType type, int subType, UnitDummy hand, int movement)
    {
        using var game = new Wardrobe();
        var skin = SkinDataManager.Instance.GetDataList().Values.First(skin => skin.mApplicableType == (int)type
            && SubType(skin.mApplicableKind) == subType);
        Assert.Equal((hand, movement), (UnitEntity.GetDummyForArmedWeapon(skin), UnitEntity.GetAnimatorWeapon(skin)));

        int? SubType(uint kind) => (type switch
        {
            SkinApplicableType.SAT_MELEE => MeleeDataManager.Instance.GetData(kind),
            SkinApplicableType.SAT_GUN => GunDataManager.Instance.GetData(kind),
            SkinApplicableType.SAT_THROWABLE => ThrowableDataManager.Instance.GetData(kind),
            SkinApplicableType.SAT_CONSUMABLE => ConsumableDataManager.Instance.GetData(kind),
            _ => (ItemData?)EquipmentDataManager.Instance.GetData(kind),
        })?.mSubType;
    }

    [Fact]
    public void ClothesBendWithTheBodyAndHideWhatTheyCover()
    {
        using var data = new DataCopy();
        var coat = "VL_Cloth_Coat_Beekeeper_Male";
        using (var zip = ZipFile.Open(data["item"], ZipArchiveMode.Update))
        {
            zip.GetEntry(coat + ".glb")!.Delete();
            using var writer = new StreamWriter(zip.CreateEntry(coat + ".xml").Open());
            writer.Write("""<node><node name="Bone_Head"><node name="Veil"><component class="SkinnedSubMeshMarker"/></node></node></node>""");
        }
        using var game = new Wardrobe(Path.GetDirectoryName(data["item"])!);

        var person = Wardrobe.Person(1);
        person.EquipEquipment(EquipmentSlot.ES_COAT, Skin(coat));
        person.Load();
        var veil = person.GetEntity()!.Search("Veil")!;
        Assert.Same(person.GetBone("bone_head"), veil.Parent);

        var hat = SkinDataManager.Instance.GetDataList().Values.First(skin => ((SkinHideFlags)skin.mHideFlags).HasFlag(SkinHideFlags.SHF_HAIRSTYLE));
        var hair = person.GetBody()!.Get("Hair");
        var vest = person.GetBody()!.Get("Vest");
        Assert.Equal(1, vest.Opacity);      // this coat shows nothing
        person.EquipEquipment(EquipmentSlot.ES_HAT, hat);
        person.EquipEquipment(EquipmentSlot.ES_COAT, Skin("VL_Cloth_Coat_Ferryman_Male"));
        person.ApplyItems();
        Assert.Equal((0, 0), (hair.Opacity, vest.Opacity));

        person.ClearEquipments();
        person.ApplyItems();
        Assert.Equal((1, 1, true), (hair.Opacity, vest.Opacity, veil.Destroyed));
    }

    [Theory]
    [InlineData(60, 5)]
    [InlineData(120, 10)]
    public void AFaceBlinksThroughFivePictures(int framesPerSecond, int frames)
    {
        using var game = new Wardrobe();
        var skin = CharacterSkinDataManager.Instance.GetDataList().Values.First(skin => skin.mVersion == (int)CharacterSkinVersion.CSV_1);
        var body = new Node("Body", Scene.World);
        new Node(skin.mEye, body).Add(new Mesh());
        var face = new UnitFacialAnimation(skin, body);

        face.Blink();
        int passed = 0;
        for (; face.GetState() == UnitFacialAnimation.State.Blink; passed++) face.Update(1f / framesPerSecond);
        Assert.Equal(frames, passed);
        Assert.Equal(UnitFacialAnimation.State.None, new UnitFacialAnimation(skin, new Node("Faceless", Scene.World)).GetState());
    }
}
