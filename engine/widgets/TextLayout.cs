using System.Globalization;

namespace Vorrelund.Engine;

/// <summary>How letters look before any mark changes it. Share: of the size that was asked for, marks included.</summary>
internal readonly record struct TextStyle(float Font, int Weight, float Line, float Spacing, bool Capitals, bool EvenDigits, float Share = 1)
{
    public float Size => Font * Share;
}

/// <summary>A letter at its place: from the start of its line, in canvas units. Index leads into the text with its marks.</summary>
internal readonly record struct Letter(int Index, int Code, float X, float Width, float Font, Face Face, Color? Color);

/// <summary>Top and Baseline are counted from the top of the text.</summary>
internal readonly record struct TextLine(int First, int End, float Width, float Top, float Height, float Baseline);

/// <summary>
/// Puts letters into lines, in canvas units, so that lines break alike in all windows.
/// Marks in the text: &lt;color=#RRGGBBAA>, &lt;size=24>, &lt;b>, each with its end; &lt;&lt; is a plain &lt;.
/// </summary>
internal sealed class TextLayout
{
    private const string NeverFirst = "，。、；：！？）》」』”’…,.;:!?)]}%", NeverLast = "（《「『“‘([{";
    private const int Bold = 700;
    private const int HalfLetter = 0xFFFD;          // where somebody cut a text in the middle of an emoji
    private const float MiddleOfCapitals = 0.364f;

    private readonly Fonts mFonts = Game.Current.Single<Fonts>();
    private readonly Stack<Color?> mColors = [];
    private readonly Stack<float> mSizes = [];
    private (string Text, TextStyle Style, float Wrap, bool Shortened, bool Traditional) mKey;
    private TextStyle mStyle;
    private int mBolds;

    // The line that is being filled: its first letter, the letter before which it may break (or -1), the last character, its face,
    // and where the next letter stands.
    private int mFirst, mBreak, mPrevious;
    private Face? mFace;
    private float mPen;

    public List<Letter> Letters { get; } = [];
    public List<TextLine> Lines { get; } = [];
    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>Lines end at the width of wrap. Asked for the same again, it does nothing.</summary>
    public TextLayout Set(string text, TextStyle style, float wrap)
    {
        var key = (text, style, wrap, false, mFonts.Traditional);
        if (mKey == key) return this;
        mKey = key;
        mStyle = style;
        (Width, Height, mBolds) = (0, 0, 0);
        Letters.Clear();
        Lines.Clear();
        mColors.Clear();
        mSizes.Clear();
        Fill(text, wrap);
        return this;
    }

    /// <summary>Puts the text on one line, with an ellipsis in place of what does not fit.</summary>
    public TextLayout Shorten(string text, TextStyle style, float width)
    {
        var key = (text, style, width, true, mFonts.Traditional);
        if (mKey == key) return this;
        float room = width - mFonts.For('…', style.Weight).Width('…') * style.Size;
        int last = Set(text, style, float.MaxValue).Letters.FindIndex(letter => letter.X + letter.Width > room);
        Set(text[..(last < 0 ? text.Length : Letters[last].Index)].TrimEnd() + "…", style, float.MaxValue);
        mKey = key;
        return this;
    }

    private void Fill(string text, float wrap)
    {
        BeginLine();
        int i = 0;
        while (i < text.Length)
        {
            int index = i;
            if (text[i] == '<' && ReadMark(text, ref i)) continue;
            int code = ReadCodePoint(text, ref i);
            if (code == '\n')
            {
                EndLine(mFirst, Letters.Count);
                BeginLine();
            }
            else if (code >= ' ') AddLetter(index, code, wrap);
        }
        EndLine(mFirst, Letters.Count);
    }

