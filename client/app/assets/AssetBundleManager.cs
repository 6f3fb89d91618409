namespace Vorrelund;

/// <summary>All bundles that somebody asked for, one loader for each name. At most 16 are read at a time, in the order of asking.</summary>
public class AssetBundleManager
{
    public const int MaxLoadings = 16;

    public static AssetBundleManager Instance => Game.Current.Single<AssetBundleManager>();

    public delegate void LoadingStartedHandler(string name, AssetBundleLoader loader);

    /// <summary>Raised by every call of Load, also for a bundle that is there already.</summary>
    public event LoadingStartedHandler? LoadingStarted;

    private readonly Dictionary<string, AssetBundleLoader> mLoaders = [];
    private readonly List<AssetBundleLoader> mLoadingQueue = [], mUpdated = [];

    /// <summary>Where the files lie; a relative path begins beside the program.</summary>
    public string Folder { get; set; } = "Data";

    /// <summary>Asks for a bundle. It is read at the end of the frame, or when its turn comes.</summary>
    public AssetBundleLoader Load(string name)
    {
        if (!mLoaders.TryGetValue(name, out var loader))
        {
            loader = new AssetBundleLoader(name);
            mLoaders.Add(name, loader);
            mLoadingQueue.Add(loader);
        }
        LoadingStarted?.Invoke(name, loader);
        return loader;
    }

    /// <summary>Null if nobody asked for it.</summary>
    public AssetBundleLoader? Retrieve(string name) => mLoaders.GetValueOrDefault(name);
    public IReadOnlyDictionary<string, AssetBundleLoader> Retrieve() => mLoaders;

    public void Unload(string name)
    {
        if (!mLoaders.Remove(name, out var loader)) return;
        loader.Unload();
        mLoadingQueue.Remove(loader);
    }

    /// <summary>Unloads the bundles that are neither kept alive nor listened to.</summary>
    public void UnloadUntouchedAssetBundles()
    {
        foreach (var (name, loader) in mLoaders.ToArray())
            if (!loader.IsTouched()) Unload(name);
    }

    public void Update(float deltaTime)
    {
        int loadings = 0;
        foreach (var loader in mLoadingQueue)
            if (loader.IsLoading()) loadings++;
        foreach (var loader in mLoadingQueue)
        {
            if (loadings == MaxLoadings || !loader.IsWaiting()) continue;
            loader.Load();
            loadings++;
        }

        mUpdated.Clear();
        mUpdated.AddRange(mLoadingQueue);       // their listeners load and unload others
        foreach (var loader in mUpdated) loader.Update(deltaTime);
    }
}
