namespace Vorrelund.Tests;

public class ScrollViewTests
{
    private static Node Make(string xml)
    {
        Bundle.Resources.Find<string>("glyphs");       // waits for the theme
        return Template.Read("Window", $"<node at=\"fill\">{xml}</node>", Bundle.None).Copy(Scene.Canvas);
    }

    private static ScrollView List(int rows)
        => Make($"<List name=\"List\" size=\"400 300\">{string.Concat(Enumerable.Repeat("<Row at='wide top' h='88'/>", rows))}</List>")
            .Get<ScrollView>("List");

    [Fact]
    public void WheelDragAndBarScrollAndTellIt()
    {
        using var game = Game.Start();
        var list = List(11);        // 11 x 88 + 10 x 12 - 300 = 788 to scroll
        int told = 0;
        list.Scrolled += () => told++;
        list.Scroll = 0.5f;
        game.Frames(1);
        Assert.Equal((0.5f, 0), (list.Scroll, told));

        list.Scroll = 1;
        list.TurnWheel(-1);
        game.Frames(60);
        Near(1 - 120 / 788f);
        Assert.True(told > 0);

        // A press on a row becomes a drag of the list; flung, it goes on by itself, and a finger stops it.
        list.Scroll = 1;
        var finger = Input.Touch(new Vector2(960, 440));
        game.Frames(1);
        for (int i = 0; i < 10; i++)
        {
            finger.Position += new Vector2(0, 12);
            game.Frames(1);
        }
        finger.Lift();
        game.Frames(1);
        float left = list.Scroll;
        Assert.InRange(left, 1 - 135 / 788f, 1 - 100 / 788f);
        game.Frames(10);
        Assert.True(list.Scroll < left - 0.05f);
        Input.Touch(new Vector2(960, 540));
        game.Frames(2);
        left = list.Scroll;
        game.Frames(10);
        Assert.Equal(left, list.Scroll);

        // The bar at the right side.
        finger = Input.Touch(new Vector2(1155, 680));
        game.Frames(1);
        finger.Position = new Vector2(1155, 100);
        game.Frames(1);
        Assert.Equal(0, list.Scroll);

        void Near(float expected) => Assert.True(MathF.Abs(expected - list.Scroll) < 0.002f, $"{list.Scroll} is not {expected}");
    }

    [Fact]
    public void WhatIsScrolledOutOfSightTakesNoPointer()
    {
        using var game = Game.Start();
        var list = List(5);
        var rows = list.Node.Get("Viewport/Content").Children;
        Input.Mouse.Position = new Vector2(960, 540 + 150 - 340);       // the fourth row would begin here
        game.Frames(1);
        Assert.Null(Input.Mouse.Over);
        list.Scroll = 0;
        Input.Mouse.Position = new Vector2(960, 400);
        game.Frames(1);
        Assert.Same(rows[4], Input.Mouse.Over);
    }
}
