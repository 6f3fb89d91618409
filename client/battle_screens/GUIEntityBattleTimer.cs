namespace Vorrelund;

/// How long the battle goes on.
public class GUIEntityBattleTimer : GUIEntity
{
    private const float AlarmTime = 30;

    private Battle? mBattle;

    public override void Initialise() => Open("BattleTimer");
    public void Setup(Battle battle) => mBattle = battle;

    public override void Update(float deltaTime)
    {
        if (mBattle == null || mBattle.GetState() > Battle.State.RUNNING) return;
        float left = mBattle.GetInfo().mDuration - (mBattle.GetState() == Battle.State.RUNNING ? mBattle.GetStateDelta() : 0);
        int seconds = (int)MathF.Ceiling(Math.Max(left, 0));
        var text = mWindow.Get<Text>("Timer");
        text.Color = left > AlarmTime ? Color.White : new Color(255, 0, 0);
        text.Content = $"{seconds / 60 % 60}:{seconds % 60:00}";
    }
}
