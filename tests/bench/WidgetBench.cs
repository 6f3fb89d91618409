namespace Vorrelund.Bench;

/// <summary>A window with a list of 500 rows, 3,000 nodes.</summary>
public class WidgetBench : Benchmark
{
    public override void Run()
    {
        using var game = Game.Start();
        var painter = game.Single<Painter>();
        var gallery = new Bundle("Data/gallery");
        gallery.Get<Node>("SampleRow");       // waits for the bundle and the theme
        var rows = string.Concat(Enumerable.Repeat("<SampleRow Name.text=\"Old mill\"/>", 500));
        var window = Template.Read("List", $"<List size=\"600 800\">{rows}</List>", gallery);

        Node? open = null;
        Print("opened and painted", Median(() =>
        {
            open?.Destroy();
            open = window.Copy(Scene.Canvas);
            painter.Paint(1920, 1080);
        }), 5);

        var list = open!.Get<ScrollView>();
        Input.Mouse.Position = new Vector2(960, 540);
        Print("a frame in which nothing moves", Median(() => game.Frames(1), warmUp: 500), 0.1);
        int frame = 0;
        Print("a frame of scrolling", Median(() =>
        {
            list.Scroll = 1 - frame++ % 100 * 0.01f;
            game.Frames(1);
        }, warmUp: 500), 1);
        Print("   and painting it", Median(() =>
        {
            list.Scroll = 1 - frame++ % 100 * 0.01f;
            painter.Paint(1920, 1080);
        }, warmUp: 500), 1);
    }
}
