using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>What units carry, as the battle's server tells it.</summary>
public class ItemListTests
{
    private const ushort Melee = 1, Gun = 2, Equipment = 3, Attachment = 6, Ammunition = 7;
    private const uint Wayfarer = 7, LongMagazine = 11, LongAmmo = 2, Machete = 2, Helmet = 4, Coat = 11, Unheard = 999;

    private static readonly byte[] sNone = new byte[2];

    private static byte[] Body(params object[] fields) => Packet(NetMessage.MSG_NULL, fields)[4..];

    /// <summary>A message with these lists. The last number stands behind all that should be read.</summary>
    private static NetReader Message(params byte[][] groups) => new(Packet(NetMessage.MSG_NULL, [.. groups, 0xE0Du]));

    private static byte[] List(params byte[][] entries) => Body([(ushort)entries.Length, .. entries]);

    [Fact]
    public void AllGroupsByteByByte()
    {
        byte[] lists =
        [
            // storage: 30 rounds at position 2
            1, 0,
            2, 0, 0x11, 0, 0, 0, 7, 0, 2, 0, 0, 0, 30, 0, 0, 0,
            // weapons: a rifle with a skin that deals a quarter more damage, and a long magazine, of which 31 rounds are left
            1, 0,
            1, 0, 0x12, 0, 0, 0, 2, 0, 7, 0, 0, 0, 1, 0, 0, 0,
            1, 0xE7, 3, 0, 0, 4, 0, 0, 0, 0x80, 0x3E, .. new byte[18],
            0, 31, 0, 0, 0,
            1, 0,
            3, 0, 0x13, 0, 0, 0, 6, 0, 11, 0, 0, 0, 1, 0, 0, 0,
            // equipment: a helmet for a body that does not exist
            1, 0,
            1, 0, 0x14, 0, 0, 0, 3, 0, 4, 0, 0, 0, 1, 0, 0, 0, 0, 9, 0,
            // appearance: a woman's coat
            1, 0,
            4, 0, 0x15, 0, 0, 0, 3, 0, 11, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0,
        ];
        using var battle = new SmallBattle(teams: [1]);
        var unit = battle.Units[0];
        var br = Message(lists);
        unit.ReadItems(br, InventorySlotFlags.ISF_ALL);
        Assert.Equal(0xE0Du, br.U32());

        var bag = unit.GetInventory();
        Assert.Equal((0x11u, 30u), (bag.GetStorageSlot(2)!.GetItem()!.GetID(), bag.GetStorageItemTotalCount(ItemType.IT_AMMUNITION, LongAmmo)));
        var rifle = (ItemGun)bag.GetWeaponSlot(1)!.GetItem()!;
        Assert.Equal((31u, 40u, 1.25f * rifle.GetData().mDamage), (rifle.GetAmmo(), rifle.GetStats().mMagazineSize, rifle.GetStats().mDamage));
        Assert.Equal(0x13u, rifle.GetAttachmentSlot(3)!.GetItem()!.GetID());
        Assert.Equal("VL_Weapon_Rifle_Wayfarer", rifle.GetModel(BodyType.BT_MALE));
        var helmet = (ItemArmor)bag.GetEquipmentSlot(1)!.GetItem()!;
        Assert.Equal((BodyType.BT_MALE, 60f), (helmet.GetBody(), helmet.GetDurability()));
        Assert.Equal("VL_Cloth_Coat_Female", bag.GetEquipmentSlot(4)!.GetItem()!.GetModel(BodyType.BT_FEMALE));
        Assert.All(new uint[] { 0x11, 0x12, 0x13, 0x14, 0x15 }, id => Assert.NotNull(battle.Battle.GetItem(id)));
        Assert.DoesNotContain(Log.Problems, problem => problem.Contains("tables"));
    }

    [Fact]
    public void WhatTheTablesDoNotKnowIsReadButNotKept()
    {
        using var battle = new SmallBattle(teams: [1]);
        var unit = battle.Units[0];
        byte[] magazine = Body((ushort)3, 22u, Attachment, LongMagazine, 1u), unknown = Body((ushort)2, 23u, Attachment, Unheard, 1u);
        var br = Message(
            sNone,
            List(
                Body((ushort)0, 20u, Gun, Unheard, 1u, new byte[2], 5u, List(magazine, unknown)),
                Body((ushort)1, 21u, Gun, Wayfarer, 1u, new byte[2], 5u, List(unknown)),
                Body((ushort)3, 24u, Melee, Machete, 1u, new byte[1])),
            List(Body((ushort)1, 25u, Equipment, Unheard, 1u, new byte[1], (ushort)0)));

        unit.ReadItems(br, InventorySlotFlags.ISF_ALL & ~InventorySlotFlags.ISF_EQUIPMENT_APPEARANCE);

        Assert.Equal(0xE0Du, br.U32());
        var items = new List<Item>();
        unit.GetInventory().GetItems(items);
        Assert.Equal([21u, 24u], items.Select(item => item.GetID()));
        Assert.All(new uint[] { 20, 22, 23, 25 }, id => Assert.Null(battle.Battle.GetItem(id)));
    }

