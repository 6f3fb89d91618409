using System.Numerics;
using Clipper2Lib;

namespace Vorrelund.Forge;

/// <summary>Calculates with areas on the ground that have curved borders and holes: water, land, walkable ground.</summary>
internal static class Area
{
    /// <summary>The decimal places that borders are rounded to.</summary>
    public const int Digits = 3;

    public static PathD Path(IEnumerable<Vector2> points) => [.. points.Select(point => new PointD(point.X, point.Y))];
    public static PathsD Of(IEnumerable<Plot> plots) => [.. plots.Select(plot => Path(plot.Corners))];
    public static PathsD Square(float side) => Of([new Plot(default, new(side / 2))]);
    public static Vector2[] Points(PathD path) => [.. path.Select(Point)];
    public static Vector2 Point(PointD point) => new((float)point.x, (float)point.y);

    public static PathsD Join(PathsD one, PathsD other) => Clipper.Union(one, other, FillRule.NonZero, Digits);
    public static PathsD Cut(PathsD from, PathsD what) => Clipper.Difference(from, what, FillRule.NonZero, Digits);
    public static PathsD Keep(PathsD of, PathsD what) => Clipper.Intersect(of, what, FillRule.NonZero, Digits);
    public static PathsD Grow(PathsD area, float by) => Clipper.InflatePaths(area, by, JoinType.Miter, EndType.Polygon, 2, Digits);
    public static PathsD GrowRound(PathsD area, float by) => Clipper.InflatePaths(area, by, JoinType.Round, EndType.Polygon, 2, Digits, 0.25);

    public static bool Holds(PathsD area, Vector2 position)
        => area.Count(path => Clipper.PointInPolygon(new PointD(position.X, position.Y), path) == PointInPolygonResult.IsInside) % 2 == 1;

    /// <summary>The distance to the nearest border.</summary>
    public static float Distance(PathsD area, Vector2 position)
    {
        float nearest = float.MaxValue;
        foreach (var path in area)
            for (int i = 0; i < path.Count; i++)
                nearest = MathF.Min(nearest, Distance(Point(path[i]), Point(path[(i + 1) % path.Count]), position));
        return nearest;
    }

    /// <summary>The distance to a line between two points.</summary>
    public static float Distance(Vector2 from, Vector2 to, Vector2 position)
    {
        var along = to - from;
        float share = Math.Clamp(Vector2.Dot(position - from, along) / MathF.Max(along.LengthSquared(), 1e-6f), 0, 1);
        return Vector2.Distance(from + along * share, position);
    }

    /// <summary>Cuts an area into triangles that share whole edges, clockwise from above: three indices for each.</summary>
    public static (Vector2[] Points, int[] Corners) Triangles(PathsD area)
    {
        if (area.Count == 0) return ([], []);
        // The library answers "success", but lets triangles overlap when many corners lie on one horizontal line. Turned by some angle they do not.
        for (float angle = 0.37f; angle < 4; angle += 0.1f)
        {
            var turn = Matrix3x2.CreateRotation(angle);
            PathsD turned = [.. area.Select(path => Path(path.Select(point => Vector2.Transform(Point(point), turn))))];
            if (Clipper.Triangulate(turned, Digits, out var triangles, true) != TriangulateResult.success) continue;
            double wrong = Math.Abs(Clipper.Area(turned) - triangles.Sum(triangle => Math.Abs(Clipper.Area(triangle))));
            if (wrong < 1) return Number(triangles, Matrix3x2.CreateRotation(-angle));
        }
        throw new ArithmeticException("an area could not be parted into triangles");
    }

    /// <summary>Numbers the places: corners at the same place share one point.</summary>
    private static (Vector2[], int[]) Number(PathsD triangles, Matrix3x2 turn)
    {
        var numbers = new Dictionary<(long, long), int>();
        var points = new List<Vector2>();
        int[] corners = [.. triangles.SelectMany(triangle => triangle.AsEnumerable().Reverse()).Select(corner =>
        {
            var key = ((long)Math.Round(corner.x * 1000), (long)Math.Round(corner.y * 1000));
            if (numbers.TryGetValue(key, out int known)) return known;
            int number = points.Count;
            points.Add(Vector2.Transform(Point(corner), turn));
            numbers.Add(key, number);
            return number;
        })];
        return ([.. points], corners);
    }
}
