using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>
/// Makes the land of a map, with slopes where it meets the water, and the water. Both reach as far beyond the map's edge as players see.
/// </summary>
internal static class Land
{
    public static string PavingName(int number) => $"Paving_{number}";

    private const float WaterLevel = -0.9f, Bottom = -2.4f;

    public static Model Ground(MapLayout map)
    {
        var ground = new Shape();
        // The picture ends with the map; the land beyond shows it mirrored. So no triangle may cross that edge.
        var inside = Area.Square(map.Side);
        AddFlat(ground, Area.Cut(inside, map.Sea), 0);
        AddFlat(ground, Area.Cut(Area.Cut(Area.Square(map.Side + 2 * MapLayout.Beyond), inside), map.Sea), 0);
        foreach (var shore in map.Sea) AddSlopes(ground, Area.Points(shore), map);
        ground.Tint(0).Material("Ground");
        var model = new Model { Shade = 0, Crease = 60 }.Part("Ground", ground, OnPicture);
        foreach (var (number, piece) in map.Pavings.Index()) model.Part(PavingName(number), piece, OnPicture);
        return model;

        Vector2 OnPicture(Vector3 position) => new(GroundPainter.Share(map, position.X), GroundPainter.Share(map, position.Z));
    }

    /// <summary>Adds the slopes along the shores: quays fall straight, rivers have banks, the sea has beaches.</summary>
    private static void AddSlopes(Shape ground, Vector2[] shore, MapLayout map)
    {
        for (int i = 0; i < shore.Length; i++)
        {
            Vector2 from = Point(i), to = Point(i + 1);
            Vector3 below = Below(i), nextBelow = Below(i + 1), towards = below - new Vector3(from.X, 0, from.Y) + new Vector3(0, 9, 0);
            ground.Add(Shape.Plate(towards, new(from.X, 0, from.Y), new(to.X, 0, to.Y), nextBelow, below));
        }

        Vector2 Point(int i) => shore[(i + shore.Length) % shore.Length];
        Vector3 Below(int i)
        {
            var outward = -Heading.Right(Vector2.Normalize(Point(i + 1) - Point(i - 1)));
            var foot = Point(i) + outward * SlopeAt(map, Point(i));
            return new Vector3(foot.X, Bottom, foot.Y);
        }
    }

    private static float SlopeAt(MapLayout map, Vector2 position)
    {
        bool isQuay = map.All("quay").Any(quay => quay.Holds(position + Vector2.One) || quay.Holds(position + new Vector2(-1, 1)));
        if (isQuay) return 0.1f;
        return map.IsBeach(position) ? 9 : 2.2f;
    }

    /// <summary>Makes the water in rings along the shore, since each point holds how shallow the water is there.</summary>
    public static Model Water(MapLayout map)
    {
        float[] rings = [-2.5f, 1, 4, 9, 18];
        var water = new Shape();
        var outer = Area.GrowRound(map.Sea, -rings[0]);
        foreach (float ring in rings.Skip(1).Append(float.MaxValue))
        {
            var inner = ring == float.MaxValue ? [] : Area.GrowRound(map.Sea, -ring);
            AddFlat(water, Area.Cut(outer, inner), WaterLevel);
            outer = inner;
        }
        // The distance of each point from the shore; less than 0 under the land.
        var distances = water.Points.Distinct().AsParallel().ToDictionary(position => position, position =>
        {
            var at = new Vector2(position.X, position.Z);
            return Area.Distance(map.Sea, at) * (Area.Holds(map.Sea, at) ? 1 : -1);
        });
        water.Paint("1D4F57").Blend("27584F", position => 1 - Rise(distances[position], 0, 9))
            .Blend("13394A", position => Rise(distances[position], 8, 19));
        water.Clear(position => 1 - Rise(distances[position], -1, 5)).Material("Water");
        return new Model { Shade = 0 }.Part("Water", water);
    }

    private static void AddFlat(Shape shape, Clipper2Lib.PathsD area, float y)
    {
        var (points, corners) = Area.Triangles(area);
        for (int i = 0; i < corners.Length; i += 3)
            shape.Add(Shape.Plate(Vector3.UnitY, At(i), At(i + 1), At(i + 2)));

        Vector3 At(int corner) => new(points[corners[corner]].X, y, points[corners[corner]].Y);
    }
}
