/*
 * Plays server packets into a small battle and checks where the items end up. A test sets its
 * scene with Give, which spawns a loot and picks it up again, then sends moves, picks and drops
 * through Hear and compares the text from Stored or the ids from In. xUnit builds an instance for
 * each test and disposes of it afterwards, so no battle is shared. Within a test the packets build
 * on each other, so their order and the item ids matter. The last two tests ask the unit itself
 * where an item would go and whether it wants it.
 */
using static Vorrelund.Tests.BattleWire;
using static Vorrelund.Tests.FightWire;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>Items change places as the server says, and each message is read exactly to its end.</summary>
public sealed class LootTests : IDisposable
{
    private readonly SmallBattle mSmall = new([1, 2]);

    private Battle Battle => mSmall.Battle;
    private Unit Me => mSmall.Units[0];
    private Inventory Bag => Me.GetInventory();

    public void Dispose() => mSmall.Dispose();

    private void Hear(params byte[][] packets) => mSmall.HearWhole(packets);

    /// <summary>"position:id*count" for each stack.</summary>
    private string Stored => string.Join(" ", Bag.GetStorageSlots().GetSlotsWithItem().OrderBy(slot => slot.GetPosition())
        .Select(slot => $"{slot.GetPosition()}:{slot.GetItem()!.GetID()}*{slot.GetItem()!.GetCount()}"));

    /// <summary>
    /// Slots without an item are left out, so the place in this list is not the slot number. A loot
    /// that is gone makes it throw instead of giving an empty list.
    /// </summary>
    private uint[] In(uint loot) => [.. Battle.GetLoot(loot)!.GetItems().Select(item => item.GetID())];
    private ItemGun GunAt(ushort position) => (ItemGun)Bag.GetWeaponSlot(position)!.GetItem()!;

    /// <summary>Gives the player an item, straight from a loot of its own.</summary>
    private void Give(byte[] item, ushort type, int position = 0, int host = 0)
        => Hear(Spawn(99, item), Pick(Mine, 99, 0, type, host, position, type is Weapon or Equipment ? [false] : []));

    /// <summary>
    /// A stack holds 30. Of the 75 rounds, 10 fill the stack of 20 at position 4, then 30 go to
    /// position 0 under id 3 and 30 to position 1 under id 4. The last 5 keep their own id 2.
    /// </summary>
    [Fact]
    public void ALargeStackFillsStacksFirstAndIsSplitUnderTheServersIds()
    {
        Give(Ammo(1, 20), Storage);
        Hear(Move(Mine, (Storage, 0, 0), (Storage, 0, 4), 20), Spawn(7, Ammo(2, 75)), Pick(Mine, 7, 0, Storage, 0, 0, 3u, 4u));
        Assert.Equal("0:3*30 1:4*30 2:2*5 4:1*30", Stored);
        Assert.Empty(Battle.GetLoots());

        // Three rounds leave stack 3 under the new id 5, and three from stack 2 fill it up again,
        // so position 0 is back at 30 and position 2 falls from 5 to 2.
        Hear(Drop(Mine, Storage, 0, 0, 3, 5u, Place(8)), Move(Mine, (Storage, 0, 2), (Storage, 0, 0), 3));
        Assert.Equal("0:3*30 1:4*30 2:2*2 4:1*30", Stored);
        Assert.Equal((3u, true), (Battle.GetItem(Assert.Single(In(8)))!.GetCount(), Battle.GetLoot(8)!.getIsDropedLoot()));
    }

    /// <summary>
    /// The loot is placed with type 1, which keeps it in the battle when nothing is left in it.
    /// </summary>
    [Fact]
    public void WhatFindsNoRoomStaysAndSuppliesStayEvenEmpty()
    {
        Bag.SetStorageBaseCapacity(1);
        // One position is free, so 30 of the 40 rounds go there under id 2, and the 10 that stay
        // in the loot keep id 1.
        Hear(Packet(NetMessage.MSG_LOOT_SPAWN, Place(7, type: 1), (ushort)1, Ammo(1, 40)), Pick(Mine, 7, 0, Storage, 0, 0, 2u));
        Assert.Equal(("0:2*30", 10u), (Stored, Battle.GetItem(1)!.GetCount()));
        Bag.SetStorageBaseCapacity(2);
        Hear(Pick(Mine, 7, 0, Storage, 0, 0));
        // In would throw if the loot had gone, so an empty list also proves that it is still
        // there.
        Assert.Empty(In(7));
    }

