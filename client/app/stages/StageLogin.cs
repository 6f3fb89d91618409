namespace Vorrelund;

/// <summary>The first stage, and the one to fall back to. It loads what all stages need, then the login scene and the login window over it.</summary>
public class StageLogin() : Stage(0.3f, 0.2f, 0.3f, 0.2f)
{
    private const uint TextLoading = 10084;

    private enum State { Entered, PreparingResource, LoadingData, PreparingScene, LoadingScene, Processing }

    private readonly SceneLoader mSceneLoader = new(AssetBundleNames.SceneLogin);
    private State mState;

    /// <summary>A player who was kicked reads the reason before he is logged in again.</summary>
    private bool mBegun;

    public override void Enter()
    {
        GUISystem.Instance.AddEntity<GUIEntityLoading>();
        mLoadingListener.Listen(PrepareResource);
        mSceneLoader.Prepare();      // takes longest, so it is read from the start
        mState = State.PreparingResource;
    }

    public override void Leave()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLoading>();
        GUISystem.Instance.RemoveEntity<GUIEntitySystemMessage>();
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        MessageboxManager.Instance.HideAll();
        mSceneLoader.Unload();
        AssetBundleManager.Instance.UnloadUntouchedAssetBundles();
    }

    public override void Update(float deltaTime)
    {
        switch (mState)
        {
            case State.PreparingResource: UpdatePreparingResource(); break;
            case State.LoadingData: if (TryLoadData(AssetBundleNames.Database, AssetBundleNames.Config)) BeginScene(); break;
            case State.PreparingScene: if (TryShowScene(mSceneLoader)) mState = State.LoadingScene; break;
            case State.LoadingScene: if (TryFinishScene(mSceneLoader)) OpenWindows(); break;
            case State.Processing: UpdateProcessing(); break;
        }
    }

    // ---------- bundles that stay for good

    private static void PrepareResource()
    {
        foreach (var name in new[] { AssetBundleNames.Sound, AssetBundleNames.GUI, AssetBundleNames.Effect, AssetBundleNames.Icon })
            AssetBundleManager.Instance.Load(name).SetKeepAlive(true);
    }

    private void UpdatePreparingResource()
    {
        if (!mLoadingListener.IsCompleted()) return;
        mLoadingProgress.NextStep();
        PrepareData();
        mState = State.LoadingData;
    }

    // ---------- texts and servers, once in a run

    protected override void RequestData()
    {
        if (!TextDataManager.Instance.IsLoaded()) AssetBundleManager.Instance.Load(AssetBundleNames.Database);
        if (!ServerDataManager.Instance.IsLoaded()) AssetBundleManager.Instance.Load(AssetBundleNames.Config);
    }

    protected override bool LoadData()
        => TextDataManager.Instance.LoadFrom(AssetBundleNames.Database) & ServerDataManager.Instance.LoadFrom(AssetBundleNames.Config);

    private void BeginScene()
    {
        GUISystem.Instance.GetEntity<GUIEntityLoading>()?.SetText(Utility.GetText(TextLoading));
        GUISystem.Instance.GetEntity<GUIEntityLoading>()?.ShowTooltip(true);
        mState = State.PreparingScene;
    }

    // ---------- the windows

    private void OpenWindows()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLoading>();
        GUISystem.Instance.AddEntity<GUIEntitySystemMessage>();
        OpenLogin();
        if (Defines.PUBLISHER == Publisher.PUB_MB_DEBUG) GUISystem.Instance.OpenEntity<GUIEntityFpsMode>();
        mState = State.Processing;
    }

    private static void OpenLogin()
    {
        switch (Defines.PUBLISHER)
        {
            case Publisher.PUB_MB_PELL: GUISystem.Instance.AddEntity<GUIEntityLoginPellGame>(); break;
            case Publisher.PUB_MB_UNITED: GUISystem.Instance.AddEntity<GUIEntityLoginCmd>(); break;
            default: GUISystem.Instance.AddEntity<GUIEntityLoginDefault>(); break;
        }
    }

    private void UpdateProcessing()
    {
        AskToQuitOnEscape();
        if (mBegun || MessageboxManager.Instance.IsAsking()) return;
        mBegun = true;
        GUISystem.Instance.GetEntity<GUIEntityLogin>()?.Begin();
    }
}
