/*
 * Turns each text that Series.Of yields for an .svg file into a PNG product of the same path but
 * for its ending. Draw only lists the products; Png parses and renders when a product's function
 * is called.
 */
using SkiaSharp;
using Svg.Skia;

namespace Vorrelund.Forge;

/// <summary>Turns .svg drawings into pictures, one pixel for each of their units.</summary>
internal static class Drawings
{
    public static IEnumerable<Product> Draw(ContentFolder content)
    {
        foreach (var file in content.Take("*.svg"))
            foreach (var (path, text) in Series.Of(file.Path, file.Text))
                yield return new Product(Path.ChangeExtension(path, ".png"), file.Line(1), text, () => Png(file, text));
    }

    private static byte[] Png(SourceFile file, string text)
    {
        using var svg = SKSvg.CreateFromSvg(Glyphs.Expand(file, file.Parse(text)).ToString());
        var box = svg.Picture?.CullRect ?? throw file.Line(1).Wrong("is no drawing");
        // Rounds up so that no edge is cut: a width of 10.2 gives 11 pixels. The 16-bit floats
        // keep the fine steps that dithering spreads over 8 bits.
        var size = new SKImageInfo((int)MathF.Ceiling(box.Width), (int)MathF.Ceiling(box.Height), SKColorType.RgbaF16, SKAlphaType.Premul);
        using var exact = SKSurface.Create(size);
        // Brings the box's corner to pixel 0, wherever the drawing starts.
        exact.Canvas.Translate(-box.Left, -box.Top);
        exact.Canvas.DrawPicture(svg.Picture);

        // Without dithering, wide gradients show stripes.
        using var dithered = new SKPaint { IsDither = true };
        using var picture = new SKBitmap(size.WithColorType(SKColorType.Rgba8888));
        using var canvas = new SKCanvas(picture);
        canvas.DrawSurface(exact, 0, 0, dithered);
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
