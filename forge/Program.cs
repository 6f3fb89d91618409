using System.IO.Compression;
using Vorrelund.Forge;

// forge SOURCE TARGET: turns each folder of SOURCE into the bundle of the same name in TARGET.
var (source, target) = (args[0], args[1]);
Directory.CreateDirectory(target);
foreach (var folder in Directory.GetDirectories(source).Order(StringComparer.Ordinal))
{
    var files = new SortedDictionary<string, byte[]>(StringComparer.Ordinal);
    foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        files[Path.GetRelativePath(folder, file).Replace('\\', '/')] = File.ReadAllBytes(file);
    if (Path.GetFileName(folder) == "resources") files["glyphs.txt"] = Glyphs.Collect(source);
    if (Path.GetFileName(folder) == "login")
        foreach (var (name, recipe) in Recipes.All) files.TryAdd(name + ".glb", GlbWriter.Write(recipe()));

    using var zip = new ZipArchive(File.Create(Path.Combine(target, Path.GetFileName(folder).ToLowerInvariant())), ZipArchiveMode.Create);
    foreach (var (name, bytes) in files)
    {
        var entry = zip.CreateEntry(name);
        entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
        using var stream = entry.Open();
        stream.Write(bytes);
    }
}
