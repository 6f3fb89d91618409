namespace Vorrelund;

/// <summary>Shows whom a dead player watches.</summary>
public class GUIEntitySpectate : GUIEntity
{
    private const uint TextSpectating = 10186;
    private const float FadeTime = 0.5f;

    private Player mPlayer = null!;

    /// <summary>Null if nobody of his team is left.</summary>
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
        if (player.GetUnit() is { } unit)
        {
            var others = player.GetBattle().GetTeamMembers(unit.GetTeam()).Where(member => member != unit).ToList();
            mTarget = others.Find(member => !member.IsDead());
            if ((mTarget ?? others.FirstOrDefault()) is { } target) LocalController.RequestSpectate(target.GetID());
        }
        Refresh();
    }

    /// <summary>When the watched unit dies, too, there may be another one to watch.</summary>
    public override void Update(float deltaTime)
    {
        if (mTarget?.IsDead() == true) SetPlayer(mPlayer);
    }

    public void Refresh()
    {
        if (mPlayer.GetSpectate() is not { } watched || watched == mPlayer.GetUnit()) return;
        string color = Utility.GetHexColor(Utility.GetFactionColor(watched));
        mWindow.SetText("Title", Utility.GetText(TextSpectating, color, Utility.GetEscapedName(watched)));
    }
}
