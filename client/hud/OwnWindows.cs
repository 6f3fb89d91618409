namespace Vorrelund;

/// <summary>What the player himself opens over a battle: bag, settings and large map.</summary>
public static class OwnWindows
{
    /// <summary>Closes them when the player dies, wins, loses, lands or is back, since he must see that.</summary>
    public static void CloseAll()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityInventory>();
        GUISystem.Instance.RemoveEntity<GUIEntityBattleSetting>();
        GUISystem.Instance.GetEntity<GUIEntityMinimap>()?.ShowBigMap(false);
    }
}
