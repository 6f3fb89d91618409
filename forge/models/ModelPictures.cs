using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>
/// Portraits of people and icons of things, drawn from their models. A bundle's pictures.txt names them, one a line: picture, model, view.
/// </summary>
internal static class ModelPictures
{
    private const int Size = 256, Fineness = 3, FineSize = Size * Fineness;
    private const float Margin = 0.04f;

    /// <summary>
    /// How a picture shows its model. Angles are in degrees. Without a frame the whole model fills the picture; else what lies
    /// between these heights. A flat view shows only the outline, in white; a half one shows one of two gloves.
    /// </summary>
    private sealed record View(float Yaw, float Pitch, (float Low, float High)? Frame = null, bool Flat = false, bool Half = false, float Roll = 0);

    private static readonly Dictionary<string, View> sViews = new()
    {
        ["face"] = new View(-24, 0, (2.42f, 3.78f)),
        ["bust"] = new View(-24, 0, (1.94f, 3.90f)),
        ["side"] = new View(-90, 0),
        ["lying"] = new View(-90, 0, Roll: 90),                         // blades are modelled upright, and shown as guns are
        ["corner"] = new View(-35, 20),
        ["half"] = new View(-35, 20, Half: true),
        ["flat-side"] = new View(-90, 0, Flat: true),
        ["flat-rising"] = new View(-90, 0, Flat: true, Roll: -35),      // long things fill a square better
        ["flat-lying"] = new View(-90, 0, Flat: true, Roll: 90),
        ["flat-corner"] = new View(-35, 20, Flat: true),
        ["flat-front"] = new View(0, 0, Flat: true),
        ["flat-half"] = new View(-90, 0, Flat: true, Half: true),
    };

    /// <summary>The directions and colours of the lamps. The viewer is at +z, the right side of the picture at +x.</summary>
    private static readonly (Vector3 Towards, Vector3 Color)[] sLamps =
    [
        (Vector3.Normalize(new Vector3(-0.6f, 0.7f, 0.8f)), new Vector3(1.25f, 1.12f, 0.95f)),
        (Vector3.Normalize(new Vector3(0.9f, 0.2f, -0.5f)), new Vector3(0.5f, 0.62f, 0.85f)),
    ];
    private static readonly Vector3 sSky = new(0.42f, 0.45f, 0.52f), sGround = new(0.24f, 0.2f, 0.18f);

