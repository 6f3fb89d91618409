namespace Vorrelund;

/// What the player himself opens over a battle: bag, settings and large map.
public static class OwnWindows
{
    /// Closes them when the player dies, wins, loses, lands or is back, since he must see that.
    public static void CloseAll()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityInventory>();
        GUISystem.Instance.RemoveEntity<GUIEntityBattleSetting>();
        GUISystem.Instance.GetEntity<GUIEntityMinimap>()?.ShowBigMap(false);
    }
}
