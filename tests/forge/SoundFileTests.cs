using Vorrelund.Forge;

namespace Vorrelund.Tests;

public class SoundFileTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2.345f)]
    public async Task ALoopComesBackFromItsFileWithoutAGap(float seconds)
    {
        var track = new Track(seconds, wide: true);
        track.Add(Line($"  tone {200 / seconds} hold {seconds} rise 1ms gain 0.3 left 50"));
        track.Add(Line("  cut 20-2000"));
        var clip = SoundClip.Read("a.ogg", SoundFile.Ogg(track));
        await clip.Decoding;

        Assert.Equal(track.Left.Length, clip.Frames);
        var apart = Enumerable.Range(0, clip.Frames).Max(i => MathF.Abs(clip.Samples[i * 2] / 32767f - track.Left[i]));
        Assert.InRange(apart, 0, 0.02f);
    }

    [Fact]
    public async Task NoSoundOfTheGameBeginsOrEndsWithAClick()
    {
        foreach (var (name, clip) in ReadAll())
        {
            await clip.Decoding;
            for (int side = 0; side < clip.Channels; side++)
            {
                int first = clip.Samples[side], last = clip.Samples[^(clip.Channels - side)];
                if (clip.Length > 10 || name.EndsWith("_Driving") || name.EndsWith("_Burning"))
                    Assert.True(Math.Abs(first - last) < Math.Max(300, Roughness(clip)), $"{name} jumps from {last} to {first} where it begins anew");
                else Assert.True(Math.Abs(first) < 300 && Math.Abs(last) < 30, $"{name} begins at {first} and ends at {last}");
            }
        }
    }

    /// <summary>The largest step between the samples just before the end: noise jumps all the time.</summary>
    private static int Roughness(SoundClip clip)
        => Enumerable.Range(1, 200).Max(i => Math.Abs(clip.Samples[^i] - clip.Samples[^(i + clip.Channels)]));

    private static List<(string Name, SoundClip Clip)> ReadAll()
    {
        using var game = Game.Start();
        var bundle = new Bundle("Data/sound");
        bundle.Get<SoundClip>("VL_Sound_Button_Click");
        List<(string, SoundClip)> clips = [.. bundle.Names<SoundClip>().Select(name => (name, bundle.Get<SoundClip>(name)))];
        Assert.Empty(Log.Problems);
        return clips;
    }

    private static SoundLine Line(string text) => new(new SourceLine(new SourceFile("", "sound/sounds.txt"), 1, text));
}
