namespace Vorrelund.Tests;

public class SoundSystemTests
{
    private class Entry : Component
    {
        protected override void OnAdded() => SoundSystem.Instance.Initialise();
        protected override void Update(float dt) => SoundSystem.Instance.Update();
    }

    private static readonly SoundClip sSecond = new(new short[48000]);

    [Fact]
    public void ClipsEndWithTheirTime()
    {
        using var game = Game.Start(new Entry());
        SoundSystem.Instance.SetVolume(SoundType.Sound, 0.5f);
        var flat = SoundSystem.Instance.QuickPlay(SoundType.Sound, sSecond);
        SoundSystem.Instance.QuickPlay(SoundType.Music, sSecond, new Vector3(3, 0, 0), loop: true, time: 5);
        var placed = Scene.World.Get("QuickSounds").Children[1].Get<SoundPlayer>();
        Assert.Equal((0.5f, false, 1, true), (flat.Volume, flat.Positioned, placed.Volume, placed.Positioned));

        game.Frames(15, 0.1f);
        Assert.Equal((false, true), (flat.Playing, placed.Playing));
        game.Frames(40, 0.1f);
        Assert.False(placed.Playing);

        // The next one has the player of an earlier one, at its own pitch, unless a scene took that with it.
        (flat.Pitch, placed.Pitch) = (2, 2);
        var next = SoundSystem.Instance.QuickPlay(SoundType.Sound, sSecond);
        Assert.Contains(next, new[] { flat, placed });
        Assert.Equal(1, next.Pitch);
        Scene.World.DestroyChildren();
        game.Frames(15, 0.1f);
        Assert.True(SoundSystem.Instance.QuickPlay(SoundType.Sound, sSecond).Playing);
    }

    [Fact]
    public void TheVolumeReachesTheSoundsOfItsChannel()
    {
        using var game = Game.Start(new Entry());
        var engine = SoundSystem.Instance.CreateSound(SoundType.Sound);
        var music = SoundSystem.Instance.CreateSound(SoundType.Music);
        SoundSystem.Instance.SetVolume(SoundType.Sound, 0.2f);
        Assert.Equal((0.2f, 1), (engine.GetSoundPlayer().Volume, music.GetSoundPlayer().Volume));

        Scene.World.DestroyChildren();
        game.Frames(1);
        SoundSystem.Instance.SetVolume(SoundType.Sound, 0.7f);
        Assert.Equal((false, 0.2f), (engine.IsAlive(), engine.GetSoundPlayer().Volume));
    }
}