    public static IEnumerable<Product> Make(ContentFolder content)
    {
        foreach (var line in content.Take("pictures.txt").SelectMany(file => file.Lines).Where(line => line.Text != "" && line.Text[0] != '#'))
        {
            if (line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var picture, var model, var view])
                throw line.Wrong("a picture needs a name, a model and a view");
            if (!Recipes.All.ContainsKey(model)) throw line.Wrong($"there is no model \"{model}\"");
            if (!sViews.TryGetValue(view, out var seen)) throw line.Wrong($"there is no view \"{view}\", only {string.Join(", ", sViews.Keys)}");
            yield return new Product($"{line.File.Bundle}/{picture}.png", line, line.Text, () => Png(Draw(Recipes.Make(model).Surfaces, seen)));
        }
    }

    /// <summary>Draws the model in fine points: colours times their opacity, which stands in W.</summary>
    private static Vector4[] Draw(Surface[] surfaces, View view)
    {
        surfaces = [.. surfaces.OrderBy(surface => surface.Material == "Clear")];
        var rotation = Quaternion.FromAngles(0, 0, view.Roll) * Quaternion.FromAngles(view.Pitch, view.Yaw, 0);
        var positions = surfaces
            .Select(surface => surface.Points.Select(point => Seen(Vector3.Transform(Placed(surface.Part, point), rotation))).ToArray()).ToArray();
        Frame(positions, view);

        var picture = new Vector4[FineSize * FineSize];
        var depths = new float[picture.Length];
        Array.Fill(depths, float.MinValue);
        foreach (var (surface, points) in surfaces.Zip(positions))
        {
            var colors = surface.Normals.Zip(surface.Colors, ColorOf).ToArray();
            for (int i = 0; i < surface.Corners.Length; i += 3) Fill(picture, depths, points, colors, surface.Corners.AsSpan(i, 3));

            Vector4 ColorOf(Vector3 normal, Vector4 color)
            {
                if (view.Flat) return Vector4.One;
                var light = surface.Material == "Glow" ? new Vector3(4)
                    : Light(Seen(Vector3.Transform(Baker.Turned(surface.Part, normal), rotation)));
                var paint = view.Frame == null ? Lifted(color.AsVector3()) : color.AsVector3();
                return new Vector4(paint * light, surface.Material == "Clear" ? color.W : 1);
            }
        }
        return picture;

        // The left glove lies on the right one.
        Vector3 Placed(Part part, Vector3 point)
        {
            var position = Baker.Placed(part, point);
            return view.Half ? position with { X = MathF.Abs(position.X) } : position;
        }
    }

    /// <summary>Mirrors a point: a model that faces the viewer has its right side on the picture's left.</summary>
    private static Vector3 Seen(Vector3 point) => point with { X = -point.X };

    /// <summary>Icons stand on dark panels, where a black gun would vanish: the darker a colour is, the more it is brightened.</summary>
    private static Vector3 Lifted(Vector3 color) => color * MathF.Pow(Math.Max(0.001f, Math.Max(color.X, Math.Max(color.Y, color.Z))), -0.4f);

    private static Vector3 Light(Vector3 normal)
    {
        var light = Vector3.Lerp(sGround, sSky, normal.Y / 2 + 0.5f);
        foreach (var (towards, color) in sLamps) light += color * MathF.Max(0, Vector3.Dot(normal, towards));
        return light;
    }

    /// <summary>Moves all points from the model's units to fine points, y down.</summary>
    private static void Frame(Vector3[][] positions, View view)
    {
        var all = positions.SelectMany(points => points);
        var low = all.Aggregate(Vector3.Min);
        var high = all.Aggregate(Vector3.Max);
        if (view.Frame is var (bottom, top))
        {
            low = new Vector3(0, bottom, 0);
            high = new Vector3(0, top, 0);
        }
        else
        {
            var margin = (high - low) * Margin;
            low -= margin;
            high += margin;
        }

        float scale = FineSize / MathF.Max(high.X - low.X, high.Y - low.Y);
        var middle = (low + high) / 2;
        foreach (var points in positions)
            for (int i = 0; i < points.Length; i++)
                points[i] = (points[i] - middle) * new Vector3(scale, -scale, scale) + new Vector3(FineSize / 2f, FineSize / 2f, 0);
    }

    private static void Fill(Vector4[] picture, float[] depths, Vector3[] points, Vector4[] colors, ReadOnlySpan<int> corners)
    {
        Vector3 a = points[corners[0]], b = points[corners[1]], c = points[corners[2]];
        float area = Cross(b - a, c - a);
        if (area == 0) return;
        var low = Vector3.Min(a, Vector3.Min(b, c));
        var high = Vector3.Max(a, Vector3.Max(b, c));
        for (int y = Math.Max(0, (int)low.Y); y <= Math.Min(FineSize - 1, (int)high.Y); y++)
            for (int x = Math.Max(0, (int)low.X); x <= Math.Min(FineSize - 1, (int)high.X); x++)
            {
                var point = new Vector3(x + 0.5f, y + 0.5f, 0);
                float shareB = Cross(point - a, c - a) / area, shareC = Cross(b - a, point - a) / area, shareA = 1 - shareB - shareC;
                if (shareA < 0 || shareB < 0 || shareC < 0) continue;
                float depth = a.Z * shareA + b.Z * shareB + c.Z * shareC;
                if (depth <= depths[y * FineSize + x]) continue;
                depths[y * FineSize + x] = depth;
                var color = colors[corners[0]] * shareA + colors[corners[1]] * shareB + colors[corners[2]] * shareC;
                picture[y * FineSize + x] = Vector4.Lerp(picture[y * FineSize + x], color with { W = 1 }, color.W);
            }
    }

    private static float Cross(Vector3 a, Vector3 b) => a.X * b.Y - a.Y * b.X;

    private static byte[] Png(Vector4[] fine)
    {
        var bytes = new byte[Size * Size * 4];
        for (int i = 0; i < Size * Size; i++)
        {
            var sum = Vector4.Zero;
            int corner = i / Size * Fineness * FineSize + i % Size * Fineness;
            for (int j = 0; j < Fineness * Fineness; j++) sum += fine[corner + j / Fineness * FineSize + j % Fineness];
            if (sum.W == 0) continue;
            for (int channel = 0; channel < 3; channel++) bytes[i * 4 + channel] = (byte)(Screen(sum[channel] / sum.W) * 255 + 0.5f);
            bytes[i * 4 + 3] = (byte)(sum.W / (Fineness * Fineness) * 255 + 0.5f);
        }
        using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        Marshal.Copy(bytes, 0, bitmap.GetPixels(), bytes.Length);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    private static float Screen(float light) => light <= 0.0031308f ? light * 12.92f : MathF.Min(1, 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f);
}
