namespace Vorrelund;

// What the player can ask of the battle's server. Nothing changes here before its answer comes; what it would refuse is not asked.
public partial class LocalController
{
    private const uint TextLeaveQuestion = 10096, TextOnlyDriver = 10117;

    private bool IsLiving => mUnit?.IsDead() == false;

    private static void Refuse(uint text) => GUIEntitySystemMessage.Warn(Utility.GetText(text));

    private static void Request(NetMessage message) => Send(new NetPacket(message));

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
