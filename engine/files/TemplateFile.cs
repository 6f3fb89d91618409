using System.Xml;
using System.Xml.Linq;

namespace Vorrelund.Engine;

/// <summary>One XML file of a bundle: its root and, under &lt;define>, parts that it uses several times.</summary>
internal sealed class TemplateFile
{
    private const int DeepestUse = 40;

    private readonly Dictionary<string, XElement> mDefinitions = [];
    private readonly Dictionary<string, Node> mModels = [];         // that it has used already: a map has thousands of trees
    private readonly Dictionary<string, TemplateFile> mTemplates = [];       // likewise
    private readonly string mName;
    private readonly Bundle mBundle;
    private readonly Theme mTheme;

    public TemplateFile(string name, string xml, Bundle bundle, Theme? theme = null)
    {
        (mName, mBundle, mTheme) = (name, bundle, theme ?? Theme.Current);
        Root = XElement.Parse(xml, LoadOptions.SetLineInfo);
        foreach (var part in Root.Elements("define").Elements()) mDefinitions[part.Name.LocalName] = part;
    }

    public XElement Root { get; }

    /// <summary>"accent", "accent*0.5" (half as opaque) or "#RRGGBBAA".</summary>
    public Color Color(string text) => mTheme.Color(text);

    /// <summary>A shape of the theme, a texture of the bundle or of the resources, or a glyph of the icon set.</summary>
    public Texture Texture(string name)
        => mTheme.Shape(name) ?? mBundle.Look<Texture>(name) ?? Bundle.Resources.Look<Texture>(name) ?? mTheme.Glyph(name)
            ?? throw new FormatException($"there is no sprite \"{name}\"");

    public void Fail(XObject at, string why)
    {
        if (mTheme.IsMissing) return;          // everything would be unknown; that was told once
        var element = at as XElement ?? at.Parent!;
        string name = element.Attribute("name") is { } attribute ? $" name=\"{attribute.Value}\"" : "";
        Log.Error($"{mBundle.Name}/{mName}, line {((IXmlLineInfo)at).LineNumber}, <{element.Name.LocalName}{name}>: {why}");
    }

    // ---------- definitions

    public TemplatePart Expand(XElement element) => Expand(element, 0, out _);

    /// <summary>slot: where the children of a use go, if this element belongs to a definition and says so.</summary>
    private TemplatePart Expand(XElement element, int depth, out TemplatePart? slot)
    {
        var part = Begin(element, depth);
        var inside = part.Slot ?? part;
        slot = null;
        foreach (var child in element.Elements())
        {
            if (child.Name == "define") continue;
            if (child.Name == "component")
            {
                if (child.Attribute("class") == null) Fail(child, "needs a class");
                else part.Components.Add([.. child.Attributes().Select(field => new TemplateValue(field.Name.LocalName, field, this))]);
                continue;
            }
            inside.Children.Add(Expand(child, depth, out var below));
            slot ??= below;
        }
        // New names last, so that the other attributes find the children by their old ones.
        foreach (var attribute in element.Attributes().OrderBy(attribute => attribute.Name.LocalName.EndsWith(".name", StringComparison.Ordinal)))
        {
            var path = attribute.Name.LocalName;
            if (path == "slot") slot = inside;
            else if (path != "is") part.Set(path, new TemplateValue(path[(path.LastIndexOf('.') + 1)..], attribute, this));
        }
        return part;
    }

    /// <summary>What the element is laid over: a word of the tables, a definition, another template or a model.</summary>
    private TemplatePart Begin(XElement element, int depth)
    {
        string name = element.Name.LocalName, kind = element.Attribute("is")?.Value ?? name;
        if (kind is "node" or "scene" || TemplateWords.Element(kind) != null) return new TemplatePart(name, kind);
        if (mModels.TryGetValue(kind, out var known)) return new TemplatePart(name, "node") { Model = known };
        if (mDefinitions.TryGetValue(kind, out var definition)) return Use(this, definition, name, depth);
        if (mTheme.File is { } theme && theme.mDefinitions.TryGetValue(kind, out definition)) return Use(theme, definition, name, depth);
        if (mTemplates.TryGetValue(kind, out var used)) return Use(used, used.Root, name, depth);
        foreach (var bundle in new[] { mBundle, Bundle.Resources })
        {
            if (bundle.Source(kind) is { } xml && Parse(kind + ".xml", xml, bundle) is { } other)
                return Use(mTemplates[kind] = other, other.Root, name, depth);
            if (bundle.Look<Node>(kind) is { } model) return new TemplatePart(name, "node") { Model = mModels[kind] = model };
        }
        Fail(element, $"there is no part, template or model \"{kind}\"");
        return new TemplatePart(name, "node");
    }

    private static TemplateFile? Parse(string name, string xml, Bundle bundle)
    {
        try { return new TemplateFile(name, xml, bundle); }
        catch (XmlException) { return null; }       // told when the bundle reads that file itself
    }

    private TemplatePart Use(TemplateFile file, XElement definition, string name, int depth)
    {
        if (depth >= DeepestUse)
        {
            Fail(definition, "contains itself");
            return new TemplatePart(name, "node");
        }
        var laid = file.Expand(definition, depth + 1, out var slot);
        var part = new TemplatePart(name, laid.Kind) { Model = laid.Model, Slot = slot ?? laid.Slot };
        part.Values.AddRange(laid.Values.Where(value => value.Name != "name"));
        part.Children.AddRange(laid.Children);
        part.Components.AddRange(laid.Components);
        part.Below.AddRange(laid.Below);
        return part;
    }
}
