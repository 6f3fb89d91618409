using System.Text;
using System.Xml.Linq;
using Material.Icons;

namespace Vorrelund.Forge;

/// The icons that templates name: "Close" in sprite="Close" is a glyph of the icon set unless a picture or a shape has that name.
internal static class Glyphs
{
    /// One line for each: name, tab, outline in a square of 24.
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
}
