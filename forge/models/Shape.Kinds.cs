using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>A cross section of a loft: its height, half its width and depth, its middle. Square: 0 is an ellipse, 1 nearly a box.</summary>
internal readonly record struct Ring(float Y, float HalfX, float HalfZ, float X = 0, float Z = 0, float Square = 0);

// The shapes that everything else is made of.
internal sealed partial class Shape
{
    /// <summary>A box around the origin, with chamfered edges that catch the light.</summary>
    public static Shape Box(float width, float height, float depth, float bevel = 0.03f)
    {
        var box = new Shape();
        var outer = new Vector3(width, height, depth) / 2;
        var inner = outer - new Vector3(MathF.Min(bevel, MathF.Min(width, MathF.Min(height, depth)) * 0.49f));

        // Each of the eight corners becomes three points, one on each face that meets there.
        int[,,,] points = new int[2, 2, 2, 3];
        for (int x = 0; x < 2; x++)
            for (int y = 0; y < 2; y++)
                for (int z = 0; z < 2; z++)
                    for (int axis = 0; axis < 3; axis++)
                    {
                        var position = inner;
                        position[axis] = outer[axis];
                        points[x, y, z, axis] = box.Point(position * new Vector3(x * 2 - 1, y * 2 - 1, z * 2 - 1));
                    }

        for (int i = 0; i < 2; i++)
        {
            box.Outwards(points[i, 0, 0, 0], points[i, 1, 0, 0], points[i, 1, 1, 0], points[i, 0, 1, 0]);
            box.Outwards(points[0, i, 0, 1], points[1, i, 0, 1], points[1, i, 1, 1], points[0, i, 1, 1]);
            box.Outwards(points[0, 0, i, 2], points[1, 0, i, 2], points[1, 1, i, 2], points[0, 1, i, 2]);
            for (int j = 0; j < 2; j++)
            {
                box.Outwards(points[0, i, j, 1], points[1, i, j, 1], points[1, i, j, 2], points[0, i, j, 2]);
                box.Outwards(points[i, 0, j, 0], points[i, 1, j, 0], points[i, 1, j, 2], points[i, 0, j, 2]);
                box.Outwards(points[i, j, 0, 0], points[i, j, 1, 0], points[i, j, 1, 1], points[i, j, 0, 1]);
                for (int k = 0; k < 2; k++) box.Outwards(points[i, j, k, 0], points[i, j, k, 1], points[i, j, k, 2]);
            }
        }
        return box;
    }

    /// <summary>A skin drawn over cross sections, the lowest first: limbs, heads, boots, trunks.</summary>
    public static Shape Loft(int sides, params ReadOnlySpan<Ring> rings)
    {
        var loft = new Shape();
        foreach (var ring in rings)
            for (int side = 0; side < sides; side++)
            {
                var (sine, cosine) = MathF.SinCos((side + 0.5f) * MathF.Tau / sides);
                float power = 2 / (2 + 5 * ring.Square);
                float Rounded(float part) => MathF.CopySign(MathF.Pow(MathF.Abs(part), power), part);
                loft.Point(new Vector3(ring.X + ring.HalfX * Rounded(cosine), ring.Y, ring.Z + ring.HalfZ * Rounded(sine)));
            }

        for (int ring = 0; ring < rings.Length - 1; ring++)
            for (int side = 0; side < sides; side++)
            {
                int next = (side + 1) % sides, low = ring * sides, high = low + sides;
                loft.Square(low + side, high + side, high + next, low + next);
            }

        int top = (rings.Length - 1) * sides;
        int bottomMiddle = loft.Point(new(rings[0].X, rings[0].Y, rings[0].Z)), topMiddle = loft.Point(new(rings[^1].X, rings[^1].Y, rings[^1].Z));
        for (int side = 0; side < sides; side++)
        {
            int next = (side + 1) % sides;
            loft.Triangle(bottomMiddle, side, next);
            loft.Triangle(topMiddle, top + next, top + side);
        }
        return loft;
    }

    /// <summary>An outline of (radius, height) turned round the upright axis: wheels, barrels, lamps.</summary>
    public static Shape Lathe(int sides, params ReadOnlySpan<(float Radius, float Y)> outline)
    {
        var rings = new Ring[outline.Length];
        for (int i = 0; i < rings.Length; i++) rings[i] = new Ring(outline[i].Y, outline[i].Radius, outline[i].Radius);
        return Loft(sides, rings);
    }

