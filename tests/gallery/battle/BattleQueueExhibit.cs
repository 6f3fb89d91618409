namespace Vorrelund.Gallery;

/// Waiting for others, with the lobby around it.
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

/// The choice of a battle.
public class BattleBarMenuExhibit : LobbyExhibit
{
    protected override void OpenWindow()
    {
        GUISystem.Instance.AddEntity<GUIEntityBattleBar>();
        Input.Click(Scene.Canvas.Search("BattleBar")!.Get("Mode/Group"));
    }
}
