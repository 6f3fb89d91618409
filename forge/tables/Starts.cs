using System.Globalization;

namespace Vorrelund.Forge;

/// Where units can start: the middle of each square of a map, until the map itself tells better.
internal static class Starts
{
    public static Sheet All(Sheets sheets) => new("start-data", "UnitNodes", [.. sheets["map"].Select(map =>
    {
        int rows = (int)map.Number("starts");
        double width = map.Number("width") / rows, depth = map.Number("depth") / rows;
        var nodes = from z in Enumerable.Range(0, rows)
                    from x in Enumerable.Range(0, rows)
                    select string.Create(CultureInfo.InvariantCulture, $"\n{map.Number("x") + (x + 0.5 - rows / 2.0) * width} {map.Number("height")} {map.Number("z") + (z + 0.5 - rows / 2.0) * depth}\n{width} {depth}\n1");
        return map.Make(map.Key, ("scene", $"{map["scene"]}\n{rows * rows}{string.Concat(nodes)}"));
    })]);
}
