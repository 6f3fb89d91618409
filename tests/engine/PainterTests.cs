/*
 * Checks what the Painter puts on the canvas and when it paints again, and how the Atlas finds
 * room for pictures. xUnit makes a new instance for each test, so each has its own game, which
 * Dispose ends. Most tests build a widget from XML with Make, then call Paint directly or through
 * Painted, which reduces the triangles to their outer corners.
 */
namespace Vorrelund.Tests;

public sealed class PainterTests : IDisposable
{
    private readonly Game mGame = Game.Start();
    private readonly Painter mPainter;

    public PainterTests()
    {
        Bundle.Resources.Get<string>("glyphs");          // waits for the theme
        mPainter = mGame.Single<Painter>();
    }

    public void Dispose() => mGame.Dispose();

    private static Node Make(string xml) => Template.Read("Window", xml, Bundle.None).Copy(Scene.Canvas);

    /// <summary>The corners of all that is painted, in canvas units from the lower left.</summary>
    private (Vector2 From, Vector2 To) Painted()
    {
        mPainter.Paint(1920, 1080);
        // The painter counts y downwards from the top, templates count it upwards, so y is turned
        // round here.
        var points = mPainter.Triangles.Points.ToArray().Select(point => new Vector2(point.X, 1080 - point.Y)).ToArray();
        // With nothing painted both corners are zero, since Aggregate would throw on an empty
        // list.
        return points.Length == 0 ? default : (points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max));
    }

    [Fact]
    public void OnlyWhatHasChangedIsPaintedAnew()
    {
        var window = Make("""<image size="100" sprite="cell"><Label name="Text" at="fill" text="Quiet"/></image>""");
        var text = window.Get<Text>("Text");
        // Paint returns whether it had to paint anew; a second call with nothing changed must
        // return false.
        Assert.True(mPainter.Paint(1920, 1080));
        Assert.False(mPainter.Paint(1920, 1080));

        // Each change builds on the state the earlier ones left, so their order matters: the
        // window is switched off before it is switched on, and it is destroyed last, which leaves
        // no triangles.
        Action[] changes =
        [
            () => text.Content = "Two teams", () => text.Color = Color.Black, () => window.X = 4, () => window.Width = 90,
            () => window.Opacity = 0.5f,
            () => text.Enabled = false, () => window.Active = false, () => window.Active = true,
            () => window.Get<Image>().Amount = 0.5f, () => window.Scale *= 2,
            () => new Node("More", window), window.Destroy,
        ];
        for (int i = 0; i < changes.Length; i++)
        {
            changes[i]();
            Assert.True(mPainter.Paint(1920, 1080), $"change {i} is not seen");
            Assert.False(mPainter.Paint(1920, 1080), $"change {i} is painted twice");
        }
        Assert.Equal(0, mPainter.Triangles.Count);
        // Even with nothing left to show, another screen size has to cause a new painting.
        Assert.True(mPainter.Paint(1280, 720));
    }

    /// <summary>
    /// In the clipped case the picture's upper right corner is at 70, 70; half a turn about it
    /// covers 70 to 150 across, and the clip cuts that at 100. In the stacked case 50 + 10 + 30 =
    /// 90 units end at the right edge, 300, so they begin at 210; the inactive picture takes no
    /// room.
    /// </summary>
    [Theory]
    [InlineData("""<image at="bottom left" pos="10 20" size="30 40"/>""", 10, 20, 40, 60)]
    [InlineData("""<image at="bottom left" size="100" fill="right" amount="0.25"/>""", 75, 0, 100, 100)]
    [InlineData("""<image at="bottom left" size="100" fill="bottom" amount="0.25"/>""", 0, 0, 100, 25)]
    [InlineData("""<image at="bottom left" size="100" fill="clockwise" amount="0.5"/>""", 50, 0, 100, 100)]
    [InlineData("""<image at="bottom left" size="100" fill="anticlockwise" amount="0.25"/>""", 0, 50, 50, 100)]
    [InlineData("""<node at="bottom left" size="100" clip="yes"><image at="top right" pos="-30 -30" size="80 30" turn="180"/></node>""",
        70, 70, 100, 100)]
    [InlineData("""<image at="bottom left" size="100" turn="45" pivot="0 0" pos="200 0"/>""", 129, 0, 271, 141)]
    [InlineData("""
        <node at="bottom left" size="300 100" stack="right 10 right"><image size="50 20"/><image size="30 20"/><image active="no"/></node>
        """, 210, 40, 300, 60)]
    [InlineData("""<image at="top left" hug="tall 5"><node at="wide top" pos="0 -40" h="60"/></image>""", 0, 970, 100, 1080)]
    public void APictureStandsWhereItsTemplateSays(string xml, float left, float bottom, float right, float top)
    {
        Make($"<node at=\"fill\">{xml}</node>");
        var (from, to) = Painted();
        // A square of 100 turned by 45 degrees reaches 70.7 to each side of 200, so its edges are
        // compared in whole units.
        Assert.Equal((left, bottom, right, top), (MathF.Round(from.X), MathF.Round(from.Y), MathF.Round(to.X), MathF.Round(to.Y)));
    }

    [Fact]
    public void AWholePageTakesOneDrawCall()
    {
        new Bundle("Data/gallery").Get<Node>("Parts").Copy(Scene.Canvas);
        mPainter.Paint(1920, 1080);
        // Makes sure that the page is really there; a nearly empty one would also need a single
        // draw call.
        Assert.True(mPainter.Triangles.Count > 1000);
        Assert.Single(mPainter.Triangles.Parts);
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void AWidgetInTheWorldFollowsItsNodeAndTheCamera()
    {
        var camera = new Node("Camera", Scene.World) { Position = new Vector3(0, 0, -10) };
        camera.Add(new Camera());
        var unit = new Node("Unit", Scene.World);
        Template.Read("Board", """<image anchor="0 0" pivot="0.5 0" size="100 20" pos="0 30"/>""", Bundle.None).Copy(unit);
        // The unit is in the middle of the picture, at 960, 540. The board is centred on it, 50 to
        // each side, and starts 30 higher.
        Assert.Equal((new Vector2(910, 570), new Vector2(1010, 590)), Painted());

        camera.Position = new Vector3(2, 0, -10);
        Assert.True(Painted().From.X < 900);
        unit.Position = new Vector3(2, 0, 0);
        // Camera and unit have now moved by the same amount, so the board is back at its first
        // place.
        Assert.Equal(910, Painted().From.X);
        unit.Destroy();
        Assert.Equal(default, Painted());
    }

    [Fact]
    public void SmallPicturesFillTheRoomBesideLargeOnesBeforeTheAtlasGrows()
    {
        using var atlas = new Atlas();
        int width = atlas.Width;
        var places = new List<AtlasRegion>();
        // Three large discs come first, then forty from 200 down to 83, which must fit into the
        // gaps without making the atlas wider.
        foreach (int side in (int[])[1500, 1500, 900, .. Enumerable.Range(0, 40).Select(i => 200 - i * 3)])
            places.Add(atlas.Find(ThemeShapes.Parse($"disc {side}"), side, side, 1));

        Assert.Equal(width, atlas.Width);
        Assert.All(places, place => Assert.True(place.U + place.Width < atlas.Width && place.V + place.Height < Atlas.Height));
        // Touch also counts a shared edge, and each place touches itself. Exactly one match
        // therefore means that there is a gap to all others.
        Assert.All(places, place => Assert.Single(places, other => Touch(place, other)));

        static bool Touch(AtlasRegion a, AtlasRegion b)
            => a.U <= b.U + b.Width && b.U <= a.U + a.Width && a.V <= b.V + b.Height && b.V <= a.V + a.Height;
    }

    [Fact]
    public void MoreThanTheAtlasHoldsIsForgottenAndDrawnAgain()
    {
        var image = Make("""<image size="100" sprite="Gold"/>""").Get<Image>();
        // Only one disc is shown at a time, so room can be made by forgetting those no longer in
        // use.
        for (int i = 0; i < 60; i++)
        {
            image.Sprite = ThemeShapes.Parse($"disc {1000 + i}");
            image.Node.Size = image.Sprite.Size;
            Painted();
        }
        Assert.Empty(Log.Problems);

        for (int i = 0; i < 20; i++)
        {
            var more = new Node("More", Scene.Canvas) { Size = new Vector2(1000 + i) };
            more.Add(new Image { Sprite = ThemeShapes.Parse($"disc {1000 + i}") });
        }
        Painted();
        // Now twenty large discs are wanted in the same picture and none can be given up. That is
        // reported once, not for each disc.
        Assert.Single(Log.Problems);
    }
}
