using SkiaSharp;

namespace Vorrelund.Engine;

/// <summary>Finds a face for every character: Latin letters in the font of the resources, Chinese ones in a font of the system.</summary>
internal sealed class Fonts
{
    private const int Sample = '国';

    /// <summary>From here on characters are as wide as high: they stand on whole pixels and are neither kerned nor spaced.</summary>
    public const int FirstChinese = 0x2E80;

    // In case that the resources are missing.
    private static readonly string[] sLatin = ["Inter", "Segoe UI", "SF Pro Text", "Helvetica Neue", "Noto Sans", "Roboto", "DejaVu Sans"];

    // The same character is drawn differently in the two scripts, so the order matters.
    private static readonly string[] sSimplified = ["Noto Sans CJK SC", "Microsoft YaHei UI", "PingFang SC", "Heiti SC", "WenQuanYi Micro Hei"];
    private static readonly string[] sTraditional = ["Noto Sans CJK TC", "Microsoft JhengHei UI", "PingFang TC", "Heiti TC", "WenQuanYi Micro Hei"];

    private readonly Dictionary<(int Code, int Weight), Face> mByCharacter = [];
    private readonly Dictionary<int, Face> mLatin = [];
    private readonly Dictionary<int, Face?> mChinese = [];
    private bool mTraditional;
    private int mCount;

    /// <summary>Chinese in traditional characters.</summary>
    public bool Traditional
    {
        get => mTraditional;
        set
        {
            if (mTraditional == value) return;
            mTraditional = value;
            mByCharacter.Clear();
            mChinese.Clear();
            Layout.Changed();
        }
    }

    public Face For(int code, int weight)
    {
        if (mByCharacter.TryGetValue((code, weight), out var known)) return known;
        return mByCharacter[(code, weight)] = Find(code, weight);
    }

    private Face Find(int code, int weight)
    {
        if (!mLatin.TryGetValue(weight, out var latin)) mLatin[weight] = latin = FindLatin(weight);
        if (latin.Has(code)) return latin;
        if (!mChinese.TryGetValue(weight, out var chinese)) mChinese[weight] = chinese = FindChinese(weight);
        if (chinese != null && chinese.Has(code)) return chinese;
        if (SKFontManager.Default.MatchCharacter(null, Style(weight), null, code) is { } other) return Use(other, weight);
        if (code >= FirstChinese && chinese == null)
            Log.Once("No font for Chinese is installed, so boxes stand in its place. On Debian and Ubuntu: apt-get install fonts-wqy-microhei");
        return latin;
    }

    private Face FindLatin(int weight)
    {
        var own = Bundle.Resources.All<SKTypeface>().MinBy(type => Math.Abs(type.FontStyle.Weight - weight));
        if (own != null) return Use(own, weight);
        if (Match(sLatin, weight, 'e') is { } found) return found;
        Log.Once("No font is installed, so no text can be shown. On Debian and Ubuntu: apt-get install fonts-inter");
        return Use(SKTypeface.Default, weight);
    }

    private Face? FindChinese(int weight)
    {
        if (Match(mTraditional ? sTraditional : sSimplified, weight, Sample) is { } found) return found;
        var other = SKFontManager.Default.MatchCharacter(null, Style(weight), [mTraditional ? "zh-Hant" : "zh-Hans"], Sample);
        return other == null ? null : Use(other, weight);
    }

    private Face? Match(string[] families, int weight, int sample)
        => families.Select(family => SKFontManager.Default.MatchFamily(family, Style(weight))).OfType<SKTypeface>()
            .Select(type => Use(type, weight)).FirstOrDefault(face => face.Has(sample));

    /// <summary>Asked for more than semibold, Linux thickens a font that has no bold by itself, also at sizes where that blots.</summary>
    private static SKFontStyle Style(int weight)
        => new(Math.Min(weight, (int)SKFontStyleWeight.SemiBold), (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);

    private Face Use(SKTypeface type, int weight) => new(type, weight, mCount++);
}
