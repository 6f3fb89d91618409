namespace Vorrelund;

/// Brings a scene into the world. It lies in a bundle of its own name.
public class SceneLoader(string name)
{
    private readonly AssetBundleLoadingListener mPreparingListener = new();
    private bool mLoaded;

    public string GetName() => name;

    public void Prepare() => mPreparingListener.Listen(() => AssetBundleManager.Instance.Load(name));
    public bool IsPrepared() => mPreparingListener.IsCompleted();
    public float GetPrepareProgress() => mPreparingListener.GetProgress();

    /// The scene before it stays until now.
    public void Load()
    {
        Scene.World.DestroyChildren();
        // Of a bundle that cannot be read the player has heard already.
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
