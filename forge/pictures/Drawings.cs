using SkiaSharp;
using Svg.Skia;

namespace Vorrelund.Forge;

/// Turns .svg drawings into pictures, one pixel for each of their units.
internal static class Drawings
{
    public static IEnumerable<Product> Draw(ContentFolder content)
    {
        foreach (var file in content.Take("*.svg"))
            yield return new Product(Path.ChangeExtension(file.Path, ".png"), file.Line(1), file.Text, () => Png(file));
    }

    private static byte[] Png(SourceFile file)
    {
        using var svg = SKSvg.CreateFromSvg(file.Xml.ToString());
        var box = svg.Picture?.CullRect ?? throw file.Line(1).Wrong("is no drawing");
        using var picture = new SKBitmap((int)MathF.Ceiling(box.Width), (int)MathF.Ceiling(box.Height), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawPicture(svg.Picture);
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
