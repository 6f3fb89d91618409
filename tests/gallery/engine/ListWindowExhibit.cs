/*
 * Fills a window with a searchable list and a backpack of cells, and lets things be dragged
 * between them. OpenWindows copies the rows and cells from templates in the page and wires their
 * events. A drag goes through Carry, which shows the picture under the pointer, and ends in Drop,
 * which writes to the cells through Put. mCarried being active means that something is carried,
 * and mFrom tells where it came from. Dropped has to arrive before DragEnded, because Carry(null)
 * hides the picture that Drop reads.
 */
namespace Vorrelund.Gallery;

/// <summary>A long list, text fields, and things that are dragged: from the list into the backpack, and from cell to cell.</summary>
public class ListWindowExhibit : WindowExhibit
{
    private const int Things = 500, Columns = 5, Cells = 20;
    private const float Step = 124, SidewaysStart = 40;

    private static readonly string[] sPlaces =
        ["from the old mill", "from the harbour", "from the northern woods", "from the village", "from the quarry"];

    private readonly List<(Node Row, string Name)> mRows = [];
    private readonly Texture?[] mContents = new Texture?[Cells];
    private readonly List<Node> mCells = [];
    private Node mWindow = null!, mCarried = null!;
    /// <summary>
    /// The cell a carried thing left, or -1 when it comes from the list and no cell has to be
    /// changed in return.
    /// </summary>
    private int mFrom = -1;

    protected override void OpenWindows()
    {
        var page = new Bundle("Data/gallery").Get<Node>("ListWindow").Copy(Scene.Canvas);
        mWindow = page.Get("Window");
        mCarried = page.Get("Carried");

        var things = page.Get("Things").Children;
        // The templates are used in turn, except the last child of Things, which never becomes a
        // row.
        for (int i = 0; i < Things; i++) AddRow(things[i % (things.Length - 1)], i);
        for (int i = 0; i < Cells; i++) AddCell(page.Get("Things/Cell"), i);
        // Needs the cells from the loop above, as Put writes to mCells. Cell 12 shows the same
        // picture as cell 0, since 12 % 12 is 0.
        foreach (int i in new[] { 0, 1, 2, 3, 7, 12 }) Put(i, things[i % 12].Get<Image>("Icon").Sprite);

        var note = mWindow.Get<TextField>("Note");
        note.Submitted += text =>
        {
            if (text != "") mWindow.Get<Text>("Sent").Content = "Sent: " + Text.Escape(text);
            note.Content = "";
            note.Focused = true;
        };
        mWindow.Get<Button>("Send").Clicked += () => mWindow.Get<Text>("Sent").Content = "Sent: " + Text.Escape(note.Content);
    }

    private string mSearched = "";

    protected override void Update(float dt)
    {
        mWindow.Get<Button>("Send").Usable = mWindow.Get<TextField>("Note").Content != "";
        var search = mWindow.Get<TextField>("Search").Content;
        // The rows are gone through only when the text has changed, not in each frame.
        if (search == mSearched) return;
        mSearched = search;
        foreach (var (row, name) in mRows) row.Active = name.Contains(search, StringComparison.OrdinalIgnoreCase);
        mWindow.Get("Nothing").Active = !mRows.Exists(row => row.Row.Active);
        mWindow.Get<ScrollView>("List").Scroll = 1;
    }

    // ---------- the list

    private void AddRow(Node thing, int number)
    {
        var row = thing.Copy(mWindow.Get("List/Viewport/Content"));
        var name = $"{thing.Name} {number + 1}";
        row.Get<Text>("Name").Content = name;
        row.Get<Text>("Text").Content = sPlaces[number % sPlaces.Length];
        row.Get<Button>().Clicked += () =>
        {
            foreach (var (other, _) in mRows) other.Get("Chosen").Active = other == row;
        };
        mRows.Add((row, name));

        // A drag scrolls the list, unless it goes sideways: then it carries the thing away.
        var start = Vector2.Zero;
        // Each row's handlers share their own start and carries, which last from one drag to the
        // next and so are reset in DragStarted.
        bool carries = false;
        var texture = row.Get<Image>("Icon").Sprite;
        row.DragStarted += pointer =>
        {
            (start, carries) = (pointer.Position, false);
            pointer.PassOn();
        };
        row.Dragged += pointer =>
        {
            // Pressed at X 300, the thing comes along beyond 340 or below 260. After that carries
            // stays true until the drag ends, so moving back does not scroll again.
            if (!carries && MathF.Abs(pointer.Position.X - start.X) > SidewaysStart)
            {
                carries = true;
                mFrom = -1;
                Carry(texture);
            }
            if (carries) mCarried.ScreenPosition = pointer.Position;
            else pointer.PassOn();
        };
        row.DragEnded += _ => Carry(null);
    }

    // ---------- the backpack

    private void AddCell(Node template, int number)
    {
        var cell = template.Copy(mWindow.Get("Cells"));
        // Rows go downwards: cell 7 is column 2, row 1, at (248, -124).
        cell.Offset = new Vector2(number % Columns, -number / Columns) * Step;
        mCells.Add(cell);
        Put(number, null);
        cell.DragStarted += _ =>
        {
            mFrom = number;
            // An empty cell hands over null, which leaves mCarried inactive, so Drop does nothing.
            Carry(mContents[number]);
        };
        cell.Dragged += pointer => mCarried.ScreenPosition = pointer.Position;
        cell.DragEnded += _ => Carry(null);
        cell.Dropped += _ => Drop(number);
        cell.HoverStarted += _ => cell.Get("Chosen").Active = mCarried.Active;
        cell.HoverEnded += _ => cell.Get("Chosen").Active = false;
    }

    private void Carry(Texture? texture)
    {
        mCarried.Get<Image>().Sprite = texture;
        mCarried.Active = texture != null;
    }

    private void Drop(int number)
    {
        if (!mCarried.Active) return;
        var carried = mCarried.Get<Image>().Sprite;
        // The old cell takes what the target holds, so this must come before the target is
        // overwritten. An empty target empties the old cell; dropped on its own cell, a thing
        // stays there.
        if (mFrom >= 0) Put(mFrom, mContents[number]);
        Put(number, carried);
        mCells[number].Get("Chosen").Active = false;
    }

    private void Put(int number, Texture? texture)
    {
        mContents[number] = texture;
        mCells[number].Get<Image>("Icon").Sprite = texture;
        mWindow.Get<Text>("Backpack").Content = $"Backpack {mContents.Count(content => content != null)}/{Cells}";
    }
}
