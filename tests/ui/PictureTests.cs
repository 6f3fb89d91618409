using System.Diagnostics;
using SkiaSharp;

namespace Vorrelund.Tests;

/// <summary>The whole way to the screen, shaders included. Each picture is made by the gallery, in a window of its own.</summary>
public class PictureTests
{
    [Fact]
    public void ASceneIsLitAndShaded()
    {
        using var picture = Show("BattleScene", "full");
        Assert.True(picture.Pixels.Distinct().Count() > 1000);
    }

    [Fact]
    public void AWindowShowsWhatIsThere()
    {
        using var picture = Show("ListWindow", "full");
        Assert.InRange(WhitePixels(98, 30, 36, 16), 30, 300);        // the title
        Assert.InRange(WhitePixels(340, 90, 32, 32), 150, 700);      // the icon in the first cell
        Assert.Equal(0, WhitePixels(340, 132, 32, 30));              // the empty cell below it

        int WhitePixels(int left, int top, int width, int height) => Enumerable.Range(0, width * height)
            .Count(i => picture.GetPixel(left + i % width, top + i / width) is { Red: > 200, Green: > 200, Blue: > 200 });
    }

    [Theory]
    [InlineData("full")]
    [InlineData("low")]
    public void ThingsStandWhereTheyAreAndHideWhatIsBehindThem(string quality)
    {
        using var picture = Show("Proof", quality);
        var background = new SKColor(64, 96, 128);
        Assert.True(Near(background, At(0, 7)), $"{At(0, 7)} in place of the background");
        Assert.Equal("red", Hue(At(-12, 0)));
        Assert.Equal("blue", Hue(At(12, 0)));
        Assert.Equal("green", Hue(At(0, 0)));

        var veiled = At(0, -7);
        Assert.True(veiled is { Red: > 60, Blue: > 60, Green: < 60 }, $"{veiled} is no red behind blue");
        Assert.Equal("red", Hue(At(9, -7)));        // what has a silhouette is not veiled

        Assert.Equal("green", Hue(At(-9, 7)));      // of an outline only the rim is seen through a wall
        Assert.Contains(Enumerable.Range(122, 72), x => picture.GetPixel(x, 54) is { Red: > 150, Green: > 150, Blue: > 150 });

        SKColor At(int x, int y) => picture.GetPixel(320 + x * 18, 180 - y * 18);
        static bool Near(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) < 8;
        static string Hue(SKColor color) => color switch
        {
            { Red: var red } when red > 2 * Math.Max(color.Green, color.Blue) => "red",
            { Green: var green } when green > 2 * Math.Max(color.Red, color.Blue) => "green",
            { Blue: var blue } when blue > 2 * Math.Max(color.Red, color.Green) => "blue",
            _ => color.ToString(),
        };
    }

    private static SKBitmap Show(string exhibit, string quality)
    {
        var file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.png");
        var gallery = Path.Combine(AppContext.BaseDirectory, "Vorrelund.Gallery.dll");
        string[] show = ["dotnet", gallery, exhibit, "--size", "640x360", "--after", "0.5", "--picture", file];
        bool hasScreen = !OperatingSystem.IsLinux() || System.Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };
        string[] command = hasScreen ? show : ["xvfb-run", "-a", "-s", "-screen 0 1920x1080x24", .. show];

        var start = new ProcessStartInfo(command[0], command[1..]) { RedirectStandardError = true };
        start.Environment["VORRELUND_QUALITY"] = quality;
        using var program = Process.Start(start)!;
        var complaints = program.StandardError.ReadToEnd().Split('\n').Where(line => line.StartsWith("error:") || line.StartsWith("warning:"));
        program.WaitForExit();
        Assert.Empty(complaints);
        Assert.Equal(0, program.ExitCode);

        using var picture = SKBitmap.Decode(file);
        File.Delete(file);
        // A scaled display makes it finer.
        Assert.InRange(picture.Width, 640, 640 * 4);
        Assert.Equal(picture.Width * 360f / 640, picture.Height, 1f);
        return picture.Resize(new SKSizeI(640, 360), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
