namespace Vorrelund;

/// <summary>
/// A crate that a plane brings: first its place is marked, then it comes down under a parachute. What is in it is the server's loot.
/// </summary>
public class AirDrop
{
    public const float AirDropFlyTime = 60;

    private const float AirDropLandingTime = 5, FallHeight = 15;
    private static readonly Color sCountdownColor = new(229, 229, 229, 229);

    private Vector3 mAirDropPosition;
    private Node? mAirDropLocationNotice, mAirDropModel;
    private Text? mCounter;
    private Deadline mLanding;
    private int mShownSeconds;

    /// <summary>Marks the place where the crate comes down in a minute.</summary>
    public void Announce(Vector3 position)
    {
        mAirDropPosition = position;
        if (!StageBattle.IsLoaded()) return;
        var clip = Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, "VL_Sound_AirDrop_Begin");
        var listener = Utility.GetBattle()?.GetWatchedUnit()?.GetPosition() ?? position;      // everybody hears the plane
        SoundSystem.Instance.QuickPlay(SoundType.Sound, clip, listener);

        mAirDropLocationNotice?.Destroy();
        mAirDropLocationNotice = Utility.GetTemplate(AssetBundleNames.Effect, "AirDropLocation", Scene.World);
        mAirDropLocationNotice.Position = position;
        mCounter = mAirDropLocationNotice.Get<Text>("TimeCounter/Text");
        mCounter.Color = sCountdownColor;
        mLanding = new Deadline(AirDropFlyTime);
        mShownSeconds = -1;
    }

    public void Update()
    {
        if (mCounter is not { Enabled: true }) return;
        int seconds = (int)MathF.Max(mLanding.Left, 0);
        if (seconds != mShownSeconds) mCounter.Content = seconds.ToText();
        mShownSeconds = seconds;
        mCounter.Enabled = mLanding.Left > 0;
    }

    public void Land()
    {
        Destroy();
        if (!StageBattle.IsLoaded()) return;
        var model = Utility.GetTemplate(AssetBundleNames.Item, "VL_Item_AirDrop", Scene.World);
        var parachute = model.Get("Parachute");
        parachute.Active = true;
        new TweenRunner(model).StartTween(new EaseTween(FallHeight, 0, AirDropLandingTime,
            height => model.Position = mAirDropPosition + new Vector3(0, height, 0), () => parachute.Active = false));
        mAirDropModel = model;
    }

    public void Destroy()
    {
        mAirDropLocationNotice?.Destroy();
        mAirDropModel?.Destroy();
        mCounter = null;
    }
}