    [Fact]
    public void ANewGunTakesThePlaceOfTheArmedOneAndGetsItsSkin()
    {
        // Give ends the pick of a weapon or of equipment with a false flag. Where the flag is
        // true, as in the pick of gun 4 below, the skin's kind and 24 more bytes follow.
        Give(Gun(1, Wayfarer), Weapon);
        Give(Part(2, Brake), Attachment);
        Give(Gun(3, Wren), Weapon, 2);
        // The first gun stays in hand when another is put in a free place.
        Assert.Equal(1u, Me.GetWeapon()!.GetID());

        // The place is taken, so the packet also says where the old gun is laid down, here as loot
        // 8. Its brake goes with it as an item of its own.
        Hear(Spawn(7, Gun(4, Gadfly)), Pick(Mine, 7, 0, Weapon, 0, 0, Place(8), true, 777u, new byte[24]));
        Assert.Equal((4u, 777u, 1u), (Me.GetWeapon()!.GetID(), GunAt(0).GetSkin()!.mKind, (uint)Me.GetCombatant()!.GetBattleScore().mWeaponSwaps));
        Assert.Equal([1u, 2u], In(8));

        // With gun 4 dropped, the hand goes on to the gun at position 2. When loot 8 expires, the
        // items in it leave the battle too.
        Hear(Drop(Mine, Weapon, 0, 0, 1, Place(9)), Packet(NetMessage.MSG_LOOT_EXPIRE, 8u));
        Assert.Equal((3u, null, null), (Me.GetWeapon()!.GetID(), Battle.GetItem(1), Battle.GetItem(2)));
    }

    [Fact]
    public void TheBagClosesUpBeforeItShrinks()
    {
        Bag.SetStorageBaseCapacity(1);
        Give(Gear(1, SmallBag), Equipment);
        Give(Ammo(2, 30), Storage);
        // Give names position 0 again, but a full stack lies there, so this one goes to position
        // 1.
        Give(Ammo(3, 30), Storage);
        Hear(Move(Mine, (Storage, 0, 0), (Storage, 0, 2), 30));
        // Without the bag there is room for one stack and two are held, so the drop is refused and
        // no loot 7 appears.
        mSmall.Hear(Drop(Mine, Equipment, 0, 0, 1, Place(7)));
        Assert.Equal(("1:3*30 2:2*30", null), (Stored, Battle.GetLoot(7)));

        // Once stack 3 is gone the other fits, but it lies at position 2. It has to move to 0
        // before the capacity falls to 1, or it would lie outside the bag.
        Hear(Drop(Mine, Storage, 0, 1, 30, Place(8)), Drop(Mine, Equipment, 0, 0, 1, Place(7)));
        Assert.Equal(("0:2*30", 1), (Stored, Bag.GetStorageCapacity()));
    }

    [Fact]
    public void AttachmentsChangePlacesAndTheirGunsFollow()
    {
        Give(Gun(1, Wayfarer), Weapon);
        Give(Gun(2, Wayfarer), Weapon, 1);
        // Taken before a magazine is fitted, as the measure for a gun without one.
        uint bare = GunAt(0).GetStats().mMagazineSize;
        Give(Part(3, LongMagazine), Storage);
        Give(Part(4, QuickMagazine), Attachment, 3);
        // Position 3 of the gun is taken, so the two magazines change places and the quick one
        // lands in the bag.
        Hear(Move(Mine, (Storage, 0, 0), (Attachment, 0, 3)));
        Assert.Equal(("0:4*1", true), (Stored, GunAt(0).GetStats().mMagazineSize > bare));

        // The second number of a place is the host, the weapon position of the gun that carries
        // the part. Both guns have to work out their stats anew.
        Hear(Move(Mine, (Attachment, 0, 3), (Attachment, 1, 3)));
        Assert.Equal((bare, true), (GunAt(0).GetStats().mMagazineSize, GunAt(1).GetStats().mMagazineSize > bare));
        // The guns change places with their parts on them. Gun 2 brings the long magazine to
        // position 0, and from there it is dropped.
        Hear(Move(Mine, (Weapon, 0, 1), (Weapon, 0, 0)), Drop(Mine, Attachment, 0, 3, 1, Place(7)));
        Assert.Equal((2u, bare, 3u), (GunAt(0).GetID(), GunAt(0).GetStats().mMagazineSize, Assert.Single(In(7))));
    }

