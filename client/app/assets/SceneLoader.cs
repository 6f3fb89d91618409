namespace Vorrelund;

/// <summary>Loads a scene from the bundle of the same name.</summary>
public class SceneLoader(string name)
{
    private readonly AssetBundleLoadingListener mPreparingListener = new();
    private bool mLoaded;

    public string GetName() => name;

    public void Prepare() => mPreparingListener.Listen(() => AssetBundleManager.Instance.Load(name));
    public bool IsPrepared() => mPreparingListener.IsCompleted();
    public float GetPrepareProgress() => mPreparingListener.GetProgress();

    /// <summary>Replaces the scene before it.</summary>
    public void Load()
    {
        Scene.World.DestroyChildren();
        // BrokenFiles has told the player of a bundle that cannot be read.
        if (AssetBundleManager.Instance.Retrieve(name) is { } loader && !loader.IsFailed()) loader.Bundle.Take<Node>(name).Parent = Scene.World;
        mLoaded = true;
    }

    public bool IsLoaded() => mLoaded;
    public float GetLoadProgress() => mLoaded ? 1 : 0;

    public void Unload()
    {
        mPreparingListener.ClearSources();
        AssetBundleManager.Instance.Unload(name);
    }
}
