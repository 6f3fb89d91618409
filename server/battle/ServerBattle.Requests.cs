namespace Vorrelund.Server;

// What the clients ask for. What is refused gets no answer.
internal sealed partial class ServerBattle
{
    public void Answer(ServerPlayer player, Request request)
    {
        var gun = player.Operators.Current as ServerOperatorGun;
        switch (request.Message)
        {
            case NetMessage.MSG_LOADING_PROGRESS: HearLoaded(player, request.F32()); break;
            case NetMessage.MSG_SYNC_STATUS: player.HearStatus(request); break;
            case NetMessage.MSG_MOVE: Move(player, request, request.F32()); break;
            case NetMessage.MSG_MOVE_STOP: Move(player, request, null); break;

            case NetMessage.MSG_LOOT: PickUp(player, request); break;
            case NetMessage.MSG_DROP:
                if (Mode.AllowsDropping) Drop(player, request);
                break;
            case NetMessage.MSG_MOVE_ITEM: MoveItem(player, request); break;

            case NetMessage.MSG_SWITCH_WEAPON: player.Operators.Switch(request.U32()); break;
            case NetMessage.MSG_OPERATE: Pull(player, request); break;
            case NetMessage.MSG_OPERATE_STOP: Release(player, request); break;
            case NetMessage.MSG_SPECIAL_OPERATE: gun?.ToggleScope(); break;
            case NetMessage.MSG_RELOAD: gun?.Reload(); break;

            case NetMessage.MSG_REVIVE_BEGIN: Revive(player, FindUnit(request.U32())); break;
            case NetMessage.MSG_OPEN_DOOR or NetMessage.MSG_CLOSE_DOOR:
                if (HasLanded) Field.Doorways.GetValueOrDefault(request.U32())?.Swing(player, request.Message == NetMessage.MSG_OPEN_DOOR);
                break;

            case NetMessage.MSG_MOUNT_VEHICLE: Mount(player, request); break;
            case NetMessage.MSG_UNMOUNT_VEHICLE: player.Vehicle?.Leave(player); break;
            case >= NetMessage.MSG_DRIVE_FORWARD_START and <= NetMessage.MSG_DRIVE_RIGHT_END: player.Vehicle?.Steer(player, request.Message); break;

            case NetMessage.MSG_OVERSEE_BEGIN or NetMessage.MSG_OVERSEE_END: Broadcast(new ServerPacket(request.Message).U32(player.UnitId)); break;
            case NetMessage.MSG_SPECTATE: Broadcast(player.WriteIdentity(new ServerPacket(request.Message)).U32(request.U32())); break;
            case NetMessage.MSG_BATTLE_CHAT: Chat(player, request); break;
            default: Mode.Answer(player, request); break;
        }
    }

    private void HearLoaded(ServerPlayer player, float progress)
    {
        if (progress < 1 || player.IsLoaded) return;
        player.IsLoaded = true;
        foreach (var other in Players.Where(other => other != player)) other.Send(WriteLoaded(player));
        foreach (var bot in Bots) bot.RepeatWay();
    }

    /// <summary>Lets a player set out in a direction. Without one he stops.</summary>
    private void Move(ServerPlayer player, Request request, float? yaw)
    {
        player.HearStatus(request);
        if (!player.IsExposed || !float.IsFinite(yaw ?? 0)) return;
        var packet = new ServerPacket(request.Message).U32(player.UnitId);
        if (yaw is { } direction)
        {
            player.SetOut(direction);
            packet.F32(direction);
        }
        else player.Stop();
        Broadcast(player.WriteStatus(packet.Flag(true)));
    }

    private void PickUp(ServerPlayer player, Request request)
    {
        var loot = Loots.Find(request.U32());
        ushort position = request.U16();
        var to = request.Slot();
        if (loot != null) player.Inventory.PickUp(loot, position, to);
    }

    private static void Drop(ServerPlayer player, Request request)
    {
        var from = request.Slot();
        uint count = request.U32();
        player.Inventory.Drop(from, count);
    }

    private static void MoveItem(ServerPlayer player, Request request)
    {
        var from = request.Slot();
        var to = request.Slot();
        uint count = request.U32();
        player.Inventory.Move(from, to, count);
    }

    private void Mount(ServerPlayer player, Request request)
    {
        var vehicle = Vehicles.Find(request.U32());
        ushort seat = request.U16();
        vehicle?.Mount(player, seat);
    }

    private static void Pull(ServerPlayer player, Request request)
    {
        player.HearStatus(request);
        player.Operators.Pull();
    }

    private static void Release(ServerPlayer player, Request request)
    {
        bool interrupted = request.Flag();
        player.HearStatus(request);
        player.Operators.Release(interrupted);
    }

    private void Revive(ServerPlayer player, ServerUnit? fallen)
    {
        if (fallen != null) Revivals.Begin(player, fallen);
    }

    private void Chat(ServerPlayer player, Request request)
    {
        var channel = (BattleChatChannel)request.U16();
        string text = request.Text();
        if (text.Length is 0 or > Defines.MAX_CHAT_MESSAGE_WSTR) return;
        var packet = player.WriteIdentity(new ServerPacket(request.Message)).U16((int)channel).Text(text);
        foreach (var other in Players.Where(other => channel == BattleChatChannel.BCC_ALL || other.Team == player.Team)) other.Send(packet);
    }
}
