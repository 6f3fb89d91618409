/*
 * Stages the lobby's camp. Open starts the loading of the hall scene and the database, and Enter,
 * run by the node, waits for the listener before it touches either. Subclasses hook in at
 * OpenWindows, by which time sample account, party and camp are in place.
 */
namespace Vorrelund.Gallery;

/// <summary>The camp of the lobby with a full party.</summary>
public class CampExhibit : Exhibit
{
    private readonly AssetBundleLoadingListener mLoadingListener = new();
    private readonly SceneLoader mSceneLoader = new(AssetBundleNames.SceneHall);
    private readonly Camp mCamp = new();

    public override bool InTheGame => true;

    public override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        mLoadingListener.Listen(() =>
        {
            mSceneLoader.Prepare();
            AssetBundleManager.Instance.Load(AssetBundleNames.Database);
        });
        Node.Run(Enter());
    }

    protected override void Update(float dt) => mCamp.Update(dt);
    protected override void OnStopped() => mCamp.Destroy();

    /// <summary>
    /// Past the wait nothing yields, so scene, sample data, camp and windows follow one another in
    /// a single step.
    /// </summary>
    private IEnumerable<float> Enter()
    {
        while (!mLoadingListener.IsCompleted()) yield return 0;
        mSceneLoader.Load();
        Sample.FillAccount();
        Sample.FillParty();
        mCamp.Setup();
        OpenWindows();
    }

    protected virtual void OpenWindows() { }
}

/// <summary>The camp, and all that stands around it.</summary>
public class HallExhibit : CampExhibit
{
    protected override void OpenWindows()
    {
        GUISystem.Instance.AddEntity<GUIEntitySystemBar>();
        GUIEntitySystemBar.OpenFrame();
    }
}
