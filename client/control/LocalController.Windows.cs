namespace Vorrelund;

/// The windows that the player opens and closes in a battle: chat, bag and settings.
public partial class LocalController
{
    public void ToggleInventory() => GUISystem.Instance.ToggleEntity<GUIEntityInventory>()?.SetLocal(this);
    public static void OpenSetting() => GUISystem.Instance.ToggleEntity<GUIEntityBattleSetting>();

    /// False if it was not open.
    public static bool CloseInventory()
    {
        var bag = GUISystem.Instance.GetEntity<GUIEntityInventory>();
        bag?.Close();
        return bag != null;
    }

    /// Return opens the chat. True while the keyboard belongs to it.
    private static bool UpdateChatKey()
    {
        if (GUISystem.Instance.GetEntity<GUIEntityBattleChat>() is not { } chat) return false;
        if (!chat.IsFocused() && Input.WentDown(Key.Return)) chat.SetFocus(true);
        return chat.IsFocused();
    }

    /// Where it has none, no window shows one.
    public bool HasInventoryKey() => mBattle is not BattleDeathmatch;

    private void UpdateInventoryKeys()
    {
        if (HasInventoryKey() && (Input.WentDown(Key.Tab) || Input.WentDown(Key.B) || Input.WentDown(Key.I))) ToggleInventory();
    }
}
