namespace Vorrelund;

/// What the player opens in a battle by himself, and over what is always there: bag, settings and large map.
public static class OwnWindows
{
    /// He dies, wins, loses or lands, and must see that.
    public static void CloseAll()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityInventory>();
        GUISystem.Instance.RemoveEntity<GUIEntityBattleSetting>();
        GUISystem.Instance.GetEntity<GUIEntityMinimap>()?.ShowBigMap(false);
    }
}
