/*
 * Drives text fields by keyboard, typing and touch as a player would, and checks content, focus
 * and submission. Make builds a window from XML on the canvas, Field adds a focused field with a
 * given text, and Play sends strokes. Input takes effect when frames run, so the tests let
 * game.Frames follow their strokes and touches before they look at the result.
 */
namespace Vorrelund.Tests;

public class TextFieldTests
{
    private static Node Make(string xml)
    {
        Bundle.Resources.Find<string>("glyphs");       // waits for the theme
        return Template.Read("Window", $"<node at=\"fill\">{xml}</node>", Bundle.None).Copy(Scene.Canvas);
    }

    private static TextField Field(Game game, string text = "")
    {
        var field = Make("<Field name=\"Name\"/>").Get<TextField>("Name");
        field.Content = text;
        field.Focused = true;
        game.Frames(1);
        return field;
    }

    /// <summary>Keys as on a keyboard: "Shift+Left" holds the first while the last is struck; everything else is typed.</summary>
    private static void Play(Game game, params string[] strokes)
    {
        foreach (var stroke in strokes)
        {
            // A stroke counts as keys if each part between plus signs is the name of a Key, or a
            // number, which Enum.TryParse takes too. Text meant to be typed must therefore be
            // neither.
            var keys = stroke.Split('+').Select(word => Enum.TryParse<Key>(word, out var key) ? key : (Key?)null).ToArray();
            if (keys.Contains(null)) Input.Type(stroke);
            else foreach (var key in keys) Input.Press(key!.Value);
            game.Frames(2);
        }
    }

    /// <summary>
    /// Emoji of two UTF-16 units and a letter with its combining accent count as one step for Left
    /// and Backspace. Line breaks and tabs turn into spaces, and the bell character is dropped.
    /// </summary>
    [Theory]
    [InlineData("", "Rifle战😀", "Rifle战😀")]
    [InlineData("Rifle战😀", "Backspace", "Rifle战")]
    [InlineData("Rifle战😀", "Left|Left|Delete", "Rifle😀")]
    [InlineData("Rifle", "Home|Right|Shift+Right|Shift+Right|战", "R战le")]
    [InlineData("one two, three", "Control+Left|Control+Backspace", "one three")]
    [InlineData("one two, three", "Home|Control+Delete", "two, three")]
    [InlineData("one", "Control+A|Control+X|x |Control+V|Control+V", "x oneone")]
    [InlineData("one", "Shift+Home|Control+C|End|Control+V", "oneone")]
    [InlineData("a\nb\tc\u0007", "End", "a b c")]
    [InlineData("e\u0301", "Backspace", "")]
    public void AFieldIsEditedAsOneExpects(string before, string strokes, string after)
    {
        using var game = Game.Start();
        var field = Field(game, before);
        Play(game, strokes.Split('|'));
        Assert.Equal(after, field.Content);
        // The placeholder shows exactly when the field is empty.
        Assert.Equal(after == "", field.Node.Get("Placeholder").Active);
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void TheLimitCountsUnitsAndCutsNoLetterInTwo()
    {
        using var game = Game.Start();
        var field = Field(game);
        field.Limit = 5;
        // After "abcd" one unit is free. The emoji needs two and is refused whole, while of "xyz"
        // the x still fits.
        Play(game, "abcd", "😀", "xyz");
        Assert.Equal("abcdx", field.Content);
        field.Content = "abcd😀";
        // Here the cut falls inside the emoji, so four units are kept instead of five.
        Assert.Equal("abcd", field.Content);
    }

    [Fact]
    public void ReturnSubmitsAndOnlyTheFieldWithTheKeyboardIsWritten()
    {
        using var game = Game.Start();
        var window = Make("<Field name=\"A\" pos=\"0 200\"/><Field name=\"B\"/><Button name=\"OK\" pos=\"0 -200\"/>");
        var a = window.Get<TextField>("A");
        var b = window.Get<TextField>("B");
        var submitted = new List<string>();
        a.Submitted += submitted.Add;
        // The mark tells that Return is still down while Submitted is raised.
        b.Submitted += text => submitted.Add(text + (Input.IsDown(Key.Return) ? "!" : ""));

        Input.Click(a.Node);
        // Tab moves on to B without submitting A. Return gives the keyboard up, so "lost" reaches
        // neither field.
        Play(game, "first", "Tab", "second", "Return", "lost");
        Assert.Equal(("first", "second"), (a.Content, b.Content));
        Assert.Equal(["second!"], submitted);

        Input.Click(a.Node);
        game.Frames(1);
        Assert.True(a.Focused);
        Input.Click(window.Get("OK"));
        game.Frames(1);
        Assert.False(a.Focused);
        Assert.False(a.Node.Get("Chosen").Active);

        // A hidden window gives the keyboard back; one that gets it while hidden has it when it is shown.
        a.Focused = true;
        window.Active = false;
        Assert.False(a.Focused);
        window.Active = true;
        Assert.False(a.Focused);
        window.Active = false;
        b.Focused = true;
        window.Active = true;
        Assert.True(b.Focused && b.Node.Get("Chosen").Active);
        // Neither the click elsewhere nor the hiding of the window has submitted anything.
        Assert.Single(submitted);
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void TheMouseSelects()
    {
        using var game = Game.Start();
        var field = Field(game, "one two");
        var letters = field.Node.Search("Text")!;
        // A point at a share of the text's width from its left edge: below 0 lies before the text,
        // above 1 behind it. It is worked out anew at each call and so follows the content.
        Vector2 At(float share) => new(letters.Bounds.Min.X + letters.Get<Text>().PreferredWidth * share, letters.Bounds.Center.Y);

        // Dragging from behind the end to before the start selects the whole, which the typing
        // replaces.
        var finger = Input.Touch(At(1.5f));
        game.Frames(1);
        finger.Position = At(-0.1f);
        game.Frames(1);
        finger.Lift();
        game.Frames(1);
        Play(game, "new");
        Assert.Equal("new", field.Content);

        field.Content = "one two";
        for (int i = 0; i < 2; i++)
        {
            // Two quick touches at 0.8 of the width hit "two" and select that word alone.
            Input.Touch(At(0.8f)).Lift();
            game.Frames(2);
        }
        Play(game, "more");
        Assert.Equal("one more", field.Content);
    }
}
