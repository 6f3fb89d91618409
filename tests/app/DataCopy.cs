using System.IO.Compression;

namespace Vorrelund.Tests;

/// <summary>The game's bundles, in a folder where a test may damage them.</summary>
internal sealed class DataCopy : IDisposable
{
    private readonly string mFolder = Directory.CreateTempSubdirectory("Data").FullName;

    public DataCopy()
    {
        foreach (var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Data"))) File.Copy(file, this[Path.GetFileName(file)]);
    }

    public string this[string bundle] => Path.Combine(mFolder, bundle);

    public void Write(string bundle, string asset, string text)
    {
        using var zip = ZipFile.Open(this[bundle], ZipArchiveMode.Update);
        zip.GetEntry(asset)!.Delete();
        using var writer = new StreamWriter(zip.CreateEntry(asset).Open());
        writer.Write(text);
    }

    public Game Start(Language language = Language.English)
    {
        var game = Game.Start();
        AssetBundleManager.Instance.Folder = mFolder;
        Settings.Instance.Language = language;
        Scene.World.Add(new Main());
        return game;
    }

    public void Dispose() => Directory.Delete(mFolder, recursive: true);
}
