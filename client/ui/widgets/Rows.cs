namespace Vorrelund;

/// <summary>
/// A list or a grid: a copy of one template for each entry, which the template places by its upper left corner (at="top left" or "wide top").
/// In a scroll view only the rows within a screen of the view exist, so a long list costs no more than a short one. A row may therefore
/// be made again at any time: `fill` gets a fresh copy, and all that must last (what is selected) belongs to the window.
/// </summary>
public class Rows<T>
{
    private const float Margin = 1080;

    private readonly Node mContent;
    private readonly ScrollView? mView;
    private readonly string mTemplate;
    private readonly Action<Node, T> mFill;
    private T[] mEntries = [];
    private Node?[] mRows = [];
    private float[] mLineHeights = [];

    public Rows(Node content, string template, Action<Node, T> fill)
    {
        (mContent, mTemplate, mFill) = (content, template, fill);
        mView = content.Parent?.Parent?.Find<ScrollView>();
        if (mView != null) content.Add(new ScrollWatcher { Moved = Arrange });
    }

    /// <summary>The place of the first row; y is negative below the top.</summary>
    public Vector2 Start { get; init; }

    /// <summary>The distance from one column to the next, and from one line down to the next: both positive.</summary>
    public Vector2 Step { get; init; }
    public int Columns { get; init; } = 1;

    /// <summary>Added to the content's height after the last line; negative to take back the last gap.</summary>
    public float Foot { get; init; }

    /// <summary>The space between rows whose `fill` gives each its own height, in a single column. Step.Y is then only a guess at a row.</summary>
    public float? Gap { get; init; }

    public IReadOnlyList<T> Entries => mEntries;

    /// <summary>The rows that exist now, to change them in place.</summary>
    public IEnumerable<(Node Row, T Entry)> Shown
        => mRows.Zip(mEntries).Where(pair => pair.First != null).Select(pair => (pair.First!, pair.Second));

    /// <summary>Replaces all rows.</summary>
    public void Show(IEnumerable<T> entries, bool toTop = false)
    {
        foreach (var row in mRows) row?.Destroy();
        mEntries = [.. entries];
        mRows = new Node?[mEntries.Length];
        mLineHeights = [.. Enumerable.Repeat(Step.Y, (mEntries.Length + Columns - 1) / Columns)];
        SizeContent();
        if (mView != null) mContent.Y = toTop ? 0 : Math.Clamp(mContent.Y, 0, Range);
        Arrange();
    }

    /// <summary>Brings an entry's line as near the top as the list allows.</summary>
    public void ScrollTo(int index)
    {
        if (mView == null) return;
        mView.Scroll = Range > 0 ? 1 - mLineHeights.Take(index / Columns).Sum() / Range : 1;
        Arrange();
    }

    /// <summary>Scrolls to the last row. Rows of their own height are measured when they are made, which may push the end further down.</summary>
    public void ScrollToEnd()
    {
        if (mView == null) return;
        float before;
        do
        {
            before = mContent.Height;
            mView.Scroll = 0;
            Arrange();
        }
        while (mContent.Height != before);
    }

    /// <summary>Scrolls down as far as it takes to see the foot of a row that exists.</summary>
    public void Reveal(Predicate<T> wanted)
    {
        foreach (var (row, entry) in Shown)
            if (wanted(entry)) mContent.Y = Math.Max(mContent.Y, row.Height - row.Y - mContent.Parent!.Height);
    }

    private float Range => Math.Max(0, mContent.Height - mContent.Parent!.Height);

    private void SizeContent() => mContent.Height = Math.Max(0, -Start.Y + mLineHeights.Sum() + Foot);

    private void Arrange()
    {
        float top = -Start.Y, view = mContent.Parent?.Height ?? 0;
        Node? before = null;
        for (int line = 0; line < mLineHeights.Length; line++)
        {
            bool near = mView == null || top + mLineHeights[line] > mContent.Y - Margin && top < mContent.Y + view + Margin;
            for (int index = line * Columns; index < Math.Min(mRows.Length, (line + 1) * Columns); index++)
            {
                if (!near)
                {
                    mRows[index]?.Destroy();
                    mRows[index] = null;
                    continue;
                }
                var position = new Vector2(Start.X + index % Columns * Step.X, -top);
                var row = mRows[index] ?? MakeRow(index, position, before);
                mRows[index] = row;
                if (row.Offset != position) row.Offset = position;
                before = row;
            }
            top += mLineHeights[line];
        }
    }

    private Node MakeRow(int index, Vector2 position, Node? before)
    {
        var row = Utility.GetTemplate(AssetBundleNames.GUI, mTemplate, mContent);
        row.Offset = position;
        if (mView != null) row.Index = before?.Index + 1 ?? 0;
        mFill(row, mEntries[index]);
        if (Gap is not { } gap) return row;

        // A row above the view that is taller than guessed must not push away what the player is reading.
        float growth = row.Height + gap - mLineHeights[index];
        if (mView != null && -position.Y + mLineHeights[index] <= mContent.Y) mContent.Y += growth;
        mLineHeights[index] += growth;
        SizeContent();
        return row;
    }

    private class ScrollWatcher : Component
    {
        private (float Place, float View) mLast;

        public Action? Moved { get; init; }

        protected override void LateUpdate(float dt)
        {
            var now = (Node.Y, Node.Parent!.Height);
            if (now != mLast) Moved?.Invoke();
            mLast = now;
        }
    }
}
