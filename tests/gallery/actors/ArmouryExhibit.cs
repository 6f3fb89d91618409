/*
 * Lays out item models on a grid, 24 to a page, with At.Z choosing the page. OpenStage does the
 * work for both classes here; FindsExhibit changes only the models, their rotation and the scale
 * of the grid.
 */
namespace Vorrelund.Gallery;

/// <summary>All weapons that there are, from the side. --at 0,1 goes to the next page.</summary>
public class ArmouryExhibit : PeopleExhibit
{
    private const int Columns = 4, Rows = 6;

    /// <summary>
    /// Scales the grid and the camera's distance together, but not the models. The grid fills the
    /// view as before, while at 0.85 the models look about 1.18 times as large.
    /// </summary>
    protected virtual float Size => 1;
    protected virtual Quaternion Rotation => Quaternion.FromAngles(0, 90, 0);

    protected virtual IEnumerable<string> Models => SkinDataManager.Instance.GetDataList().Values
        .Where(skin => (SkinApplicableType)skin.mApplicableType
            is SkinApplicableType.SAT_GUN or SkinApplicableType.SAT_MELEE or SkinApplicableType.SAT_THROWABLE)
        .Select(skin => skin.mModel[0]);

    protected override void OpenStage(Node stage)
    {
        stage.Add(Sky.Studio());
        new Node("Sun", stage) { Rotation = Quaternion.FromAngles(40, 30, 0) }.Add(new Light { Brightness = 2, Shadow = 1 });
        new Node("Camera", stage) { Position = new Vector3(0, 0, -60 * Size) }.Add(new Camera { FieldOfView = 7.2f });

        // Repeated and missing models are dropped before paging, so that they leave no gaps. At.Z
        // = 1 skips 24 models; a page past the end is empty.
        var models = Models.Distinct().Where(model => Utility.FindAsset<Node>(AssetBundleNames.Item, model) != null)
            .Skip((int)At.Z * Columns * Rows).Take(Columns * Rows).ToArray();
        for (int i = 0; i < models.Length; i++)
        {
            var model = Utility.GetTemplate(AssetBundleNames.Item, models[i], stage);
            model.Rotation = Rotation;
            // Centres the bounds, not the pivot, on the cell, so the rotation has to be set
            // before. Model 5 is in column 1 of row 1, at (-1.6, 1.8, 0).
            model.Position = Size * new Vector3((i % Columns - 1.5f) * 3.2f, ((Rows - 1) / 2f - i / Columns) * 1.2f, 0) - model.Bounds.Center
                + model.Position;
        }
    }
}

/// <summary>All things besides weapons that can be found.</summary>
public class FindsExhibit : ArmouryExhibit
{
    protected override float Size => 0.85f;
    protected override Quaternion Rotation => Quaternion.FromAngles(-25, 0, 0) * Quaternion.FromAngles(0, 150, 0);

    /// <summary>
    /// The crate and the air drop are appended by name; like the others they are skipped if the
    /// bundle lacks them.
    /// </summary>
    protected override IEnumerable<string> Models => AttachmentDataManager.Instance.GetDataList().Values.Select(attachment => attachment.mModel)
        .Concat(AmmunitionDataManager.Instance.GetDataList().Values.Select(ammunition => ammunition.mModel))
        .Concat(SkinDataManager.Instance.GetDataList().Values.Select(skin => skin.mModel[0]).Where(model => model.StartsWith("VL_Item_")))
        .Append("VL_Item_Crate").Append("VL_Item_AirDrop");
}
