/*
 * Lists the files to be made for every planned map, pairing each path with the function that makes
 * its content from the layout. Both methods are iterators, so maps are gone through only as the
 * caller enumerates.
 */
namespace Vorrelund.Forge;

/// <summary>Every bundle with a plan.txt becomes a map.</summary>
internal static class MapList
{
    /// <summary>
    /// These index both a plan line's names and MapPainter's typefaces, so all three must keep the
    /// same order.
    /// </summary>
    private const int English = 0, Chinese = 1;

    private static readonly (string Name, MapView View)[] sPictures =
    [
        ("Minimap", new(Chinese, 1536)),
        ("Minimap_en", new(English, 1536)),
        ("Bigmap", new(Chinese, 2048)),
        ("Bigmap_en", new(English, 2048)),
    ];

    public static IEnumerable<Product> MakeScenes(ContentFolder content)
    {
        foreach (var map in PlannedMap.All(content))
        {
            yield return map.Make($"{map.Name}/{map.Name}.xml", SceneWriter.Write);
            yield return map.Make($"{map.Name}/Ground.jpg", GroundPainter.Paint);
            foreach (var (name, view) in sPictures)
                yield return map.Make($"gui/{map.Name.Replace("VL_Scene_", "VL_UI_Map_")}_{name}.jpg", layout => MapPainter.Paint(layout, view));
        }
    }

    public static IEnumerable<Product> MakeModels(ContentFolder content)
    {
        foreach (var map in PlannedMap.All(content))
        {
            yield return map.Make($"{map.Name}/Ground.glb", layout => GlbWriter.Write(Land.Ground(layout)));
            yield return map.Make($"{map.Name}/Water.glb", layout => GlbWriter.Write(Land.Water(layout)));
            // One model for each name in the map's book, whether or not the layout uses it.
            foreach (var name in map.Book.Names) yield return map.Make($"{map.Name}/{name}.glb", name);
        }
    }
}
