namespace Vorrelund;

/// What the player himself opens over a battle: bag, settings and large map.
public static class OwnWindows
{
    /// He dies, wins, loses, lands or is back, and must see that.
    public static void CloseAll()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityInventory>();
        GUISystem.Instance.RemoveEntity<GUIEntityBattleSetting>();
        GUISystem.Instance.GetEntity<GUIEntityMinimap>()?.ShowBigMap(false);
    }
}
