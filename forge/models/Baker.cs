using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>A mesh ready to be drawn, all of one material. Colours are linear light; W is the tint's share.</summary>
internal sealed record Surface(Part Part, string Material, Vector3[] Points, Vector3[] Normals, Vector4[] Colors, Hold[] Holds, int[] Corners);

/// <summary>Turns plain shapes into surfaces that look modelled: normals that let bevels catch the light, and soft shade in the corners.</summary>
internal static class Baker
{
    public static Surface[] Bake(Model model)
    {
        return [.. model.Parts.GroupBy(part => model.JointsShadeAlone ? part.Joint : null).SelectMany(parts =>
        {
            var occlusion = model.Shade == 0 ? null : new Occlusion(parts.SelectMany(CornersOf));
            return parts.SelectMany(part => Bake(part, model, occlusion));
        })];
    }

    private static IEnumerable<Surface> Bake(Part part, Model model, Occlusion? occlusion)
    {
        var normals = Normals(part.Shape, MathF.Cos(model.Crease * MathF.PI / 180));
        var shades = occlusion == null ? Enumerable.Repeat(1f, normals.Length).ToArray() : Shades(part, model, occlusion, normals);
        return Enumerable.Range(0, part.Shape.Faces.Count).Where(face => !float.IsNaN(shades[face * 3]))
            .GroupBy(face => part.Shape.Faces[face].Material).Select(faces => Join(part, faces.Key, faces, normals, shades));
    }

    private static IEnumerable<Vector3> CornersOf(Part part) =>
        Enumerable.Range(0, part.Shape.Corners.Count).Select(corner => Placed(part, part.Shape.At(corner)));

    /// <summary>The normals of all corners: the mean of the faces that meet there flatter than the crease. Large faces count more.</summary>
    private static Vector3[] Normals(Shape shape, float crease)
    {
        var own = new Vector3[shape.Faces.Count];
        var meeting = new Dictionary<(Vector3, int), List<int>>();
        for (int corner = 0; corner < shape.Corners.Count; corner++)
        {
            own[corner / 3] = shape.Normal(corner / 3);
            var place = (Rounded(shape.At(corner), 2000), shape.Faces[corner / 3].Part);
            if (!meeting.TryGetValue(place, out var faces)) meeting[place] = faces = [];
            faces.Add(corner / 3);
        }
        var normals = new Vector3[shape.Corners.Count];
        for (int corner = 0; corner < normals.Length; corner++)
        {
            if (shape.Faces[corner / 3].Normal is { } given)
            {
                normals[corner] = given;
                continue;
            }
            var sum = Vector3.Zero;
            foreach (int face in meeting[(Rounded(shape.At(corner), 2000), shape.Faces[corner / 3].Part)])
                if (Vector3.Dot(own[face], own[corner / 3]) > crease) sum += shape.Cross(face);
            // Rounded, so that neighbours with nearly the same normal share one point.
            normals[corner] = Vector3.Normalize(Rounded(Vector3.Normalize(sum), 1000) / 1000);
        }
        return normals;
    }

    /// <summary>
    /// How much light reaches each corner. One that is buried in a neighbouring shape takes the mean of its face;
    /// a face that is buried altogether in parts that are never taken off gets NaN.
    /// </summary>
    private static float[] Shades(Part part, Model model, Occlusion occlusion, Vector3[] normals)
    {
        var shape = part.Shape;
        var open = new float[normals.Length];
        var own = new Occlusion(model.Parts.Where(other => other == part || other.Lasting).SelectMany(CornersOf));
        Span<float?> seen = stackalloc float?[3];
        for (int face = 0; face < shape.Faces.Count; face++)
        {
            var middle = shape.Middle(face);
            var faceNormal = Turned(part, shape.Normal(face));
            float sum = 0;
            int count = 0;
            for (int i = 0; i < 3; i++)
            {
                var position = Placed(part, Vector3.Lerp(shape.At(face * 3 + i), middle, 0.15f));
                seen[i] = occlusion.Seen(position, Turned(part, normals[face * 3 + i]), faceNormal, model.ShadeReach, model.Stands);
                if (seen[i] is not { } share) continue;
                sum += share;
                count++;
            }
            float mean = 0.5f;
            if (count > 0) mean = sum / count;
            else if (Spread(face).All(point => own.Hides(Placed(part, point), faceNormal, model.ShadeReach))) mean = float.NaN;
            for (int i = 0; i < 3; i++) open[face * 3 + i] = seen[i] ?? mean;
        }
        return [.. open.Select(share => 1 - model.Shade * (1 - share))];

        // Points all over a face: most of a long one may be hidden, and yet some of it shows.
        IEnumerable<Vector3> Spread(int face)
        {
            for (int a = 0; a <= 5; a++)
                for (int b = 0; a + b <= 5; b++)
                    yield return (shape.At(face * 3) * a + shape.At(face * 3 + 1) * b + shape.At(face * 3 + 2) * (5 - a - b)) / 5;
        }
    }

    /// <summary>Corners that agree in place, normal and colour become one point; its shade is their mean.</summary>
    private static Surface Join(Part part, string material, IEnumerable<int> faces, Vector3[] normals, float[] shades)
    {
        var shape = part.Shape;
        var known = new Dictionary<(Vector3, Vector3, Vector3, float), int>();
        var points = new List<(int Corner, float Shade, int Count)>();
        var corners = new List<int>();
        foreach (int corner in faces.SelectMany(face => Enumerable.Range(face * 3, 3)))
        {
            var key = (shape.At(corner), normals[corner], shape.Corners[corner].Color, shape.Corners[corner].Tint);
            if (!known.TryGetValue(key, out int point))
            {
                known[key] = point = points.Count;
                points.Add((corner, 0, 0));
            }
            points[point] = points[point] with { Shade = points[point].Shade + shades[corner], Count = points[point].Count + 1 };
            corners.Add(point);
        }
        return new Surface(part, material,
            [.. points.Select(point => shape.At(point.Corner))],
            [.. points.Select(point => normals[point.Corner])],
            [.. points.Select(point => Lit(shape.Corners[point.Corner], material == "Glow" ? 1 : point.Shade / point.Count))],
            [.. points.Select(point => shape.Holds[shape.Corners[point.Corner].Point])],
            [.. corners]);
    }

    /// <summary>The colour of a corner in its shade, which is a little blue.</summary>
    private static Vector4 Lit(Corner corner, float shade) =>
        new(Linear(corner.Color.X) * shade, Linear(corner.Color.Y) * MathF.Pow(shade, 0.93f), Linear(corner.Color.Z) * MathF.Pow(shade, 0.84f),
            corner.Tint);
    private static float Linear(float screen) => screen <= 0.04045f ? screen / 12.92f : MathF.Pow((screen + 0.055f) / 1.055f, 2.4f);

    public static Vector3 Placed(Part part, Vector3 point) => part.Joint == null ? point : part.Joint.ModelPosition + Turned(part, point);
    public static Vector3 Turned(Part part, Vector3 direction) =>
        part.Joint == null ? direction : Vector3.Transform(direction, part.Joint.ModelRotation);
    private static Vector3 Rounded(Vector3 value, float steps) => Vector3.Round(value * steps);
}
