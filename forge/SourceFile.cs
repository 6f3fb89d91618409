using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Vorrelund.Forge;

/// <summary>A file in content/, such as "sound/sounds.txt".</summary>
internal sealed class SourceFile(string fullPath, string path)
{
    private byte[]? mBytes;

    public string FullPath => fullPath;
    public string Path => path;
    public string Bundle => path[..path.IndexOf('/')];
    public string Name => System.IO.Path.GetFileName(path);
    public string NameOnly => System.IO.Path.GetFileNameWithoutExtension(path);
    public byte[] Bytes => mBytes ??= File.ReadAllBytes(fullPath);
    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');

    public IEnumerable<SourceLine> Lines => Text.Split('\n').Select((text, index) => new SourceLine(this, index + 1, text.TrimEnd()));

    public XDocument Xml => Parse(Text);

    /// <summary>Parses a text that was made from the file's own. Errors name the lines of the file.</summary>
    public XDocument Parse(string text)
    {
        try { return XDocument.Parse(text, LoadOptions.SetLineInfo); }
        catch (XmlException error) { throw Line(error.LineNumber).Wrong(error.Message); }
    }

    public SourceLine Line(int number) => new(this, number, "");
}

internal sealed record SourceLine(SourceFile File, int Number, string Text)
{
    /// <summary>An error to throw: the build then fails and shows the line.</summary>
    public ContentException Wrong(string what) => new(this, what);
}

internal sealed class ContentException(SourceLine line, string what) : Exception(what)
{
    public SourceLine Line => line;
}
