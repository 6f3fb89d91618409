namespace Vorrelund;

/// Everything that is heard: sounds that their owners keep, and clips that play once and are gone.
public class SoundSystem
{
    private const float FullUpTo = 25, SilentFrom = 120;

    public static SoundSystem Instance => Game.Current.Single<SoundSystem>();

    private readonly float[] mVolumes = new float[(int)SoundType.Count];
    private readonly List<Sound> mSounds = [];

    public void Initialise() => Array.Fill(mVolumes, 1);

    /// Forgets the sounds that went with their scene.
    public void Update() => mSounds.RemoveAll(sound => !sound.IsAlive());

    public float GetVolume(SoundType type) => mVolumes[(int)type];

    /// Clips that play already keep theirs.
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

    /// Ends after the given time, or with the clip.
    public SoundPlayer QuickPlay(SoundType type, SoundClip clip, bool loop = false, float? time = null) => Play(type, clip, null, loop, time);

    /// Heard from its place, after so many seconds.
    public void QuickPlay(SoundType type, SoundClip clip, Vector3 position, bool loop = false, float? time = null, float volume = 1, float delay = 0)
    {
        if (Utility.GetBattle()?.IsSoundPlayable(position) == false) return;
        Play(type, clip, position, loop, time, volume, delay);
    }

    private SoundPlayer Play(SoundType type, SoundClip clip, Vector3? position, bool loop, float? time, float volume = 1, float delay = 0)
    {
        var node = new Node("QuickSound_" + type, Scene.World) { Position = position ?? Vector3.Zero };
        node.DestroyAfter(time ?? clip.Length + delay);
        return node.Add(new SoundPlayer
        {
            Clip = clip,
            Volume = GetVolume(type) * volume,
            Loop = loop,
            Delay = delay,
            Positioned = position != null,
            Near = FullUpTo,
            Far = SilentFrom,
            Playing = true,
        });
    }
}
