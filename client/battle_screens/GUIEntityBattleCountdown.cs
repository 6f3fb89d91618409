namespace Vorrelund;

/// The seconds that the battle still waits for its players.
public class GUIEntityBattleCountdown : GUIEntity
{
    private const uint TextStartsWithin = 15022;

    private float mCountdown;

    public override void Initialise() => Open("BattleCountdown");
    public void Start(float countdown) => mCountdown = countdown;

    public override void Update(float deltaTime)
    {
        mCountdown -= deltaTime;
        int left = (int)MathF.Ceiling(mCountdown);
        mWindow.SetText("Text", left > 0 ? Utility.GetText(TextStartsWithin, left) : "");
    }
}
