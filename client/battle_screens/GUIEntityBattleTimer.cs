namespace Vorrelund;

/// <summary>Shows how long the battle goes on.</summary>
public class GUIEntityBattleTimer : GUIEntity
{
    private const float AlarmTime = 30;

    private Battle? mBattle;

    public override void Initialise() => Open("BattleTimer");
    public void Setup(Battle battle) => mBattle = battle;

    public override void Update(float deltaTime) => UpdateTimer(mWindow.Get<Text>("Timer"), mBattle, Color.White);

    /// <summary>Updates a clock. It is red towards the end, and stands still after it.</summary>
    public static void UpdateTimer(Text text, Battle? battle, Color color)
    {
        if (battle == null || battle.GetState() > Battle.State.RUNNING) return;
        float left = battle.GetInfo().mDuration - (battle.GetState() == Battle.State.RUNNING ? battle.GetStateDelta() : 0);
        int seconds = (int)MathF.Ceiling(Math.Max(left, 0));
        text.Color = left > AlarmTime ? color : new Color(255, 0, 0);
        text.Content = $"{seconds / 60 % 60}:{seconds % 60:00}";
    }
}
