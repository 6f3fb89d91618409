namespace Vorrelund.Forge;

/// Where units can start: anywhere in a square of the map, until the map itself tells better.
internal static class Starts
{
    public static Sheet All(Sheets sheets) => new("start-data", "UnitNodes", [.. sheets["map"].Select(map =>
    {
        int rows = (int)map.Number("starts");
        double width = map.Number("width") / rows, depth = map.Number("depth") / rows;
        double west = map.Number("x") - map.Number("width") / 2, south = map.Number("z") - map.Number("depth") / 2;
        var nodes = from z in Enumerable.Range(0, rows)
                    from x in Enumerable.Range(0, rows)
                    let middle = $"{SheetRow.Text(west + (x + 0.5) * width)} {map["height"]} {SheetRow.Text(south + (z + 0.5) * depth)}"
                    select $"{middle}\n{SheetRow.Text(width)} {SheetRow.Text(depth)}\n1";
        return map.Make(map.Key, ("scene", string.Join('\n', [map["scene"], $"{rows * rows}", .. nodes])));
    })]);
}
