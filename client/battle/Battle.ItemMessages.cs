namespace Vorrelund;

/// What the server tells of loot, of items that change places, and of doors.
public abstract partial class Battle
{
    private const string ItemMoveSound = "VL_Sound_Item_Move", ItemDropSound = "VL_Sound_Item_Drop";

    // ---------- on the ground

    private void HandleLootsSpawn(NetReader br)
    {
        br.Skip(sizeof(uint));
        for (uint left = br.U32(); left > 0; left--) HandleLootSpawn(br);
    }

    private void HandleLootSpawn(NetReader br)
    {
        var loot = ReadLoot(br, isDropLoot: false);
        loot.ReadSlots(br);
        HandleLootAdded(loot);
    }

    private void HandleLootExpire(NetReader br) => RemoveLoot(br.U32());

    // ---------- what units do with their items. They read the tails themselves

    private void HandleLoot(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        unit.Loot(br.U32(), br.U16(), (ItemSlotType)br.U16(), br.U16(), br.U16(), br);
        if (unit != GetLocalUnit()) return;
        Utility.GetLocalController()?.ResumeAutoLoot();
        Utility.PlaySound(ItemMoveSound);
    }

    private void HandleDrop(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        unit.Drop((ItemSlotType)br.U16(), br.U16(), br.U16(), br.U32(), br);
        if (unit != GetLocalUnit()) return;
        Utility.GetLocalController()?.HandleUnitDropItem();
        Utility.PlaySound(ItemDropSound);
    }

    private void HandleDropAll(NetReader br) => GetUnit(br.U32())?.DropAll(br);

    private void HandleMoveItem(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        unit.MoveItem((ItemSlotType)br.U16(), br.U16(), br.U16(), (ItemSlotType)br.U16(), br.U16(), br.U16(), br.U32(), br);
        if (unit == GetLocalUnit()) Utility.PlaySound(ItemMoveSound);
    }

    // ---------- doors

    private void HandleOpenDoor(NetReader br) => ReadDoorway(br)?.Open();
    private void HandleCloseDoor(NetReader br) => ReadDoorway(br)?.Close();

    /// Null, too, if who moves it is not known here.
    private Doorway? ReadDoorway(NetReader br)
    {
        var (unit, doorway) = (GetUnit(br.U32()), GetDoorway(br.U32()));
        return unit == null ? null : doorway;
    }
}
