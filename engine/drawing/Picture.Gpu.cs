using System.Numerics;
using Raylib_cs;
using SkiaSharp;

namespace Vorrelund.Engine;

/// What cameras and meshes need of a picture. Widgets take theirs out of the painter's atlas.
public sealed unsafe partial class Picture
{
    private uint mTexture;
    private Task<SKBitmap>? mPrepared;
    private GpuResource? mOnCard;         // only held: it goes when this goes

    /// What a camera drew: premultiplied, its lowest row first.
    internal RenderTarget? Filmed { get; private set; }

    /// For a camera to draw into.
    internal RenderTarget AsTarget()
    {
        if (Filmed != null) return Filmed;
        Filmed = new RenderTarget((int)Size.X, (int)Size.Y, depth: true);
        mOnCard = new GpuResource((long)Size.X * (long)Size.Y * 8, Filmed.Dispose);
        return Filmed;
    }

    /// The texture on the graphics card for a mesh that wears this picture, made when first asked for.
    internal uint Texture => Filmed?.Texture ?? (mTexture != 0 || Drawing == null ? mTexture : mTexture = MakeTexture());

    /// In the background, ahead of the first frame that shows it: the ground of a map takes longer than a frame may.
    internal void PrepareSkin()
    {
        if (Gl.IsLoaded && Image != null) mPrepared ??= Task.Run(DrawSkin);
    }

    private uint MakeTexture()
    {
        using var all = mPrepared?.Result ?? DrawSkin();
        mPrepared = null;
        var (width, height) = ((int)Size.X, (int)Size.Y);
        uint texture = Rlgl.LoadTexture((void*)all.GetPixels(), width, height, PixelFormat.UncompressedR8G8B8A8, CountLevels(width, height));
        Gl.Filter(texture, Gl.LinearMipmap, Gl.Repeat);
        mOnCard = new GpuResource(all.Info.BytesSize64 * 2 / 3, () => Rlgl.UnloadTexture(texture));
        return texture;
    }

    private static int CountLevels(int width, int height) => BitOperations.Log2((uint)Math.Max(width, height)) + 1;

    /// Its pixels and, below them, smaller and smaller copies for what lies far away.
    private SKBitmap DrawSkin()
    {
        var form = new SKImageInfo((int)Size.X, (int)Size.Y, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var all = new SKBitmap(form.WithSize(form.Width, form.Height * 2));
        if (Image != null) Image.ReadPixels(form, all.GetPixels(), form.RowBytes, 0, 0, SKImageCachingHint.Disallow);
        else Draw(form, all.GetPixels());

        var level = (uint*)all.GetPixels();
        var (width, height) = (form.Width, form.Height);
        while (width > 1 || height > 1) level = Halve(level, ref width, ref height);
        return all;
    }

    /// Writes the halved picture behind the other one, and gives its place.
    private static uint* Halve(uint* from, ref int width, ref int height)
    {
        const uint Odd = 0x00FF00FF, Half = 0x00020002;
        var (right, below) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        uint* halved = from + width * height, to = halved;
        for (int y = 0; y < Math.Max(1, height / 2); y++)
        {
            var four = from + y * 2 * width;
            for (int x = 0; x < Math.Max(1, width / 2); x++, four += 2)
            {
                // Two of the four colours at a time.
                var (a, b, c, d) = (four[0], four[right], four[below], four[below + right]);
                uint odd = (a & Odd) + (b & Odd) + (c & Odd) + (d & Odd) + Half;
                uint even = (a >> 8 & Odd) + (b >> 8 & Odd) + (c >> 8 & Odd) + (d >> 8 & Odd) + Half;
                *to++ = odd >> 2 & Odd | (even >> 2 & Odd) << 8;
            }
        }
        (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        return halved;
    }

    private void Draw(SKImageInfo form, nint pixels)
    {
        using var bitmap = new SKBitmap(form.WithAlphaType(SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        Drawing!(canvas, 1);
        bitmap.PeekPixels().ReadPixels(form, pixels, form.RowBytes);
    }
}
