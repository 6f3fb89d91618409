namespace Vorrelund;

/// <summary>Gathers the bundles that one step of loading waits for.</summary>
public class AssetBundleLoadingListener
{
    private readonly List<AssetBundleLoader> mListeningAssetBundleLoaders = [];

    /// <summary>Counts every bundle that is asked for from now on.</summary>
    public void BeginSources() => AssetBundleManager.Instance.LoadingStarted += HandleLoadingStarted;
    public void EndSources() => AssetBundleManager.Instance.LoadingStarted -= HandleLoadingStarted;
    public void ClearSources() => mListeningAssetBundleLoaders.Clear();

    /// <summary>Counts what the given requests ask for.</summary>
    public void Listen(Action requests)
    {
        BeginSources();
        requests();
        EndSources();
    }

    /// <summary>A bundle that cannot be loaded keeps nobody waiting.</summary>
    public bool IsCompleted() => !mListeningAssetBundleLoaders.Exists(loader => loader.IsWaiting() || loader.IsLoading());

    public float GetProgress()
        => mListeningAssetBundleLoaders.Count == 0 ? 1 : mListeningAssetBundleLoaders.Average(loader => loader.GetLoadingProgress());

    private void HandleLoadingStarted(string name, AssetBundleLoader loader)
    {
        if (!mListeningAssetBundleLoaders.Contains(loader)) mListeningAssetBundleLoaders.Add(loader);
    }
}
