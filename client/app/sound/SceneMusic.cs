namespace Vorrelund;

/// <summary>
/// What always sounds in a scene, music or the wind, from the bundle "sound". It ends with the scene, unless the next one has the same.
/// </summary>
public class SceneMusic : Component
{
    public string mClip = "";

    protected override void OnAdded()
    {
        var player = SoundSystem.Instance.CreateSound(SoundType.Music).GetSoundPlayer();
        player.Clip = Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, mClip);
        player.Loop = true;
        player.Playing = true;
    }
}
