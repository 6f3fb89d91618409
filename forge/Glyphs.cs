using System.Text;
using System.Xml.Linq;
using Material.Icons;

namespace Vorrelund.Forge;

/// The icons that templates name: "Close" in sprite="Close" is a glyph of the icon set unless a picture or a shape has that name.
internal static class Glyphs
{
    /// One line for each: name, tab, outline in a square of 24.
    public static byte[] Collect(string source)
    {
        var names = Directory.GetFiles(source, "*.xml", SearchOption.AllDirectories)
            .SelectMany(file => XDocument.Load(file).Descendants().Attributes())
            .Where(attribute => attribute.Name.LocalName is "sprite" || attribute.Name.LocalName.EndsWith(".sprite"))
            .Select(attribute => attribute.Value).Distinct().Order(StringComparer.Ordinal);
        var lines = new StringBuilder();
        foreach (var name in names)
            if (Enum.TryParse<MaterialIconKind>(name, out var kind)) lines.Append(name).Append('\t').Append(MaterialIconDataProvider.GetData(kind)).Append('\n');
        return Encoding.UTF8.GetBytes(lines.ToString());
    }
}
