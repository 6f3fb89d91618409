using SkiaSharp;

namespace Vorrelund.Engine;

/// <summary>The shapes that a theme builds its look from, drawn on demand. All are white: an image's colour tints them.</summary>
internal static class ThemeShapes
{
    private static readonly SKPaint sSolid = new() { IsAntialias = true, Color = SKColors.White };

    private static readonly Dictionary<string, Func<float[], Texture>> sKinds = new()
    {
        ["box"] = n => Box(n[0], n[1]),                     // radius, cut corner
        ["line"] = n => Outlined(n[0], n[1], n[2]),            // radius, cut corner, width
        ["quality"] = n => Quality(n[0], n[1]),             // radius, cut corner
        ["shadow"] = n => Shadow(n[0], n[1], n[2]),         // blur, and the radius and cut corner of what throws it
        ["disc"] = n => Disc(n[0]),                         // size
        ["circle"] = n => Circle(n[0], n[1]),               // size, width
        ["glow"] = n => Glow(n[0]),                         // size
    };

    private static readonly Dictionary<string, Func<string[], Texture>> sDrawings = new()
    {
        ["fade"] = words => Fade(words[0]),                 // up, down, left or right: where it ends
        ["coin"] = words => Coin(words[0]),                 // silver or gold
        ["outline"] = words => Outline(TemplateValue.ParseNumber(words[0]), TemplateValue.ParseNumber(words[1]), string.Join(' ', words[2..])),
    };

