using System.Globalization;
using System.Numerics;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>The skin weights of a point: two joints at most, Second with this share. A point without joints is stiff.</summary>
internal readonly record struct Hold(Joint? First, Joint? Second = null, float Share = 0);

/// <summary>
/// A corner of a triangle. The colour is as on the screen (sRGB); Tint says how much of the colour that the game
/// sets it takes, or, where the material is "Clear", how much it hides.
/// </summary>
internal readonly record struct Corner(int Point, Vector3 Color, float Tint);

/// <summary>What a triangle's three corners share. Normals are smoothed only within a part; a normal of its own holds over them.</summary>
internal readonly record struct Face(int Part, string Material, Vector3? Normal = null);

/// <summary>
/// A piece of a model while it is being shaped. It speaks the world's axes: right is +x, up +y, forward +z.
/// Each method changes this shape and returns it.
/// </summary>
internal sealed partial class Shape
{
    public List<Vector3> Points { get; } = [];
    public List<Hold> Holds { get; } = [];

    /// <summary>The corners, three for each face. The cross product of a face's edges points outwards.</summary>
    public List<Corner> Corners { get; } = [];
    public List<Face> Faces { get; } = [];
    private int mParts = 1;

    // Placing
    public Shape Warp(Func<Vector3, Vector3> place)
    {
        for (int i = 0; i < Points.Count; i++) Points[i] = place(Points[i]);
        return this;
    }

    public Shape Move(float x, float y, float z) => Move(new Vector3(x, y, z));
    public Shape Move(Vector3 by) => Warp(point => point + by);

    /// <summary>Turns the shape around the origin, in degrees.</summary>
    public Shape Turn(float x, float y, float z) => Turn(Quaternion.FromAngles(x, y, z));
    public Shape Turn(Quaternion rotation) => Warp(point => Vector3.Transform(point, rotation));

    public Shape Size(float all) => Size(all, all, all);
    public Shape Size(float x, float y, float z)
    {
        Warp(point => point * new Vector3(x, y, z));
        if (x * y * z < 0)
            for (int i = 0; i < Corners.Count; i += 3) (Corners[i + 1], Corners[i + 2]) = (Corners[i + 2], Corners[i + 1]);
        return this;
    }

    /// <summary>Grows each part outwards by a distance: clothes over a body.</summary>
    public Shape Swell(float by)
    {
        var outwards = new Dictionary<(Vector3, int), Vector3>();
        var parts = new int[Points.Count];
        for (int corner = 0; corner < Corners.Count; corner++)
        {
            int point = Corners[corner].Point;
            parts[point] = Faces[corner / 3].Part;
            outwards[(Points[point], parts[point])] = outwards.GetValueOrDefault((Points[point], parts[point])) + Cross(corner / 3);
        }
        for (int i = 0; i < parts.Length; i++)
            if (outwards.TryGetValue((Points[i], parts[i]), out var direction)) Points[i] += Vector3.Normalize(direction) * by;
        return this;
    }

    /// <summary>Turns and moves a shape that stands upright on the origin, so that it leads from one place towards another.</summary>
    public Shape Along(Vector3 from, Vector3 to) => Turn(Between(Vector3.UnitY, to - from)).Move(from);

    /// <summary>This shape and its mirror image on the other side.</summary>
    public Shape Both() => Add(Copy().Size(-1, 1, 1));
    public Shape Copy() => new Shape().Add(this);

    public Shape Add(params ReadOnlySpan<Shape> others)
    {
        foreach (var other in others)
        {
            int points = Points.Count, parts = mParts;
            Points.AddRange(other.Points);
            Holds.AddRange(other.Holds);
            Corners.AddRange(other.Corners.Select(corner => corner with { Point = corner.Point + points }));
            Faces.AddRange(other.Faces.Select(face => face with { Part = face.Part + parts }));
            mParts += other.mParts;
        }
        return this;
    }

    /// <summary>Halves long edges until large faces can carry shade. Neighbours cut an edge at the same place, so no gaps open.</summary>
    public Shape Split(float longest)
    {
        bool again = true;
        while (again)
        {
            again = false;
            for (int face = 0, count = Faces.Count; face < count; face++)
            {
                int first = face * 3, edge = 0;
                float length = 0;
                for (int other = 0; other < 3; other++)
                {
                    float own = MathF.Round(Vector3.DistanceSquared(At(first + other), At(first + (other + 1) % 3)), 4);
                    if (own <= length) continue;
                    length = own;
                    edge = other;
                }
                if (length <= longest * longest) continue;

                int a = first + edge, b = first + (edge + 1) % 3, c = first + (edge + 2) % 3;
                var middle = new Corner(Point((At(a) + At(b)) / 2), (Corners[a].Color + Corners[b].Color) / 2,
                    (Corners[a].Tint + Corners[b].Tint) / 2);
                Holds[middle.Point] = Holds[Corners[a].Point];
                Corners.AddRange([middle, Corners[b], Corners[c]]);
                Faces.Add(Faces[face]);
                Corners[b] = middle;
                again = true;
            }
        }
        return this;
    }

