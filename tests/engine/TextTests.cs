/*
 * Checks how a Text reads its marks, measures itself, shrinks, breaks into lines and finds
 * characters under a point. Make copies a Label of 300 by 40 onto the canvas and sets its content.
 * Shown and Lines then read back from Fitted() the letters that are left after marks, shrinking
 * and cutting. Each test has its own game, but Text.Translate is static, so the tests that need a
 * translation set it themselves.
 */
namespace Vorrelund.Tests;

public sealed class TextTests : IDisposable
{
    private readonly Game mGame = Game.Start();

    public TextTests() => Bundle.Resources.Get<string>("glyphs");          // waits for the theme

    public void Dispose() => mGame.Dispose();

    private static Text Make(string attributes, string content)
    {
        var text = Template.Read("Text", $"<Label size=\"300 40\" {attributes}/>", Bundle.None).Copy(Scene.Canvas).Get<Text>();
        // Set in code and not in the XML, so that marks and single "<" signs need no escaping for
        // the XML reader.
        text.Content = content;
        return text;
    }

    private static string Join(IEnumerable<Letter> letters) => string.Concat(letters.Select(letter => char.ConvertFromUtf32(letter.Code)));
    private static string Shown(Text text) => Join(text.Fitted().Letters);
    private static string[] Lines(Text text)
        => [.. text.Fitted().Lines.Select(line => Join(text.Fitted().Letters.Take(line.First..line.End)))];

    /// <summary>
    /// A doubled "&lt;" stands for one. Unknown marks, a colour that is no hex number and a mark
    /// left open are shown as plain text.
    /// </summary>
    [Theory]
    [InlineData("a <color=#FF0000>red</color> <b>word</b>", "a red word")]
    [InlineData("1 << 2 < 3 > 2", "1 < 2 < 3 > 2")]
    [InlineData("<i>no mark</i> <color=red>nor this", "<i>no mark</i> <color=red>nor this")]
    [InlineData("open <b", "open <b")]
    [InlineData("战斗 𠮷 é", "战斗 𠮷 é")]
    public void MarksAreNotShownAndAllElseIs(string content, string shown) => Assert.Equal(shown, Shown(Make("", content)));

    [Fact]
    public void HalfAnEmojiIsShownAsASignOfItsOwn()
    {
        // Cutting off the last UTF-16 unit leaves the first half of a surrogate pair.
        Make("", "Otto \U0001F600"[..^1]);
        // Painting has to survive the broken character as well, not just the layout.
        mGame.Single<Painter>().Paint(1920, 1080);
        Assert.Equal("Otto \uFFFD", Shown(Scene.Canvas.All<Text>()[0]));
    }

    [Fact]
    public void ALanguageThatFailsEndsNoWindow()
    {
        Text.Translate = _ => throw new InvalidOperationException("no texts");
        var window = Template.Read("Window", """<node><Label text="@1"/></node>""", Bundle.None).Copy(Scene.Canvas);
        mGame.Frames(1);
        Assert.True(window.ActiveInScene);
        Assert.NotEmpty(Log.Problems);
    }

    [Fact]
    public void WhatPlayersWriteIsShownAsItIs()
    {
        // The mark that follows the name must stay a mark. After the name "<" it would without
        // Escape read as "<<b>", which begins with a doubled sign.
        foreach (var name in new[] { "<b>Otto</b>", "<<", "a<color=#FF0000>b", "<" })
            Assert.Equal(name, Shown(Make("", Text.Escape(name) + "<b></b>")));
    }

    [Fact]
    public void ItsSizeIsRightAtOnce()
    {
        var text = Make("font=\"20\" line=\"1.5\"", "Old mill");
        float width = text.PreferredWidth;
        Assert.InRange(width, 60, 90);
        Assert.Equal(30, text.PreferredHeight);

        text.Content = "Old mill\nOld mill";
        Assert.Equal((width, 60), (text.PreferredWidth, text.PreferredHeight));
        text.Content = "<size=40>Old mill</size>";
        // Twice the font is twice the width, less up to 2 for rounding.
        Assert.InRange(text.PreferredWidth, width * 2 - 2, width * 2);
        Assert.Equal(60, text.PreferredHeight);
        text.Content = "Old <b>mill</b>";
        Assert.True(text.PreferredWidth > width);
    }

