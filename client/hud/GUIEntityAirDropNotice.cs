namespace Vorrelund;

/// <summary>Supplies are coming: the plane's shadow crosses the screen, and an arrow leads to the place until the player is there.</summary>
public class GUIEntityAirDropNotice : GUIEntity
{
    private const float FlightTime = 3, NearEnough = 15, InfoDistance = 85;

    /// <summary>How far the arrow keeps from the edges of the screen, where there are clock, notices, map, feed, items and buttons.</summary>
    private const float Side = 490, Top = 240, Bottom = 164;

    private Node mAirplaneShadow = null!;
    private TweenRunner mFlight = null!;
    private Vector3 mTargetLocation;
    private Deadline mLanding;

    public override void Initialise()
    {
        mAirplaneShadow = Utility.OpenWindow("AirplaneShadow", GUISystem.LayerBackground);
        mFlight = new TweenRunner(mAirplaneShadow);
        mWindow = Utility.OpenWindow("AirDropIndicator", GUISystem.LayerBackground);
        mAirplaneShadow.Active = mWindow.Active = false;
    }

    public override void Destroy()
    {
        mAirplaneShadow.Destroy();
        base.Destroy();
    }

    public void HandleAirDropBegin(Vector3 location, float time)
    {
        mTargetLocation = location;
        mLanding = new Deadline(time);
        ShowAirPlane();
        mWindow.Active = true;
        Update(0);
    }

    public override void Update(float deltaTime)
    {
        if (!mWindow.Active || Utility.GetBattle()?.GetWatchedUnit() is not { } unit) return;
        var way = mTargetLocation - unit.GetPosition();
        mWindow.Active = way.Length() >= NearEnough;
        if (!mWindow.Active) return;

        var direction = GetScreenDirection();
        var reach = Scene.Canvas.Size / 2 - new Vector2(Side, direction.Y < 0 ? Bottom : Top);
        mWindow.Offset = direction / (direction / reach).Length();
        mWindow.Get("Direction").LocalRotation = Quaternion.FromAngles(0, 0, GetAngle(direction));
        mWindow.Get("Info").X = mWindow.X > 0 ? -InfoDistance : InfoDistance;
        mWindow.Get<Text>("Info/Distance/Text").Content = ((int)MathHelper.Vector3To2(way).Length()).ToText() + "m";

        mWindow.Get("Info/Time").Active = mLanding.SecondsLeft > 0;
        mWindow.Get<Text>("Info/Time/Text").Content = Utility.GetMinutesString(mLanding.SecondsLeft);
    }

    /// <summary>Lets the plane's shadow cross the middle of the screen, towards the place.</summary>
    private void ShowAirPlane()
    {
        var direction = GetScreenDirection();
        var end = direction * (Scene.Canvas.Width + Scene.Canvas.Height) / 2;
        (mAirplaneShadow.Active, mAirplaneShadow.Index) = (true, 0);      // it lies on the ground, below names and health
        mAirplaneShadow.LocalRotation = Quaternion.FromAngles(0, 0, GetAngle(direction) - 90);
        mFlight.StartTween(new EaseTween(-1, 1, FlightTime, share => mAirplaneShadow.Offset = end * share, () => mAirplaneShadow.Active = false));
    }

    /// <summary>The direction from the middle of the screen to the place; upwards if it is right there.</summary>
    private Vector2 GetScreenDirection()
        => (Scene.Camera.ToScreen(mTargetLocation) - Scene.Canvas.Size / 2).Normalized is var direction && direction.Length() > 0
            ? direction : Vector2.UnitY;

    /// <summary>The angle of a direction in degrees, anticlockwise from the right.</summary>
    private static float GetAngle(Vector2 direction) => float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));
}
