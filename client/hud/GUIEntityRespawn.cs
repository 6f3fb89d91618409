namespace Vorrelund;

/// <summary>The seconds until a player is back in a deathmatch.</summary>
public class GUIEntityRespawn : GUIEntity
{
    private const uint TextRespawnIn = 10296;

    private Player? mPlayer;

    public override void Initialise()
    {
        OwnWindows.CloseAll();
        Open("Respawn");
    }

    /// <summary>Called when the player is back.</summary>
    public override void Destroy()
    {
        base.Destroy();
        OwnWindows.CloseAll();
    }

    public void SetPlayer(Player player) => mPlayer = player;

    public override void Update(float deltaTime)
    {
        if (mPlayer?.GetBattle() is not BattleDeathmatch battle || mPlayer.GetUnit() is not { } unit) return;
        float left = Math.Max(battle.GetRespawnTime() - unit.GetDeathStateDelta(), 1);
        mWindow.SetText("Text", Utility.GetText(TextRespawnIn, MathF.Ceiling(left).ToText("N0")));
    }
}
