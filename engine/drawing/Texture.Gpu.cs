using Raylib_cs;
using SkiaSharp;

namespace Vorrelund.Engine;

// What cameras and meshes need of a texture. Widgets take theirs out of the painter's atlas.
public sealed unsafe partial class Texture
{
    private uint mGpuId;
    private Task<SKBitmap[]>? mPrepared;
    private GpuResource? mOnGpu;         // held only so that both are collected together

    /// <summary>What a camera drew: premultiplied, its lowest row first.</summary>
    internal RenderTarget? Target { get; private set; }

    /// <summary>The render target for cameras, made when first asked for.</summary>
    internal RenderTarget AsTarget()
    {
        if (Target != null) return Target;
        Target = new RenderTarget((int)Size.X, (int)Size.Y, depth: true);
        mOnGpu = new GpuResource((long)Size.X * (long)Size.Y * 8, Target.Dispose);
        return Target;
    }

    /// <summary>Its id on the GPU, for meshes; it is uploaded when first asked for.</summary>
    internal uint GpuId
    {
        get
        {
            if (Target != null) return Target.Texture;
            if (mGpuId == 0 && Drawing != null) mGpuId = Upload();
            return mGpuId;
        }
    }

    /// <summary>
    /// Draws its pixels in the background, ahead of the first frame that shows it: the ground of a map takes longer than a frame may.
    /// </summary>
    internal void PrepareForMesh()
    {
        if (Gl.IsLoaded && Image != null) mPrepared ??= Task.Run(DrawMipmaps);
    }

    private uint Upload()
    {
        var strips = mPrepared?.Result ?? DrawMipmaps();
        mPrepared = null;
        var (width, height, row, levels) = ((int)Size.X, (int)Size.Y, 0, 0);
        var (format, bytes) = strips[0].ColorType == SKColorType.Rgb565
            ? (PixelFormat.UncompressedR5G6B5, 2L) : (PixelFormat.UncompressedR8G8B8A8, 4L);
        uint texture = Rlgl.LoadTexture(null, width, height, format, 1);
        foreach (var strip in strips)
        {
            Rlgl.UpdateTexture(texture, 0, row, width, strip.Height, format, (void*)strip.GetPixels());
            row += strip.Height;
            strip.Dispose();
        }
        Rlgl.GenTextureMipmaps(texture, width, height, format, &levels);
        Gl.Filter(texture, Gl.LinearMipmap, Gl.Repeat);
        mOnGpu = new GpuResource(width * height * bytes * 4 / 3, () => Rlgl.UnloadTexture(texture));
        return texture;
    }

    /// <summary>
    /// Its pixels in strips from top to bottom. Each is freed as soon as the GPU has it, or a map's ground would be in memory twice.
    /// </summary>
    private SKBitmap[] DrawMipmaps()
    {
        const int Rows = 256, Large = 2048 * 2048;
        using var whole = Image?.ToRasterImage(ensurePixelData: true) ?? DrawWhole();
        // Without a GPU such a ground lies in the game's own memory: 16 bits for each point are enough.
        bool packed = Gl.IsSoftware && whole.AlphaType == SKAlphaType.Opaque && whole.Width * whole.Height >= Large;
        var strips = new SKBitmap[(whole.Height + Rows - 1) / Rows];
        for (int i = 0; i < strips.Length; i++)
        {
            int top = i * Rows, rows = Math.Min(Rows, whole.Height - top);
            strips[i] = packed ? new SKBitmap(whole.Width, rows, SKColorType.Rgb565, SKAlphaType.Opaque)
                : new SKBitmap(whole.Width, rows, SKColorType.Rgba8888, SKAlphaType.Unpremul);
            if (packed) Dither(whole, top, strips[i]);
            else whole.ReadPixels(strips[i].Info, strips[i].GetPixels(), strips[i].RowBytes, 0, top);
        }
        return strips;
    }

    private static void Dither(SKImage whole, int top, SKBitmap strip)
    {
        using var canvas = new SKCanvas(strip);
        using var paint = new SKPaint { IsDither = true };
        canvas.DrawImage(whole, 0, -top, SKSamplingOptions.Default, paint);
    }

    private SKImage DrawWhole()
    {
        using var bitmap = new SKBitmap((int)Size.X, (int)Size.Y);
        using var canvas = new SKCanvas(bitmap);
        Drawing!(canvas, 1);
        return SKImage.FromBitmap(bitmap);
    }
}
