namespace Vorrelund;

/// <summary>A crosshair whose four marks spread as the bullets stray. No battle opens it.</summary>
public class GUIEntityReticle : GUIEntity
{
    private const float Closest = 4, Widest = 50;

    private static readonly Vector2[] sDirections = [new(-1, 0), new(0, 1), new(1, 0), new(0, -1)];

    public override void Initialise() => Open("Reticle");

    public void SetVisible(bool visible) => mWindow.Active = visible;
    public void SetPosition(Vector2 screenPoint) => mWindow.ScreenPosition = screenPoint;

    /// <summary>Spreads the marks for a drift in degrees.</summary>
    public void SetDrift(float drift)
    {
        float distance = float.Lerp(Closest, Widest, Math.Clamp(drift / GUIEntityAimHelper.WidestDrift, 0, 1));
        foreach (var (index, direction) in sDirections.Index()) mWindow.Get($"Drift_{index}").Offset = direction * distance;
        mWindow.Get<Text>("Debug").Content = drift.ToText("0.#");
    }
}
