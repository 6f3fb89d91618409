/*
 * Fills one page with up to 24 different weapon models from the skin table, seen by a distant
 * camera with a small angle; the Z of At is the page, counted from 0.
 */
namespace Vorrelund.Gallery;

/// All weapons that there are, from the side. --at 0,1 goes to the next page.
public class Armoury : PeopleExhibit
{
    private const int Columns = 4, Rows = 6;

    protected override void OpenStage(Node stage)
    {
        stage.Add(Sky.Studio());
        new Node("Sun", stage) { Rotation = Quaternion.FromAngles(40, 30, 0) }.Add(new Light { Brightness = 2, Shadow = 1 });
        new Node("Camera", stage) { Position = new Vector3(0, 0, -60) }.Add(new Camera { FieldOfView = 7.2f });

        // Skins can share a model, so doubles go first. Models without an asset go before the
        // paging, so they leave no gaps.
        var weapons = SkinDataManager.Instance.GetDataList().Values
            .Where(skin => (SkinApplicableType)skin.mApplicableType is SkinApplicableType.SAT_GUN or SkinApplicableType.SAT_MELEE or SkinApplicableType.SAT_THROWABLE)
            .Select(skin => skin.mModel[0]).Distinct()
            .Where(model => Utility.FindAsset<Node>(AssetBundleNames.Item, model) != null).Skip((int)At.Z * Columns * Rows).Take(Columns * Rows).ToArray();
        for (int i = 0; i < weapons.Length; i++)
        {
            var model = Utility.GetTemplate(AssetBundleNames.Item, weapons[i], stage);
            model.Rotation = Quaternion.FromAngles(0, 90, 0);
            // Weapon 5 is in column 1 of row 1, at x -1.95 and y 1.8.
            model.Position = new Vector3((i % Columns - 1.5f) * 3.2f - 0.35f, ((Rows - 1) / 2f - i / Columns) * 1.2f, 0);
        }
    }
}
