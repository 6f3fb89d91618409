namespace Vorrelund;

/// <summary>What the player himself opens over a battle: bag, settings and large map.</summary>
public static class OwnWindows
{
    /// <summary>False while a question or the battle's result waits for the player: no key opens anything over it.</summary>
    public static bool MayOpen => !MessageboxManager.Instance.IsAsking() && GUISystem.Instance.GetEntity<GUIEntityBattleResult>() == null;

    /// <summary>Closes the bag. False if it was not open.</summary>
    public static bool CloseInventory()
    {
        var bag = GUISystem.Instance.GetEntity<GUIEntityInventory>();
        bag?.Close();
        return bag != null;
    }

    /// <summary>Closes them when the player dies, wins, loses, lands or is back, since he must see that.</summary>
    public static void CloseAll()
    {
        CloseInventory();
        GUISystem.Instance.RemoveEntity<GUIEntityBattleSetting>();
        GUISystem.Instance.GetEntity<GUIEntityMinimap>()?.ShowBigMap(false);
    }
}
