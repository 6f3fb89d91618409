/*
 * Tests the Workshop, which turns source folders under "content" into zip bundles under "Data".
 * Each test writes or deletes sources, runs a build through Built or Refused, and then looks into
 * the bundles with Files and Read. Build makes a new Workshop every time, so one run can't hand
 * anything to the next through that object. What a build did is judged by its result, its printed
 * lines and the files it leaves.
 */
using System.IO.Compression;
using System.Xml.Linq;
using Vorrelund.Forge;

namespace Vorrelund.Tests;

public sealed class WorkshopTests : IDisposable
{
    private const string Square = """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8" fill="#f00"/></svg>""";

    /// <summary>
    /// xUnit makes a new instance for each test case, so each one starts with an empty folder of
    /// its own, which Dispose removes.
    /// </summary>
    private readonly string mFolder = Directory.CreateTempSubdirectory("forge").FullName;

    public void Dispose() => Directory.Delete(mFolder, recursive: true);

    [Fact]
    public void OnlyWhatHasChangedIsMade()
    {
        Write("gui/Window.xml", "<node/>");
        Write("gui/Square.svg", Square);
        Write("config/Servers.txt", "one");
        // "resources" is made as well, though no source was written for it. The names come sorted
        // from Built, so they must be listed in alphabetical order.
        Assert.Equal(["config", "gui", "resources"], Built());
        Assert.Empty(Built());

        Write("config/Servers.txt", "two");
        Assert.Equal(["config"], Built());
        Assert.Equal("two", Read("config", "Servers.txt"));

        Delete("gui/Square.svg");
        // A source that has gone counts as a change too, even though no remaining file differs.
        Assert.Equal(["gui"], Built());
        Assert.Equal(["Window.xml"], Files("gui"));

        Delete("config/Servers.txt");
        Built();
        // With its last source gone the bundle itself must go, or its old content would stay
        // readable.
        Assert.False(File.Exists(Path.Combine(mFolder, "Data/config")));
    }

    [Fact]
    public void AnArtistsFileTakesThePlaceOfWhatWouldBeMade()
    {
        Write("gui/Square.svg", Square);
        Built();
        // A PNG starts with the byte 0x89, which is not valid UTF-8, so Read returns it as the
        // replacement character before "PNG".
        Assert.StartsWith("\uFFFDPNG", Read("gui", "Square.png"));

        // The text is no real picture, yet the build must succeed: the file is taken for its name
        // alone and pushes out the PNG made from the SVG.
        Write("gui/Square.jpg", "painted");
        Built();
        Assert.Equal(["Square.jpg"], Files("gui"));

        Delete("gui/Square.jpg");
        Built();
        Assert.Equal(["Square.png"], Files("gui"));
    }

    [Fact]
    public void SubFoldersAreNoPartOfANameSoANameMayNotComeTwice()
    {
        Write("gui/social/Window.xml", "<node/>");
        Built();
        Assert.Equal(["Window.xml"], Files("gui"));

        Write("gui/shop/Window.xml", "<node/>");
        Assert.Contains("gui/Window.xml has the same name as", Refused());
    }

    [Fact]
    public void TheSameContentGivesTheSameBytes()
    {
        Write("gui/Square.svg", Square);
        Built();
        var first = File.ReadAllBytes(Path.Combine(mFolder, "Data/gui"));
        // Without this the second build would find nothing to do, and the comparison would be of
        // one file with itself.
        Directory.Delete(Path.Combine(mFolder, "Data"), recursive: true);
        Built();
        Assert.Equal(first, File.ReadAllBytes(Path.Combine(mFolder, "Data/gui")));
    }

    [Theory]
    [InlineData("gui/Window.xml", "<node>\n  <image>\n</node>", 3)]
    [InlineData("gui/Square.svg", "<svg", 1)]
    [InlineData("sound/sounds.txt", "group steps -30\n\nStep\n  nois 200-800", 4)]
    [InlineData("sound/sounds.txt", "group steps -30\nStep\n  noise 200-800 fro 20ms", 3)]
    [InlineData("sound/sounds.txt", "group steps -30\nStep\n  tone 200 for\nStep", 3)]
    [InlineData("sound/sounds.txt", "group steps -30\nStep\n  string for 1s\n    | A4 H4", 3)]
    [InlineData("login/models.txt", "Unicorn", 1)]
    [InlineData("database/things.sheet", "thing > ThingData kind price\n  Lamp 1", 2)]
    [InlineData("database/things.sheet", "thing > ThingData kind wick\n  Lamp 1 thing.Candle", 2)]
    [InlineData("database/things.sheet", "thing > ThingData kind name+x\n  Lamp 1", 1)]
    public void WhatIsWrongIsToldWithItsLineAndTheOldBundleStays(string file, string text, int line)
    {
        var bundle = file[..file.IndexOf('/')];
        Write(bundle + "/Other.txt", "one");
        Built();
        // This valid change goes in together with the faulty file. Reading "one" afterwards shows
        // that nothing of the failed build reached the bundle.
        Write(bundle + "/Other.txt", "two");
        Write(file, text);
        Assert.Contains($"{Path.GetFileName(file)}({line}): error: ", Refused());
        Assert.Equal("one", Read(bundle, "Other.txt"));
    }

