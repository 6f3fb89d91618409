using System.Numerics;
using SkiaSharp;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>Paints the ground of a map as one picture. Its upper edge is the south, so that z grows downwards.</summary>
internal sealed class GroundPainter
{
    /// <summary>
    /// The picture's width in dots: three for a unit on the largest maps, more on small ones. That is enough for soft edges;
    /// Paving makes the sharp ones.
    /// </summary>
    private const int LargestSize = 3072, SmallestSize = 2048;

    /// <summary>How far the picture goes on beyond the map, or its opposite edges would run into one another.</summary>
    private const float Margin = 4;

    /// <summary>The place on the picture, from 0 to 1, of a coordinate of the map. Beyond the map's edge the picture is mirrored.</summary>
    public static float Share(MapLayout map, float along)
    {
        float half = map.Side / 2, inside = along;
        if (along > half) inside = 2 * half - along;
        else if (along < -half) inside = -2 * half - along;
        return 0.5f + inside / (map.Side + 2 * Margin);
    }

    private readonly MapLayout mMap;
    private readonly PlanBrush mBrush;

    private GroundPainter(MapLayout map, PlanBrush brush) => (mMap, mBrush) = (map, brush);

    public static byte[] Paint(MapLayout map)
    {
        int size = map.Side > 500 ? LargestSize : SmallestSize;
        using var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque));
        float side = map.Side + 2 * Margin;
        PaintGrass(picture, side / size);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(size / side);
        canvas.Translate(side / 2, side / 2);
        new GroundPainter(map, new PlanBrush(canvas)).Paint();
        using var file = picture.Encode(SKEncodedImageFormat.Jpeg, 88);
        return file.ToArray();
    }

    /// <summary>Paints grass in soft lumps of green, pale and dry.</summary>
    private static unsafe void PaintGrass(SKBitmap picture, float step)
    {
        Vector3 green = new(0x75, 0x80, 0x3f), pale = new(0x99, 0x98, 0x4f), dry = new(0xb7, 0xa2, 0x63), moss = new(0x5f, 0x70, 0x40);
        var pixels = (uint*)picture.GetPixels();
        int size = picture.Width;
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                var at = new Vector2(x, y) * step;
                var colour = Vector3.Lerp(green, pale, Math.Clamp((Noise.At(at / 17) - 0.3f) * 2.4f, 0, 1));
                colour = Vector3.Lerp(colour, dry, Math.Clamp((Noise.At(at / 22 + new Vector2(70, 0)) - 0.56f) * 4, 0, 0.6f));
                colour = Vector3.Lerp(colour, moss, Math.Clamp((0.4f - Noise.At(at / 12.5f + new Vector2(0, 90))) * 5, 0, 0.7f));
                pixels[y * size + x] = (uint)colour.X | (uint)colour.Y << 8 | (uint)colour.Z << 16 | 0xff000000;
            }
        });
    }

    /// <summary>Paints everything, the lowest first. The numbers are colours, then how soft an edge is.</summary>
    private void Paint()
    {
        mBrush.Fill(mMap.All("wood"), wood => wood.Is("pine") ? 0xB0625F38 : 0xA0666C38, 6);
        foreach (var field in mMap.All("field")) PaintRows(field, 0xFF9A7C50, field.Is("plough") ? 0xC0704F33 : 0x70704F33, 2.2f, 0.9f);
        mBrush.Fill(mMap.Yards.Where(yard => yard.Half.X > 30), 0xB0B39A6C, 4);
        mBrush.Fill(mMap.Yards.Where(yard => yard.Half.X <= 30), 0x40B39A6C, 2.5f);
        mBrush.Fill(mMap.Things.SelectMany(thing => thing.Doors).Select(door => door with { Half = new(1.5f, 5) }), 0x90B79C6E, 0.8f);
        PaintShores();
        PaintRoads();
        PaintShade();
        if (mMap.IsNight) PaintLamplight();
    }

    /// <summary>
    /// Paints the light of lamps, since the low quality lights the ground only at its corners. The rest is darkened to make it stand out.
    /// </summary>
    private void PaintLamplight()
    {
        mBrush.Canvas.DrawColor(0x48283C48, SKBlendMode.SrcOver);
        foreach (var lamp in mMap.Things)
            if (lamp.Thing.Line.Number("lights", 0) is > 0 and var reach) mBrush.Glow(lamp.At, reach, 0xE0FFC458);
    }

    private void PaintShores()
    {
        var water = PlanBrush.Outline(mMap.Sea);
        mBrush.Fill(mMap.All("sea"), _ => 0xFFD8BE8A, 12);
        mBrush.Stroke(water, 0xB0C4A877, 7, 1.6f);
        mBrush.Stroke(water, 0xD0A88C60, 3.5f, 0.5f);
    }

    private void PaintRoads()
    {
        var dirt = mMap.Roads.Where(road => road.Is("dirt")).ToArray();
        var paved = mMap.Roads.Except(dirt).ToArray();
        foreach (var road in dirt)
        {
            var line = PlanBrush.Line(road);
            mBrush.Stroke(line, 0x90AB8E62, road.Width + 2, 1.5f);
            mBrush.Stroke(line, 0xFFB8996E, road.Width - 1.5f, 0.7f);
            foreach (int side in new[] { -1, 1 }) mBrush.Stroke(PlanBrush.Line(road, side * 1.7f), 0x70886A48, 0.9f, 0.3f);
        }
        foreach (var road in paved) mBrush.Stroke(PlanBrush.Line(road), 0xA0A08C68, road.Width + 5, 1.5f);
        mBrush.Fill(mMap.All("quay"), _ => Paving.Bed);
        // This is only the bed: Paving lays the road itself on the ground, with sharp edges.
        foreach (var road in paved) mBrush.Stroke(PlanBrush.Line(road), Paving.Bed, road.Width - 0.8f);
        mBrush.Fill(mMap.Squares, Paving.Bed);
    }

    /// <summary>Paints furrows along the first side of an area.</summary>
    private void PaintRows(PlanLine area, uint ground, uint lines, float gap, float thick)
    {
        var outline = PlanBrush.Outline(area.Points);
        var ahead = Vector2.Normalize(area.Points[1] - area.At);
        mBrush.Fill(outline, ground, 0.5f);
        mBrush.Canvas.Save();
        mBrush.Canvas.ClipPath(outline, SKClipOperation.Intersect, true);
        for (int i = -60; i < 60; i++)
        {
            var at = area.At + Heading.Right(ahead) * i * gap;
            mBrush.Stroke(PlanBrush.Line(at - ahead * 200, at + ahead * 200), lines, thick, 0.1f);
        }
        mBrush.Canvas.Restore();
    }

    /// <summary>Paints soft shade where things meet the ground.</summary>
    private void PaintShade()
    {
        foreach (var thing in mMap.Things.Where(thing => !thing.IsStretched))
        {
            bool isLarge = thing.Ground.Half.X > 4, isOpen = isLarge && !thing.Thing.IsHouse && thing.Barriers.Count() != 1;
            if (isOpen) mBrush.Fill([thing.Ground.Grown(-3)], 0x90846A42, 4);
            else mBrush.Fill([thing.Ground], isLarge ? 0xA03A3226 : 0x58403828, isLarge ? 1.3f : 0.9f);
        }
    }
}
