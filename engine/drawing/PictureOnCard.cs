using Raylib_cs;
using SkiaSharp;

namespace Vorrelund.Engine;

/// What cameras and meshes need of a picture. Widgets take theirs out of the painter's atlas.
public sealed unsafe partial class Picture
{
    private uint mSkin;
    private CardThing? mOnCard;         // only held: it goes when this goes

    /// What a camera drew: premultiplied, its lowest row first.
    internal RenderTarget? Filmed { get; private set; }

    /// For a camera to draw into.
    internal RenderTarget Film()
    {
        if (Filmed != null) return Filmed;
        Filmed = new RenderTarget((int)Size.X, (int)Size.Y);
        mOnCard = new CardThing((long)Size.X * (long)Size.Y * 4, Filmed.Dispose);
        return Filmed;
    }

    /// The texture on the graphics card for a mesh that wears this picture, made when first asked for.
    internal uint Skin => Filmed?.Texture ?? (mSkin != 0 || Drawing == null ? mSkin : mSkin = MakeSkin());

    private uint MakeSkin()
    {
        var form = new SKImageInfo((int)Size.X, (int)Size.Y, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var plain = new SKBitmap(form);
        if (Image != null) Image.ReadPixels(form, plain.GetPixels(), form.RowBytes, 0, 0, SKImageCachingHint.Disallow);
        else Draw(plain);

        uint texture = Rlgl.LoadTexture((void*)plain.GetPixels(), form.Width, form.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        int levels;
        Rlgl.GenTextureMipmaps(texture, form.Width, form.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        Gl.Filter(texture, Gl.LinearMipmap, Gl.Repeat);
        mOnCard = new CardThing(form.BytesSize64, () => Rlgl.UnloadTexture(texture));
        return texture;
    }

    private void Draw(SKBitmap plain)
    {
        using var bitmap = new SKBitmap(plain.Info.WithAlphaType(SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        Drawing!(canvas, 1);
        bitmap.PeekPixels().ReadPixels(plain.PeekPixels());
    }
}
