namespace Vorrelund.Tests;

internal static class Playing
{
    private const int LeastPatience = 10_000;

    public static bool IsInHall => StageManager.Instance.GetCurrentStage() is StageHall hall && hall.GetState() == StageHall.State.Processing;

    /// <summary>
    /// Runs the game until something has happened. Files are read in the background, so a game that waits for them needs real time too.
    /// The wait ends after two minutes, but not before so many frames: a busy machine must not fail a test.
    /// </summary>
    public static void Until(this Game game, Func<bool> reached)
    {
        var end = DateTime.UtcNow.AddMinutes(2);
        int frames = 0;
        while (!reached())
        {
            Assert.True(DateTime.UtcNow < end || frames < LeastPatience, $"It did not happen within {frames} frames.");
            game.Frames(1);
            frames++;
            Thread.Sleep(1);
        }
    }

    /// <summary>
    /// Finds a widget by its path. The first name is looked for on the whole canvas, the rest leads down from there. A shown widget goes before
    /// a hidden one.
    /// </summary>
    public static Node? FindWidget(string path)
    {
        var names = path.Split('/', 2);
        return Below(Scene.Canvas).Where(node => node.Name == names[0]).Select(node => names.Length == 1 ? node : node.Find(names[1]))
            .OfType<Node>().OrderBy(node => !node.ActiveInScene).FirstOrDefault();

        static IEnumerable<Node> Below(Node node) => node.Children.SelectMany(child => Below(child).Prepend(child));
    }

    public static Node Widget(string path) => FindWidget(path) ?? throw new InvalidOperationException($"The canvas has no \"{path}\".");

    public static string TextOf(string path) => Widget(path).Get<Text>().Content;
    public static bool Shows(string path) => FindWidget(path) is { ActiveInScene: true };

    /// <summary>Nothing that covers it takes the mouse at its middle.</summary>
    public static bool TakesClick(Node widget)
        => Scene.Canvas.Hit(new(widget.Bounds.Center.X, widget.Bounds.Center.Y), mouse: true)?.IsBelow(widget) == true;

    public static void Click(this Game game, string path) => game.Click(Widget(path));

    public static void Click(this Game game, Node widget)
    {
        Input.Click(widget);
        game.Frames(2);
    }
}
