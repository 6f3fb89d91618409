/*
 * Draws a finished layout as a JPEG. The static Paint makes the bitmap and hands its canvas to an
 * instance, whose own Paint works in two coordinate systems: land, roads and houses in map units
 * under a turned matrix, then names in picture dots after that matrix is restored. Within the
 * land, order is everything, since each layer covers those before it.
 */
using System.Numerics;
using SkiaSharp;

namespace Vorrelund.Forge;

/// <summary>A map picture: names in one of the languages of the plan, and how many dots it is wide.</summary>
internal sealed record MapView(int Language, int Size);

/// <summary>Paints the small and the large map, with the land as the battle's camera sees it.</summary>
internal sealed class MapPainter
{
    /// <summary>How far the picture is turned from "north is up", in degrees.</summary>
    private const float Turn = -45;

    private const uint Outside = 0xFF263238, Ink = 0xFF2B2118;

    private readonly MapLayout mMap;
    private readonly MapView mView;
    private readonly SKCanvas mCanvas;
    private readonly PlanBrush mBrush;
    private readonly SKMatrix mToPicture;

    /// <summary>Dots for each unit of the map. The corners of the turned map stay inside the picture.</summary>
    private readonly float mScale;

    /// <summary>The size of letters, which does not depend on the map's.</summary>
    private readonly float mLetterScale;

    private MapPainter(MapLayout map, MapView view, SKCanvas canvas)
    {
        mMap = map;
        mView = view;
        mCanvas = canvas;
        mBrush = new PlanBrush(canvas);
        var (sine, cosine) = MathF.SinCos(Turn * MathF.PI / 180);
        // A square turned by 45 degrees is 1.414 times as wide, so a map of 1000 in a picture of
        // 1536 gets 1.086 dots per unit.
        mScale = view.Size / (map.Side * (MathF.Abs(cosine) + MathF.Abs(sine)));
        // The side cancels out, which leaves the picture's size divided by 1414.
        mLetterScale = mScale * map.Side / 1000;
        // Read from the last matrix to the first: turn by 45 degrees, scale with y flipped because
        // a picture's y grows downwards, then move the origin to the middle. The map's positive y
        // thus points to the upper left.
        mToPicture = SKMatrix.CreateTranslation(view.Size / 2f, view.Size / 2f).PreConcat(SKMatrix.CreateScale(mScale, -mScale))
            .PreConcat(SKMatrix.CreateRotationDegrees(-Turn));
    }

