/*
 * Plays short clips through the engine and measures what comes out: strength, side, pitch, timing,
 * fading and clicks. A test starts a Game, sets up sounds with Play, which gives them no place, or
 * with Place, which makes them Positioned loops, and lets an Ear listen for some seconds. It then
 * reads Ear.Now, the level at the end, or Ear.Left, the samples gathered so far. The clips are
 * made so that few samples tell the answer: a constant level, a slope that tells the position, or
 * a tone of known period. The last tests need no game and read WAV bytes made by Wav.
 */
using System.Buffers.Binary;

namespace Vorrelund.Tests;

public class SoundTests
{
    /// <summary>
    /// 16384 of 32768 is a level of 0.5. Near divides by that, so strength 1 means the clip comes
    /// out unweakened.
    /// </summary>
    private const float Half = 16384;

    /// <summary>Always half the full level, so that what comes out tells the strength.</summary>
    private static readonly SoundClip sLevel = new([.. Enumerable.Repeat((short)Half, 4800)]);

    /// <summary>Half a second that ends where it begins.</summary>
    private static readonly SoundClip sTone = Tone(440), sShrill = Tone(8000);

    /// <summary>
    /// From 25 to 120 the strength falls in a straight line: (120 - 48.75) / 95 = 0.75.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(25, 1)]
    [InlineData(48.75f, 0.75f)]
    [InlineData(72.5f, 0.5f)]
    [InlineData(119.05f, 0.01f)]
    [InlineData(120, 0)]
    [InlineData(500, 0)]
    public void ItFadesWithTheDistanceFromTheListener(float distance, float strength)
    {
        using var game = Game.Start();
        // The listener stands off the origin so that a distance taken from the origin would show:
        // (7, 0, 32) is 32.8 from there, which would give 0.92 instead of 1.
        SoundPlayer.Listener = new Node("Ears", Scene.World) { Position = new Vector3(7, 0, 7) };
        Place(new Vector3(7, 0, 7 + distance));
        var ear = new Ear(game);
        ear.Listen(0.1f);
        Near(strength, ear.Now.Left);
        Near(strength, ear.Now.Right);
    }

    [Fact]
    public void ItComesFromItsSideOfThePicture()
    {
        using var game = Game.Start();
        var camera = new Node("Camera", Scene.World);
        camera.Add(new Camera());
        Place(new Vector3(20, 0, 0)).Volume = 0.5f;
        var ear = new Ear(game);
        ear.Listen(0.1f);
        // The squares of the two factors add up to 2 (0.2 + 1.8), as they would for a sound in the
        // middle with 1 on each side. A distance of 20 weakens nothing yet.
        Near(0.5f * MathF.Sqrt(0.2f), ear.Now.Left);
        Near(0.5f * MathF.Sqrt(1.8f), ear.Now.Right);

        camera.Rotation = Quaternion.FromAngles(0, 180, 0);
        ear.Listen(0.1f);
        Near(0.5f * MathF.Sqrt(1.8f), ear.Now.Left);
    }

    [Fact]
    public void WhatIsFarAwaySoundsDull()
    {
        using var game = Game.Start();
        SoundPlayer.Listener = new Node("Ears", Scene.World);
        float near = Shrill(20), far = Shrill(72.5f);
        Assert.InRange(far / near, 0.02f, 0.2f);     // of its whole strength half would be left

        float Shrill(float distance)
        {
            // Place starts the level clip, but no frame has run before the shrill one replaces it.
            var player = Place(new Vector3(0, 0, distance));
            player.Clip = sShrill;
            player.Playing = true;
            var ear = new Ear(game);
            ear.Listen(0.1f);
            // Both calls share one game, so the first sound must have died away before the second
            // is measured.
            player.Node.Destroy();
            ear.Listen(0.1f);
            return ear.Left.Max();
        }
    }

