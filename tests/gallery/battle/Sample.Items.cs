/*
 * Supplies the items that several exhibits show: FillBag equips a unit, and ScatterLoot puts a
 * crate and loose items around one. Both create their items through MakeItem, which finds a free
 * id and adds the item to the battle. Gun and Attachment look up kinds in the data tables, so the
 * samples follow the game's data instead of fixed numbers.
 */
using static Vorrelund.ItemType;

namespace Vorrelund.Gallery;

/// <summary>What a unit has found after some minutes, and what still lies about.</summary>
public static partial class Sample
{
    private const uint FirstItem = 9000;

    public static void FillBag(Unit unit)
    {
        var battle = unit.GetBattle();
        var bag = unit.GetInventory();
        var rifle = Gun(GunType.GT_RIFLE);
        unit.ClearItems(InventorySlotFlags.ISF_WEAPON);
        var gun = (ItemGun)MakeItem(battle, IT_GUN, rifle.mKind);
        gun.SetAmmo(24);
        // Stops one short of the last position, whose attachment goes loose into the bag below.
        // With five positions, 0 to 3 are fitted and 4 is stored.
        for (ushort position = 0; position < rifle.mAttachments.Length - 1; position++)
            gun.GetAttachmentSlot(position)!.SetItem(MakeItem(battle, IT_ATTACHMENT, Attachment(rifle, position)));
        bag.GetWeaponSlot(0)!.SetItem(gun);
        bag.GetWeaponSlot(1)!.SetItem(MakeItem(battle, IT_GUN, Gun(GunType.GT_SNIPER_RIFLE).mKind));
        bag.GetWeaponSlot(2)!.SetItem(MakeItem(battle, IT_GUN, Gun(GunType.GT_PISTOL).mKind));
        // Index pairs each kind with its slot: kind 2 goes to slot 0, 5 to slot 1 and 7 to slot 2.
        foreach (var (slot, kind) in new uint[] { 2, 5, 7 }.Index())
            bag.GetEquipmentSlot((ushort)slot)!.SetItem(MakeItem(battle, IT_EQUIPMENT, kind));

        (ItemType Type, uint Kind, uint Count)[] stored =
        [
            (IT_CONSUMABLE, 1, 5), (IT_CONSUMABLE, 2, 1), (IT_ATTACHMENT, Attachment(rifle, (ushort)(rifle.mAttachments.Length - 1)), 1),
            (IT_THROWABLE, 1, 2), (IT_AMMUNITION, rifle.mAmmunition, 60), (IT_AMMUNITION, Gun(GunType.GT_SHOTGUN).mAmmunition, 15),
        ];
        foreach (var (slot, (type, kind, count)) in stored.Index()) bag.GetStorageSlot((ushort)slot)!.SetItem(MakeItem(battle, type, kind, count));
        // The slots were written directly, so the unit is told of the change once all are filled,
        // before it takes up the gun.
        unit.MarkItemsDirty(InventorySlotFlags.ISF_ALL);
        unit.SwitchWeapon(autoPick: false, gun.GetID());
    }

    /// <summary>A crate and three single items within its reach.</summary>
    public static void ScatterLoot(Unit unit)
    {
        var battle = unit.GetBattle();
        Item[][] heaps =
        [
            [MakeItem(battle, IT_GUN, Gun(GunType.GT_SHOTGUN).mKind), MakeItem(battle, IT_EQUIPMENT, 6), MakeItem(battle, IT_THROWABLE, 2, 2)],
            [MakeItem(battle, IT_AMMUNITION, Gun(GunType.GT_RIFLE).mAmmunition, 30)],
            [MakeItem(battle, IT_CONSUMABLE, 2)],
            [MakeItem(battle, IT_MELEE, MeleeDataManager.Instance.GetDataList().Keys.Last())],
        ];
        foreach (var (index, items) in heaps.Index())
        {
            var loot = battle.AddLoot(FirstItem + (uint)index, isDropLoot: true);
            // Heaps stand 1.6 radians apart, about 92 degrees, so four go once round the unit.
            // Their distance grows from 2.6 to 3.8.
            loot.SetPosition(unit.GetPosition() + new Vector3(MathF.Sin(index * 1.6f), 0, MathF.Cos(index * 1.6f)) * (2.6f + 0.4f * index));
            foreach (var item in items) loot.AddSlot(item);
            // Comes last, so that the battle hears of the loot when its place and contents are
            // set.
            battle.HandleLootAdded(loot);
        }
    }

    /// <summary>Makes an item. Armour has lost a third of its durability.</summary>
    public static Item MakeItem(Battle battle, ItemType type, uint kind, uint count = 1)
    {
        // Tries ids upwards from 9000 until one is free. AddItem takes it at once, so the next
        // call moves on to a later one.
        uint id = FirstItem;
        while (battle.GetItem(id) != null) id++;
        var item = battle.AddItem(id, type, kind)!;
        item.SetCount(count);
        (item as ItemSkinnable)?.ApplySkin();
        if (item is ItemArmor armor) armor.TakeDamage(armor.GetMaxDurability() / 3);
        return item;
    }

    /// <summary>
    /// Takes the first gun of this type in table order, and throws if there is none.
    /// </summary>
    public static GunData Gun(GunType type) => GunDataManager.Instance.GetDataList().Values.First(gun => gun.mSubType == (int)type);

    /// <summary>The kind of an attachment that fits this position of the gun.</summary>
    public static uint Attachment(GunData gun, ushort position)
        => AttachmentDataManager.Instance.GetDataList().Values.First(attachment => Utility.IsSuitable(attachment, gun, position)).mKind;
}
