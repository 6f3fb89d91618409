namespace Vorrelund;

/// <summary>
/// Stands on the screen over a unit, a creature or a vehicle, and shows its health. What was lost follows slowly, on a trailing bar.
/// </summary>
public abstract class Board
{
    /// <summary>Bar lengths per second.</summary>
    private const float HealthDeltaMoveSpeed = 0.3f;

    protected readonly Node mWindow;
    protected readonly Image mHealthBar;
    protected readonly float mHealthBarWidth;
    private readonly Node mHealthDeltaBar;
    private readonly Text mHealthText;
    private float mHealthDelta = 1;

    /// <summary>The template's "HealthBar" holds "HealthDelta"; "Health" and "HealthText" lie beside that, or under the path `inner`.</summary>
    protected Board(string template, string inner = "")
    {
        mWindow = Utility.OpenWindow(template, GUISystem.LayerBackground);
        mWindow.Index = 0;      // those of units, which come first, cover those of vehicles and creatures
        var bars = mWindow.Find("HealthBar") ?? mWindow.Get("Group/HealthBar");
        mHealthDeltaBar = bars.Get("HealthDelta");
        mHealthBar = bars.Get(inner).Get<Image>("Health");
        mHealthText = bars.Get(inner).Get<Text>("HealthText");
        mHealthBarWidth = mHealthDeltaBar.Width;
        mHealthText.Enabled = Settings.Instance.Edition == Publisher.PUB_MB_DEBUG;
    }

    public abstract void Update(float deltaTime);
    public virtual void Destroy() => mWindow.Destroy();

    /// <summary>Puts the board over a point of the world, and so much higher on the screen. False if that is off the screen.</summary>
    protected bool Place(Vector3 position, float lift = 0)
    {
        var point = Scene.Camera.ToScreen(position) + new Vector2(0, lift);
        mWindow.ScreenPosition = point;
        return point.X > 0 && point.Y > 0 && point.X < Scene.Canvas.Width && point.Y < Scene.Canvas.Height;
    }

    /// <summary>Moves the trailing bar. Must be called in every frame, also while the board is hidden.</summary>
    protected void Trail(float health, float maximum, float deltaTime)
        => mHealthDelta = MathHelper.MoveTowards(mHealthDelta, Utility.SafeDivide(health, maximum), HealthDeltaMoveSpeed * deltaTime);

    /// <summary>The number counts a shield too, but that has a bar of its own.</summary>
    protected void ShowHealth(float health, float maximum, float shield = 0)
    {
        mHealthDeltaBar.Width = mHealthDelta * mHealthBarWidth;
        mHealthBar.Node.Width = Utility.SafeDivide(health, maximum) * mHealthBarWidth;
        if (mHealthText.Enabled) mHealthText.Content = $"{(health + shield).ToText("N0")}/{maximum.ToText("N0")}";
    }
}
