namespace Vorrelund;

/// A crate that a plane brings: first its place is marked, then it comes down under a parachute. What is in it is the server's loot.
public class AirDrop
{
    public const float AirDropFlyTime = 60;

    private const float AirDropLandingTime = 5, FallHeight = 15;
    private static readonly Color sCountdownColor = new(229, 229, 229, 229);

    private Vector3 mPosition;
    private Node? mLocationNotice, mModel;

    /// It comes down in a minute.
    public void Announce(Vector3 position)
    {
        mPosition = position;
        if (!StageBattle.IsLoaded()) return;
        var clip = Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, "VL_Sound_AirDrop_Begin");
        SoundSystem.Instance.QuickPlay(SoundType.Sound, clip, Utility.GetLocalUnit()?.GetPosition() ?? position);      // everybody hears the plane

        mLocationNotice?.Destroy();
        mLocationNotice = Utility.GetTemplate(AssetBundleNames.Effect, "AirDropLocation", Scene.World);
        mLocationNotice.Position = position;
        var counter = mLocationNotice.Get<Text>("TimeCounter/Text");
        counter.Color = sCountdownColor;
        new TweenRunner(counter.Node).StartTween(new EaseTween(AirDropFlyTime, 0, AirDropFlyTime,
            left => counter.Content = ((int)left).ToText(), () => counter.Enabled = false));
    }

    public void Land()
    {
        Destroy();
        if (!StageBattle.IsLoaded()) return;
        var model = Utility.GetTemplate(AssetBundleNames.Item, "VL_Item_AirDrop", Scene.World);
        var parachute = model.Get("Parachute");
        parachute.Active = true;
        new TweenRunner(model).StartTween(new EaseTween(FallHeight, 0, AirDropLandingTime,
            height => model.Position = mPosition + new Vector3(0, height, 0), () => parachute.Active = false));
        mModel = model;
    }

    public void Destroy()
    {
        mLocationNotice?.Destroy();
        mModel?.Destroy();
    }
}