    [Fact]
    public void ASoundMayBeginBetweenTwoFrames()
    {
        using var game = Game.Start();
        var ear = new Ear(game);
        // At 60 frames a second 0.025 s is one and a half frames, so a start rounded to a frame
        // would miss the mark.
        foreach (float delay in (float[])[0, 0.025f])
            Scene.World.Add(new SoundPlayer { Clip = sLevel, Volume = 0.5f, Delay = delay, Playing = true });
        ear.Listen(0.1f);
        // One sound at half volume gives 0.25 and both together 0.5. The first sample above 0 is
        // thus the start of the first, and the first above 0.3 that of the second; they must lie
        // 1200 samples apart, give or take one.
        Assert.Equal(0.025f * Mixer.Rate, ear.Left.FindIndex(level => level > 0.3f) - ear.Left.FindIndex(level => level > 0), 1f);
    }

    [Fact]
    public void AMotorMayRiseWhileItRuns()
    {
        using var game = Game.Start();
        var ear = new Ear(game);
        var motor = Play(sTone, loop: true);
        Assert.Equal(440, Hertz(), 12f);
        motor.Pitch = 1.5f;
        Assert.Equal(660, Hertz(), 12f);
        // A pitch of NaN plays like 1.
        motor.Pitch = float.NaN;
        Assert.Equal(440, Hertz(), 12f);

        float Hertz()
        {
            ear.Left.Clear();
            ear.Listen(0.1f);
            // Counts the upward crossings of zero in a tenth of a second, hence the factor 10. One
            // crossing more or less is 10 Hz, which the tolerance of 12 lets pass.
            return 10 * ear.Left.Zip(ear.Left.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0);
        }
    }

    [Theory]
    [InlineData(float.NaN, 1)]
    [InlineData(0, float.NaN)]
    public void APlaceOrVolumeThatIsNoNumberSilencesNothingElse(float place, float volume)
    {
        using var game = Game.Start();
        var broken = Place(new Vector3(place, 0, 0));
        broken.Volume = volume;
        var ear = new Ear(game);
        ear.Listen(0.1f);
        // NaN that got into a running sum would stay there, so the check is made with a fresh
        // sound after the broken one has gone.
        broken.Node.Destroy();
        Place(default);
        ear.Listen(0.1f);
        Near(1, ear.Now.Left);
    }

    [Fact]
    public void NothingClicksAndALoopHasNoGap()
    {
        using var game = Game.Start();
        var ear = new Ear(game);
        SoundPlayer.Listener = new Node("Ears", Scene.World);
        var node = new Node("Tone", Scene.World);
        var player = node.Add(new SoundPlayer { Clip = sTone, Loop = true, Playing = true });
        Quiet("start and loop points", 1.5f);
        // A period of 440 Hz is 109.1 samples, so a full chunk of 110 holds a peak of 12000 /
        // 32768 = 0.366. A gap at the loop point would leave a chunk without one; the shorter last
        // chunk may lack it.
        Assert.All(ear.Left.Skip(24000).Chunk(110), period => Assert.True(period.Length < 110 || period.Max() > 0.36f));

        player.Volume = 0.2f;
        Quiet("volume", 0.3f);
        player.Volume = 1;
        player.Positioned = true;
        // In 120 frames the node runs from -200 to about 193, from beyond hearing past the ear and
        // out of hearing again.
        Quiet("racing past", 2, frame => node.Position = new Vector3(-200 + frame * 3.3f, 0, 1));
        node.Position = default;
        Quiet("jump to the ear", 0.3f);
        player.Playing = false;
        Quiet("stop", 0.3f);
        Assert.Equal(0, ear.Now.Left);

        void Quiet(string what, float seconds, Action<int>? eachFrame = null)
        {
            // Taken before listening, so that only the new stretch is judged and a click is blamed
            // on the right step.
            float from = ear.Left.Count / (float)Mixer.Rate;
            ear.Listen(seconds, eachFrame);
            Assert.True(ear.Splash(from) < -60, $"{what}: {ear.Splash(from)} dB");
        }
    }