    [Fact]
    public void WhatCannotBeChangesNothing()
    {
        Give(Gun(1, Wayfarer), Weapon);
        Give(Gun(2, Wren), Weapon, 2);
        Give(Part(3, Brake), Attachment);
        Give(Ammo(4, 10), Storage);
        Give(Part(5, RedDot), Storage);
        Hear(Spawn(7, Gun(6, Wren), Gear(7, Vest), Ammo(8, 0)));
        // In order: a count of 0, more than the 10 there are, a part of a stack onto another item
        // or onto itself, a position out of range, places that do not suit the item, an exchange
        // in which the red dot does not fit where the brake was, a loot slot past the last, and a
        // unit that does not exist.
        byte[][] refused =
        [
            Move(Mine, (Storage, 0, 0), (Storage, 0, 5), 0, 50u), Drop(Mine, Storage, 0, 0, 0, 50u, Place(8)),
            Move(Mine, (Storage, 0, 0), (Storage, 0, 5), 11, 50u), Move(Mine, (Storage, 0, 0), (Storage, 0, 1), 5, 50u),
            Move(Mine, (Storage, 0, 0), (Storage, 0, 0), 5, 50u), Move(Mine, (Storage, 0, 0), (Storage, 0, 999), 10),
            Move(Mine, (Weapon, 0, 2), (Weapon, 0, 1)), Move(Mine, (Weapon, 0, 0), (Storage, 0, 5)),
            Move(Mine, (Storage, 0, 1), (Attachment, 0, 0)), Move(Mine, (Attachment, 0, 0), (Storage, 0, 1)),
            Move(Mine, (Attachment, 0, 0), (Attachment, 2, 1)), Pick(Mine, 7, 0, Weapon, 0, 1, false), Pick(Mine, 7, 0, Storage, 0, 5),
            Pick(Mine, 7, 1, Equipment, 0, 1, false), Pick(Mine, 7, 3, Storage, 0, 5), Pick(999, 7, 1, Equipment, 0, 2, false),
        ];
        foreach (var packet in refused)
        {
            mSmall.Hear(packet);
            // The whole scene is compared after each packet, so a refusal that changes something
            // is found at the packet that did it.
            Assert.Equal(("0:4*10 1:5*1", 1u, 2u), (Stored, GunAt(0).GetID(), GunAt(2).GetID()));
            Assert.Equal((3u, 3, 1), (GunAt(0).GetAttachmentSlot(0)!.GetItem()!.GetID(), In(7).Length, Battle.GetLoots().Count));
        }
    }

    [Fact]
    public void TheDeadLeaveACrateWithWhatTheServerLists()
    {
        Give(Gun(1, Wayfarer), Weapon);
        Give(Part(2, Brake), Attachment);
        Give(Ammo(3, 10), Storage);
        Give(Gear(4, Vest), Equipment, 2);
        // Id 999 is unknown and the second 1 has already been moved, so slots 1 and 3 stay empty
        // and the later items keep their slots. The brake is listed ahead of its gun and must come
        // off it first.
        Hear(Packet(NetMessage.MSG_DROP_ALL, Mine, Place(7), (ushort)5, 2u, 999u, 1u, 1u, 3u));
        var crate = Battle.GetLoot(7)!;
        Assert.Equal([2, null, 1, null, 3], Enumerable.Range(0, 5).Select(slot => crate.GetSlot((ushort)slot)!.GetItem()?.GetID()));
        Assert.Equal([2u, 1u, 3u], In(7));
        // The vest was not listed, yet it has left the bag too.
        Assert.Equal((null, "", null), (Me.GetWeapon(), Stored, Bag.GetItem(4)));
    }

    [Fact]
    public void LootThatComesAgainTakesTheOldOnesItemsAlong()
    {
        // The second spawn of loot 8 replaces the first, and item 2 goes with it.
        Hear(Packet(NetMessage.MSG_LOOTS_SPAWN, 0u, 2u, Place(7, 4), (ushort)1, Ammo(1, 5), Place(8, 4.1f), (ushort)1, Ammo(2, 5)),
            Spawn(8, Ammo(3, 5)));
        Assert.Null(Battle.GetItem(2));
        // Hidden, loot 8 is passed over, which leaves loot 7 at a distance of exactly 4: found
        // with a reach of 4, not with 3.9.
        Battle.GetLoot(8)!.SetVisible(false);
        Assert.Equal(7u, Assert.Single(Me.GetLootsNearby(4)).GetID());
        Assert.False(Me.IsLootsNearby(3.9f));
    }

    // ---------- where things go, and what is taken without asking

