namespace Vorrelund;

/// <summary>Login, hall or battle: the game is always in one of them. Each loads what it needs step by step, polled once a frame.</summary>
public abstract class Stage(params float[] loadingSteps)
{
    private const uint TextQuitQuestion = 10111;

    protected readonly AssetBundleLoadingListener mLoadingListener = new();
    protected readonly Progress mLoadingProgress = new(loadingSteps);

    public virtual void Enter() { }
    public virtual void Leave() { }
    public virtual void Update(float deltaTime) { }
    public virtual void LateUpdate(float deltaTime) { }
    public virtual void FixedUpdate(float deltaTime) { }

    /// <summary>
    /// Between battles the Escape key closes what lies on top. Where nothing is left to close it leaves the game, after a question.
    /// </summary>
    protected static void AskToQuitOnEscape()
    {
        if (!Input.WentDown(Key.Escape) || Input.Typing || Button.CloseTopmost()) return;
        MessageboxManager.Instance.Confirm(Utility.GetText(TextQuitQuestion), Application.Instance.Quit);
    }

    // ---------- steps of loading. Each is asked once a frame until it says true

    /// <summary>Asks for the bundles in which the tables of this stage lie, unless they are loaded.</summary>
    protected abstract void RequestData();

    /// <summary>False if one of the tables cannot be read.</summary>
    protected abstract bool LoadData();

    protected void PrepareData()
    {
        mLoadingListener.ClearSources();
        mLoadingListener.Listen(RequestData);
    }

    /// <summary>While a file is broken, the player is asked whether to read it once more.</summary>
    protected bool TryLoadData(params string[] bundles)
    {
        if (!mLoadingListener.IsCompleted()) return false;
        if (!LoadData())
        {
            BrokenFiles.Instance.Ask(() =>
            {
                foreach (var bundle in bundles) AssetBundleManager.Instance.Unload(bundle);
                PrepareData();
            });
            return false;
        }
        mLoadingListener.ClearSources();
        mLoadingProgress.NextStep();
        return true;
    }

    protected bool TryShowScene(SceneLoader scene)
    {
        if (!scene.IsPrepared()) return false;
        mLoadingProgress.NextStep();
        scene.Load();
        return true;
    }

    /// <summary>Before the game goes on, the player hears which of its files are broken.</summary>
    protected bool TryFinishScene(SceneLoader scene)
    {
        if (!scene.IsLoaded() || !BrokenFiles.Instance.Report()) return false;
        mLoadingProgress.NextStep();
        return true;
    }
}