    [Fact]
    public void WhatRestsOrIsGoneIsSilent()
    {
        using var game = Game.Start();
        var fire = Place(default).Node;
        var ear = new Ear(game);
        ear.Listen(0.1f);
        Near(1, ear.Now.Left);

        fire.Active = false;
        ear.Listen(0.1f);
        Assert.Equal(0, ear.Now.Left);

        // The loop is heard again although Playing is not set anew.
        fire.Active = true;
        ear.Listen(0.1f);
        Near(1, ear.Now.Left);

        fire.Destroy();
        ear.Listen(0.1f);
        Assert.Equal(0, ear.Now.Left);
    }

    [Fact]
    public void MusicFadesWithinASecond()
    {
        using var game = Game.Start();
        var music = Play(sLevel, loop: true);
        var ear = new Ear(game);
        ear.Listen(0.1f);
        music.Node.Destroy();
        ear.Listen(0.1f);
        // A loop without a place fades slowly: from 0.5 something must still be left after 0.1 s,
        // when a placed one is already at 0.
        Assert.InRange(ear.Now.Left, 0.1f, 0.4f);
        ear.Listen(0.9f);
        Assert.InRange(ear.Now.Left, 0, 0.001f);
    }

    [Fact]
    public void MusicGoesOnInTheNextSceneIfThatHasTheSame()
    {
        using var game = Game.Start();
        // Ten seconds that rise by 1 every 20 samples, up to 23999, which still fits a short. A
        // level therefore tells how far the clip has played.
        var slope = new SoundClip([.. Enumerable.Range(0, 480000).Select(i => (short)(i / 20))]);
        var ear = new Ear(game);
        Play(slope, loop: true);
        ear.Listen(1);
        Scene.World.DestroyChildren();
        // No frame runs between the end of the old scene and this call, so the new player takes
        // over the running music at one second instead of starting afresh.
        var music = Play(slope, loop: true);
        ear.Listen(1);
        Assert.True(music.Playing);
        Assert.Equal(96000 / 20 / 32768f, ear.Now.Left, 0.001f);
        // Each sample must be louder than the one 0.1 s before it; a fade out and in at the change
        // would break the rise.
        Assert.All(ear.Left.Zip(ear.Left.Skip(4800)).Skip(4800), pair => Assert.True(pair.First < pair.Second));

        Scene.World.DestroyChildren();
        // After 1.5 s the fade is over and nothing is left to take over, so the clip starts from
        // its beginning.
        ear.Listen(1.5f);
        Play(slope, loop: true);
        ear.Listen(0.1f);
        Assert.Equal(4800 / 20 / 32768f, ear.Now.Left, 0.001f);
    }

    [Fact]
    public void ManyShotsNeitherTakeALoopsPlaceNorOverdrive()
    {
        using var game = Game.Start();
        var loops = Enumerable.Range(0, 64).Select(_ => Play(sTone, loop: true)).ToArray();
        var ear = new Ear(game);
        ear.Listen(1, _ =>
        {
            // 80 shots in each of 60 frames are 4800 beside the 64 loops.
            for (int i = 0; i < 80; i++) Play(sTone, loop: false);
        });
        Assert.All(loops, loop => Assert.True(loop.Playing));
        // The 64 loops alone would add up to 64 * 0.366 = 23, so the output has to be held down.
        Assert.InRange(ear.Left.Max(), 0.6f, 0.8f);

        Scene.World.DestroyChildren();
        ear.Listen(2);
        // Once the crowd is gone a single sound must have its full strength back.
        Play(sLevel, loop: true);
        ear.Listen(0.1f);
        Near(1, ear.Now.Left);
    }

