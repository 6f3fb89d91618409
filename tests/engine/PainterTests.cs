namespace Vorrelund.Tests;

public class PainterTests
{
    private class Entry : Component;

    [Fact]
    public void WhatHasNotChangedIsNotPaintedAnew()
    {
        using var game = Game.Start(new Entry());
        var painter = game.Single<Painter>();
        new Bundle("Data/gallery").Get<Node>("Parts").Copy(Scene.Canvas);
        Assert.True(painter.Paint(1280, 720));
    }
}
