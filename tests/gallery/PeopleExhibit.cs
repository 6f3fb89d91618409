/*
 * Removes the login window, loads the database and the unit assets over as many frames as they
 * need, fills the design tables and hands an empty stage to the subclass. OpenStage can therefore
 * read the tables, but may run well after Open has returned.
 */
namespace Vorrelund.Gallery;

/// <summary>People of the game on a stage of their own. They need its tables.</summary>
public abstract class PeopleExhibit : Exhibit
{
    public sealed override bool InTheGame => true;

    public sealed override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        Node.Run(Enter());
    }

    private IEnumerable<float> Enter()
    {
        var bundles = new AssetBundleLoadingListener();
        bundles.Listen(() => AssetBundleManager.Instance.Load(AssetBundleNames.Database));
        bundles.Listen(UnitEntity.Prepare);
        while (!bundles.IsCompleted()) yield return 0;
        // The exhibit may have been disabled during the wait; then no stage is built.
        if (!Enabled) yield break;
        foreach (var table in DesignTables.All) table.LoadFrom(AssetBundleNames.Database);

        Scene.World.DestroyChildren();
        OpenStage(new Node("Stage", Scene.World));
    }

    protected abstract void OpenStage(Node stage);

    /// <summary>
    /// Needs filled tables, and throws if no skin has this model.
    /// </summary>
    protected static SkinData Skin(string model) => SkinDataManager.Instance.GetDataList().Values.First(skin => skin.mModel[0] == model);
}