    [Fact]
    public void OnlyWhatHelpsIsPickedUpWithoutAsking()
    {
        Give(Gun(1, Wayfarer), Weapon);
        Give(Gun(2, Wayfarer), Weapon, 1);
        Give(Part(3, Suppressor), Attachment, 0, host: 1);
        Give(Part(4, Suppressor), Attachment, 0, host: 0);
        Give(Part(5, QuickMagazine), Attachment, 3, host: 0);
        Give(Part(6, QuickMagazine), Attachment, 3, host: 1);
        Give(Gear(7, Helmet), Equipment, 1);
        Give(Gear(8, SmallBag), Equipment);
        // With gun 2 in hand, position 1 is where a new gun goes when both places are taken, and
        // host 1 is where a new part goes first.
        Hear(Packet(NetMessage.MSG_SWITCH_WEAPON, Mine, 2u));

        // Where an item goes that is picked up by hand, and whether it is also picked up by itself.
        (byte[] Item, string Place, bool Wanted)[] cases =
        [
            (Gun(20, Gadfly), "WEAPON 0 1", false), (Gun(20, Wren), "WEAPON 0 2", true), (Blade(20), "WEAPON 0 3", true),
            (Gear(20, SmallBag), "EQUIPMENT 0 0", false), (Gear(20, LargeBag), "EQUIPMENT 0 0", true), (Gear(20, Hat), "EQUIPMENT 0 3", false),
            (Gear(20, Helmet), "EQUIPMENT 0 1", false), (Gear(20, Vest), "EQUIPMENT 0 2", true),
            (Part(20, RedDot), "ATTACHMENT 1 2", true), (Part(20, Brake), "STORAGE 0 0", false), (Part(20, LongMagazine), "STORAGE 0 0", false),
            (Ammo(20, 5), "STORAGE 0 0", true), (Ammo(20, 5, ShortAmmo), "STORAGE 0 0", false),
            (Bandages(20), "STORAGE 0 0", true), (Grenade(20, Frag), "STORAGE 0 0", false),
        ];
        foreach (var (record, place, wanted) in cases)
        {
            var item = Lay(record);
            Assert.True(Me.PickSlotForItem(item, out var type, out ushort host, out ushort position));
            // The name stands on both sides so that a failure shows which case it was.
            Assert.Equal((item.GetName(), "IST_" + place, wanted), (item.GetName(), $"{type} {host} {position}", Me.ShouldAutoPickItem(item)));
            Assert.Equal(wanted, Me.TryAutoPickItem(item, out type, out host, out position));
            // The place is compared only for a wanted item, as the out values mean nothing
            // otherwise.
            if (wanted) Assert.Equal("IST_" + place, $"{type} {host} {position}");
        }

        ((ItemArmor)Bag.GetItem(7)!).TakeDamage(1);
        // The same kind of helmet was refused above. One point of damage on the worn one is enough
        // to make a new one welcome.
        Assert.True(Me.ShouldAutoPickItem(Lay(Gear(20, Helmet))));
    }

    [Fact]
    public void ABetterSightReplacesAWorseOneAndEnoughIsEnough()
    {
        // Without a gun a sight is still wanted, but a brake is not.
        Assert.Equal((true, false), (Me.ShouldAutoPickItem(Lay(Part(20, RedDot))), Me.ShouldAutoPickItem(Lay(Part(20, Brake)))));
        Give(Gun(1, Wayfarer), Weapon);
        Give(Part(2, RedDot), Attachment, 2);
        var better = (ItemAttachment)Lay(Part(20, FieldScope));
        Assert.True(Me.TryAutoPickItem(better, out var type, out _, out ushort position));
        Assert.Equal((ItemSlotType.IST_ATTACHMENT, 2, true), (type, position, Me.ShouldAutoPickUpperRail(better)));

        // Ammunition is wanted with up to 120 rounds in the bag and no longer with 150. Bandages
        // are refused once four have been given.
        for (uint i = 0; i < 5; i++)
        {
            Assert.Equal((true, i < 4), (Me.ShouldAutoPickItem(Lay(Ammo(20, 1))), Me.ShouldAutoPickItem(Lay(Bandages(20)))));
            Give(Ammo(30 + i, 30), Storage);
            Give(Bandages(40 + i), Storage);
        }
        Assert.False(Me.ShouldAutoPickItem(Lay(Ammo(20, 1))));
    }

    /// <summary>
    /// The record must carry id 20. Loot 50 is used again each time, so the item laid before it
    /// goes if it is still there.
    /// </summary>
    private Item Lay(byte[] record)
    {
        Hear(Spawn(50, record));
        return Battle.GetItem(20)!;
    }
}
