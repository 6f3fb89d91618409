namespace Vorrelund;

// What the player can ask of the battle's server. Nothing changes here before its answer comes; what it would refuse is not asked.
public partial class LocalController
{
    private const uint TextLeaveQuestion = 10096;
    private const uint TextBagNeeded = 10038, TextOnlyDriver = 10117, TextWeaponNeeded = 10273, TextNoDropping = 10295;

    private bool IsLiving => mUnit?.IsDead() == false;

    private static void Refuse(uint text) => GUIEntitySystemMessage.Warn(Utility.GetText(text));

    private static void Request(NetMessage message) => Send(new NetPacket(message));

    // ---------- weapons

    public void RequestOperate() => SendWithStatus(new NetPacket(NetMessage.MSG_OPERATE));
    public void RequestStopOperate(bool interrupted) => SendWithStatus(new NetPacket(NetMessage.MSG_OPERATE_STOP).Push(interrupted));
    public void RequestSpecialOperate() => Request(NetMessage.MSG_SPECIAL_OPERATE);
    public void RequestSwitchWeapon(uint id) => Send(new NetPacket(NetMessage.MSG_SWITCH_WEAPON).Push(id));

    public void SwitchWeapon(ArmType type)
    {
        if (!IsLiving) return;
        var item = type switch
        {
            ArmType.AT_THROWABLE => PickWeapon(ItemType.IT_THROWABLE),
            ArmType.AT_CONSUMABLE => PickWeapon(ItemType.IT_CONSUMABLE),
            _ => mUnit!.GetInventory().GetWeaponSlot((ushort)type)?.GetItem(),
        };
        if (item == null && type != ArmType.AT_MELEE) return;
        uint id = item?.GetID() ?? Defines.INVALID_ID;        // without a blade, bare hands
        if (mUnit!.IsWeaponSwitchable(id)) RequestSwitchWeapon(id);
    }

    /// <summary>The next kind after the one in hand.</summary>
    private Item? PickWeapon(ItemType type)
    {
        var kinds = mUnit!.GetInventory().GetStorageItems(type).OrderBy(kind => kind.Key).ToList();
        int armed = kinds.FindIndex(kind => mUnit.GetWeapon()?.IsSameKind(type, kind.Key) == true);
        return kinds.Count == 0 ? null : kinds[(armed + 1) % kinds.Count].Value[0];
    }

    public void Reload()
    {
        if (!IsLiving || mUnit!.GetOperator() is not OperatorGun { } gunner || gunner.GetGun() is not { } gun) return;
        if (gunner.IsReloading() || gunner.GetState() != Operator.State.IDLE || gun.GetAmmoCapacity(gunner.GetExtraMagazineSize()) == 0) return;
        if (mBattle.IsAmmoConsumable() && mUnit.GetCombatant() is Player
            && mUnit.GetInventory().GetStorageItemTotalCount(ItemType.IT_AMMUNITION, gun.GetData().mAmmunition) == 0) return;
        Request(NetMessage.MSG_RELOAD);
    }

    /// <summary>Takes the last weapon again when the player walks off while using medicine.</summary>
    public void CancelConsumable()
    {
        if (mUnit?.IsCastingOperatorConsumable() == true) RequestSwitchWeapon(mUnit.GetLastAttackWeapon());
    }

    // ---------- items

    public bool Loot(uint srcID, ushort srcPos, ItemSlotType destType, ushort destHostPos, ushort destPos, bool quietly = false)
    {
        if (!IsLiving || mBattle.GetLoot(srcID) is not { } loot || !IsInReach(loot) || loot.GetSlot(srcPos) is not { } source) return false;
        if (destType is ItemSlotType.IST_EQUIPMENT or ItemSlotType.IST_WEAPON)
        {
            if (GetWornSlot(destType, destPos) is not { } worn) return false;
            if (worn.GetItem() is { } old && source.GetItem() is { } item && Utility.IsSuitable(item, destType, destPos)
                && !CanLose(destType, old.GetExtraCapacity() - item.GetExtraCapacity(), quietly)) return false;
        }
        Send(new NetPacket(NetMessage.MSG_LOOT).Push(srcID).Push(srcPos).Push((ushort)destType).Push(destHostPos).Push(destPos));
        return true;
    }

    public bool Drop(ItemSlotType type, ushort hostPos, ushort pos, uint count)
    {
        if (!IsLiving) return false;
        if (mBattle.GetInfo().mMode == BattleMode.BM_DEATHMATCH)
        {
            Refuse(TextNoDropping);
            return false;
        }
        if (type is ItemSlotType.IST_EQUIPMENT or ItemSlotType.IST_WEAPON)
        {
            if (GetWornSlot(type, pos)?.GetItem() is not { } item || !CanLose(type, item.GetExtraCapacity())) return false;
        }
        Send(new NetPacket(NetMessage.MSG_DROP).Push((ushort)type).Push(hostPos).Push(pos).Push(count));
        return true;
    }

    public bool MoveItem(
        ItemSlotType srcType, ushort srcHostPos, ushort srcPos, ItemSlotType destType, ushort destHostPos, ushort destPos, uint count)
    {
        if (!IsLiving) return false;
        Send(new NetPacket(NetMessage.MSG_MOVE_ITEM).Push((ushort)srcType).Push(srcHostPos).Push(srcPos)
            .Push((ushort)destType).Push(destHostPos).Push(destPos).Push(count));
        return true;
    }