    [Fact]
    public void TooLongForItsPlaceItShrinksALittleAndThenEndsInAnEllipsis()
    {
        var text = Make("font=\"20\"", "Two teams on their way");
        float width = text.PreferredWidth;
        text.Node.Width = width * 0.9f;
        // Fits tells whether the text has room at its own size, so it is false although shrinking
        // still shows every letter.
        Assert.Equal((false, "Two teams on their way"), (text.Fits, Shown(text)));
        Assert.InRange(text.Fitted().Width, 0, text.Node.Width + 1);

        text.Node.Width = width * 0.5f;
        Assert.EndsWith("…", Shown(text));
        // The lower bound makes sure that the cut text still uses most of its place: 0.4 of the
        // old width is four fifths of it.
        Assert.InRange(text.Fitted().Width, width * 0.4f, text.Node.Width + 1);
    }

    /// <summary>Without its last digits an amount would be another.</summary>
    [Theory]
    [InlineData("123,456,789")]
    [InlineData("<color=#FF0000FF>123,456,789</color>")]
    public void AnAmountShrinksUntilItFits(string content)
    {
        var text = Make("font=\"20\"", content);
        // At 0.6 of its width a number only shrinks and gets no ellipsis, even inside a colour
        // mark.
        text.Node.Width = text.PreferredWidth * 0.6f;
        Assert.Equal("123,456,789", Shown(text));
        Assert.InRange(text.Fitted().Width, 0, text.Node.Width + 1);
    }

    /// <summary>
    /// Spaces stay at the end of the line they close. At 20 a character five would fit into 101,
    /// but the comma would then begin the next line, so 岁 moves down with it. A word wider than the
    /// line is cut.
    /// </summary>
    [Theory]
    [InlineData("Take a break every hour.", 90, new[] { "Take a ", "break ", "every ", "hour." })]
    [InlineData("适合十四岁，请适度。", 101, new[] { "适合十四", "岁，请适", "度。" })]
    [InlineData("Unbreakable", 50, new[] { "Unbr", "eaka", "ble" })]
    public void LinesBreakBetweenWordsAndNeverBeforeAFullStop(string content, float width, string[] lines)
    {
        var text = Make("font=\"20\" wrap=\"yes\"", content);
        text.Node.Width = width;
        Assert.Equal(lines, Lines(text));
    }

    [Fact]
    public void APointLeadsToTheCharacterInTheContent()
    {
        var text = Make("align=\"left top\"", "<b>Otto</b>: hello");
        var (from, to) = (text.Node.Bounds.Min, text.Node.Bounds.Max);
        // Y grows upwards, so this lies 13 below the top edge, within the first line.
        var middle = new Vector2(from.X, to.Y - 13);
        // The index counts the marks too: "<b>" takes 0 to 2, so the O is 3.
        Assert.Equal(3, text.CharacterAt(middle + new Vector2(4, 0)));
        Assert.Equal(text.Content.Length - 1, text.CharacterAt(middle + new Vector2(text.PreferredWidth - 4, 0)));
        Assert.Equal(-1, text.CharacterAt(middle + new Vector2(text.PreferredWidth + 4, 0)));
        Assert.Equal(-1, text.CharacterAt(middle - new Vector2(0, 30)));
    }

    [Fact]
    public void ATemplatesTextIsWordedWhenItsCopyWakes()
    {
        var template = Template.Read("Text", "<text text=\"@10084\"/>", Bundle.None);
        Text.Translate = id => "English " + id;
        var first = template.Copy(Scene.Canvas).Get<Text>();
        Text.Translate = id => "中文 " + id;
        Assert.Equal("English 10084", first.Content);
        Assert.Equal("中文 10084", template.Copy(Scene.Canvas).Get<Text>().Content);
    }
}
