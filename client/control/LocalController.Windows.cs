namespace Vorrelund;

/// The windows that the player opens and closes in a battle: chat, bag and settings.
public partial class LocalController
{
    private const uint TooFar = 10001, NoRoom = 10009;

    public void ToggleInventory() => GUISystem.Instance.ToggleEntity<GUIEntityInventory>()?.SetLocal(this);
    public static void OpenSetting() => GUISystem.Instance.ToggleEntity<GUIEntityBattleSetting>();

    /// False if it was not open.
    public static bool CloseInventory()
    {
        var bag = GUISystem.Instance.GetEntity<GUIEntityInventory>();
        bag?.Close();
        return bag != null;
    }

    /// A crate opens the bag; a single item is picked up.
    public void Loot(Loot loot)
    {
        if (!IsLiving) return;
        if (!IsInReach(loot)) Refuse(TooFar);
        else if (loot.GetNumSlots() > 1) GUISystem.Instance.OpenEntity<GUIEntityInventory>().SetLocal(this);
        else if (loot.PickSlotWithItem() is { } slot) Loot(loot.GetID(), slot.GetPosition());
    }

    /// To where the unit would put it.
    public bool Loot(uint id, ushort pos)
    {
        if (!IsLiving || mBattle.GetLoot(id) is not { } loot || !IsInReach(loot) || loot.GetSlot(pos)?.GetItem() is not { } item) return false;
        if (!mUnit!.PickSlotForItem(item, out var type, out ushort hostPos, out ushort destPos))
        {
            Refuse(NoRoom);
            return false;
        }
        Loot(id, pos, type, hostPos, destPos);
        return true;
    }

    /// Return opens the chat. True while the keyboard belongs to it.
    private static bool UpdateChatKey()
    {
        if (GUISystem.Instance.GetEntity<GUIEntityBattleChat>() is not { } chat) return false;
        if (!chat.IsFocused() && Input.WentDown(Key.Return)) chat.SetFocus(true);
        return chat.IsFocused();
    }

    private void UpdateInventoryKeys()
    {
        if (mBattle is not BattleDeathmatch && (Input.WentDown(Key.Tab) || Input.WentDown(Key.B) || Input.WentDown(Key.I))) ToggleInventory();
    }
}
