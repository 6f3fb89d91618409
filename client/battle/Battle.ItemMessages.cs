namespace Vorrelund;

// Messages about loot, items that change places, and doors.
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

    // ---------- what units do with their items. They read the rest of each message themselves

    private void HandleLoot(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        uint loot = br.U32();
        ushort lootPos = br.U16();
        var destType = (ItemSlotType)br.U16();
        ushort destHostPos = br.U16();
        ushort destPos = br.U16();
        unit.Loot(loot, lootPos, destType, destHostPos, destPos, br);
        if (unit == GetLocalUnit()) Utility.PlaySound(ItemMoveSound);
    }

    private void HandleDrop(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        var type = (ItemSlotType)br.U16();
        ushort hostPos = br.U16();
        ushort pos = br.U16();
        uint count = br.U32();
        unit.Drop(type, hostPos, pos, count, br);
        if (unit != GetLocalUnit()) return;
        Utility.GetLocalController()?.HandleUnitDropItem();
        Utility.PlaySound(ItemDropSound);
    }

    private void HandleDropAll(NetReader br) => GetUnit(br.U32())?.DropAll(br);

    private void HandleMoveItem(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        var srcType = (ItemSlotType)br.U16();
        ushort srcHostPos = br.U16();
        ushort srcPos = br.U16();
        var destType = (ItemSlotType)br.U16();
        ushort destHostPos = br.U16();
        ushort destPos = br.U16();
        uint count = br.U32();
        unit.MoveItem(srcType, srcHostPos, srcPos, destType, destHostPos, destPos, count, br);
        if (unit == GetLocalUnit()) Utility.PlaySound(ItemMoveSound);
    }

    // ---------- doors

    private void HandleOpenDoor(NetReader br) => ReadDoorway(br)?.Open();
    private void HandleCloseDoor(NetReader br) => ReadDoorway(br)?.Close();

    /// <summary>Null if the doorway, or the unit that moves it, is not known here.</summary>
    private Doorway? ReadDoorway(NetReader br)
    {
        var unit = GetUnit(br.U32());
        var doorway = GetDoorway(br.U32());
        return unit == null ? null : doorway;
    }
}
