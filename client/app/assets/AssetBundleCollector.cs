namespace Vorrelund;

/// <summary>Gathers the names of the bundles that are asked for, each once, in the order of asking.</summary>
public class AssetBundleCollector
{
    private readonly List<string> mCollection = [];

    public void BeginCollection() => AssetBundleManager.Instance.LoadingStarted += HandleLoadingStarted;
    public void EndCollection() => AssetBundleManager.Instance.LoadingStarted -= HandleLoadingStarted;
    public void ClearCollection() => mCollection.Clear();
    public List<string> GetCollection() => mCollection;

    private void HandleLoadingStarted(string name, AssetBundleLoader loader)
    {
        if (!mCollection.Contains(name)) mCollection.Add(name);
    }
}
