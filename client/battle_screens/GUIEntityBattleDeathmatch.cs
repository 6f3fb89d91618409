/*
 * Shows the score as the local player sees it, with his own team in Score_0. Setup must supply the
 * battle first; it writes the goal once, while Refresh rereads the scores and Update the clock.
 */
namespace Vorrelund;

/// <summary>The points of both sides, the goal and the clock.</summary>
public class GUIEntityBattleDeathmatch : GUIEntity
{
    private static readonly Color sClockColor = new(255, 156, 0);

    private BattleDeathmatch? mBattle;

    public override void Initialise() => Open("BattleDeathmatch");

    public void Setup(BattleDeathmatch battle)
    {
        mBattle = battle;
        SetText("Goal", battle.GetGoal().ToText());
        Refresh();
    }

    public void Refresh()
    {
        // Until the battle, the local unit and its team are known, the texts stay as they are.
        if (mBattle?.GetLocalUnit()?.GetTeam() is not { } team) return;
        SetText("Score_0", mBattle.GetScore(team).ToText());
        SetText("Score_1", mBattle.GetOppositeScore(team).ToText());
    }

    public override void Update(float deltaTime) => GUIEntityBattleTimer.UpdateTimer(mWindow.Get<Text>("Timer"), mBattle, sClockColor);
}