    [Fact]
    public void WithoutADeviceSoundsEndAllTheSame()
    {
        using var game = Game.Start();
        var player = Play(sTone, loop: false);
        // The tone lasts 30 frames: it still plays after 29 and has ended after 31.
        game.Frames(29);
        Assert.True(player.Playing);
        game.Frames(2);
        Assert.False(player.Playing);
        player.Playing = true;
        Assert.True(player.Playing);
    }

    [Fact]
    public void SoundsGoOnWhenTheDeviceVanishes()
    {
        using var game = Game.Start();
        var ear = new Ear(game);
        var player = Play(sTone, loop: false);
        ear.Listen(0.1f);
        // No Ear listens any more. The remaining 0.4 s do not run out within the first 60 frames,
        // but they do within the next 60.
        game.Frames(60);
        Assert.True(player.Playing);
        game.Frames(60);
        Assert.False(player.Playing);
    }

    [Theory]
    [InlineData(1, 8, 1)]
    [InlineData(1, 16, 2)]
    [InlineData(1, 24, 1)]
    [InlineData(3, 32, 2)]
    public void WavFilesOfAllUsualKindsAreRead(int kind, int bits, int channels)
    {
        var clip = SoundClip.Read("a.wav", Wav(kind, bits, channels, frames: 100));
        Assert.Equal((100, channels, 22050), (clip.Frames, clip.Channels, clip.Rate));
        Assert.All(clip.Samples, sample => Assert.InRange(sample, Half - 1, Half + 1));
    }

    /// <summary>
    /// 30 bytes end inside the header; the 144 bytes hold WAV content under another ending.
    /// </summary>
    [Theory]
    [InlineData("a.wav", 0)]
    [InlineData("a.wav", 30)]
    [InlineData("a.ogg", 144)]
    public void WhatIsNoSoundIsRefused(string name, int length)
        => Assert.ThrowsAny<Exception>(() => SoundClip.Read(name, Wav(1, 16, 1, frames: 50)[..length]));

    private static byte[] Wav(int kind, int bits, int channels, int frames)
    {
        int size = bits / 8 * channels * frames;
        using var memory = new MemoryStream();
        using var writer = new BinaryWriter(memory);
        Forge.SoundFile.WriteWavHeader(writer, kind, bits, channels, 22050, size);
        var sample = new byte[4];
        // The value is half the full level in the highest bytes of four, little-endian. Writing
        // the last bits / 8 bytes then gives 0x4000 for 16 bits and 0x400000 for 24.
        if (kind == 3) BinaryPrimitives.WriteSingleLittleEndian(sample, 0.5f);
        else BinaryPrimitives.WriteInt32LittleEndian(sample, 0x40 << 24);
        // WAV samples of 8 bits are unsigned with silence at 0x80, so half the level is 0xC0.
        if (bits == 8) sample[3] = 0x80 + 0x40;
        for (int i = 0; i < frames * channels; i++) writer.Write(sample, 4 - bits / 8, bits / 8);
        return memory.ToArray();
    }

    /// <summary>
    /// 24000 samples at 48000 a second hold whole periods, 220 of them at 440 Hz, so the loop
    /// closes. The cosine starts at its peak, which makes a start without a ramp audible as a
    /// click.
    /// </summary>
    private static SoundClip Tone(int hertz)
        => new([.. Enumerable.Range(0, 24000).Select(i => (short)(12000 * Math.Cos(i * Math.Tau * hertz / 48000)))]);

    private static SoundPlayer Play(SoundClip clip, bool loop)
        => new Node("Sound", Scene.World).Add(new SoundPlayer { Clip = clip, Loop = loop, Playing = true });

    private static SoundPlayer Place(Vector3 position)
        => new Node("Sound", Scene.World) { Position = position }
            .Add(new SoundPlayer { Clip = sLevel, Loop = true, Positioned = true, Playing = true });

    private static void Near(float strength, float level) => Assert.Equal(strength, level / (Half / 32768), 0.001f);
}
