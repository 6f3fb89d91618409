namespace Vorrelund;

/// <summary>One bundle: waits for its turn, is read, and is tried again when that fails or gets stuck.</summary>
public class AssetBundleLoader(string name)
{
    public enum LoadingState { LS_NULL, LS_WAITING, LS_LOADING, LS_LOADED, LS_LOADED_FAILED, LS_UNLOADING, LS_UNLOADED }

    /// <summary>Seconds without progress after which a try is given up. The last try has no limit.</summary>
    public const float LoadingTimeOut = 30;
    public const int RetryTimes = 5;

    public delegate void LoadingCompleteHandler(AssetBundleLoader loader);
    public delegate void LoadingFailedHandler(AssetBundleLoader loader);

    /// <summary>Raised in every frame while the bundle is loaded or has failed. A handler that wants only one call unsubscribes itself.</summary>
    public event LoadingCompleteHandler? LoadingComplete;
    public event LoadingFailedHandler? LoadingFailed;

    private LoadingState mLoadingState = LoadingState.LS_WAITING;
    private float mLoadingStuckProgress, mLoadingStuckTime;
    private int mRetryTimes;
    private bool mKeepAlive;
    private Bundle mWorker = Bundle.None;

    /// <summary>Empty unless it is loaded.</summary>
    public Bundle Bundle { get; private set; } = Bundle.None;

    public string GetName() => name;
    public void SetKeepAlive(bool keepAlive) => mKeepAlive = keepAlive;
    public bool IsTouched() => mKeepAlive || LoadingComplete != null || LoadingFailed != null;

    public bool IsWaiting() => mLoadingState == LoadingState.LS_WAITING;
    public bool IsLoading() => mLoadingState == LoadingState.LS_LOADING;
    public bool IsFailed() => mLoadingState == LoadingState.LS_LOADED_FAILED;

    public float GetLoadingProgress() => mLoadingState switch
    {
        LoadingState.LS_WAITING => 0,
        LoadingState.LS_LOADING => mWorker.Progress,
        _ => 1,
    };

    public void Load()
    {
        mWorker = new Bundle(Path.Combine(AssetBundleManager.Instance.Folder, name.ToLowerInvariant()));
        (mLoadingStuckProgress, mLoadingStuckTime) = (0, 0);
        mLoadingState = LoadingState.LS_LOADING;
    }

    public void Update(float deltaTime)
    {
        switch (mLoadingState)
        {
            case LoadingState.LS_LOADED: LoadingComplete?.Invoke(this); break;
            case LoadingState.LS_LOADED_FAILED: LoadingFailed?.Invoke(this); break;
            case LoadingState.LS_LOADING: UpdateLoading(deltaTime); break;
        }
    }

    private void UpdateLoading(float deltaTime)
    {
        if (mWorker.Done)
        {
            if (mWorker.Error != null) Retry(mWorker.Error);
            else (Bundle, mLoadingState) = (mWorker, LoadingState.LS_LOADED);
            return;
        }

        if (MathHelper.Approximately(mWorker.Progress, mLoadingStuckProgress)) mLoadingStuckTime += deltaTime;
        else (mLoadingStuckProgress, mLoadingStuckTime) = (mWorker.Progress, 0);
        if (mLoadingStuckTime > LoadingTimeOut && mRetryTimes + 1 < RetryTimes) Retry($"{name} cannot be read: it got stuck");
    }

    private void Retry(string reason)
    {
        Log.Info($"AssetBundle loading failed({mRetryTimes} times): {name}.");
        mRetryTimes++;
        if (mRetryTimes < RetryTimes)
        {
            Load();
            return;
        }
        BrokenFiles.Instance.Add(name, reason);
        mLoadingState = LoadingState.LS_LOADED_FAILED;
    }

    /// <summary>Closes the bundle. Assets that are in use go on working.</summary>
    public void Unload()
    {
        mLoadingState = LoadingState.LS_UNLOADING;
        Bundle.Close();
        Bundle = mWorker = Bundle.None;
        mLoadingState = LoadingState.LS_UNLOADED;
    }

    /// <summary>Null if it is missing.</summary>
    public T? GetAsset<T>(string asset) where T : class => Bundle.Find<T>(asset);

    /// <summary>The state of the loading in words, for developers.</summary>
    public string GetStatus() => $"{mLoadingState}, {GetLoadingProgress().ToText("0%")}, {mRetryTimes}";
}
