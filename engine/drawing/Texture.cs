using System.Numerics;
using SkiaSharp;

namespace Vorrelund.Engine;

/// <summary>An image for a widget, for a mesh, or for a camera to draw into.</summary>
public sealed partial class Texture(int width, int height)
{
    public Vector2 Size { get; } = new(width, height);

    /// <summary>
    /// How it is drawn into a canvas of its Size, and how many pixels a unit then has: sharp at each size. Null for a camera's target.
    /// </summary>
    internal Action<SKCanvas, float>? Drawing { get; init; }

    /// <summary>The file's own pixels, if it comes from one.</summary>
    internal SKImage? Image { get; private init; }

    /// <summary>The edge that keeps its width when the texture is stretched; 0: all of it is stretched.</summary>
    internal float Border { get; init; }

    /// <summary>True if the middle is empty: it is not painted, which saves a window's whole area.</summary>
    internal bool Hollow { get; init; }

    /// <summary>A gradient: its columns (or rows) are alike, so a few pixels suffice that way.</summary>
    internal bool SameColumns { get; init; }
    internal bool SameRows { get; init; }

    internal static Texture Read(byte[] file)
    {
        var image = SKImage.FromEncodedData(file) ?? throw new InvalidDataException("it is no picture");
        return new Texture(image.Width, image.Height) { Image = image, Drawing = (canvas, _) => canvas.DrawImage(image, 0, 0, Sampling(canvas)) };

        // Mixing in a smaller copy takes several times as long, and is needed only for what shrinks to less than half.
        static SKSamplingOptions Sampling(SKCanvas canvas)
        {
            bool shrinks = MathF.Min(canvas.TotalMatrix.ScaleX, canvas.TotalMatrix.ScaleY) < 0.5f;
            return new(SKFilterMode.Linear, shrinks ? SKMipmapMode.Linear : SKMipmapMode.None);
        }
    }
}