    private bool IsInReach(Loot loot) => Vector3.Distance(mUnit!.GetPosition(), loot.GetPosition()) <= Defines.LOOT_RANGE;

    private ItemSlot? GetWornSlot(ItemSlotType type, ushort position) => type == ItemSlotType.IST_WEAPON
        ? mUnit!.GetInventory().GetWeaponSlot(position) : mUnit!.GetInventory().GetEquipmentSlot(position);

    /// <summary>True if the bag can shrink by this capacity: what lies in the lost places must find room in the others.</summary>
    private bool CanLose(ItemSlotType type, float capacity, bool quietly = false)
    {
        var inventory = mUnit!.GetInventory();
        if (capacity <= 0 || inventory.IsStorageCapacityFreeable(inventory.CalcStorageCapacityLoss(capacity))) return true;
        if (!quietly) Refuse(type == ItemSlotType.IST_WEAPON ? TextWeaponNeeded : TextBagNeeded);
        return false;
    }

    // ---------- teammates and doors

    public bool IsReviveBlocked() => !IsLiving || mUnit!.IsOperationBlocked();

    public void Revive(Unit revived)
    {
        if (!IsReviveBlocked()) Send(new NetPacket(NetMessage.MSG_REVIVE_BEGIN).Push(revived.GetID()));
    }

    /// <summary>Watches another unit.</summary>
    public static void RequestSpectate(uint spectate) => Send(new NetPacket(NetMessage.MSG_SPECTATE).Push(spectate));

    public bool OpenDoor(Doorway doorway) => RequestDoor(NetMessage.MSG_OPEN_DOOR, doorway);
    public bool CloseDoor(Doorway doorway) => RequestDoor(NetMessage.MSG_CLOSE_DOOR, doorway);

    private bool RequestDoor(NetMessage message, Doorway doorway)
    {
        if (IsLiving) Send(new NetPacket(message).Push(doorway.GetID()));
        return IsLiving;
    }

    // ---------- vehicles

    public bool IsMountBlocked(Vehicle? vehicle, ushort seat)
        => !IsLiving || mUnit!.IsCasting() || vehicle == null || mUnit.IsMounted() || !vehicle.IsValidSeat(seat) || vehicle.GetPassenger(seat) != null
            || vehicle.GetPassenger()?.IsHostile(mUnit) == true;

    public bool Mount(Vehicle vehicle, ushort seat)
    {
        if (IsMountBlocked(vehicle, seat)) return false;
        Send(new NetPacket(NetMessage.MSG_MOUNT_VEHICLE).Push(vehicle.GetID()).Push(seat));
        return true;
    }

    public bool Unmount()
    {
        if (mUnit?.IsMounted() != true) return false;
        Request(NetMessage.MSG_UNMOUNT_VEHICLE);
        return true;
    }

    /// <summary>Starts or stops driving in one direction. Only the driver may.</summary>
    public bool DriveVehicle(NetMessage operation)
    {
        if (mUnit?.GetMount() is not { } vehicle) return false;
        if (vehicle.IsDriver(mUnit))
        {
            Request(operation);
            return true;
        }
        if (Array.Exists(sDriveKeys, key => key.Start == operation)) Refuse(TextOnlyDriver);
        return false;
    }

    // ---------- overseeing, scopes

    public bool Oversee()
    {
        if (mUnit == null || mUnit.IsOverseeBlocked()) return false;
        Request(NetMessage.MSG_OVERSEE_BEGIN);
        return true;
    }

    public bool StopOversee()
    {
        if (mUnit?.IsOverseeing() != true) return false;
        Request(NetMessage.MSG_OVERSEE_END);
        return true;
    }

    public void HandleBeginOversee()
    {
        StopMove();
        mCameraController?.EnterOverseerMode();
        Gamepad?.HandleOverseerModeEnter();
    }

    public void HandleStopOversee()
    {
        mCameraController?.EndOverseerMode();
        Gamepad?.HandleOverseerModeOver();
    }

    public void HandleSnipeBegin()
    {
        float distance = Defines.BATTLE_SIGHT_DEFAULT, speed = Defines.BATTLE_SIGHT_ZOOM_SPEED_DEFAULT;
        if (mUnit?.GetOperator() is OperatorGun gunner)
        {
            distance += gunner.GetSnipeSight();
            speed = gunner.GetSnipeSightZoomSpeed();
        }
        mCameraController?.SetCameraDistance(distance, speed);
        Gamepad?.HandleSniperBegin();
    }

    public void HandleSnipeEnd()
    {
        mCameraController?.UpdateNormalSight();
        Gamepad?.HandleSniperEnd();
    }

    // ---------- leaving

    /// <summary>Only the first tutorial has to be played to its end.</summary>
    public static bool MayLeave => Utility.GetBattle() is not BattleTutorial || LocalPlayer.Instance.GetPlayerInfo().mTutored;

    /// <summary>Asks the player, and returns to the hall on a yes. While a question is open, no second one is asked.</summary>
    public static void LeaveBattle()
    {
        if (!MayLeave || MessageboxManager.Instance.IsAsking()) return;
        MessageboxManager.Instance.Confirm(Utility.GetText(TextLeaveQuestion), () =>
        {
            if (StageManager.Instance.GetCurrentStage() is not StageBattle) return;
            ServerProxyManager.Instance.DisconnectWithBattleServer();
            StageManager.Instance.SetCurrentStage<StageHall>();
        });
    }
}
