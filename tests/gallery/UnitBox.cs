/*
 * Shows a dressed character as a texture on the canvas. Open starts Enter, which waits for the
 * database, fills the tables, then creates the box and its image. The box is updated and destroyed
 * by this exhibit.
 */
namespace Vorrelund.Gallery;

/// The portrait of a character, as windows show it.
public class UnitBox : Exhibit
{
    /// <summary>
    /// Null until Enter has loaded the tables, hence the checks in Update and OnStopped.
    /// </summary>
    private Vorrelund.UnitBox? mBox;

    public override bool InTheGame => true;

    public override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        Node.Run(Enter());
    }

    protected override void Update(float dt) => mBox?.Update(dt);
    protected override void OnStopped() => mBox?.Destroy();

    private IEnumerable<float> Enter()
    {
        var tables = new AssetBundleLoadingListener();
        tables.Listen(() => AssetBundleManager.Instance.Load(AssetBundleNames.Database));
        while (!tables.IsCompleted()) yield return 0;
        foreach (var table in DesignTables.All) table.LoadFrom(AssetBundleNames.Database);

        // The size equals that of the Portrait node, so the texture is not stretched.
        mBox = new Vorrelund.UnitBox(480, 640, 2);
        mBox.GetDressingRoom().SetUnit(1, 1);
        mBox.GetDressingRoom().Equip(SkinDataManager.Instance.GetDataList().Values.First(skin => skin.mModel[0] == "VL_Weapon_Rifle_Wayfarer").mKind);
        new Node("Portrait", Scene.Canvas) { Size = new Vector2(480, 640) }.Add(new Image { Picture = mBox.GetTexture() });
    }
}