    public static Shape Ball(float halfX, float halfY, float halfZ, int sides = 10, int rows = 6, float square = 0)
    {
        var rings = new Ring[rows + 1];
        for (int i = 0; i <= rows; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.PI * i / rows);
            sine = MathF.Max(sine, 0.001f);
            rings[i] = new Ring(-halfY * cosine, halfX * sine, halfZ * sine, Square: square);
        }
        return Loft(sides, rings);
    }

    /// <summary>A side view, as wide as told, with chamfered rims: guns, car bodies, gables. Any outline that does not cross itself.</summary>
    public static Shape Profile(float width, float bevel, params ReadOnlySpan<(float Z, float Y)> outline)
    {
        var profile = new Shape();
        var rim = Outline.Anticlockwise(outline);
        var face = Outline.Inset(rim, bevel);
        int count = rim.Length;
        foreach (var (ring, x) in new[] { (face, -width / 2), (rim, bevel - width / 2), (rim, width / 2 - bevel), (face, width / 2) })
            foreach (var position in ring) profile.Point(new Vector3(x, position.Y, position.X));

        for (int ring = 0; ring < 3; ring++)
            for (int i = 0; i < count; i++)
            {
                int next = (i + 1) % count, left = ring * count, right = left + count;
                profile.Square(left + i, right + i, right + next, left + next);
            }
        foreach (var (a, b, c) in Outline.Triangles(face))
        {
            profile.Triangle(a, b, c);
            profile.Triangle(3 * count + a, 3 * count + c, 3 * count + b);
        }
        return profile;
    }

    /// <summary>A round stick from one place to another. It may taper.</summary>
    public static Shape Stick(Vector3 from, Vector3 to, float radius, float endRadius, int sides = 6) =>
        Loft(sides, new(0, radius, radius), new((to - from).Length(), endRadius, endRadius)).Along(from, to);
    public static Shape Stick(Vector3 from, Vector3 to, float radius) => Stick(from, to, radius, radius);

    /// <summary>A bent tube that leads through all places: fingers, straps, smiles.</summary>
    public static Shape Tube(int sides, params ReadOnlySpan<(Vector3 Position, float Radius)> path)
    {
        var rings = new Ring[path.Length];
        var positions = new Vector3[path.Length];
        var turns = new Quaternion[path.Length];
        var direction = Vector3.UnitY;
        for (int i = 0; i < path.Length; i++)
        {
            var next = Vector3.Normalize(path[Math.Min(i + 1, path.Length - 1)].Position - path[Math.Max(i - 1, 0)].Position);
            turns[i] = Between(direction, next) * (i == 0 ? Quaternion.Identity : turns[i - 1]);
            rings[i] = new(i, path[i].Radius, path[i].Radius);
            positions[i] = path[i].Position;
            direction = next;
        }
        return Loft(sides, rings).Warp(point => positions[(int)point.Y] + Vector3.Transform(point with { Y = 0 }, turns[(int)point.Y]));
    }

    /// <summary>A net of places, seen from above or from the front: land and cloth.</summary>
    public static Shape Sheet(int columns, int rows, Func<int, int, Vector3> place)
    {
        var sheet = new Shape();
        for (int row = 0; row <= rows; row++)
            for (int column = 0; column <= columns; column++) sheet.Point(place(column, row));
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                int near = row * (columns + 1) + column, far = near + columns + 1;
                sheet.Square(near, far, far + 1, near + 1);
            }
        return sheet;
    }

    /// <summary>A cone that is open below. Its rim hangs down at every second corner.</summary>
    public static Shape Cone(int sides, float radius, float height, float droop)
    {
        var cone = new Shape();
        int top = cone.Point(new Vector3(0, height, 0));
        for (int side = 0; side < sides; side++)
        {
            var (sine, cosine) = MathF.SinCos(side * MathF.Tau / sides);
            float tip = side % 2 == 0 ? 1 : -1;
            cone.Point(new Vector3(cosine, 0, sine) * (radius * (1 + droop * tip)) - new Vector3(0, droop * radius * tip, 0));
        }
        for (int side = 0; side < sides; side++) cone.Triangle(top, 1 + (side + 1) % sides, 1 + side);
        return cone;
    }

    /// <summary>A flat face that is seen only from the side towards which it looks.</summary>
    public static Shape Plate(Vector3 towards, params ReadOnlySpan<Vector3> corners)
    {
        var plate = new Shape();
        foreach (var corner in corners) plate.Point(corner);
        bool looksAway = Vector3.Dot(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]), towards) < 0;
        for (int i = 2; i < corners.Length; i++) plate.Triangle(0, looksAway ? i : i - 1, looksAway ? i - 1 : i);
        return plate;
    }

    /// <summary>A triangle that is seen from both sides.</summary>
    public static Shape Blade(Vector3 left, Vector3 right, Vector3 tip)
    {
        var blade = new Shape();
        int a = blade.Point(left), b = blade.Point(right), c = blade.Point(tip);
        blade.Triangle(a, b, c);
        blade.Triangle(a, c, b);
        return blade;
    }

    private int Point(Vector3 position)
    {
        Points.Add(position);
        Holds.Add(default);
        return Points.Count - 1;
    }

    private void Triangle(int a, int b, int c)
    {
        if (Vector3.Cross(Points[b] - Points[a], Points[c] - Points[a]).LengthSquared() < 1e-14f) return;
        foreach (int point in (ReadOnlySpan<int>)[a, b, c]) Corners.Add(new Corner(point, Vector3.One, 1));
        Faces.Add(new Face(0, "Solid"));
    }

    private void Square(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>Adds a face of three or four points around the origin, in whatever order shows its outside.</summary>
    private void Outwards(params Span<int> points)
    {
        var normal = Vector3.Cross(Points[points[1]] - Points[points[0]], Points[points[2]] - Points[points[0]]);
        var middle = Vector3.Zero;
        foreach (int point in points) middle += Points[point];
        if (Vector3.Dot(normal, middle) < 0) points.Reverse();
        Triangle(points[0], points[1], points[2]);
        if (points.Length == 4) Triangle(points[0], points[2], points[3]);
    }
}
