/*
 * Produces the list of start areas for each map in world.sheet, or nothing if there is no "map"
 * sheet. A map whose "scene" has a plan takes its areas from there through Places; otherwise
 * Squares divides its whole ground into a grid. Both format an area with Node, and Make writes the
 * scene and the count before them.
 */
using System.Text;

namespace Vorrelund.Forge;

/// <summary>Where units can start on each map: its plan knows good places; without a plan it is anywhere in a square.</summary>
internal static class Starts
{
    public static IEnumerable<Product> Make(ContentFolder content)
    {
        var maps = content.Named("world.sheet").SelectMany(Sheet.Read).FirstOrDefault(sheet => sheet.Name == "map")?.Rows;
        if (maps == null) yield break;
        var planned = PlannedMap.All(content).ToDictionary(map => map.Name);
        // Made from the map rows and the keys of the plans alone, so no areas are calculated until
        // the product's bytes are asked for.
        var key = string.Join('\n', maps.Select(map => map.Line.Text).Concat(planned.Values.Select(map => map.Key)));
        yield return new Product("database/UnitNodes.txt", maps[0].Line, key, () => Encoding.UTF8.GetBytes(string.Concat(maps.Select(map =>
        {
            string[] nodes = [.. planned.TryGetValue(map["scene"], out var plan) ? Places(map, plan.Layout) : Squares(map)];
            return $"{map["scene"]}\n{nodes.Length}\n{string.Concat(nodes)}";
        }))));
    }

    /// <summary>
    /// Starts are relative to the middle of the layout, and their Y runs along the world's z.
    /// </summary>
    private static IEnumerable<string> Places(SheetRow map, MapLayout layout)
        => layout.Starts.Select(start =>
            Node(start.X + layout.Middle.X, map.Number("height"), start.Y + layout.Middle.Z, MapLayout.StartSize, MapLayout.StartSize));

    /// <summary>
    /// With "starts" 4, "width" 100 and "x" 0, squares are 25 wide and the first centre is at
    /// -37.5.
    /// </summary>
    private static IEnumerable<string> Squares(SheetRow map)
    {
        int rows = (int)map.Number("starts");
        double width = map.Number("width") / rows, depth = map.Number("depth") / rows;
        double west = map.Number("x") - map.Number("width") / 2, south = map.Number("z") - map.Number("depth") / 2;
        for (int z = 0; z < rows; z++)
            for (int x = 0; x < rows; x++) yield return Node(west + (x + 0.5) * width, map.Number("height"), south + (z + 0.5) * depth, width, depth);
    }

    /// <summary>A start area as the tables hold it: place, size and weight.</summary>
    private static string Node(double x, double y, double z, double width, double depth)
        => FormattableString.Invariant($"{x:0.##} {y:0.##} {z:0.##}\n{width:0.##} {depth:0.##}\n1\n");
}
