using SkiaSharp;

namespace Vorrelund.Engine;

/// <summary>A region of the atlas, in pixels. X and Y lead from the pen to its upper left corner.</summary>
internal readonly record struct AtlasRegion(int X, int Y, int Width, int Height, int U, int V);

/// <summary>Pixels that wait for the GPU, and the position of their upper left corner in the atlas.</summary>
internal readonly record struct AtlasPiece(int U, int V, SKBitmap Pixels);

/// <summary>
/// One texture for all sprites and letters of the windows, each drawn at its real size on the screen when it is first needed.
/// It grows up to a limit; then it begins anew, and all that was painted with it must be painted again.
/// Only the GPU has the whole texture: what is drawn here is handed over in pieces.
/// </summary>
internal sealed unsafe class Atlas : IDisposable
{
    private const int FirstWidth = 2048, LargestWidth = 4096, LargestLetter = 512, MostSizes = 12;

    /// <summary>The smallest size in pixels that is thickened: in smaller Chinese characters the strokes would run into a blot.</summary>
    private const float SmallestEmboldened = 18;

    /// <summary>Growing stops a frame, so there is room for all of a battle from the start.</summary>
    public const int Height = 4096;

    /// <summary>This corner is white: plain rectangles are painted with it.</summary>
    public const int White = 2;
    private const int WhiteSize = 4;

    private readonly SKBitmap mMask = new(new SKImageInfo(LargestLetter, LargestLetter, SKColorType.Alpha8, SKAlphaType.Premul));
    private readonly SKCanvas mMaskCanvas;
    private readonly Dictionary<(int Face, int Code, int Size, int Look), AtlasRegion> mLetters = [];
    private readonly Dictionary<Texture, List<AtlasRegion>> mTextures = [];
    private readonly Dictionary<(int Face, int Size), SKFont> mFonts = [];
    private readonly List<(int Y, int Height, int X)> mShelves = [];
    private readonly List<AtlasPiece> mPieces = [];

    // The mask's weight follows the paint's brightness: a light grey keeps the font's own, a middle grey that of an edge.
    private readonly SKPaint mInk = new() { IsAntialias = true, Color = new SKColor(192, 192, 192) };
    private readonly SKPaint mEdge = new()
        { IsAntialias = true, Color = new SKColor(128, 128, 128), Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };

    private int mNextShelf;

    public Atlas()
    {
        mMaskCanvas = new SKCanvas(mMask);
        Reset();
    }

    public int Width { get; private set; }

    /// <summary>Another one when all regions were given up.</summary>
    public int Generation { get; private set; }

    /// <summary>What was drawn since the last call of DropPieces.</summary>
    public IReadOnlyList<AtlasPiece> Pieces => mPieces;

    public void DropPieces()
    {
        foreach (var piece in mPieces) piece.Pixels.Dispose();
        mPieces.Clear();
    }

    /// <summary>Makes it empty, and as small as at first.</summary>
    public void Reset()
    {
        Width = FirstWidth;
        Clear();
    }

    private void Clear()
    {
        Generation++;
        mLetters.Clear();
        mTextures.Clear();
        mShelves.Clear();
        DropPieces();
        AddPiece(0, 0, WhiteSize, WhiteSize).Erase(SKColors.White);
        mNextShelf = WhiteSize + 2;
    }

    private SKBitmap AddPiece(int u, int v, int width, int height)
    {
        var pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        mPieces.Add(new AtlasPiece(u, v, pixels));
        return pixels;
    }

    // ---------- letters and sprites

    /// <summary>Sizes in quarters of a pixel; phase: how many quarters it stands right of a whole one.</summary>
    public AtlasRegion Find(Face face, int code, int size, int phase, int outline)
    {
        var key = (face.Id, code, size, phase | outline << 2);
        if (mLetters.TryGetValue(key, out var region)) return region;
        if (!mFonts.TryGetValue((face.Id, size), out var font))
            mFonts[(face.Id, size)] = font = new SKFont(face.Type, size / 4f)
            {
                Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.Slight,
                Embolden = face.IsEmboldened && size / 4f >= SmallestEmboldened,
            };

        var text = char.ConvertFromUtf32(code);
        font.MeasureText(text, out var box);
        float grown = outline / 4f + 1;
        int left = (int)MathF.Floor(box.Left - grown), top = (int)MathF.Floor(box.Top - grown);
        int width = (int)MathF.Ceiling(box.Right + grown + 1) - left, height = (int)MathF.Ceiling(box.Bottom + grown) - top;
        if (box.IsEmpty || width > LargestLetter || height > LargestLetter) return mLetters[key] = default;

        mMaskCanvas.Clear(SKColors.Transparent);
        float x = phase / 4f - left;
        if (outline > 0)
        {
            mEdge.StrokeWidth = outline / 2f;
            mMaskCanvas.DrawText(text, x, -top, SKTextAlign.Left, font, mEdge);
        }
        mMaskCanvas.DrawText(text, x, -top, SKTextAlign.Left, font, mInk);
        var (u, v) = Reserve(width, height);
        CopyMask(AddPiece(u, v, width, height));
        return mLetters[key] = new AtlasRegion(left, top, width, height, u, v);
    }

