using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>Makes the bundles whose content has changed.</summary>
internal sealed class Workshop(string source, string target, TextWriter output)
{
    private static readonly DateTimeOffset sAnyTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly Store mStore = new(Path.Combine(target, ".made"));
    private readonly ConcurrentBag<string> mErrors = [];

    /// <summary>A file for a bundle. Its key changes with its content.</summary>
    private sealed record Entry(string Path, SourceLine Line, string Key, Func<byte[]> Read)
    {
        public string Bundle => Path[..Path.IndexOf('/')].ToLowerInvariant();
        public string NameInBundle => Path[(Path.IndexOf('/') + 1)..];

        /// <summary>Two files of one name and one kind, such as a .wav and an .ogg, are one and the same for the game.</summary>
        public string Identity => AssetKind.Of(Path) is { } kind ? Path[..^kind.Ending.Length] + ":" + kind.Type.Name : Path;
    }

    private sealed record Bundle(string Name, Entry[] Entries)
    {
        /// <summary>A hash of all entries. The comment of the zip file holds it, and so tells whether the bundle is up to date.</summary>
        public string Key { get; } = Hash(Encoding.UTF8.GetBytes(string.Join('\n', Entries.Select(entry => $"{entry.NameInBundle} {entry.Key}"))));
    }

    /// <summary>
    /// Returns false if something in content/ is wrong. The output then tells what, in the form that a build shows with file and line.
    /// </summary>
    public bool Build()
    {
        Directory.CreateDirectory(target);
        using var alone = WaitForOthers();
        var entries = Entries(new ContentFolder(source));
        if (mErrors.IsEmpty)
        {
            Bundle[] bundles = [.. entries.OrderBy(entry => entry.Path, StringComparer.Ordinal).GroupBy(entry => entry.Bundle)
                .Select(group => new Bundle(group.Key, [.. group]))];
            Bundle[] stale = [.. bundles.Where(bundle => CommentOf(bundle.Name) != bundle.Key)];
            Parallel.ForEach(stale.SelectMany(bundle => bundle.Entries), entry => Try(entry.Line, () => entry.Read()));
            if (mErrors.IsEmpty)
            {
                foreach (var packed in stale.AsParallel().AsOrdered().Select(Pack)) output.WriteLine(packed);
                Clean(bundles, entries);
            }
        }
        foreach (var error in mErrors.Distinct().Order(StringComparer.Ordinal)) output.WriteLine(error);
        return mErrors.IsEmpty;
    }

    /// <summary>Two projects that are built at once ask for the same bundles: the second waits, and finds them made.</summary>
    private FileStream WaitForOthers()
    {
        for (int tries = 0; ; tries++)
        {
            try { return new FileStream(Path.Combine(target, ".lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (tries < 6000) { Thread.Sleep(50); }
        }
    }

    /// <summary>Lists all that stands in content/ or can be made from it. An artist's file takes the place of what a recipe would make.</summary>
    private List<Entry> Entries(ContentFolder content)
    {
        var made = new Dictionary<string, Entry>(StringComparer.OrdinalIgnoreCase);
        foreach (var (code, recipe) in RecipeBook.All)
            Try(null, () =>
            {
                foreach (var product in recipe(content))
                {
                    string key = Hash(Encoding.UTF8.GetBytes($"{OwnCode.Version(code)}\n{product.Path}\n{product.Key}"));
                    var entry = new Entry(product.Path, product.Line, key, () => mStore.Keep(key, product.Make));
                    if (!made.TryAdd(entry.Identity, entry)) throw product.Line.Wrong($"{product.Path} is made twice");
                }
            });

        var entries = content.Left.Select(file => new Entry(file.Path, file.Line(1), Hash(file.Bytes), () => file.Bytes)).ToList();
        foreach (var twins in entries.GroupBy(entry => entry.Identity, StringComparer.OrdinalIgnoreCase))
        {
            made.Remove(twins.Key);
            foreach (var twin in twins.Skip(1)) Tell(twin.Line, $"{twin.Path} has the same name as {twins.First().Line.File.FullPath}");
        }
        entries.AddRange(made.Values);
        return entries;
    }

    private void Try(SourceLine? line, Action work)
    {
        try { work(); }
        catch (ContentException error) { Tell(error.Line, error.Message); }
        catch (Exception error) when (error.GetBaseException() is DllNotFoundException missing)
        {
            mErrors.Add($"forge: error: {missing.Message.Split(". ")[0]}. On Linux, drawing needs the package libfontconfig1; ./play installs it.");
        }
        catch (Exception error) when (line != null) { Tell(line, $"{error.GetType().Name}: {error.Message}"); }
    }

    private void Tell(SourceLine line, string what) => mErrors.Add($"{line.File.FullPath}({line.Number}): error: {what.ReplaceLineEndings(" ")}");

    // ---------- bundles

    private string? CommentOf(string bundle)
    {
        try
        {
            using var zip = ZipFile.OpenRead(Path.Combine(target, bundle));
            return zip.Comment;
        }
        catch (Exception error) when (error is FileNotFoundException or InvalidDataException) { return null; }
    }

    private string Pack(Bundle bundle)
    {
        var file = Path.Combine(target, bundle.Name);
        var half = Path.Combine(target, $".{bundle.Name}.new");
        using (var zip = new ZipArchive(File.Create(half), ZipArchiveMode.Create) { Comment = bundle.Key })
        {
            foreach (var entry in bundle.Entries)
            {
                bool packed = Path.GetExtension(entry.Path) is ".png" or ".jpg" or ".ogg";
                var place = zip.CreateEntry(entry.NameInBundle, packed ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                place.LastWriteTime = sAnyTime;
                using var stream = place.Open();
                stream.Write(entry.Read());
            }
        }
        File.Move(half, file, overwrite: true);
        return $"{bundle.Name}: {bundle.Entries.Length} files, {new FileInfo(file).Length / 1024} KB";
    }

    private void Clean(Bundle[] bundles, List<Entry> entries)
    {
        foreach (var file in Directory.GetFiles(target))
            if (Path.GetFileName(file) is var name && name[0] != '.' && !bundles.Any(bundle => bundle.Name == name)) File.Delete(file);
        mStore.Clean(entries.Select(entry => entry.Key).ToHashSet());
    }

    private static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..32];
}
