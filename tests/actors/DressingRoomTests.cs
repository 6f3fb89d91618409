namespace Vorrelund.Tests;

public class DressingRoomTests
{
    [Fact]
    public void ManyChangesAreShownAtOnceAndThenHeLives()
    {
        using var game = new Wardrobe();
        var room = new DressingRoom();
        room.GetUnitEntity().SetCombat(false);
        var postures = new List<int>();
        room.IdlePosture += (_, posture) => postures.Add(posture);

        room.SetUnit(1, 1);
        room.Equip(Wardrobe.Kind("VL_Weapon_Rifle_Wayfarer"));
        room.Equip(Wardrobe.Kind("VL_Weapon_Pistol_Wren"));
        Assert.Null(room.GetUnitEntity().GetEntity());
        room.Update(100);
        Assert.Equal(DressingRoom.State.Loaded, room.GetState());
        var person = room.GetUnitEntity().GetEntity()!;
        Assert.Equal((true, false), (person.Search("VL_Weapon_Pistol_Wren") != null, person.Search("VL_Weapon_Rifle_Wayfarer") != null));
        Assert.Equal(RenderLayer.Entity, person.Search("Bone_Head")!.Layer);

        room.Equip(999999);
        Assert.Equal(DressingRoom.State.Loaded, room.GetState());

        // The first movement comes after twenty seconds, each other ten to twenty later.
        room.Update(20);
        Assert.Empty(postures);
        room.Update(0.1f);
        Assert.InRange(Assert.Single(postures), 1, 3);
        room.Update(9.9f);
        Assert.Single(postures);
        room.Update(10.2f);
        Assert.Equal(2, postures.Count);

        room.Destroy();
        Assert.Empty(Scene.World.Children);
        Assert.Empty(Log.Problems);
    }
}