    private void CopyMask(SKBitmap piece)
    {
        var (width, height, rowBytes) = (piece.Width, piece.Height, mMask.RowBytes);
        var mask = (byte*)mMask.GetPixels();
        var pixels = (uint*)piece.GetPixels();
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++) *pixels++ = mask[row * rowBytes + column] * 0x01010101u;
    }

    /// <summary>A sprite with a size in pixels; scale tells how many of them one of its lines of width 1 has.</summary>
    public AtlasRegion Find(Texture texture, int width, int height, float scale)
    {
        if (!mTextures.TryGetValue(texture, out var regions)) mTextures[texture] = regions = [];
        foreach (var known in regions)
            if (known.Width == width && known.Height == height) return known;
        // One that changes its size all the time does not fill the atlas: a similar size will do.
        foreach (var known in regions)
            if (regions.Count >= MostSizes && IsSimilar(known.Width, width) && IsSimilar(known.Height, height)) return known;

        int generation = Generation;
        var (u, v) = Reserve(width, height);
        if (generation != Generation) mTextures[texture] = regions = [];
        using var canvas = new SKCanvas(AddPiece(u, v, width, height));
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(width / texture.Size.X, height / texture.Size.Y);
        texture.Drawing!(canvas, scale);
        var region = new AtlasRegion(0, 0, width, height, u, v);
        regions.Add(region);
        return region;
    }

    private static bool IsSimilar(int a, int b) => Math.Abs(a - b) <= Math.Max(1, b / 8);

    /// <summary>
    /// Finds room on a shelf of about the same height. Around everything a pixel stays free, so that neighbours do not shine through.
    /// </summary>
    private (int U, int V) Reserve(int width, int height)
    {
        (width, height) = (width + 2, height + 2);
        int best = FindShelf(width, height);
        while (best < 0 && (mNextShelf + height > Height || width > Width))
        {
            best = SplitShelf(width, height);
            if (best >= 0 || Width == LargestWidth) break;
            Width = LargestWidth;       // what has a region keeps it
            best = FindShelf(width, height);
        }
        if (best < 0)
        {
            if (mNextShelf + height > Height) Clear();
            best = mShelves.Count;
            mShelves.Add((mNextShelf, height, 0));
            mNextShelf += height;
        }
        var shelf = mShelves[best];
        mShelves[best] = shelf with { X = shelf.X + width };
        return (shelf.X + 1, shelf.Y + 1);
    }

    /// <summary>The lowest shelf that fits; -1 if none has room.</summary>
    private int FindShelf(int width, int height)
    {
        int best = -1;
        for (int i = 0; i < mShelves.Count; i++)
        {
            var (_, high, x) = mShelves[i];
            if (high < height || high > height * 5 / 4 + 3 || x + width > Width) continue;
            if (best < 0 || high < mShelves[best].Height) best = i;
        }
        return best;
    }

    /// <summary>Beside a large sprite much room is left: a lower shelf is cut off it. -1 if there is none.</summary>
    private int SplitShelf(int width, int height)
    {
        int found = mShelves.FindIndex(shelf => shelf.Height > height && shelf.X + width <= Width);
        if (found < 0) return -1;
        var (y, high, x) = mShelves[found];
        mShelves[found] = (y, height, x);
        mShelves.Add((y + height, high - height, x));
        return found;
    }

    public void Dispose()
    {
        DropPieces();
        mMask.Dispose();
        mInk.Dispose();
        mEdge.Dispose();
        foreach (var font in mFonts.Values) font.Dispose();
    }
}
