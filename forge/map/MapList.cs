namespace Vorrelund.Forge;

/// Every bundle with a plan.txt becomes a map. What can stand on maps tells things.txt.
internal static class MapList
{
    public static IEnumerable<Product> MakeScenes(ContentFolder content)
    {
        foreach (var map in Plans(content))
        {
            string bundle = map.Plan.Bundle;
            yield return map.Make($"{bundle}/{bundle}.xml", SceneWriter.Write);
            yield return map.Make($"{bundle}/Ground.jpg", GroundPainter.Paint);
        }
    }

    public static IEnumerable<Product> MakeModels(ContentFolder content)
    {
        foreach (var map in Plans(content))
        {
            string bundle = map.Plan.Bundle;
            yield return map.Make($"{bundle}/Ground.glb", layout => GlbWriter.Write(Land.Ground(layout)));
            yield return map.Make($"{bundle}/Water.glb", layout => GlbWriter.Write(Land.Water(layout)));
            foreach (var name in map.Book.Names)
                yield return new Product($"{bundle}/{name}.glb", map.Plan.Line(1), map.Book.Text, () => GlbWriter.Write(map.Book[name].MakeModel()));
        }
    }

    /// A plan, and the map that it becomes when something of it has to be made.
    private sealed class PlannedMap(SourceFile plan, ThingBook book)
    {
        private readonly Lazy<MapLayout> mLayout = new(() => new MapLayout(plan, book));

        public SourceFile Plan => plan;
        public ThingBook Book => book;

        public Product Make(string path, Func<MapLayout, byte[]> make) => new(path, plan.Line(1), plan.Text + book.Text, () => make(mLayout.Value));
    }

    private static IEnumerable<PlannedMap> Plans(ContentFolder content)
    {
        if (content.Take("things.txt").FirstOrDefault() is not { } things) yield break;
        var book = new ThingBook(things);
        foreach (var plan in content.Take("plan.txt")) yield return new PlannedMap(plan, book);
    }
}
