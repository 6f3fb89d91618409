using System.IO.Enumeration;

namespace Vorrelund.Forge;

/// <summary>
/// The files of content/. What no recipe takes goes into its bundle as it is.
/// Sub-folders of a bundle only keep order: they are no part of a name.
/// </summary>
internal sealed class ContentFolder
{
    private readonly HashSet<SourceFile> mTaken = [];

    public ContentFolder(string folder)
    {
        Files = [.. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => (Full: file, Below: Path.GetRelativePath(folder, file).Replace('\\', '/')))
            .Where(file => file.Below.Contains('/') && !file.Below.Contains("/.") && !file.Below.EndsWith('~'))
            .OrderBy(file => file.Below, StringComparer.Ordinal)
            .Select(file => new SourceFile(file.Full, $"{file.Below[..file.Below.IndexOf('/')]}/{Path.GetFileName(file.Full)}"))];
    }

    public IReadOnlyList<SourceFile> Files { get; }

    /// <summary>The files with a name such as "sounds.txt" or "*.svg", in all bundles.</summary>
    public IEnumerable<SourceFile> Named(string pattern) => Files.Where(file => FileSystemName.MatchesSimpleExpression(pattern, file.Name));

    /// <summary>Finds the same files and keeps them out of the bundles: the game needs only what is made from them.</summary>
    public IEnumerable<SourceFile> Take(string pattern)
    {
        foreach (var file in Named(pattern))
        {
            mTaken.Add(file);
            yield return file;
        }
    }

    public IEnumerable<SourceFile> Left => Files.Where(file => !mTaken.Contains(file));
}
