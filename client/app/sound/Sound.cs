namespace Vorrelund;

/// <summary>A sound that its owner keeps: it sets clip, loop and reach on the player itself.</summary>
public class Sound
{
    private readonly SoundType mType;
    private readonly SoundPlayer mSoundPlayer;

    public Sound(SoundType type)
    {
        mType = type;
        mSoundPlayer = new Node("Sound_" + type, Scene.World).Add(new SoundPlayer());
    }

    public SoundType GetSoundType() => mType;
    public SoundPlayer GetSoundPlayer() => mSoundPlayer;
    public Node GetSceneObject() => mSoundPlayer.Node;

    /// <summary>False once the sound has gone with its scene.</summary>
    public bool IsAlive() => !GetSceneObject().Destroyed;

    public void SetVolume(float volume) => mSoundPlayer.Volume = volume;
    public void Destroy() => GetSceneObject().Destroy();
}
