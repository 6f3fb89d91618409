using System.Globalization;
using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>
/// One line to type into. Its letters stand in the text "Text" below it; the child "Placeholder" shows while there are none,
/// "Chosen" while it has the keyboard.
/// </summary>
public sealed class TextField : Component
{
    private const float CaretWidth = 2, LetterHeight = 1.3f;
    private const double DoubleClick = 0.35;

    private static readonly Color sSelection = new(143, 208, 245, 90);

    private string mContent = "";
    private int mCaret, mAnchor;                // what lies between them is selected
    private double mBlinkStart, mPressed = double.MinValue;
    private bool mBlinks;

    public string Content
    {
        get => mContent;
        set
        {
            mContent = Shorten(OneLine(value), Limit);
            mCaret = mAnchor = mContent.Length;
            Show();
        }
    }

    /// <summary>The most UTF-16 units that it takes; 0 is no limit.</summary>
    public int Limit { get; set; }

    /// <summary>Whether it has the keyboard.</summary>
    public bool Focused
    {
        get => Input.Focus == this;
        set
        {
            var former = Input.Focus;
            if (value == (former == this)) return;
            Input.Focus = value ? this : null;
            mCaret = mAnchor = mContent.Length;
            ShowCaret();
            former?.ShowFocus();
            ShowFocus();
        }
    }

    /// <summary>Raised when Return was pressed; the field has given the keyboard back.</summary>
    public event Action<string>? Submitted;

    private static InputState Input => Game.Current.Single<InputState>();

    private Text Letters => Node.Search("Text")?.Find<Text>() ?? Node.Get<Text>("Text");

    protected override void OnAdded()
    {
        Letters.Loose = true;
        Letters.Align = (Align)((int)Letters.Align / 3 * 3);        // at the left, where the caret looks for it
        Show();
        Node.Pressed += Press;
        Node.Dragged += pointer => MoveTo(IndexAt(pointer.Position), selecting: true);
    }

    internal override void OnStarted() => ShowFocus();

    protected override void OnStopped()
    {
        Input.Leave(this);
        ShowFocus();
    }

    // ---------- typing

    /// <summary>What the player types or pastes takes the place of what is selected.</summary>
    internal void Write(string text)
    {
        var (from, to) = Selection;
        text = OneLine(text);
        if (Limit > 0) text = Shorten(text, Math.Max(0, Limit - mContent.Length + to - from), orNothing: true);
        mContent = mContent[..from] + text + mContent[to..];
        mCaret = mAnchor = from + text.Length;
        Show();
    }

    /// <summary>With Shift the caret's way is selected; with Control it goes by words, and letters are commands.</summary>
    internal void Edit(Key key, bool selecting, bool control)
    {
        var (from, to) = Selection;
        switch (key)
        {
            case Key.Left: MoveTo(from < to && !selecting ? from : Next(-1, control), selecting); break;
            case Key.Right: MoveTo(from < to && !selecting ? to : Next(1, control), selecting); break;
            case Key.Home or Key.Up: MoveTo(0, selecting); break;
            case Key.End or Key.Down: MoveTo(mContent.Length, selecting); break;
            case Key.Backspace: Erase(-1, control); break;
            case Key.Delete: Erase(1, control); break;
            case Key.A when control: Select(0, mContent.Length); break;
            case Key.C when control: Copy(from, to); break;
            case Key.X when control:
                Copy(from, to);
                Write("");
                break;
            case Key.V when control: Write(Input.Clipboard); break;
            case Key.Tab: FocusAnother(selecting ? -1 : 1); break;
            case Key.Escape: Focused = false; break;
            case Key.Return:
                Focused = false;
                Submitted.Raise(mContent);
                break;
        }
    }

    private void Copy(int from, int to)
    {
        if (from < to) Input.Clipboard = mContent[from..to];
    }

    private void Erase(int way, bool word)
    {
        if (mCaret == mAnchor) mAnchor = Next(way, word);
        Write("");
    }

    private static string OneLine(string text)
        => string.Concat(text.ReplaceLineEndings(" ").Replace('\t', ' ').Where(letter => !char.IsControl(letter)));

    /// <summary>Never cuts through a letter of several UTF-16 units.</summary>
    private static string Shorten(string text, int limit, bool orNothing = false)
    {
        if (limit <= 0 && !orNothing || text.Length <= limit) return text;
        return text[..StringInfo.ParseCombiningCharacters(text).Last(start => start <= limit)];
    }

    /// <summary>Gives the keyboard to the next field, in the smallest part of the window that holds another one.</summary>
    private void FocusAnother(int way)
    {
        for (var above = Node.Parent; above != null; above = above.Parent)
        {
            var fields = above.All<TextField>().Where(field => field.Running && field.Node.OpacityInScene > 0).ToArray();
            if (fields.Length < 2) continue;
            var next = fields[(Array.IndexOf(fields, this) + way + fields.Length) % fields.Length];
            next.Focused = true;
            next.Select(0, next.mContent.Length);
            return;
        }
    }

    // ---------- caret and selection

    private (int From, int To) Selection => (Math.Min(mCaret, mAnchor), Math.Max(mCaret, mAnchor));

