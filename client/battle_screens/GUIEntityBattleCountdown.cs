namespace Vorrelund;

/// The seconds that the battle still waits for its players.
public class GUIEntityBattleCountdown : GUIEntity
{
    private float mCountdown;

    public override void Initialise() => Open("BattleCountdown");
    public void Start(float countdown) => mCountdown = countdown;

    public override void Update(float deltaTime)
    {
        mCountdown -= deltaTime;
        int left = (int)MathF.Ceiling(mCountdown);
        mWindow.Get<Text>("Text").Content = left > 0 ? Utility.GetText(15022, left) : "";
    }
}
