/*
 * Opens two windows over the lobby and fills them with sample values or a click, so that they
 * appear as in use.
 */
namespace Vorrelund.Gallery;

/// <summary>Waiting for others, with the lobby around it.</summary>
public class BattleQueueExhibit : LobbyExhibit
{
    protected override void OpenWindow()
    {
        GUISystem.Instance.AddEntity<GUIEntitySystemBar>();
        GUIEntitySystemBar.OpenFrame();
        var queue = GUISystem.Instance.AddEntity<GUIEntityBattleQueue>();
        queue.SetMode(BattleMode.BM_SURVIVAL_SOLO);
        queue.SetBattleSize(30, 40);
        queue.SetNumPlayers(12);
    }
}

/// <summary>The choice of a battle.</summary>
public class BattleBarMenuExhibit : LobbyExhibit
{
    protected override void OpenWindow()
    {
        GUISystem.Instance.AddEntity<GUIEntityBattleBar>();
        // The bar has to be added first, since the click goes to a node that is searched for in
        // the canvas.
        Input.Click(Scene.Canvas.Search("BattleBar")!.Get("Mode/Group"));
    }
}
