using System.Diagnostics;

namespace Vorrelund.Bench;

/// <summary>A window of 1,000 nodes, and a list that is much longer than what it shows. Painted, but without a GPU.</summary>
public class WindowBench : Benchmark
{
    private const int Width = 1920, Height = 1080, Rows = 200;

    public override void Run()
    {
        using var game = Game.Start();
        var painter = game.Single<Painter>();
        var gallery = new Bundle("Data/gallery");
        gallery.Get<Node>("SampleRow");       // waits for the bundle and the theme

        // Nobody opens it before the login screen, which has woken the painter and its fonts.
        Template.Read("Loading", "<Window Title.text=\"Loading\"><SampleRow Name.text=\"Name\" Text.text=\"Text\"/></Window>", gallery)
            .Copy(Scene.Canvas);
        painter.Paint(Width, Height);
        Scene.Canvas.DestroyChildren();
        var rows = string.Concat(Enumerable.Range(0, Rows)
            .Select(i => $"<SampleRow Icon.sprite=\"disc\" Name.text=\"Thing number {i}\" Text.text=\"Quiet\"/>"));

        long start = Stopwatch.GetTimestamp();
        var window = Template.Read("Window", $"<node at=\"fill\">{rows}</node>", gallery);
        double read = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        var copy = window.Copy(Scene.Canvas);
        painter.Paint(Width, Height);
        Print($"first opening of a window of {CountOf(window)} nodes", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 100);
        Print("   of that, reading its template", read);
        Print("reading it again", Median(() => Template.Read("Window", $"<node at=\"fill\">{rows}</node>", gallery), runs: 21, warmUp: 20));

        Print("opening it again, painted", Median(() =>
        {
            copy.Destroy();
            copy = window.Copy(Scene.Canvas);
            painter.Paint(Width, Height);
        }), 5);
        Print("   of that, copying it", Median(() => window.Copy(Scene.Canvas).Destroy()));
        copy.Destroy();
        copy = window.Copy(Scene.Canvas);

        Print("a frame in which nothing changes", Median(() => painter.Paint(Width, Height)), 0.01);
        var texts = copy.All<Text>();
        int number = 0;
        Print("a frame in which one text changes", Median(() =>
        {
            texts[0].Content = $"{number++}";
            painter.Paint(Width, Height);
        }), 0.5);
        Print("a frame in which all 400 texts change", Median(() =>
        {
            foreach (var text in texts) text.Content = $"Thing {number++}";
            painter.Paint(Width, Height);
        }));
        copy.Destroy();

        var list = Template.Read("List", $"<List size=\"700 800\">{rows}{rows}{rows}</List>", gallery).Copy(Scene.Canvas);
        painter.Paint(Width, Height);
        Print($"a frame in which a list of {Rows * 3} rows scrolls", Median(() =>
        {
            list.Get("Viewport/Content").Y = 300 + number++ % 500;
            painter.Paint(Width, Height);
        }), 0.5);
    }

    private static int CountOf(Node node) => 1 + node.Children.Sum(CountOf);
}
