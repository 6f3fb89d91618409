using System.Numerics;
using Clipper2Lib;
using SkiaSharp;

namespace Vorrelund.Forge;

/// <summary>Paints on a canvas whose units are those of the map.</summary>
internal sealed class PlanBrush(SKCanvas canvas)
{
    public SKCanvas Canvas => canvas;

    public void Fill(SKPath shape, uint colour, float blur = 0)
    {
        using var paint = Paint(colour, blur);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Fills the outlines of a plan's lines, each in its colour.</summary>
    public void Fill(IEnumerable<PlanLine> lines, Func<PlanLine, uint> colour, float blur = 0)
    {
        foreach (var line in lines) Fill(Outline(line.Points), colour(line), blur);
    }

    public void Fill(IEnumerable<Plot> plots, uint colour, float blur = 0)
    {
        foreach (var plot in plots) Fill(Outline(plot.Corners), colour, blur);
    }

    public void Stroke(SKPath shape, uint colour, float width, float blur = 0, float[]? dashes = null, float phase = 0)
    {
        using var paint = Paint(colour, blur);
        paint.IsStroke = true;
        paint.StrokeWidth = width;
        paint.StrokeCap = dashes == null ? SKStrokeCap.Round : SKStrokeCap.Butt;
        if (dashes != null) paint.PathEffect = SKPathEffect.CreateDash(dashes, phase);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Paints a disc that fades from the middle to the rim.</summary>
    public void Glow(Vector2 middle, float radius, uint colour)
    {
        var at = new SKPoint(middle.X, middle.Y);
        var full = new SKColor(colour);
        SKColor[] outwards = [full, full.WithAlpha((byte)(full.Alpha / 3)), full.WithAlpha(0)];
        using var fading = SKShader.CreateRadialGradient(at, radius, outwards, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fading };
        canvas.DrawCircle(at, radius, paint);
    }

    private static SKPaint Paint(uint colour, float blur) => new()
    {
        Color = new SKColor(colour), IsAntialias = true, MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
    };

    // ---------- shapes

    public static SKPath Outline(Vector2[] points) => Path([points], true);
    public static SKPath Outline(PathsD area) => Path(area.Select(Area.Points), true);
    public static SKPath Line(params Vector2[] points) => Path([points], false);

    /// <summary>The middle of a road, or a line beside it.</summary>
    public static SKPath Line(PlanLine road, float aside = 0) => Line([.. Enumerable.Range(0, (int)road.Way.Length / 3 + 1).Select(i =>
    {
        var (at, ahead) = road.Way.At(i * 3);
        return at + Heading.Right(ahead) * aside;
    })]);

    private static SKPath Path(IEnumerable<Vector2[]> outlines, bool closed)
    {
        using var path = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        foreach (var points in outlines) path.AddPoly([.. points.Select(point => new SKPoint(point.X, point.Y))], closed);
        return path.Detach();
    }
}
