using System.Globalization;
using System.IO.Compression;
using System.Xml;

namespace Vorrelund.Server;

/// What the servers read of the scene that the games show: where one can walk, round things that stand there, and where something can lie.
internal sealed class MapScene
{
    public NavigationInfo Navigation { get; } = new();
    public List<Circle> Trunks { get; } = [];
    public List<Vector2> LootPlaces { get; } = [];

    public MapScene(string name)
    {
        using var bundle = ZipFile.OpenRead(Path.Combine(AppContext.BaseDirectory, "Data", name.ToLowerInvariant()));
        using var text = bundle.GetEntry(name + ".xml")!.Open();
        using var reader = XmlReader.Create(text);
        const int thing = 2;                // the scene holds groups of them
        var place = Vector2.Zero;
        while (reader.Read())
        {
            if (reader.NodeType != XmlNodeType.Element) continue;
            if (reader.Depth == thing)
            {
                place = Numbers("position") is [var x, _, var z] ? new Vector2(x, z) : default;
                if (Numbers("capsule") is [var radius, ..]) Trunks.Add(new Circle(place, radius * (Numbers("scale") is [var scale, ..] ? scale : 1)));
            }
            switch (reader.GetAttribute("class"))
            {
                case nameof(NavigationInfoKeeper):
                    Navigation = NavigationInfo.Parse(reader.GetAttribute(nameof(NavigationInfoKeeper.mGraphText))!);
                    break;
                case nameof(LootNodeMarker): LootPlaces.Add(place); break;
            }
        }

        float[] Numbers(string attribute)
            => [.. (reader.GetAttribute(attribute)?.Split(' ') ?? []).Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
    }
}
