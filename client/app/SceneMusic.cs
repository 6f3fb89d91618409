namespace Vorrelund;

/// The music of a scene, from the bundle "sound". It ends with the scene.
public class SceneMusic : Component
{
    public string mClip = "";

    protected override void OnAdded()
    {
        var player = SoundSystem.Instance.CreateSound(SoundType.Music).GetSoundPlayer();
        (player.Clip, player.Loop, player.Playing) = (Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, mClip), true, true);
    }
}