    /// <summary>"box 6 26": a kind and its numbers.</summary>
    public static Texture Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        try
        {
            if (sKinds.TryGetValue(words[0], out var kind)) return kind([.. words[1..].Select(TemplateValue.ParseNumber)]);
            if (sDrawings.TryGetValue(words[0], out var drawing)) return drawing(words[1..]);
        }
        catch (IndexOutOfRangeException) { throw new FormatException($"the shape \"{text}\" lacks a number"); }
        throw new FormatException($"there is no shape \"{words[0]}\"");
    }

    /// <summary>A glyph of the icon set, in its square of 24.</summary>
    public static Texture Icon(string svgPath) => Outline(24, 24, svgPath);

    // ---------- boxes

    /// <summary>Soft corners of one radius; the lower right one is cut like a luggage tag.</summary>
    private static SKPath Tag(float width, float height, float radius, float cut, float inset = 0)
    {
        float left = inset, top = inset, right = width - inset, bottom = height - inset;
        cut -= inset * 0.6f;
        radius = MathF.Max(0.01f, radius - inset);
        using var path = new SKPathBuilder();
        path.MoveTo(left + radius, top);
        path.ArcTo(right, top, right, bottom, radius);
        if (cut > 0)
        {
            path.ArcTo(right, bottom - cut, right - cut, bottom, radius);
            path.ArcTo(right - cut, bottom, left, bottom, radius);
        }
        else path.ArcTo(right, bottom, left, bottom, radius);
        path.ArcTo(left, bottom, left, top, radius);
        path.ArcTo(left, top, right, top, radius);
        path.Close();
        return path.Detach();
    }

    private static (float Border, int Size) Room(float radius, float cut, int middle)
    {
        float border = MathF.Max(radius, cut) + 4;
        return (border, (int)MathF.Ceiling(border * 2) + middle);
    }

    /// <summary>
    /// A square that is drawn in nine slices: its corners keep their size. Draw gets the canvas, the side and the pixels in a unit.
    /// </summary>
    private static Texture Sliced(float radius, float cut, int middle, bool hollow, Action<SKCanvas, int, float> draw)
    {
        var (border, size) = Room(radius, cut, middle);
        return new Texture(size, size) { Border = border, Hollow = hollow, Drawing = (canvas, scale) => draw(canvas, size, scale) };
    }

    private static Texture Box(float radius, float cut) => Sliced(radius, cut, 8, hollow: false, (canvas, size, _) =>
    {
        using var path = Tag(size, size, radius, cut);
        canvas.DrawPath(path, sSolid);
    });

    private static Texture Outlined(float radius, float cut, float width) => Sliced(radius, cut, 8, hollow: true, (canvas, size, scale) =>
    {
        using var line = Line(width, scale);
        using var path = Tag(size, size, radius, cut, line.StrokeWidth / 2);
        canvas.DrawPath(path, line);
    });

    /// <summary>
    /// Everything about an item's quality in one picture, so that one colour sets it: a line around, light from below, a strong foot.
    /// </summary>
    private static Texture Quality(float radius, float cut) => Sliced(radius, cut, 96, hollow: false, (canvas, size, scale) =>
    {
        using var path = Tag(size, size, radius, cut);
        using var light = Gradient(new(0, size * 0.25f), new(0, size), 0, 0.13f, 0.42f);
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, antialias: true);
        canvas.DrawRect(0, 0, size, size, light);
        canvas.DrawRect(0, size - 4, size, 4, sSolid);
        canvas.Restore();

        using var line = Line(1.5f, scale, 0.55f);
        using var edge = Tag(size, size, radius, cut, line.StrokeWidth / 2);
        canvas.DrawPath(edge, line);
    });

    /// <summary>Lies around a panel twice as wide as its blur, and never under it: glass would show it.</summary>
    private static Texture Shadow(float blur, float radius, float cut)
    {
        float room = blur * 2;
        var (border, panel) = Room(radius, cut, 8);
        int size = panel + (int)(room * 2);
        return new Texture(size, size)
        {
            Border = room + border,
            Hollow = true,
            Drawing = (canvas, _) =>
            {
                using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2);
                using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, MaskFilter = filter };
                using var above = Tag(panel, panel, radius, cut);
                canvas.Save();
                canvas.Translate(room, room);
                canvas.ClipPath(above, SKClipOperation.Difference, antialias: true);
                canvas.DrawRect(-blur, -blur, panel + blur * 2, panel + blur * 2, paint);
                canvas.Restore();
            },
        };
    }

    // ---------- round things and gradients

    private static Texture Disc(float size) => new((int)size, (int)size)
    {
        Drawing = (canvas, _) => canvas.DrawCircle(size / 2, size / 2, size / 2, sSolid),
    };

    private static Texture Circle(float size, float width) => new((int)size, (int)size)
    {
        Drawing = (canvas, scale) =>
        {
            using var line = Line(width, scale);
            canvas.DrawCircle(size / 2, size / 2, (size - line.StrokeWidth) / 2, line);
        },
    };

    private static Texture Glow(float size) => new((int)size, (int)size)
    {
        Drawing = (canvas, _) =>
        {
            using var light = SKShader.CreateRadialGradient(new(size / 2, size / 2), size / 2, Whites(1, 0.35f, 0), SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light };
            canvas.DrawRect(0, 0, size, size, paint);
        },
    };

    private static Texture Fade(string where)
    {
        const int size = 32;
        var (from, to) = where switch
        {
            "down" => (new SKPoint(0, 0), new SKPoint(0, size)),
            "up" => (new SKPoint(0, size), new SKPoint(0, 0)),
            "right" => (new SKPoint(0, 0), new SKPoint(size, 0)),
            "left" => (new SKPoint(size, 0), new SKPoint(0, 0)),
            _ => throw new FormatException($"a fade goes up, down, left or right, not \"{where}\""),
        };
        return new Texture(size, size)
        {
            SameColumns = from.X == to.X,
            SameRows = from.Y == to.Y,
            Drawing = (canvas, _) =>
            {
                using var paint = Gradient(from, to, 1, 0.82f, 0.5f, 0.18f, 0);         // eased: no visible edge where it ends
                canvas.DrawRect(0, 0, size, size, paint);
            },
        };
    }

    // ---------- drawings

    private static Texture Outline(float width, float height, string svgPath) => new((int)width, (int)height)
    {
        Drawing = (canvas, _) =>
        {
            using var path = SKPath.ParseSvgPathData(svgPath);
            canvas.DrawPath(path, sSolid);
        },
    };

    /// <summary>The currencies keep their own colours: a round silver coin, a cut gold one.</summary>
    private static Texture Coin(string metal)
    {
        var (rim, face, mark) = metal switch
        {
            "gold" => (0xFFB8791Bu, 0xFFFFC83Du, 0xFFA5660Fu),
            "silver" => (0xFF6F7F8Bu, 0xFFC9D6DFu, 0xFF5D6C78u),
            _ => throw new FormatException($"there is no coin of \"{metal}\""),
        };
        return new Texture(24, 24)
        {
            Drawing = (canvas, _) =>
            {
                Draw(0, rim);
                Draw(2, face);
                using var letter = SKPath.ParseSvgPathData("M6.5,7H10L12,13.4L14,7H17.5L13.8,17H10.2Z");
                using var ink = Flat(mark);
                canvas.DrawPath(letter, ink);

                void Draw(float inset, uint color)
                {
                    using var paint = Flat(color);
                    using var path = metal == "gold" ? Tag(24, 24, 5, 8, inset) : null;
                    if (path != null) canvas.DrawPath(path, paint);
                    else canvas.DrawCircle(12, 12, 12 - inset, paint);
                }
            },
        };
    }

    // ---------- paints

    private static SKPaint Flat(uint color) => new() { IsAntialias = true, Color = new SKColor(color) };

    /// <summary>A pen as wide as whole pixels, so that thin lines stay crisp.</summary>
    private static SKPaint Line(float width, float scale, float alpha = 1) => new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = MathF.Max(1, MathF.Round(width * scale)) / scale,
        Color = Whites(alpha)[0],
    };

    private static SKPaint Gradient(SKPoint from, SKPoint to, params float[] alphas)
        => new() { IsAntialias = true, Shader = SKShader.CreateLinearGradient(from, to, Whites(alphas), SKShaderTileMode.Clamp) };

    private static SKColor[] Whites(params float[] alphas) => [.. alphas.Select(alpha => SKColors.White.WithAlpha((byte)(255 * alpha)))];
}
