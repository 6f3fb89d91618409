using System.Collections.Concurrent;
using System.Xml.Linq;

namespace Vorrelund.Engine;

/// <summary>The colours, shapes and parts that all windows share: theme.xml of the resources.</summary>
internal sealed class Theme
{
    private readonly Dictionary<string, Color> mColors = [];
    private readonly Dictionary<string, Texture> mShapes = [];
    private readonly Dictionary<string, string> mGlyphPaths = [];
    private readonly ConcurrentDictionary<string, Texture> mGlyphs = new();

    public Theme(string xml, Bundle bundle)
    {
        File = new TemplateFile("theme.xml", xml, bundle, this);
        foreach (var color in File.Root.Elements("color")) Read(color, "value", text => mColors[Name(color)] = Color(text));
        foreach (var sprite in File.Root.Elements("sprite")) Read(sprite, "shape", text => mShapes[Name(sprite)] = ThemeShapes.Parse(text));
        foreach (var line in (bundle.Look<string>("glyphs") ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            int tab = line.IndexOf('\t');
            mGlyphPaths[line[..tab]] = line[(tab + 1)..];
        }
    }

    private Theme() { }

    /// <summary>The theme of the resources. Without them it is empty, which was logged when they were read.</summary>
    public static Theme Current => Bundle.Resources.Look<Theme>("") ?? sEmpty;
    private static readonly Theme sEmpty = new();

    public TemplateFile? File { get; }
    public bool IsMissing => this == sEmpty;

    public Texture? Shape(string name) => mShapes.GetValueOrDefault(name);

    public Texture? Glyph(string name) => mGlyphPaths.TryGetValue(name, out var path) ? mGlyphs.GetOrAdd(name, _ => ThemeShapes.Icon(path)) : null;

    /// <summary>"accent", "accent*0.5" (half as opaque) or "#RRGGBBAA".</summary>
    public Color Color(string text)
    {
        if (Engine.Color.Parse(text) is { } plain) return plain;
        int star = text.IndexOf('*');
        if (!mColors.TryGetValue(star < 0 ? text : text[..star], out var color)) throw new FormatException($"there is no colour \"{text}\"");
        return star < 0 ? color : color.Fade(TemplateValue.ParseNumber(text[(star + 1)..]));
    }

    private static string Name(XElement element) => element.Attribute("name")?.Value ?? throw new FormatException("needs a name");

    private void Read(XElement element, string attribute, Action<string> use)
    {
        try { use(element.Attribute(attribute)?.Value ?? throw new FormatException($"needs a {attribute}")); }
        catch (FormatException error) { File!.Fail(element, error.Message); }
    }
}
