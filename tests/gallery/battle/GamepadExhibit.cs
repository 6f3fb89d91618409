/*
 * Gives the local player a fixed set of items and then shows him using them. Equip empties the bag
 * and fills it through Give, which creates an item in the battle and puts it into a slot. The
 * other exhibits derive from GamepadExhibit and call its Begin first, because they pick items by
 * the ids that Equip has given out. Own looks up the local unit afresh at each use, so it needs a
 * battle on the stage.
 */
namespace Vorrelund.Gallery;

/// <summary>A player with something of everything, his partner and four enemies.</summary>
public class GamepadExhibit : BattleExhibit
{
    /// <summary>
    /// These are ids of single items in the battle, not kinds. SwitchWeapon takes them, so they
    /// must match what Equip gives.
    /// </summary>
    public const uint Rifle = 9000, SniperRifle = 9001, Pistol = 9002, Bandages = 9010, Grenades = 9013;

    protected override uint Fighters => 6;
    protected static Unit Own => Stage.GetBattle().GetLocalUnit()!;

    protected override void Begin(Battle battle) => Equip(Own);

    public static void Equip(Unit unit)
    {
        unit.ClearItems(InventorySlotFlags.ISF_ALL);
        var bag = unit.GetInventory();
        Give(unit, bag.GetWeaponSlot(0), Rifle, ItemType.IT_GUN, 7);
        Give(unit, bag.GetWeaponSlot(1), SniperRifle, ItemType.IT_GUN, 9);
        Give(unit, bag.GetWeaponSlot(2), Pistol, ItemType.IT_GUN, 1);
        Give(unit, bag.GetStorageSlot(0), Bandages, ItemType.IT_CONSUMABLE, 1);
        Give(unit, bag.GetStorageSlot(1), 9011, ItemType.IT_CONSUMABLE, 2);
        Give(unit, bag.GetStorageSlot(2), 9012, ItemType.IT_THROWABLE, 3);
        Give(unit, bag.GetStorageSlot(3), Grenades, ItemType.IT_THROWABLE, 1);
        // Give sets a count of one, which is then raised to 30 here.
        Give(unit, bag.GetStorageSlot(4), 9014, ItemType.IT_AMMUNITION, 2).SetCount(30);
        // Walks the enum from ES_BAG to ES_VEST with both ends included, so it relies on the order
        // of its values. The slot number added to 9020 keeps the ids apart.
        for (var slot = EquipmentSlot.ES_BAG; slot <= EquipmentSlot.ES_VEST; slot++)
        {
            uint kind = EquipmentDataManager.Instance.GetDataByEquipmentSlot(slot)!.mKind;
            (Give(unit, bag.GetEquipmentSlot((ushort)slot), 9020 + (uint)slot, ItemType.IT_EQUIPMENT, kind) as ItemArmor)?.TakeDamage(12);
        }
        // Give writes straight into the slots and marks nothing, so the change is announced once
        // here, when all slots are filled.
        unit.MarkItemsDirty(InventorySlotFlags.ISF_ALL);
        unit.SwitchWeapon(false, Rifle);
    }

    /// <summary>
    /// Creates the item in the unit's battle, with a count of one and a full magazine if it is a
    /// gun. The id must be new to the battle. A null slot throws, but only after the item has been
    /// added.
    /// </summary>
    public static Item Give(Unit unit, ItemSlot? slot, uint id, ItemType type, uint kind)
    {
        var item = unit.GetBattle().AddItem(id, type, kind)!;
        item.SetCount(1);
        if (item is ItemGun gun) gun.SetAmmo(gun.GetStats().mMagazineSize);
        slot!.SetItem(item);
        return item;
    }

    /// <summary>Takes an item into the hand, and holds the fire stick pulled up to the right.</summary>
    protected static void AimWith(uint item)
    {
        Own.SwitchWeapon(false, item);
        var stick = GUISystem.Instance.GetEntity<GUIEntityGamepad>()!.GetOperatorPanel().GetStick();
        stick.Touch().Position += new Vector2(40, 20);
    }
}

public class ThrowingExhibit : GamepadExhibit
{
    protected override void Begin(Battle battle)
    {
        base.Begin(battle);
        AimWith(Grenades);
    }
}

/// <summary>The player aims with an automatic sniper rifle and the mouse, and reads how to fire it.</summary>
public class SnipingExhibit : GamepadExhibit
{
    protected override void Begin(Battle battle)
    {
        base.Begin(battle);
        // Takes the slot that Equip gave to the sniper rifle, under an id that Equip leaves free.
        Give(Own, Own.GetInventory().GetWeaponSlot(1), 9003, ItemType.IT_GUN, 17);
        Own.SwitchWeapon(false, 9003);
        Input.Mouse.Position = Scene.Canvas.Size * 0.7f;
        // The button is held for so many frames that the aim lasts while the exhibit is looked at.
        Input.Press(Key.MouseLeft, frames: 100_000);
        Own.SpecialOperate();
    }
}

/// <summary>The player reloads in a doorway, where his partner lies.</summary>
public class ReloadingExhibit : GamepadExhibit
{
    protected override void Begin(Battle battle)
    {
        base.Begin(battle);
        // Picks the doorway nearest to At. The map needs at least one, or MinBy gives null and
        // this throws.
        var door = battle.GetDoorways().Values.MinBy(doorway => Vector3.Distance(doorway.GetPosition(), At))!.GetPosition();
        Own.SetPosition(door + new Vector3(-1.5f, 0, -1.5f), true);
        battle.GetUnits()[1].SetPosition(door + new Vector3(-3, 0, -3), true);
        battle.GetUnits()[1].TakeDamage(1000, 0, false);
        ((ItemGun)Own.GetWeapon()!).SetAmmo(0);
        // Equip has filled the magazine, so it is emptied first to leave something to reload.
        Own.Reload();
    }
}

public class HealingExhibit : GamepadExhibit
{
    protected override void Begin(Battle battle)
    {
        base.Begin(battle);
        Own.SwitchWeapon(false, Bandages);
        Own.Operate();
        // The operator is there only once Operate has begun. One step of 1 shows the healing under
        // way instead of at its start.
        Own.GetOperator()!.Update(1);
    }
}

public class RevivingExhibit : GamepadExhibit
{
    protected override void Begin(Battle battle)
    {
        base.Begin(battle);
        // The partner must be down before the revival can begin.
        battle.GetUnits()[1].TakeDamage(1000, 0, false);
        Own.ReviveBegin(battle.GetUnits()[1]);
    }
}

/// <summary>Three windows that no battle shows: two crosshairs, and the tuning of the player's sight.</summary>
public class CrosshairsExhibit : GamepadExhibit
{
    protected override void Begin(Battle battle)
    {
        var windows = GUISystem.Instance;
        windows.AddEntity<GUIEntityVisionDebugSetting>();
        windows.OpenEntity<GUIEntityAimHelper>().ShowTarget(battle.GetUnits()[2].GetPosition());
        var reticle = windows.AddEntity<GUIEntityReticle>();
        reticle.SetVisible(true);
        reticle.SetPosition(Scene.Canvas.Size * 0.6f);
        reticle.SetDrift(8);
    }
}