    // Looks
    public Shape Paint(string color) => Paint(color, (_, _) => true);

    /// <summary>Exchanges each colour for another one.</summary>
    public Shape Paint(Func<string, string> exchange)
    {
        var known = new Dictionary<Vector3, Vector3>();
        for (int i = 0; i < Corners.Count; i++)
        {
            var color = Corners[i].Color;
            if (!known.TryGetValue(color, out var paint)) known[color] = paint = Parse(exchange(Name(color)));
            Corners[i] = Corners[i] with { Color = paint };
        }
        return this;
    }

    /// <summary>
    /// Paints the faces whose middle and normal pass the test. A border between colours looks clean only where the shape has an edge.
    /// </summary>
    public Shape Paint(string color, Func<Vector3, Vector3, bool> where)
    {
        var paint = Parse(color);
        for (int i = 0; i < Corners.Count; i += 3)
        {
            if (!where(Middle(i / 3), Normal(i / 3))) continue;
            for (int corner = i; corner < i + 3; corner++) Corners[corner] = Corners[corner] with { Color = paint };
        }
        return this;
    }

    /// <summary>Mixes another colour in, more or less from place to place: dusty feet, tops bleached by the sun.</summary>
    public Shape Blend(string color, Func<Vector3, float> share)
    {
        var paint = Parse(color);
        for (int i = 0; i < Corners.Count; i++)
            Corners[i] = Corners[i] with { Color = Vector3.Lerp(Corners[i].Color, paint, Math.Clamp(share(At(i)), 0, 1)) };
        return this;
    }
    public Shape Blend(string color, float share) => Blend(color, _ => share);

    /// <summary>How much the shape takes of the colour that the game sets. The default is all of it.</summary>
    public Shape Tint(float share)
    {
        for (int i = 0; i < Corners.Count; i++) Corners[i] = Corners[i] with { Tint = share };
        return this;
    }

    /// <summary>Sets the material, one of the renderer's names. The default is "Solid".</summary>
    public Shape Material(string name)
    {
        for (int i = 0; i < Faces.Count; i++) Faces[i] = Faces[i] with { Material = name };
        return this;
    }

    /// <summary>Lights the shape as if it looked that way: grass like the ground that it grows on.</summary>
    public Shape Face(Vector3 normal)
    {
        for (int i = 0; i < Faces.Count; i++) Faces[i] = Faces[i] with { Normal = normal };
        return this;
    }

    /// <summary>Makes the shape see-through, for glass, water and soft shadows: the function tells how much each place hides.</summary>
    public Shape Clear(Func<Vector3, float> opacity)
    {
        for (int i = 0; i < Corners.Count; i++) Corners[i] = Corners[i] with { Tint = opacity(At(i)) };
        return Material("Clear");
    }

    /// <summary>Lets the shape shine by itself, up to four times as bright as white paper in the sun.</summary>
    public Shape Glow(float brightness)
    {
        float onScreen = MathF.Pow(brightness / 4, 1 / 2.2f);
        for (int i = 0; i < Corners.Count; i++) Corners[i] = Corners[i] with { Color = Corners[i].Color * onScreen };
        return Material("Glow");
    }

    // Joints
    public Shape Follow(Joint joint) => Follow(_ => new Hold(joint));
    public Shape Follow(Func<Vector3, Hold> hold)
    {
        for (int i = 0; i < Points.Count; i++) Holds[i] = hold(Points[i]);
        return this;
    }

    // Questions
    public Vector3 At(int corner) => Points[Corners[corner].Point];
    public Vector3 Middle(int face) => (At(face * 3) + At(face * 3 + 1) + At(face * 3 + 2)) / 3;
    public Vector3 Normal(int face) => Vector3.Normalize(Cross(face));

    /// <summary>A vector that points outwards from a face and is twice as long as the face is large.</summary>
    public Vector3 Cross(int face) => Vector3.Cross(At(face * 3 + 1) - At(face * 3), At(face * 3 + 2) - At(face * 3));

    /// <summary>The shortest turn that brings one direction into another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        from = Vector3.Normalize(from);
        to = Vector3.Normalize(to);
        float cosine = Vector3.Dot(from, to);
        if (cosine < -0.99999f) return new Quaternion(1, 0, 0, 0);
        return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + cosine));
    }

    private static string Name(Vector3 color) => string.Concat(
        new[] { color.X, color.Y, color.Z }.Select(part => ((int)MathF.Round(part * 255)).ToString("X2", CultureInfo.InvariantCulture)));

    /// <summary>Reads a colour, "RRGGBB".</summary>
    private static Vector3 Parse(string color)
    {
        int value = int.Parse(color, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
        return new Vector3(value >> 16 & 255, value >> 8 & 255, value & 255) / 255;
    }
}
