namespace Vorrelund.Tests;

public class WidgetTests
{
    [Theory]
    [InlineData(false, "0 1 2 0 0 0", false)]
    [InlineData(true, "0 1 2 0 1 2", true)]
    public void PicturesFollowOneAnotherOnceOrForEver(bool loop, string expected, bool expectedToPlay)
    {
        using var game = Game.Start();
        Texture[] frames = [new(10, 20), new(10, 20), new(10, 20)];
        var animator = new Node("Effect", Scene.Canvas).Add(new FrameAnimator());
        animator.Setup(frames, 0.1f, loop);
        Assert.False(animator.GetAnimator().Enabled);

        animator.SetPlaying(true);
        var shown = new List<int>();
        for (int i = 0; i < 6; i++)
        {
            shown.Add(Array.IndexOf(frames, animator.GetAnimator().Sprite));
            game.Frames(1, 0.11f);
        }
        Assert.Equal(expected, string.Join(' ', shown));
        Assert.Equal((expectedToPlay, expectedToPlay), (animator.IsPlaying(), animator.GetAnimator().Enabled));
    }

    [Fact]
    public void ARingIsDrawnAsFarAsItIsFilled()
    {
        using var game = Game.Start();
        var circlet = new Node("Zone", Scene.Canvas) { Size = new Vector2(100) }.Add(new Circlet { mFill = false, mThickness = 4 });
        Assert.Empty(circlet.Node.Get<Line>().Points);

        circlet.FillAmount = 0.5f;
        var line = circlet.Node.Get<Line>();
        Assert.Equal((180, 4), (line.Points.Length, line.Width));
        Assert.All(line.Points, point => Assert.Equal(48, point.Length(), 0.01f));
        Assert.All(line.Points, point => Assert.True(point.Y <= 0));

        circlet.Node.Size = new Vector2(60);
        game.Frames(1);
        Assert.Equal(28, line.Points[0].Length(), 0.01f);
        circlet.Enabled = false;
        Assert.False(line.Enabled);
    }

    [Fact]
    public void OnlyALinkInATextHearsThePress()
    {
        using var game = Game.Start();
        var node = new Node("Chat", Scene.Canvas) { Size = new Vector2(400, 40) };
        var text = node.Add(new Text { Align = Align.Left });
        var chat = node.Add(new TextEx());
        var pressed = new List<object>();
        chat.onLinkClick += (_, link) => pressed.Add(link);
        chat.Append("Good luck, ", null);
        float start = text.PreferredWidth;
        chat.Append("Wren", "the player Wren");

        PressAt(start - 20);
        Assert.Empty(pressed);
        PressAt(start + 20);
        Assert.Equal(["the player Wren"], pressed);

        void PressAt(float x)
        {
            var finger = Input.Touch(new Vector2(node.Bounds.Min.X + x, node.Bounds.Center.Y));
            game.Frames(1);
            finger.Lift();
            game.Frames(1);
        }
    }

    [Theory]
    [InlineData(0.5f, null, null, 0)]
    [InlineData(1, "a", "b", 0)]
    [InlineData(2, "a", "b", 0.5f)]
    [InlineData(3, "c", "d", 0)]
    [InlineData(9, "d", null, 0)]
    public void AMomentLiesBetweenTwoFrames(float time, string? start, string? end, float scale)
    {
        var interpolator = new Interpolator();
        Named[] frames = [new("d") { mTime = 4 }, new("b") { mTime = 3 }, new("a") { mTime = 1 }, new("c") { mTime = 3 }];
        foreach (var frame in frames) interpolator.Push(frame);
        interpolator.Interpolate(time, out var before, out var after, out float share);
        Assert.Equal((start, end, scale), ((before as Named)?.Name, (after as Named)?.Name, share));
    }

    private class Named(string name) : Interpolator.Frame
    {
        public string Name => name;
    }
}
