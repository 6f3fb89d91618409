namespace Vorrelund;

/// <summary>Marks the target that the aim is locked on. It also holds a crosshair in three styles, which no battle shows.</summary>
public class GUIEntityAimHelper : GUIEntity
{
    public const float WidestDrift = 30;

    private const int Styles = 3, CrossMode = 0, BracketMode = 1, StyleWithBoth = 1;
    private const float AboveGround = 0.3f, CrosshairHeight = 0.5f;

    private static readonly Vector2[] sCrossovers = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];
    private static readonly Vector2[] sBrackets = [new(1, 1), new(1, -1), new(-1, -1), new(-1, 1)];

    private readonly Node mTargetNotice = Bundle.Resources.Get<Node>("TargetNotice").Copy(Scene.World);
    private int mAimStyle, mAimMode = BracketMode;

    public override void Initialise()
    {
        Open("AimHelper");
        SetNoticeVisible(false);
        SetStyle(0);
    }

    public override void Destroy()
    {
        base.Destroy();
        mTargetNotice.Destroy();
    }

    public void SetNoticeVisible(bool visible) => mTargetNotice.Active = visible;

    public void ShowTargetNotice(Vector3 aimPosition)
    {
        mTargetNotice.Active = true;
        mTargetNotice.Position = aimPosition + new Vector3(0, AboveGround, 0);
    }

    // ---------- the crosshair

    public void SetVisible(bool visible) => mWindow.Active = visible;
    public void SetMode(int mode) => mAimMode = mode % 2;

    public void SetStyle(int style)
    {
        mAimStyle = style % Styles;
        for (int i = 0; i < Styles; i++) GetStyle(i).Active = i == mAimStyle;
    }

    private Node GetStyle(int style) => mWindow.Get($"Style{style + 1}");

    public void ShowTarget(Vector3 aimPosition)
    {
        var controller = Utility.GetLocalController()!;
        SetVisible(true);
        mWindow.ScreenPosition = controller.GetCameraController()!.GetCamera().ToScreen(aimPosition + new Vector3(0, CrosshairHeight, 0));
        bool firing = controller.GetControllState() == LocalController.ControllState.Firing;
        SetDrift(firing && controller.GetUnit()!.GetOperator() is OperatorGun gunner ? gunner.GetDrift() : 0);
    }

    /// <summary>Spreads the crosshair for a drift in degrees.</summary>
    public void SetDrift(float drift)
    {
        float share = Math.Clamp(drift / WidestDrift, 0, 1);
        if (mAimMode == CrossMode) Spread("Crossover", sCrossovers, float.Lerp(27, 81, share));
        if (mAimMode == BracketMode || mAimStyle == StyleWithBoth) Spread("bracket", sBrackets, float.Lerp(20, 40, share));
    }

    private void Spread(string marks, Vector2[] directions, float distance)
    {
        foreach (var (index, direction) in directions.Index()) GetStyle(mAimStyle).Get($"{marks}{index + 1}").Offset = direction * distance;
    }
}
