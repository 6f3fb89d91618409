namespace Vorrelund;

/// <summary>Everything that is heard: sounds that their owners keep, and clips that play once and are gone.</summary>
public class SoundSystem
{
    private const float FullUpTo = 25, SilentFrom = 120;

    public static SoundSystem Instance => Game.Current.Single<SoundSystem>();

    private readonly float[] mVolumes = new float[(int)SoundType.Count];
    private readonly List<Sound> mSounds = [];
    private readonly QuickSounds mQuickSounds = new();

    public void Initialise() => Array.Fill(mVolumes, 1);

    /// <summary>Forgets the sounds that went with their scene, and ends the clips whose time is over.</summary>
    public void Update()
    {
        mSounds.RemoveAll(sound => !sound.IsAlive());
        mQuickSounds.Update();
    }

    public float GetVolume(SoundType type) => mVolumes[(int)type];

    /// <summary>Sets the volume of a channel. Clips that play once keep the volume that they began with.</summary>
    public void SetVolume(SoundType type, float volume)
    {
        mVolumes[(int)type] = volume;
        foreach (var sound in mSounds)
            if (sound.GetSoundType() == type) sound.SetVolume(volume);
    }

    // ---------- sounds to keep

    public Sound CreateSound(SoundType type)
    {
        var sound = new Sound(type);
        sound.SetVolume(GetVolume(type));
        mSounds.Add(sound);
        return sound;
    }

    public void DestroySound(Sound sound)
    {
        sound.Destroy();
        mSounds.Remove(sound);
    }

    // ---------- clips that play once

    /// <summary>Plays a clip without a position. It ends after the given time, or with the clip; from then on its player serves others.</summary>
    public SoundPlayer QuickPlay(SoundType type, SoundClip clip, bool loop = false, float? time = null) => Play(type, clip, null, loop, time);

    /// <summary>Plays a clip at a position, after so many seconds.</summary>
    public void QuickPlay(SoundType type, SoundClip clip, Vector3 position, bool loop = false, float? time = null, float volume = 1, float delay = 0)
    {
        if (Utility.GetBattle()?.IsSoundPlayable(position) == false) return;
        Play(type, clip, position, loop, time, volume, delay);
    }

    private SoundPlayer Play(SoundType type, SoundClip clip, Vector3? position, bool loop, float? time, float volume = 1, float delay = 0)
    {
        var player = mQuickSounds.Take(time ?? clip.Length + delay);
        player.Node.Position = position ?? Vector3.Zero;
        player.Clip = clip;
        player.Volume = GetVolume(type) * volume;
        player.Pitch = 1;
        player.Loop = loop;
        player.Delay = delay;
        player.Positioned = position != null;
        (player.Near, player.Far) = (FullUpTo, SilentFrom);
        player.Playing = true;
        return player;
    }
}
