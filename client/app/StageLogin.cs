/*
 * Works as a state machine that Update polls once a frame: shared bundles, then text and server
 * data, then the scene, then the login window. Each step returns early until its wait is over,
 * then advances the progress and sets the next state. Bundle waits go through two separate
 * listeners, one here and one inside mSceneLoader, so the scene can be read alongside the other
 * steps. Leave takes down the windows and lets go of the bundles.
 */
namespace Vorrelund;

/// The first stage, and the one to fall back to. It loads what all stages need, then the login scene and the login window over it.
public class StageLogin : Stage
{
    private enum State { Entered, PreparingResource, LoadingData, PreparingScene, LoadingScene, Processing }

    private readonly AssetBundleLoadingListener mLoadingListener = new();
    /// <summary>
    /// Four shares that add up to 1, one for each NextStep call on the way to Processing.
    /// </summary>
    private readonly Progress mLoadingProgress = new(0.3f, 0.2f, 0.3f, 0.2f);
    private readonly SceneLoader mSceneLoader = new(AssetBundleNames.SceneLogin);
    private State mState;

    /// Who was thrown out reads why before he is logged in again.
    private bool mBegun;

    public override void Enter()
    {
        GUISystem.Instance.AddEntity<GUIEntityLoading>();
        // Listen counts only what is asked for during the call, so the scene bundle requested next
        // does not hold up this first step.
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
        // Spares the bundles that PrepareResource marked as kept alive, and those that still have
        // handlers.
        AssetBundleManager.Instance.UnloadUntouchedAssetBundles();
    }

    public override void Update(float deltaTime)
    {
        switch (mState)
        {
            case State.PreparingResource: UpdatePreparingResource(); break;
            case State.LoadingData: UpdateLoadingData(); break;
            case State.PreparingScene: UpdatePreparingScene(); break;
            case State.LoadingScene: UpdateLoadingScene(); break;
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
        // A failed bundle counts as completed too, so passing this line does not prove that the
        // bundles can be used.
        if (!mLoadingListener.IsCompleted()) return;
        mLoadingProgress.NextStep();
        PrepareData();
        mState = State.LoadingData;
    }

    // ---------- texts and servers, once in a run

    private void PrepareData()
    {
        mLoadingListener.ClearSources();
        mLoadingListener.Listen(() =>
        {
            // Tables that are already loaded need no bundle; with nothing to ask for, the listener
            // stays empty and the next step passes at once.
            if (!TextDataManager.Instance.IsLoaded()) AssetBundleManager.Instance.Load(AssetBundleNames.Database);
            if (!ServerDataManager.Instance.IsLoaded()) AssetBundleManager.Instance.Load(AssetBundleNames.Config);
        });
    }

    private void UpdateLoadingData()
    {
        if (!mLoadingListener.IsCompleted()) return;
        // On failure the state stays LoadingData, so this is tried again each frame; after
        // ReadDataAgain the listener waits for the new loaders first.
        if (!LoadData())
        {
            BrokenFiles.Instance.Ask(ReadDataAgain);
            return;
        }
        mLoadingListener.ClearSources();
        mLoadingProgress.NextStep();
        // Texts come from the tables just loaded, so this cannot move to an earlier step.
        GUISystem.Instance.GetEntity<GUIEntityLoading>()?.SetText(Utility.GetText(10084));
        GUISystem.Instance.GetEntity<GUIEntityLoading>()?.ShowTooltip(true);
        mState = State.PreparingScene;
    }

    /// <summary>
    /// The single &amp; runs both loads even if the first fails; &amp;&amp; would skip the servers
    /// then.
    /// </summary>
    private static bool LoadData()
        => TextDataManager.Instance.LoadFrom(AssetBundleNames.Database) & ServerDataManager.Instance.LoadFrom(AssetBundleNames.Config);

    private void ReadDataAgain()
    {
        // Load hands back an existing loader, even a failed one, so the old ones must go before
        // PrepareData can start a fresh read.
        AssetBundleManager.Instance.Unload(AssetBundleNames.Database);
        AssetBundleManager.Instance.Unload(AssetBundleNames.Config);
        PrepareData();
    }

    // ---------- the scene and the windows

    private void UpdatePreparingScene()
    {
        if (!mSceneLoader.IsPrepared()) return;
        mLoadingProgress.NextStep();
        // Destroys what Scene.World holds before the login scene goes in.
        mSceneLoader.Load();
        mState = State.LoadingScene;
    }

    private void UpdateLoadingScene()
    {
        // The login window also waits until Tell returns true.
        if (!mSceneLoader.IsLoaded() || !BrokenFiles.Instance.Tell()) return;
        mLoadingProgress.NextStep();
        GUISystem.Instance.RemoveEntity<GUIEntityLoading>();
        GUISystem.Instance.AddEntity<GUIEntitySystemMessage>();
        OpenLogin();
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
        // Begin is held back while a message box is asking, and mBegun lets it through once.
        if (mBegun || MessageboxManager.Instance.IsAsking()) return;
        mBegun = true;
        GUISystem.Instance.GetEntity<GUIEntityLogin>()?.Begin();
    }
}