    [Theory]
    [InlineData("", "raod 0,0 9,9", "plan.txt(2): error: a plan has no \"raod\"")]
    [InlineData("thing Post 2,2 stops=Wall helth=60", "", "things.txt(1): error: there is no option \"helth\"")]
    public void AMisspeltWordOfAMapIsNotSkipped(string things, string plan, string told)
    {
        Write("VL_Scene_Yard/things.txt", things);
        Write("VL_Scene_Yard/plan.txt", "map 40,40\n" + plan);
        Assert.Contains(told, Refused());
    }

    [Fact]
    public void AThingOfSeveralPartsBreaksAsOne()
    {
        var things = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "maps", "VL_Scene_Ember", "things.txt"));
        // One box with copies=2 and "solid" must give two obstacles under a single Arch.
        Write("VL_Scene_Yard/things.txt", things + "\nthing Arch 6,2 health=50\n  box FFFFFF 1,3,1 at=-2,0,0 copies=2 step=4,0,0 solid");
        Write("VL_Scene_Yard/plan.txt", "map 40,40\nplace Arch 0,0\nstart 9,9");
        Built();
        var group = XDocument.Parse(Read("vl_scene_yard", "VL_Scene_Yard.xml")).Descendants("Arch").Single();
        string[] markers = [.. group.Descendants("component").Select(marker => $"{marker.Attribute("class")!.Value} {marker.Attribute("health")?.Value}")];
        // Only the group carries the health. A part has no such attribute, so its string ends in a
        // space.
        Assert.Equal(["ObstacleGroupMarker 50", "ObstacleMarker ", "ObstacleMarker "], markers);
    }

    [Fact]
    public void ADamagedBundleIsMadeAgain()
    {
        Write("config/Servers.txt", "one");
        Built();
        // The source stays as it was, so only the unreadable bundle can cause the new build.
        File.WriteAllText(Path.Combine(mFolder, "Data/config"), "no zip file");
        Assert.Equal(["config"], Built());
        Assert.Equal("one", Read("config", "Servers.txt"));
    }

    [Fact]
    public void TwoBuildsAtOnceDoTheWorkOnce()
    {
        for (int i = 0; i < 20; i++) Write($"gui/Square{i}.svg", Square);
        var made = new System.Collections.Concurrent.ConcurrentBag<string>();
        // All four builds must succeed, but only one may report "gui"; a second one doing the work
        // would add the name again.
        Parallel.For(0, 4, _ => Array.ForEach(Built(), made.Add));
        Assert.Equal(["gui"], made);
    }

    /// <summary>Runs a build that must fail, and returns what it says.</summary>
    private string Refused()
    {
        Assert.False(Build(out var output));
        return output;
    }

    private bool Build(out string output)
    {
        var writer = new StringWriter();
        bool built = new Workshop(Path.Combine(mFolder, "content"), Path.Combine(mFolder, "Data"), writer).Build();
        output = writer.ToString();
        return built;
    }

    /// <summary>Runs a build, and returns the bundles that had to be made.</summary>
    private string[] Built()
    {
        Assert.True(Build(out var output), output);
        // Takes the text before the first colon of each line as a bundle's name. A line without a
        // colon throws, so a successful build may print no other kind.
        return [.. output.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line[..line.IndexOf(':')]).Order()];
    }

    private void Write(string name, string text)
    {
        var file = Path.Combine(mFolder, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// File.Delete accepts a missing file silently, so a misspelt name shows up only in later
    /// assertions.
    /// </summary>
    private void Delete(string name) => File.Delete(Path.Combine(mFolder, "content", name));

    private string[] Files(string bundle)
    {
        using var zip = ZipFile.OpenRead(Path.Combine(mFolder, "Data", bundle));
        return [.. zip.Entries.Select(entry => entry.FullName)];
    }

    /// <summary>
    /// Throws if the bundle has no such entry, so a missing file fails the test.
    /// </summary>
    private string Read(string bundle, string name)
    {
        using var zip = ZipFile.OpenRead(Path.Combine(mFolder, "Data", bundle));
        return new StreamReader(zip.GetEntry(name)!.Open()).ReadToEnd();
    }
}