    /// <summary>Reads one character, which may take two UTF-16 units, and &lt;&lt; as a plain &lt;.</summary>
    private static int ReadCodePoint(string text, ref int i)
    {
        char unit = text[i], next = i + 1 < text.Length ? text[i + 1] : '\0';
        bool pair = char.IsSurrogatePair(unit, next), escaped = unit == '<' && next == '<';
        i += pair || escaped ? 2 : 1;
        if (pair) return char.ConvertToUtf32(unit, next);
        return char.IsSurrogate(unit) ? HalfLetter : unit;
    }

    private void AddLetter(int index, int code, float wrap)
    {
        if (mStyle.Capitals && code < char.MaxValue) code = char.ToUpperInvariant((char)code);
        var face = mFonts.For(code, mBolds > 0 ? Bold : mStyle.Weight);
        float size = mSizes.Count > 0 ? mSizes.Peek() * mStyle.Share : mStyle.Size;
        bool even = mStyle.EvenDigits && code is >= '0' and <= '9';
        float own = face.Width(code) * size, width = even ? face.Width('0') * size : own;
        if (face == mFace && !even) mPen += face.Kerning(mPrevious, code) * size;

        if (Letters.Count > mFirst)
        {
            if (MayBreakBefore(code)) mBreak = Letters.Count;
            if (mPen + width > wrap + 0.01f && code != ' ') WrapLine();
        }
        Letters.Add(new Letter(index, code, mPen + (width - own) / 2, width, size, face, mColors.Count > 0 ? mColors.Peek() : null));
        mPen += width + (code < Fonts.FirstChinese ? mStyle.Spacing : 0);          // Chinese is never spaced out
        mFace = face;
        mPrevious = code;
    }

    private bool MayBreakBefore(int code)
    {
        if (NeverFirst.Contains((char)code) || NeverLast.Contains((char)mPrevious)) return false;
        return code >= Fonts.FirstChinese || mPrevious >= Fonts.FirstChinese || mPrevious is ' ' or '-';
    }

    private void BeginLine()
    {
        mFirst = Letters.Count;
        (mBreak, mPrevious, mPen, mFace) = (-1, 0, 0, null);
    }

    /// <summary>Ends the line where it may break, and moves the letters after that to the next one.</summary>
    private void WrapLine()
    {
        int end = mBreak > mFirst ? mBreak : Letters.Count;
        float back = end < Letters.Count ? Letters[end].X : mPen;
        EndLine(mFirst, end);
        for (int i = end; i < Letters.Count; i++) Letters[i] = Letters[i] with { X = Letters[i].X - back };
        (mFirst, mBreak, mPen) = (end, -1, mPen - back);
    }

    private void EndLine(int first, int end)
    {
        float width = 0, size = first == end ? mStyle.Size : 0;
        for (int i = first; i < end; i++)
        {
            if (Letters[i].Code != ' ') width = Letters[i].X + Letters[i].Width;
            size = MathF.Max(size, Letters[i].Font);
        }
        float height = size * mStyle.Line;
        Lines.Add(new TextLine(first, end, width, Height, height, Height + height / 2 + size * MiddleOfCapitals));
        Width = MathF.Max(Width, width);
        Height += height;
    }

    /// <summary>Applies the mark at i and moves behind it. False if it is no mark, but a plain sign that someone wrote.</summary>
    private bool ReadMark(string text, ref int i)
    {
        int end = text.IndexOf('>', i);
        if (end < 0) return false;
        var mark = text.AsSpan(i + 1, end - i - 1);
        if (mark.StartsWith("color=") && Color.Parse(mark[6..]) is { } color) mColors.Push(color);
        else if (mark.StartsWith("size=") && float.TryParse(mark[5..], CultureInfo.InvariantCulture, out float size) && size > 0) mSizes.Push(size);
        else if (mark is "b") mBolds++;
        else if (mark is "/color") mColors.TryPop(out _);
        else if (mark is "/size") mSizes.TryPop(out _);
        else if (mark is "/b") mBolds = Math.Max(0, mBolds - 1);
        else return false;
        i = end + 1;
        return true;
    }
}
