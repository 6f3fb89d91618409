using System.Diagnostics;
using SkiaSharp;

namespace Vorrelund.Tests;

/// The whole way to the screen, shaders included. Each picture is made by the gallery, in a window of its own.
public class PictureTests
{
    [Theory]
    [InlineData("BattleScene")]
    [InlineData("ListWindow")]
    public void AWindowShowsWhatIsThere(string exhibit)
    {
        var file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.png");
        string[] show = ["dotnet", Path.Combine(AppContext.BaseDirectory, "Vorrelund.Gallery.dll"), exhibit, "--size", "640x360", "--after", "0.2", "--picture", file];
        bool hasScreen = !OperatingSystem.IsLinux() || System.Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };
        string[] command = hasScreen ? show : ["xvfb-run", "-a", "-s", "-screen 0 1920x1080x24", .. show];

        using var program = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardError = true })!;
        var complaints = program.StandardError.ReadToEnd().Split('\n').Where(line => line.StartsWith("error:") || line.StartsWith("warning:"));
        program.WaitForExit();
        Assert.Empty(complaints);
        Assert.Equal(0, program.ExitCode);

        using var picture = SKBitmap.Decode(file);
        Assert.Equal((640, 360), (picture.Width, picture.Height));
        Assert.True(picture.Pixels.Distinct().Count() > 1000);
        File.Delete(file);
    }
}