    private void MoveTo(int index, bool selecting) => Select(selecting ? mAnchor : index, index);

    private void Select(int anchor, int caret)
    {
        (mAnchor, mCaret) = (anchor, caret);
        ShowCaret();
    }

    /// <summary>The index of the next letter or word after the caret, or before it.</summary>
    private int Next(int way, bool word)
    {
        if (!word)
        {
            int[] starts = [.. StringInfo.ParseCombiningCharacters(mContent), mContent.Length];
            if (way < 0) return starts.LastOrDefault(start => start < mCaret);
            int next = Array.Find(starts, start => start > mCaret);
            return next > 0 ? next : mCaret;
        }
        int at = mCaret;
        if (way < 0)
        {
            while (at > 0 && !InWord(at - 1)) at--;
            while (at > 0 && InWord(at - 1)) at--;
        }
        else
        {
            while (at < mContent.Length && InWord(at)) at++;
            while (at < mContent.Length && !InWord(at)) at++;
        }
        return at;
    }

    private bool InWord(int index) => char.IsLetterOrDigit(mContent[index]) || char.IsSurrogate(mContent[index]);

    /// <summary>Puts the caret there; a second press at the same letter selects the word.</summary>
    private void Press(Pointer pointer)
    {
        Focused = true;
        int index = IndexAt(pointer.Position);
        bool again = Game.Time - mPressed < DoubleClick && index == mCaret;
        mPressed = again ? double.MinValue : Game.Time;
        if (!again)
        {
            MoveTo(index, Input.Down.Contains(Key.Shift));
            return;
        }
        int from = index, to = index;
        while (from > 0 && InWord(from - 1)) from--;
        while (to < mContent.Length && InWord(to)) to++;
        Select(from, to);
    }

    // ---------- letters and their places

    private int IndexAt(Vector2 point)
    {
        float x = Letters.Node.FromCanvas(point).X;
        int index = 0, letter = 0;
        var letters = Letters.Fitted().Letters;
        foreach (var rune in mContent.EnumerateRunes())
        {
            if (letter < letters.Count && x < letters[letter].X + letters[letter].Width / 2) break;
            letter++;
            index += rune.Utf16SequenceLength;
        }
        return index;
    }

    /// <summary>How far a letter is from the left end of the text.</summary>
    private float XOf(int index)
    {
        var letters = Letters.Fitted().Letters;
        int before = 0;
        foreach (var _ in mContent.AsSpan(0, index).EnumerateRunes()) before++;
        return before == 0 || letters.Count < before ? 0 : letters[before - 1].X + letters[before - 1].Width;
    }

    private void Show()
    {
        if (Node == null) return;
        Letters.Content = Text.Escape(mContent);
        if (Node.Find("Placeholder") is { } placeholder) placeholder.Active = mContent == "";
        ShowCaret();
    }

    private void ShowFocus()
    {
        if (Node.Find("Chosen") is { } chosen) chosen.Active = Focused;
    }

    /// <summary>A long text moves under the caret, so that this stays in sight.</summary>
    private void ShowCaret()
    {
        if (Node == null) return;
        mBlinkStart = Game.Time;
        var text = Letters.Node;
        float room = text.Width - CaretWidth, caret = XOf(mCaret), shift = Math.Clamp(text.X, -caret, MathF.Max(-caret, room - caret));
        text.X = MathF.Min(0, MathF.Max(shift, room - XOf(mContent.Length)));
        ShowAnew();
    }

    protected override void Update(float dt)
    {
        bool blinks = Focused && (Game.Time - mBlinkStart) % 1 > 0.5;
        if (blinks == mBlinks) return;
        mBlinks = blinks;
        ShowAnew();
    }

    /// <summary>Paints the selection, behind the letters.</summary>
    internal override void Paint(Brush brush)
    {
        var (from, to) = Selection;
        if (Focused && from < to) Mark(brush, XOf(from), XOf(to), sSelection);
    }

    internal override bool PaintsOver => true;

    internal override void PaintOver(Brush brush)
    {
        if (Focused && !mBlinks) Mark(brush, XOf(mCaret), XOf(mCaret) + CaretWidth, Letters.Color);
    }

    /// <summary>Paints a bar as high as the letters, and only where these are seen.</summary>
    private void Mark(Brush brush, float from, float to, Color color)
    {
        var text = Letters.Node;
        var frame = text.Parent!.Bounds;
        Vector2 left = Node.FromCanvas(Flat(frame.Min)), right = Node.FromCanvas(Flat(frame.Max)), start = Node.FromCanvas(Flat(text.Bounds.Min));
        float middle = start.Y + text.Height / 2, half = Letters.Font * LetterHeight / 2;
        var clip = brush.Clip;
        brush.ClipTo(left.X, left.Y, right.X, right.Y);
        brush.Plain(start.X + from, middle - half, start.X + to, middle + half, color);
        brush.Clip = clip;

        static Vector2 Flat(Vector3 corner) => new(corner.X, corner.Y);
    }

    internal override Component Copy()
    {
        var copy = Same<TextField>();
        copy.Submitted = null;
        return copy;
    }
}
