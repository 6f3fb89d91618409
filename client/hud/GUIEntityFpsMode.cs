namespace Vorrelund;

/// <summary>
/// For developers of the debug edition: switches costly parts of the scene off and on, to see what they do to the frame rate.
/// It has no template, and no input is wired to it.
/// </summary>
public class GUIEntityFpsMode : GUIEntity, GUIEntity.ILasting
{
    private static readonly string[] sCostly = ["VL_Effect_Vehicle_Burning", "VL_Lobby_2"];

    private bool mActive = true;

    public void HandlePointerUp()
    {
        mActive = !mActive;
        foreach (var name in sCostly) Scene.World.Search(name)?.Active = mActive;
    }
}
