using SkiaSharp;

namespace Vorrelund.Engine;

/// A place in the atlas, in pixels. X and Y lead from the pen to its upper left corner.
internal readonly record struct AtlasPlace(int X, int Y, int Width, int Height, int U, int V);

/// One texture for all pictures and letters of the windows, each drawn at its real size on the screen when it is first needed.
/// It grows while it may; then it begins anew, and so must the one who paints with it.
internal sealed unsafe class Atlas : IDisposable
{
    private const int FirstSize = 2048, LargestSize = 4096, LargestLetter = 512, MostSizes = 12;

    /// This corner is white: plain rectangles are painted with it.
    public const int White = 2;
    private const int WhiteSize = 4;

    private readonly SKBitmap mMask = new(new SKImageInfo(LargestLetter, LargestLetter, SKColorType.Alpha8, SKAlphaType.Premul));
    private readonly SKCanvas mMaskCanvas;
    private readonly Dictionary<(int Face, int Code, int Size, int Look), AtlasPlace> mLetters = [];
    private readonly Dictionary<Picture, List<AtlasPlace>> mPictures = [];
    private readonly Dictionary<(int Face, int Size), SKFont> mFonts = [];
    private readonly List<(int Y, int Height, int X)> mShelves = [];

    // The mask's weight follows the paint's brightness: a light grey keeps the font's own, a middle grey that of an edge.
    private readonly SKPaint mInk = new() { IsAntialias = true, Color = new SKColor(192, 192, 192) };
    private readonly SKPaint mEdge = new()
        { IsAntialias = true, Color = new SKColor(128, 128, 128), Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };

    private SKBitmap mPage;
    private SKCanvas mCanvas;
    private int mNextShelf;

    public Atlas()
    {
        mMaskCanvas = new SKCanvas(mMask);
        (mPage, mCanvas) = NewPage(FirstSize, FirstSize);
        Clear();
    }

    public int Width => mPage.Width;
    public int Height => mPage.Height;
    public nint Pixels => mPage.GetPixels();

    /// Another one when all places were given up.
    public int Generation { get; private set; }

    /// The rows that have changed since this was emptied. Two small pictures may lie thousands of rows apart.
    public HashSet<(int First, int Count)> Changed { get; } = [];

    private static (SKBitmap Page, SKCanvas Canvas) NewPage(int width, int height)
    {
        var page = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        return (page, new SKCanvas(page));
    }

    private void Clear()
    {
        Generation++;
        mLetters.Clear();
        mPictures.Clear();
        mShelves.Clear();
        mCanvas.Clear(SKColors.Transparent);
        using var white = new SKPaint { Color = SKColors.White };
        mCanvas.DrawRect(0, 0, WhiteSize, WhiteSize, white);
        mNextShelf = WhiteSize + 2;
        ChangeAll();
    }

    /// Empty, and as small as at first.
    public void Reset()
    {
        if (Height != FirstSize) Replace(NewPage(FirstSize, FirstSize));
        Clear();
    }

    private void Replace((SKBitmap Page, SKCanvas Canvas) other)
    {
        mCanvas.Dispose();
        mPage.Dispose();
        (mPage, mCanvas) = other;
    }

    private void ChangeAll()
    {
        Changed.Clear();
        Changed.Add((0, mNextShelf));
    }

    /// First in height, then in width. What has a place keeps it.
    private void Grow()
    {
        var larger = NewPage(Height == LargestSize ? LargestSize : Width, LargestSize);
        for (int row = 0; row < mNextShelf; row++)
        {
            var line = new ReadOnlySpan<uint>((uint*)Pixels + row * Width, Width);
            line.CopyTo(new Span<uint>((uint*)larger.Page.GetPixels() + row * larger.Page.Width, Width));
        }
        Replace(larger);
        ChangeAll();
    }

    // ---------- letters and pictures

    /// Sizes in quarters of a pixel; phase: how many quarters it stands right of a whole one.
    public AtlasPlace Find(Face face, int code, int size, int phase, int outline)
    {
        var key = (face.Id, code, size, phase | outline << 2);
        if (mLetters.TryGetValue(key, out var place)) return place;
        if (!mFonts.TryGetValue((face.Id, size), out var font))
            mFonts[(face.Id, size)] = font = new SKFont(face.Type, size / 4f)
                { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.Slight, Embolden = face.IsEmboldened };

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
        CopyMask(width, height, u, v);
        return mLetters[key] = new AtlasPlace(left, top, width, height, u, v);
    }

    private void CopyMask(int width, int height, int u, int v)
    {
        var mask = (byte*)mMask.GetPixels();
        var page = (uint*)Pixels;
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
                page[(v + row) * Width + u + column] = mask[row * mMask.RowBytes + column] * 0x01010101u;
    }

    /// A picture with a size in pixels; scale tells how many of them one of its lines of width 1 has.
    public AtlasPlace Find(Picture picture, int width, int height, float scale)
    {
        if (!mPictures.TryGetValue(picture, out var places)) mPictures[picture] = places = [];
        foreach (var known in places)
            if (known.Width == width && known.Height == height) return known;
        // One that changes its size all the time does not fill the atlas: a similar size will do.
        var similar = places.Count < MostSizes ? default : places.Find(known => IsSimilar(known.Width, width) && IsSimilar(known.Height, height));
        if (similar.Width > 0) return similar;

        int generation = Generation;
        var (u, v) = Reserve(width, height);
        if (generation != Generation) mPictures[picture] = places = [];
        mCanvas.Save();
        mCanvas.ClipRect(new SKRect(u, v, u + width, v + height));
        mCanvas.Translate(u, v);
        mCanvas.Scale(width / picture.Size.X, height / picture.Size.Y);
        picture.Drawing!(mCanvas, scale);
        mCanvas.Restore();
        var place = new AtlasPlace(0, 0, width, height, u, v);
        places.Add(place);
        return place;
    }

    private static bool IsSimilar(int a, int b) => Math.Abs(a - b) <= Math.Max(1, b / 8);

    /// On a shelf of about the same height. Around everything a pixel stays free, so that neighbours do not shine through.
    private (int U, int V) Reserve(int width, int height)
    {
        (width, height) = (width + 2, height + 2);
        int best;
        while ((best = FindShelf(width, height)) < 0 && Width < LargestSize && (mNextShelf + height > Height || width > Width)) Grow();
        if (best < 0)
        {
            if (mNextShelf + height > Height) Clear();
            best = mShelves.Count;
            mShelves.Add((mNextShelf, height, 0));
            mNextShelf += height;
        }
        var shelf = mShelves[best];
        mShelves[best] = shelf with { X = shelf.X + width };
        Changed.Add((shelf.Y, shelf.Height));
        return (shelf.X + 1, shelf.Y + 1);
    }

    /// -1 if none has room.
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

    public void Dispose()
    {
        mPage.Dispose();
        mMask.Dispose();
        mInk.Dispose();
        mEdge.Dispose();
        foreach (var font in mFonts.Values) font.Dispose();
    }
}
