namespace Vorrelund;

/// <summary>The picture of a dressed person, for windows.</summary>
public class UnitBox
{
    private readonly DressingRoom mDressingRoom = new();
    private readonly Texture mTexture;
    private readonly Node mScene;

    /// <summary>Makes a picture for an image of this size; the scale says how many of its pixels lie on one unit of the image.</summary>
    public UnitBox(int width, int height, float scale)
    {
        Scene.Camera.Layers &= ~RenderLayer.UnitBox;
        mTexture = new Texture((int)(width * scale), (int)(height * scale));
        mScene = Bundle.Resources.Get<Node>("UnitBox").Copy(Scene.World);
        mScene.Get<Camera>("Camera").Target = mTexture;

        mDressingRoom.SetLayer(RenderLayer.UnitBox);
        mDressingRoom.GetUnitEntity().SetPosition(mScene.Position);
    }

    public Texture GetTexture() => mTexture;
    public DressingRoom GetDressingRoom() => mDressingRoom;

    public void Populate(Unit unit) => Dress(mDressingRoom, unit);

    /// <summary>Dresses a person as the unit looks in battle, with all that it carries.</summary>
    public static void Dress(DressingRoom room, Unit unit)
    {
        var entity = room.GetUnitEntity();
        entity.SetUnit(unit.GetData(), unit.GetSkin(), reset: false);
        room.StartLoading();
        room.CheckLoading();
        UnitVisual.ApplyArmedWeapon(unit, entity);
        UnitVisual.ApplyWeapons(unit, entity);
        UnitVisual.ApplyEquipments(unit, entity);
        room.StartLoading();
    }

    public void Update(float deltaTime) => mDressingRoom.Update(deltaTime);

    public void Destroy()
    {
        mDressingRoom.Destroy();
        mScene.Destroy();
    }
}
