namespace Vorrelund;

/// Whom a dead player watches.
public class GUIEntitySpectate : GUIEntity
{
    private const uint TextSpectating = 10186;
    private const float FadeTime = 0.5f;

    private Player mPlayer = null!;

    public override void Initialise()
    {
        Open("Spectate");
        mWindow.Get<Text>("Description").Enabled = false;
        mWindow.Opacity = 0;
        if (GUISystem.Instance.GetEntity<GUIEntityBattleResult>() == null) FadeIn(0, FadeTime);
    }

    /// Asks the server for the view of somebody of his team, if possible of somebody who still has one.
    public void SetPlayer(Player player)
    {
        mPlayer = player;
        if (player.GetUnit() is { } unit)
        {
            var others = player.GetBattle().GetTeamMembers(unit.GetTeam()).Where(member => member != unit).ToList();
            var target = others.Find(member => !member.IsDead()) ?? others.FirstOrDefault();
            if (target != null) LocalController.RequestSpectate(target.GetID());
        }
        Refresh();
    }

    public void Refresh()
    {
        if (mPlayer.GetSpectate() is not { } watched || watched == mPlayer.GetUnit()) return;
        string color = Utility.GetHexColor(Utility.GetFactionColor(watched));
        mWindow.SetText("Title", Utility.GetText(TextSpectating, color, Utility.GetEscapedName(watched)));
    }
}
