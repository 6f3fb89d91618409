using HarfBuzzSharp;
using SkiaSharp;

namespace Vorrelund.Engine;

/// <summary>One font in one weight: the widths of its letters for a size of 1, and the space between pairs of them.</summary>
internal sealed class Face
{
    private const float UnitSize = 256;
    private const int ShaperScale = 4096, KerningTable = 0x47504F53;          // 'GPOS'
    private const int FirstWithoutKerning = 0x3000, MostGlyphsWithKerning = 20000;

    private readonly SKFont mUnit;
    private readonly Font? mShaper;
    private readonly Dictionary<int, float> mWidths = [];
    private readonly Dictionary<(int, int), float> mKerning = [];

    public Face(SKTypeface type, int weight, int id)
    {
        (Type, Id) = (type, id);
        IsEmboldened = weight >= 600 && type.FontStyle.Weight < 550;
        mUnit = new SKFont(type, UnitSize) { LinearMetrics = true, Subpixel = true, Hinting = SKFontHinting.None, Embolden = IsEmboldened };
        if (type.GetTableSize(KerningTable) > 0 && type.GlyphCount < MostGlyphsWithKerning) mShaper = MakeShaper(type);
    }

    public int Id { get; }
    public SKTypeface Type { get; }

    /// <summary>True for a bold weight that the font does not have: its letters are thickened.</summary>
    public bool IsEmboldened { get; }

    public bool Has(int code) => mUnit.ContainsGlyph(code);

    public float Width(int code)
    {
        if (mWidths.TryGetValue(code, out float width)) return width;
        return mWidths[code] = mUnit.GetGlyphWidths([mUnit.GetGlyph(code)], null)[0] / UnitSize;
    }

    /// <summary>What is added between two letters that follow one another.</summary>
    public float Kerning(int left, int right)
    {
        if (mShaper == null || left <= ' ' || right <= ' ' || left >= FirstWithoutKerning || right >= FirstWithoutKerning) return 0;
        if (mKerning.TryGetValue((left, right), out float width)) return width;
        return mKerning[(left, right)] = FirstAdvance(left, right) - FirstAdvance(left);
    }

    private float FirstAdvance(params ReadOnlySpan<int> codes)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf32(codes);
        buffer.GuessSegmentProperties();
        mShaper!.Shape(buffer, new Feature(new Tag('l', 'i', 'g', 'a'), 0), new Feature(new Tag('c', 'a', 'l', 't'), 0));
        return (float)buffer.GlyphPositions[0].XAdvance / ShaperScale;
    }

    private static unsafe Font? MakeShaper(SKTypeface type)
    {
        using var stream = type.OpenStream(out int index);
        if (stream == null) return null;
        var bytes = new byte[stream.Length];
        stream.Read(bytes, bytes.Length);
        fixed (byte* start = bytes)                      // made from a stream, the blob would keep a pointer to memory that the collector moves
        {
            using var blob = new Blob((nint)start, bytes.Length, MemoryMode.Duplicate);
            using var face = new HarfBuzzSharp.Face(blob, index);
            var font = new Font(face);
            font.SetScale(ShaperScale, ShaperScale);
            return font;
        }
    }
}
