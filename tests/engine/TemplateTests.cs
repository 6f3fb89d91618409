/*
 * Packs small XML templates into a bundle, copies them into a scene and checks the nodes,
 * components and logged problems that result. Pack writes the files into a zip in a folder of the
 * test's own, bundle.Get finds a template by its file name without the ending, and Copy turns it
 * into live nodes below Scene.Canvas or Scene.World. xunit makes a new instance for each test, so
 * game and folder are not shared between them.
 */
using System.IO.Compression;

namespace Vorrelund.Tests;

public sealed class TemplateTests : IDisposable
{
    private readonly string mFolder = Directory.CreateTempSubdirectory("templates").FullName;
    private readonly Game mGame = Game.Start();

    /// <summary>What templates name: found by its class.</summary>
    public class Doorway : Component
    {
        /// <summary>
        /// Attributes find these fields by name, and the type of the field decides how the text is
        /// read, so renaming one breaks the templates below.
        /// </summary>
        public float mWidth;
        public bool mLocked;
        public Vector3 mWay;
        public Fill mSide;
        public Node? mHinge;
    }

    public void Dispose()
    {
        mGame.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    private Bundle Pack(params (string Name, string Text)[] files)
    {
        var file = Path.Combine(mFolder, "gui");
        // The block closes the archive before the Bundle opens it, since a zip gets its directory
        // only on disposal. For the same reason of order each entry is closed before the next one
        // is created.
        using (var zip = new ZipArchive(File.Create(file), ZipArchiveMode.Create))
            foreach (var (name, text) in files)
            {
                using var writer = new StreamWriter(zip.CreateEntry(name).Open());
                writer.Write(text);
            }
        return new Bundle(file);
    }

    [Fact]
    public void APartIsLaidOverItsDefinitions()
    {
        var bundle = Pack(("Mail.xml", """
            <node at="fill">
              <define>
                <Box is="image" color="#102030" size="50 40"><text name="Title" text="none"/><node name="Content" at="fill" slot="yes"/></Box>
                <BigBox is="Box" size="100"/>
              </define>
              <BigBox name="Left" Title.text="Letters" Title.pos="4 5" Title.size="30"><image name="Inside"/></BigBox>
              <Box color="#FFFFFF*0.5"/>
            </node>
            """));
        var mail = bundle.Get<Node>("Mail").Copy(Scene.Canvas);

        var left = mail.Get("Left");
        Assert.Equal("Mail", mail.Name);
        // BigBox takes over Box but sets its own size; a single number stands for both directions.
        Assert.Equal(new Vector2(100), left.Size);
        Assert.Equal(new Color(16, 32, 48), left.Get<Image>().Color);
        Assert.Equal("Letters", left.Get<Text>("Title").Content);
        Assert.Equal((new Vector2(4, 5), new Vector2(30)), (left.Get("Title").Offset, left.Get("Title").Size));
        // Inside is written below BigBox but lands in Content, the node marked as slot, and fills
        // it.
        Assert.Equal(left.Size, left.Get("Content/Inside").Size);
        // An element without a name is found by its tag.
        Assert.Equal(new Vector2(50, 40), mail.Get("Box").Size);
    }

    [Fact]
    public void TemplatesUseOneAnotherAndNameComponents()
    {
        var bundle = Pack(
            ("House.xml", """<node><Door position="1 0 2" angles="0 90 0" Hinge.position="0 1 0"/><Door name="Back"/></node>"""),
            ("Door.xml", """
                <node scale="2">
                  <node name="Hinge"/><component class="Doorway" mWidth="1.5" mLocked="yes" mWay="0 0 1" mSide="Top" mHinge="Hinge"/>
                </node>
                """));
        var house = bundle.Get<Node>("House").Copy(Scene.World);

        var door = house.Get("Door");
        // The hinge lies 1 above a door of scale 2, so it stands 2 above it in the world; the turn
        // about the upright axis does not move it.
        Assert.Equal((new Vector3(1, 0, 2), new Vector3(1, 2, 2)), (door.Position, door.Get("Hinge").Position));
        Assert.Equal(new Vector3(2), house.Get("Back").Scale);
        var way = door.Get<Doorway>();
        Assert.Equal((1.5f, true, Vector3.UnitZ, Fill.Top), (way.mWidth, way.mLocked, way.mWay, way.mSide));
        // The reference must lead to the hinge of this copy, not to that of the template or of the
        // other door.
        Assert.Same(door.Get("Hinge"), way.mHinge);
        Assert.Empty(Log.Problems);
    }

    [Theory]
    [InlineData("<image colour=\"#FFFFFF\"/>", "line 2, <image>: colour=\"#FFFFFF\": unknown attribute")]
    [InlineData("<image name=\"Icon\" sprite=\"Nothing\"/>", "line 2, <image name=\"Icon\">: sprite=\"Nothing\": there is no sprite \"Nothing\"")]
    [InlineData("<image size=\"1 2 3\"/>", "\"1 2 3\" is neither one number nor two")]
    [InlineData("<Nothing/>", "line 2, <Nothing>: there is no part, template or model \"Nothing\"")]
    [InlineData("<Mail/>", "contains itself")]
    [InlineData("<node Icon.color=\"#FFFFFF\"/>", "has no child \"Icon\"")]
    [InlineData("<component class=\"Doorway\" mColour=\"1\"/>", "Doorway has no public field mColour")]
    [InlineData("<component class=\"Window\"/>", "there is no component Window")]
    [InlineData("<image>", "Mail.xml cannot be read")]
    public void WhatIsWrongIsToldWithItsPlaceAndTheRestStands(string wrong, string message)
    {
        var mail = Pack(("Mail.xml", $"<node>\n{wrong}\n<node name=\"Rest\"/></node>")).Get<Node>("Mail");
        Assert.Contains(message, string.Join("\n", Log.Problems));
        // An unclosed tag spoils the XML as a whole, so there alone no Rest can be expected.
        Assert.True(wrong == "<image>" || mail.Find("Rest") != null);
    }
}