    public static byte[] Paint(MapLayout map, MapView view)
    {
        // Must come before the bitmap and the scale are made from the size. The copy leaves the
        // caller's view as it was: 2048 becomes 1024 here only.
        if (map.Side < 500) view = view with { Size = view.Size / 2 };
        using var picture = new SKBitmap(new SKImageInfo(view.Size, view.Size, SKColorType.Rgba8888, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(picture);
        canvas.Clear(new SKColor(Outside));
        new MapPainter(map, view, canvas).Paint();
        using var file = picture.Encode(SKEncodedImageFormat.Jpeg, 90);
        return file.ToArray();
    }

    private void Paint()
    {
        mCanvas.Save();
        mCanvas.SetMatrix(mToPicture);
        // The clip is set under the turned matrix, so it cuts along the map's own edges and the
        // corners of the picture keep the Outside colour. Restore lifts both clip and matrix
        // before names are written.
        mCanvas.ClipRect(new SKRect(-mMap.Side / 2, -mMap.Side / 2, mMap.Side / 2, mMap.Side / 2), SKClipOperation.Intersect, true);
        PaintLand();
        PaintRoads();
        PaintHouses();
        mCanvas.Restore();
        foreach (var line in mMap.Plan.Where(line => line.Names.Length > 0 && line.Kind != "map")) Write(line);
    }

    private static readonly Dictionary<string, uint> sWoods = new() { ["pine"] = 0xFF7C9A68, ["birch"] = 0xFF9DB071, ["oak"] = 0xFF8CA668 };
    private static readonly Dictionary<string, uint> sTrees
        = new() { ["Pine"] = 0xFF5E8058, ["Birch"] = 0xFF92A356, ["Oak"] = 0xFF6F9055, ["Elm"] = 0xFF6F9055 };
    private static readonly Dictionary<string, uint> sCrops
        = new() { ["wheat"] = 0xFFE3CB82, ["corn"] = 0xFFB5C172, ["sunflower"] = 0xFFE6C25C, ["plough"] = 0xFFBC9A70 };

    private void PaintLand()
    {
        mBrush.Fill([new Plot(default, new(mMap.Side / 2))], 0xFFBFC793);
        // A wood of a kind missing from sWoods throws here, while an unknown crop gets a plain
        // green. A new kind of wood needs its colour in the table.
        mBrush.Fill(mMap.All("wood"), wood => sWoods[wood.Word], 3);
        mBrush.Fill(mMap.All("field"), field => sCrops.GetValueOrDefault(field.Word, 0xFFA5BF7A));
        var water = PlanBrush.Outline(mMap.Water);
        // The wide shore goes first, so that the water's fill hides its inner half and a rim is
        // left on the land side only.
        mBrush.Stroke(water, 0xFFEBDDB0, 8, 1);
        mBrush.Fill(water, 0xFF6FA5B8);
        mBrush.Stroke(water, 0xFF4E8196, 1.2f);
        mBrush.Fill(mMap.Decks, 0xFFA5835A);
        mBrush.Fill(mMap.Yards, 0x60E9DDBB, 2);
        // A line from a point to itself has no length, so the tree shows as a dot through the
        // brush's line ends.
        foreach (var tree in mMap.Things)
            if (sTrees.TryGetValue(tree.Thing.Name, out uint colour)) mBrush.Stroke(PlanBrush.Line(tree.At, tree.At), colour, 4.8f);
    }

    private void PaintRoads()
    {
        // All edges are painted before any surface, so roads run into each other without a border
        // across the crossing. A paved road 6 wide gets an edge of 8.4 under a surface of 6, a
        // dirt one 5 under 3.
        foreach (var road in mMap.Roads) mBrush.Stroke(PlanBrush.Line(road), 0xFF8A7B60, road.Width + (road.Is("dirt") ? -1 : 2.4f));
        mBrush.Fill(mMap.Squares, 0xFFF3EAD2);
        mBrush.Fill(mMap.All("quay"), _ => 0xFFDDD2BA);
        foreach (var road in mMap.Roads)
            mBrush.Stroke(PlanBrush.Line(road), road.Is("dirt") ? 0xFFE2CFA0 : 0xFFF8F0DC, road.Width - (road.Is("dirt") ? 3 : 0));
    }

    /// <summary>Paints roofs in their colours, and all other large things.</summary>
    private void PaintHouses()
    {
        foreach (var thing in mMap.Things)
        {
            // The size is the kind's own, before any scaling. Stretched things, such as decks and
            // walls, are left to other steps or out of the picture.
            bool isLarge = thing.Thing.Half.X > 2.4f && !thing.IsStretched;
            if (!isLarge) continue;
            var roof = new Plot(thing.At, thing.Thing.Half - Vector2.One, thing.Yaw);
            var colour = thing.RoofColour;
            // The shadow goes under the roof. After the map's turn this offset points straight to
            // the right, by about 1.8 units.
            mBrush.Fill([roof with { At = roof.At + new Vector2(1.3f, -1.3f) }], 0x60403020);
            mBrush.Fill([roof], thing.Thing.IsHouse ? 0xFF000000 | (uint)(colour.R << 16 | colour.G << 8 | colour.B) : 0xFF8C7A66);
            mBrush.Stroke(PlanBrush.Outline(roof.Corners), 0xA0402018, 0.6f);
        }
    }

    // ---------- names

    private static readonly Lazy<SKTypeface>[] sFaces =
    [
        new(() => SKTypeface.FromData(SKData.CreateCopy(Fonts.Read("Bold")))),
        new(() => SKFontManager.Default.MatchCharacter("", SKFontStyle.Bold, ["zh-CN"], '河')
            ?? throw new FileNotFoundException("this machine has no Chinese font; ./play installs one")),
    ];

    /// <summary>The height and the colour of letters.</summary>
    private static (float Height, uint Ink) LettersOf(PlanLine line) => line.Kind switch
    {
        "sea" or "river" or "lake" => (20, 0xFF1F4757),
        "town" => (31, Ink),
        "hamlet" => (20, Ink),
        "wood" => (19, 0xFF2F4A2C),
        _ => (16, 0xFF4A3626),
    };

    /// <summary>Writes a name upright, however the map is turned, and within the picture.</summary>
    private void Write(PlanLine line)
    {
        // A line with a single name uses it for both languages: Min(1, 0) gives 0. Paint passes
        // only lines that have a name, so the index is not negative.
        string name = line.Names[Math.Min(mView.Language, line.Names.Length - 1)];
        bool isWater = line.Kind is "sea" or "river" or "lake", isBelow = line.Kind is "place" or "group";
        var (height, ink) = LettersOf(line);
        var position = line.Has("label") ? line.Triple("label") : new Vector3(MiddleOf(line), 0);
        // The canvas is back in picture dots here, so the position is converted by hand and the
        // letters stay upright.
        var at = mToPicture.MapPoint(position.X, position.Y);

        using var font = new SKFont(sFaces[mView.Language].Value, height * mLetterScale);
        float half = font.MeasureText(name) / 2 + 4 * mLetterScale;
        // The name with its margins must be narrower than the picture, because Clamp throws when
        // its lower bound exceeds the upper. Names of places and groups are set lower, beneath the
        // spot they mark.
        float x = Math.Clamp(at.X, half, mView.Size - half), y = at.Y + (isBelow ? 24 : 7) * mLetterScale;
        using var paint = new SKPaint
            { IsAntialias = true, IsStroke = true, StrokeWidth = height * mLetterScale * 0.24f, StrokeJoin = SKStrokeJoin.Round };
        // The same text is drawn twice: first as a thick, half-clear outline that sets it off from
        // the land, then filled on top.
        paint.Color = new SKColor(isWater ? 0x906FA5B8 : 0xC0F6EED8);
        mCanvas.DrawText(name, x, y, SKTextAlign.Center, font, paint);
        paint.Color = new SKColor(ink);
        paint.IsStroke = false;
        mCanvas.DrawText(name, x, y, SKTextAlign.Center, font, paint);
    }

    /// <summary>
    /// A river's name sits on its course, 28% of the way along: at 140 for a length of 500.
    /// </summary>
    private static Vector2 MiddleOf(PlanLine line) => line.Kind == "river" ? line.Way.At(line.Way.Length * 0.28f).Position : line.Middle;
}
