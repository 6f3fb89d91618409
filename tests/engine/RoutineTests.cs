namespace Vorrelund.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly Game mGame = Game.Start();
    private int mSteps;

    public void Dispose() => mGame.Dispose();

    private IEnumerable<float> Count()
    {
        for (; ; mSteps++) yield return 0;
    }

    [Fact]
    public void ANodeThatWakesAgainInTheSameFrameKeepsItsPace()
    {
        var node = new Node("Lamp", Scene.World);
        node.Run(Count());
        node.Active = false;
        node.Active = true;
        node.Run(Count());
        mGame.Frames(5);
        Assert.Equal(5, mSteps);
    }

    [Fact]
    public void OneThatAnotherBeginsHasItsNextStepInTheNextFrame()
    {
        var first = new Node("First", Scene.World);
        var second = new Node("Second", Scene.World);
        first.Run(Once(() => { }));
        second.Run(Once(() => first.Run(Count())));
        mGame.Frames(1);
        Assert.Equal(0, mSteps);
        mGame.Frames(5);
        Assert.Equal(5, mSteps);

        static IEnumerable<float> Once(Action act)
        {
            yield return 0;
            act();
        }
    }

    [Fact]
    public void WhatItThrowsEndsItAlone()
    {
        var node = new Node("Lamp", Scene.World);
        node.Run(Broken());
        node.Run(Count());
        mGame.Frames(1);
        node.Destroy();
        mGame.Frames(1);
        Assert.Equal(1, mSteps);
        Assert.Single(Log.Problems);

        static IEnumerable<float> Broken()
        {
            try { while (true) yield return 0; }
            finally { throw new InvalidOperationException("broken"); }
        }
    }
}