    [Fact]
    public void BehindAnUnknownTypeNobodyCanReadOn()
    {
        using var battle = new SmallBattle(teams: [1]);
        var br = Message(List(Body((ushort)0, 30u, Ammunition, LongAmmo, 7u), Body((ushort)1, 31u, (ushort)8, 1u, 1u)));
        Assert.Throws<UnreadableMessageException>(() => battle.Units[0].ReadItems(br, InventorySlotFlags.ISF_STORAGE));
    }

    /// <summary>For a unit that is not there, nothing may remain of the items.</summary>
    [Fact]
    public void ItemsOfNobodyAreForgotten()
    {
        using var battle = new SmallBattle(teams: [1]);
        var br = Message(List(Body((ushort)0, 40u, Ammunition, LongAmmo, 7u)), List(Body((ushort)1, 41u, Gun, Wayfarer, 1u, new byte[2], 5u, sNone)));
        Unit.SkipItems(br, InventorySlotFlags.ISF_STORAGE | InventorySlotFlags.ISF_WEAPON);
        Assert.Equal(0xE0Du, br.U32());
        Assert.Equal((null, null), (battle.Battle.GetItem(40), battle.Battle.GetItem(41)));
    }

    [Fact]
    public void ClearedGroupsLeaveTheBattleAndTheHand()
    {
        using var battle = new SmallBattle(teams: [1]);
        var unit = battle.Units[0];
        var all = InventorySlotFlags.ISF_ALL;
        unit.ReadItems(Message(
            List(Body((ushort)0, 50u, Ammunition, LongAmmo, 7u)),
            List(
                Body((ushort)0, 51u, Gun, Wayfarer, 1u, new byte[2], 5u, List(Body((ushort)3, 52u, Attachment, LongMagazine, 1u))),
                Body((ushort)3, 53u, Melee, Machete, 1u, new byte[1])),
            List(Body((ushort)1, 54u, Equipment, Helmet, 1u, new byte[1], (ushort)0)),
            List(Body((ushort)4, 55u, Equipment, Coat, 1u, new byte[1], (ushort)0))), all);
        unit.SwitchWeapon(autoPick: true, Defines.INVALID_ID);
        Assert.Equal(51u, unit.GetWeapon()!.GetID());

        unit.ClearItems(InventorySlotFlags.ISF_WEAPON | InventorySlotFlags.ISF_EQUIPMENT);

        Assert.Equal([50u, 55u], Enumerable.Range(50, 6).Select(id => (uint)id).Where(id => battle.Battle.GetItem(id) != null));
        Assert.Equal((null, 51u), (unit.GetWeapon(), unit.GetLastAttackWeapon()));
        Assert.NotNull(unit.GetInventory().GetEquipmentSlot(4)!.GetItem());
    }

    [Fact]
    public void AnEmptyPlaceInALootIsAPlace()
    {
        using var battle = new SmallBattle(teams: [1]);
        var loot = battle.Battle.AddLoot(7, isDropLoot: false);
        var br = Message(Body((ushort)0, 1f, 2f, 3f, 1f, 0f, 0f, 0f),
            Body((ushort)3, 60u, Ammunition, LongAmmo, 7u, uint.MaxValue, 61u, Melee, Machete, 1u, new byte[1]));
        loot.Read(br);
        loot.ReadSlots(br);

        Assert.Equal(0xE0Du, br.U32());
        Assert.Equal((new Vector3(1, 2, 3), Quaternion.Identity), (loot.GetPosition(), loot.GetRotation()));
        Assert.Equal([60u, null, 61u], Enumerable.Range(0, 3).Select(slot => loot.GetSlot((ushort)slot)!.GetItem()?.GetID()));
        Assert.Equal((null, "VL_Item_Crate"), (loot.GetSlot(3), loot.GetModel()));

        battle.Battle.RemoveLoot(7);
        Assert.Equal((null, null), (battle.Battle.GetItem(60), battle.Battle.GetItem(61)));
    }
}
