/*
 * Draws a dressed character into a texture and shows that as an image; mBox is made in OpenWindow,
 * kept going by Update and destroyed in OnStopped.
 */
namespace Vorrelund.Gallery;

/// <summary>The portrait of a character, as windows show it.</summary>
public class UnitBoxExhibit : LobbyExhibit
{
    private UnitBox? mBox;

    protected override void OpenWindow()
    {
        mBox = new UnitBox(480, 640, 2);
        mBox.GetDressingRoom().SetUnit(1, 1);
        mBox.GetDressingRoom().Equip(SkinDataManager.Instance.GetDataList().Values.First(skin => skin.mModel[0] == "VL_Weapon_Rifle_Wayfarer").mKind);
        new Node("Portrait", Scene.Canvas) { Size = new Vector2(480, 640) }.Add(new Image { Sprite = mBox.GetTexture() });
    }

    /// <summary>
    /// mBox is null until OpenWindow has run.
    /// </summary>
    protected override void Update(float dt) => mBox?.Update(dt);
    protected override void OnStopped() => mBox?.Destroy();
}
