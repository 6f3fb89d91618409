using System.Diagnostics;
using System.IO.Compression;

namespace Vorrelund.Tests;

public sealed class AssetBundleTests : IDisposable
{
    private class Entry : Component
    {
        protected override void Update(float dt) => AssetBundleManager.Instance.Update(dt);
    }

    private readonly string mFolder = Directory.CreateTempSubdirectory("Bundles").FullName;
    private readonly Game mGame = Game.Start(new Entry());
    private readonly AssetBundleManager mBundles = AssetBundleManager.Instance;

    public AssetBundleTests() => mBundles.Folder = mFolder;

    public void Dispose()
    {
        mGame.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    private void Pack(string name, string text)
    {
        using var zip = ZipFile.Open(Path.Combine(mFolder, name), ZipArchiveMode.Create);
        using var writer = new StreamWriter(zip.CreateEntry("Note.txt").Open());
        writer.Write(text);
    }

    [Fact]
    public void SixteenAreReadAtATimeAndTheOthersWait()
    {
        var listener = new AssetBundleLoadingListener();
        listener.Listen(() =>
        {
            for (int i = 0; i < 20; i++)
            {
                Pack("bundle" + i, "text " + i);
                mBundles.Load("Bundle" + i);
            }
        });
        Assert.Equal((false, 0), (listener.IsCompleted(), listener.GetProgress()));
        mGame.Frames(1);
        Assert.Equal(4, mBundles.Retrieve().Values.Count(loader => loader.IsWaiting()));

        mGame.Until(listener.IsCompleted);
        Assert.Equal(("text 19", 1), (Utility.GetAsset<string>("Bundle19", "Note"), listener.GetProgress()));
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void OnlyWhatNobodyHoldsIsUnloaded()
    {
        foreach (var name in new[] { "kept", "heard", "idle" }) Pack(name, name);
        mBundles.Load("kept").SetKeepAlive(true);
        mBundles.Load("heard").LoadingComplete += _ => { };
        var idle = mBundles.Load("idle");
        Assert.Same(idle, mBundles.Load("idle"));
        mGame.Until(() => idle.GetAsset<string>("Note") == "idle");

        mBundles.UnloadUntouchedAssetBundles();
        Assert.Equal(["heard", "kept"], mBundles.Retrieve().Keys.Order());
        Assert.Null(idle.GetAsset<string>("Note"));
        Assert.NotSame(idle, mBundles.Load("idle"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFileThatCannotBeReadIsGivenUpAfterFiveTries(bool isArchive)
    {
        var file = Path.Combine(mFolder, "damaged");
        if (isArchive)
        {
            Pack("damaged", "text");
            var bytes = File.ReadAllBytes(file);
            int entry = bytes.AsSpan().IndexOf("PK\x01\x02"u8);
            bytes.AsSpan(entry + 24, 4).Fill(0xFE);         // the length of the text
            File.WriteAllBytes(file, bytes);
        }
        else File.WriteAllText(file, "no archive");
        int failures = 0;
        mBundles.Load("damaged").LoadingFailed += _ => failures++;
        var listener = new AssetBundleLoadingListener();
        listener.Listen(() => mBundles.Load("damaged"));
        mGame.Until(listener.IsCompleted);
        mGame.Frames(2);

        Assert.Equal("LS_LOADED_FAILED, 100%, 5", mBundles.Retrieve("damaged")!.GetStatus());
        Assert.Equal(2, failures);
        Assert.Single(Log.Problems);
    }

    [Fact]
    public void AFileThatGetsStuckIsTriedAnewEveryThirtySeconds()
    {
        if (OperatingSystem.IsWindows()) return;      // has no pipes among its files
        var pipe = Path.Combine(mFolder, "stuck");
        Process.Start("mkfifo", pipe).WaitForExit();
        var loader = mBundles.Load("stuck");

        var tries = new List<string>();
        for (int i = 0; i < 5; i++)
        {
            mGame.Frames(30, seconds: 1);
            tries.Add(loader.GetStatus());
            mGame.Frames(1, seconds: 1);
        }
        Assert.Equal(["LS_LOADING, 0%, 0", "LS_LOADING, 0%, 1", "LS_LOADING, 0%, 2", "LS_LOADING, 0%, 3", "LS_LOADING, 0%, 4"], tries);

        // A waiting reader is let go when somebody opens the other end, and the last try ends too.
        mGame.Until(() =>
        {
            File.Open(pipe, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite).Dispose();
            return loader.IsFailed();
        });
    }
}
