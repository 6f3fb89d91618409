namespace Vorrelund.Tests;

public class TweenTests
{
    /// <summary>What a tween of 2 seconds from 0 to 1 told after so many steps of half a second.</summary>
    [Theory]
    [InlineData(LoopStyle.Once, 3, 0.75f, false)]
    [InlineData(LoopStyle.Once, 5, 1, true)]
    [InlineData(LoopStyle.Loop, 2, 0.5f, false)]
    [InlineData(LoopStyle.Loop, 5, 0.25f, false)]
    [InlineData(LoopStyle.Pingpong, 5, 0.75f, false)]
    [InlineData(LoopStyle.Pingpong, 7, 0.25f, false)]
    public void ValuesFollowTheTime(LoopStyle loopStyle, int steps, float expected, bool expectedToEnd)
    {
        using var game = Game.Start();
        game.Frames(1, 0.5f);
        float value = -1;
        bool completed = false;
        new TweenRunner(Scene.Canvas).StartTween(new EaseTween(0, 1, 2, now => value = now, () => completed = true) { loopStyle = loopStyle });
        game.Frames(steps - 1, 0.5f);
        Assert.Equal((expected, expectedToEnd), (value, completed));
    }

    [Fact]
    public void OnARestingNodeAValueIsAtItsEndAtOnce()
    {
        using var game = Game.Start();
        var node = new Node("Resting", Scene.Canvas) { Active = false };
        string told = "";
        new TweenRunner(node).StartTween(new EaseTween(0, 7, 2, now => told += now, () => told += " end"));
        Assert.Equal("7 end", told);
    }

    [Fact]
    public void TheNextTweenEndsTheOneBefore()
    {
        using var game = Game.Start();
        var runner = new TweenRunner(Scene.Canvas);
        float value = 0;
        runner.StartTween(new EaseTween(0, 0, 0, completed: () => runner.StartTween(new EaseTween(1, 2, 10, now => value = now))));
        game.Frames(3, 1);
        runner.StartTween(new EaseTween(100, 200, 10, now => value = now));
        game.Frames(2, 1);
        Assert.InRange(value, 100, 200);

        runner.StopTween();
        value = 0;
        game.Frames(2, 1);
        Assert.Equal(0, value);
    }

    /// <summary>Within a thousandth: the exponential curves have no true end.</summary>
    [Fact]
    public void EveryCurveLeadsFromTheStartToTheEnd()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(10, Equations.ChangeFloat(0, 10, 5, 2, ease), 0.006f);
            Assert.Equal(15, Equations.ChangeFloat(2, 10, 5, 2, ease), 0.006f);
        }
    }

    /// <summary>At a quarter of the way.</summary>
    [Theory]
    [InlineData(Ease.EaseInQuad, 0.0625f)]
    [InlineData(Ease.EaseOutCubic, 0.578125f)]
    [InlineData(Ease.EaseInOutQuart, 0.03125f)]
    [InlineData(Ease.EaseOutInQuint, 0.484375f)]
    [InlineData(Ease.EaseOutSine, 0.382683f)]
    [InlineData(Ease.EaseOutExpo, 0.824044f)]
    [InlineData(Ease.EaseOutCirc, 0.661438f)]
    [InlineData(Ease.EaseOutElastic, 0.911612f)]
    [InlineData(Ease.EaseInOutElastic, 0.011969f)]
    [InlineData(Ease.EaseInOutBack, -0.099682f)]
    [InlineData(Ease.EaseOutBounce, 0.472656f)]
    public void CurvesHaveTheirShape(Ease ease, float expected) => Assert.Equal(expected, Equations.ChangeFloat(0.25f, 0, 1, 1, ease), 0.00001f);

    [Theory]
    [InlineData(ColorTween.ColorTweenMode.All, 0, 255, 0)]
    [InlineData(ColorTween.ColorTweenMode.RGB, 0, 255, 255)]
    [InlineData(ColorTween.ColorTweenMode.Alpha, 255, 0, 0)]
    public void AColourMovesOnlyWhatItShould(ColorTween.ColorTweenMode mode, byte red, byte blue, byte alpha)
    {
        Color color = default;
        new ColorTween(new Color(255, 0, 0), new Color(0, 0, 255, 0), 1, now => color = now) { tweenMode = mode }.TweenValue(1);
        Assert.Equal(new Color(red, 0, blue, alpha), color);
    }
}
