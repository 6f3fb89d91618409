/*
 * Lays out a grid of titled cells, one for each easing curve and a last row for small animated
 * widgets. Cell makes the square and its title, and ShowCurve or ShowCirclet fills it. Nothing
 * here is updated by hand: the tweens and widgets started in OpenWindows keep the picture moving.
 */
namespace Vorrelund.Gallery;

/// <summary>All easing curves with a dot that runs along each, and the small widgets that move.</summary>
public class MotionExhibit : WindowExhibit
{
    private static readonly Color sLine = new(180, 188, 196), sAccent = new(245, 168, 60);

    protected override void OpenWindows()
    {
        var page = new Node("Motion", Scene.Canvas);
        // Four values share a column: value 5 gives (5 + 3) / 4 = 2 and (5 - 1) % 4 = 0, so column
        // 2, row 0. A new Ease value shifts the places of those behind it.
        foreach (var ease in Enum.GetValues<Ease>())
        {
            // The linear one stands alone; each family of four is a column.
            var position = ease == Ease.Linear ? new Vector2(0, 0) : new Vector2(((int)ease + 3) / 4, ((int)ease - 1) % 4);
            ShowCurve(ease, Cell(page, ease.ToString().Replace("Ease", ""), position));
        }

        // The curves take rows 0 to 3, so row 4 is free for the widgets.
        ShowCirclet(Cell(page, "Circlet, ring", new Vector2(0, 4)), fill: false);
        ShowCirclet(Cell(page, "Circlet, disc", new Vector2(1, 4)), fill: true);
        Cell(page, "Circling", new Vector2(2, 4))
            .Add(new Image { Sprite = Bundle.Resources.Get<Node>("Loading").Get<Image>("Circling").Sprite }).Node.Add(new Circling());

        var runner = Cell(page, "FrameAnimator", new Vector2(3, 4)).Add(new FrameAnimator());
        runner.Setup([.. Enumerable.Range(0, 6).Select(i => Utility.GetAsset<Texture>(AssetBundleNames.GUI, $"VL_UI_Effect_Run_{i}"))],
            0.0667f, true);
        runner.SetPlaying(true);

        var light = Cell(page, "Highlighting", new Vector2(4, 4)).Add(new Image());
        var highlighting = light.Node.Add(new HighlightingWidget());
        light.Node.HoverStarted += _ => highlighting.SetHighlighting(true, false);
        light.Node.HoverEnded += _ => highlighting.SetHighlighting(false, false);
    }

    private static Node Cell(Node page, string title, Vector2 position)
    {
        // Columns are 170 apart and rows 200, counted downwards: position (4, 4) lies at (-170,
        // -400).
        var cell = new Node(title, page) { Size = new Vector2(100), Offset = new Vector2(-850 + 170 * position.X, 400 - 200 * position.Y) };
        new Node("Title", cell) { Size = new Vector2(165, 24), Y = -70 }.Add(new Text { Content = title, Align = Align.Center });
        return cell;
    }

    private static void ShowCurve(Ease ease, Node cell)
    {
        // Maps a share of 0 to 1 onto the cell's 100 units around its middle, so a linear share of
        // 0.5 is (0, 0). The line and the dot both use it, which keeps the dot on the curve.
        Vector3 At(float share) => new(100 * share - 50, Equations.ChangeFloat(share, -50, 100, 1, ease), 0);
        // Fifty steps need 51 points, so that both ends, 0 and 1, are on the line.
        cell.Add(new Line { Color = sLine, Width = 2, Points = [.. Enumerable.Range(0, 51).Select(i => At(i / 50f))] });
        var dot = new Node("Dot", cell) { Size = new Vector2(10) }.Add(new Image { Color = sAccent }).Node;
        new TweenRunner(dot).StartTween(
            new EaseTween(0, 1, 2, share => dot.Offset = new Vector2(At(share).X, At(share).Y)) { loopStyle = LoopStyle.Pingpong });
    }

    private static void ShowCirclet(Node cell, bool fill)
    {
        var circlet = cell.Add(new Circlet { mFill = fill, mThickness = 3 });
        new TweenRunner(cell).StartTween(new EaseTween(0, 1, 2, share => circlet.FillAmount = share) { loopStyle = LoopStyle.Pingpong });
    }
}
