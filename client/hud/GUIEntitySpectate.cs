namespace Vorrelund;

/// <summary>Shows whom a dead player watches.</summary>
public class GUIEntitySpectate : GUIEntity
{
    private const uint TextSpectating = 10186;
    private const float FadeTime = 0.5f;

    private Player mPlayer = null!;
    private Unit? mTarget;

    public override void Initialise()
    {
        Open("Spectate");
        mWindow.Get<Text>("Description").Enabled = false;
        mWindow.Opacity = 0;
        if (GUISystem.Instance.GetEntity<GUIEntityBattleResult>() == null) FadeIn(0, FadeTime);
    }

    /// <summary>Asks the server for the view of somebody of his team, if possible of somebody who still has one.</summary>
    public void SetPlayer(Player player)
    {
        mPlayer = player;
        Watch(FindTeammate());
        Refresh();
    }

    private void Watch(Unit? target)
    {
        mTarget = target;
        if (target != null) LocalController.RequestSpectate(target.GetID());
    }

    /// <summary>The living come first.</summary>
    private Unit? FindTeammate() => mPlayer.GetUnit() is { } unit
        ? mPlayer.GetBattle().GetUnits().Where(unit.IsTeammate).OrderBy(mate => mate.IsDead()).FirstOrDefault() : null;

    /// <summary>When the watched unit dies, too, there may be another one to watch. Who falls last stays in view.</summary>
    public override void Update(float deltaTime)
    {
        if (mTarget?.IsDead() == true && FindTeammate() is { } next && !next.IsDead()) Watch(next);
    }

    public void Refresh()
    {
        if (mPlayer.GetSpectate() is not { } watched || watched == mPlayer.GetUnit()) return;
        string color = Utility.GetHexColor(Utility.GetFactionColor(watched));
        mWindow.SetText("Title", Utility.GetText(TextSpectating, color, Utility.GetEscapedName(watched)));
    }
}
