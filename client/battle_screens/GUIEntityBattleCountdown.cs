/*
 * Shows the whole seconds left until the deadline that Start sets, read anew on each update. Once
 * none are left the text is emptied, but the window stays open.
 */
namespace Vorrelund;

/// <summary>The seconds that the battle still waits for its players.</summary>
public class GUIEntityBattleCountdown : GUIEntity
{
    private const uint TextStartsWithin = 15022;

    private Deadline mCountdown;

    public override void Initialise() => Open("BattleCountdown");
    public void Start(float countdown) => mCountdown = new Deadline(countdown);

    public override void Update(float deltaTime)
    {
        int left = mCountdown.SecondsLeft;
        mWindow.SetText("Text", left > 0 ? Utility.GetText(TextStartsWithin, left) : "");
    }
}
