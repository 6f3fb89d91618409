using System.Collections.Concurrent;
using System.IO.Compression;

namespace Vorrelund.Engine;

/// <summary>
/// A zip file of assets, read in the background: texts, textures, sounds, animation graphs, and nodes (models, windows, effects, scenes).
/// </summary>
public sealed class Bundle
{
    /// <summary>An empty bundle.</summary>
    public static Bundle None { get; } = new();

    /// <summary>The bundle that must be there before all others: theme, fonts, loading screen. All templates use its definitions.</summary>
    public static Bundle Resources => Game.Current.Single<ResourcesBundle>().Bundle;

    /// <summary>The assets by type, then by name: a fight asks for dozens in a frame, and must not build the names of files for it.</summary>
    private readonly ConcurrentDictionary<Type, ConcurrentDictionary<string, Asset>> mAssets = [];
    private readonly Task mReading = Task.CompletedTask;
    private readonly string mFile = "";
    private int mRead, mCount = 1;

    private Bundle() => mRead = 1;

    /// <summary>A relative path begins in the program's own folder.</summary>
    public Bundle(string file)
    {
        mFile = Path.Combine(AppContext.BaseDirectory, file);
        var game = Game.Current;
        mReading = Task.Run(() =>
        {
            using (game.Enter()) Read();
        });
    }

    /// <summary>How much of it has been read, from 0 to 1.</summary>
    public float Progress => Done ? 1 : (float)Volatile.Read(ref mRead) / Volatile.Read(ref mCount);
    public bool Done => mReading.IsCompleted;

    /// <summary>Why it could not be read, once it is done.</summary>
    public string? Error { get; private set; }

    /// <summary>An asset that must be there: if it is missing, that is logged once and something empty takes its place.</summary>
    public T Get<T>(string name) where T : class
    {
        if (Find<T>(name) is { } found) return found;
        Log.Once($"{Name} has no {AssetKind.NameOf<T>()} \"{name}\"");
        return AssetKind.Empty<T>(name);
    }

    /// <summary>An asset, or null if there is none. Waits until the bundle is read.</summary>
    public T? Find<T>(string name) where T : class
    {
        if (!mReading.IsCompleted) mReading.Wait();
        return Look<T>(name);
    }

    /// <summary>Takes an asset out of the bundle. For what is needed only once, such as a map: no copy has to be made beside it.</summary>
    public T Take<T>(string name) where T : class
    {
        var taken = Get<T>(name);
        Of(typeof(T)).TryRemove(name, out _);
        return taken;
    }

    /// <summary>Drops all assets; those that are in use go on working.</summary>
    public void Close() => mAssets.Clear();

    /// <summary>True if it could be read. Waits until that is known.</summary>
    internal bool IsWhole
    {
        get
        {
            mReading.Wait();
            return Error == null;
        }
    }

    internal string Name => mFile == "" ? "A closed bundle" : Path.GetFileName(mFile);

    /// <summary>The text of a template, for those that use it as a part. Models have none.</summary>
    internal string? Source(string template) => Of(typeof(Node)).GetValueOrDefault(template)?.Source;

    /// <summary>The names of all assets of a kind. Asked too early, it waits.</summary>
    internal IEnumerable<string> Names<T>() => AllOf<T>().Select(asset => asset.Name);

    internal IEnumerable<T> All<T>() where T : class => AllOf<T>().Select(asset => asset.Value).OfType<T>();

    private IEnumerable<Asset> AllOf<T>()
    {
        if (!mReading.IsCompleted) mReading.Wait();
        return Of(typeof(T)).Values;
    }

    private ConcurrentDictionary<string, Asset> Of(Type type) => mAssets.GetOrAdd(type, _ => new(StringComparer.OrdinalIgnoreCase));

    /// <summary>Like Find, but does not wait: scenes find their models with it while the bundle is being read.</summary>
    internal T? Look<T>(string name) where T : class => Of(typeof(T)).GetValueOrDefault(name)?.Value as T;

    private void Read()
    {
        try
        {
            using var zip = ZipFile.OpenRead(mFile);
            foreach (var entry in zip.Entries)
            {
                if (AssetKind.Of(entry.Name) is not { } kind) continue;
                var bytes = new byte[entry.Length];
                using (var stream = entry.Open()) stream.ReadExactly(bytes);
                var name = entry.FullName[..^kind.Ending.Length];
                Of(kind.Type)[name] = new Asset(name, kind, bytes, this);
            }
            Asset[] all = [.. mAssets.Values.SelectMany(assets => assets.Values)];
            mCount = Math.Max(1, all.Length);
            var game = Game.Current;
            // Templates name models and textures, so these come first.
            if (Resources != this) Resources.mReading.Wait();
            if (game.ReadsOnDemand) return;
            foreach (var stage in all.GroupBy(asset => asset.Kind.NamesOthers).OrderBy(group => group.Key))
                Parallel.ForEach(stage, asset =>
                {
                    using (game.Enter()) _ = asset.Value;
                    Interlocked.Increment(ref mRead);
                });
        }
        catch (Exception error)         // all of them: nobody else would hear of it on this thread
        {
            bool isMissing = error is FileNotFoundException or DirectoryNotFoundException;
            Error = isMissing ? $"{mFile} is missing" : $"{mFile} is damaged: {error.Message.TrimEnd('.')}";
            if (Resources == this) Log.Error($"{Error}. Without it the game cannot show anything: build or install it anew.");
        }
    }

    private sealed class Asset(string name, AssetKind kind, byte[] bytes, Bundle bundle)
    {
        private readonly Lazy<object?> mValue = new(() =>
        {
            try { return kind.Read(name, bytes, bundle); }
            catch (Exception error)
            {
                Log.Error($"{Path.GetFileName(bundle.mFile)}: {name}{kind.Ending} cannot be read: {error.Message}");
                return null;
            }
        });

        private readonly byte[]? mTemplate = kind.NamesOthers ? bytes : null;

        public string Name => name;
        public AssetKind Kind => kind;
        public string? Source => mTemplate == null ? null : AssetKind.Text(mTemplate);
        public object? Value => mValue.Value;
    }
}

internal sealed class ResourcesBundle
{
    public readonly Bundle Bundle = new("Data/resources");
}
