using System.Text;
using System.Xml.Linq;
using Material.Icons;

namespace Vorrelund.Forge;

/// <summary>The icons that templates name: "Close" in sprite="Close" is a glyph of the icon set unless a picture or a shape has that name.</summary>
internal static class Glyphs
{
    private const string Mark = "glyph ";

    /// <summary>Makes a file with one line for each icon: name, tab, outline in a square of 24.</summary>
    public static IEnumerable<Product> Collect(ContentFolder content)
    {
        var templates = content.Named("*.xml").ToArray();
        if (templates.Length == 0) yield break;
        var lines = templates.SelectMany(file => file.Xml.Descendants().Attributes())
            .Where(attribute => attribute.Name.LocalName is "sprite" || attribute.Name.LocalName.EndsWith(".sprite"))
            .Select(attribute => attribute.Value).Distinct().Order(StringComparer.Ordinal)
            .Select(name => Enum.TryParse<MaterialIconKind>(name, out var kind) ? $"{name}\t{MaterialIconDataProvider.GetData(kind)}\n" : "");
        var text = string.Concat(lines);
        yield return new Product("resources/glyphs.txt", templates[0].Line(1), text, () => Encoding.UTF8.GetBytes(text));
    }

    /// <summary>Puts outlines in place of names in a drawing: d="glyph Backpack" stands for the outline of that glyph, in its square of 24.</summary>
    public static XDocument Expand(SourceFile file, XDocument drawing)
    {
        foreach (var outline in drawing.Descendants().Attributes("d").Where(outline => outline.Value.StartsWith(Mark)))
        {
            if (!Enum.TryParse<MaterialIconKind>(outline.Value[Mark.Length..], out var kind))
                throw file.Line(1).Wrong($"there is no {outline.Value}");
            outline.Value = MaterialIconDataProvider.GetData(kind);
        }
        return drawing;
    }
}
