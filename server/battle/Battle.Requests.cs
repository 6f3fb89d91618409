namespace Vorrelund.Server;

/// What the games ask for. What is refused gets no answer.
internal sealed partial class Battle
{
    public void Answer(BattlePlayer player, Request request)
    {
        var gun = player.Hands.Handling as GunHandling;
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

            case NetMessage.MSG_SWITCH_WEAPON: player.Hands.Switch(request.U32()); break;
            case NetMessage.MSG_OPERATE: Pull(player, request); break;
            case NetMessage.MSG_OPERATE_STOP: Release(player, request); break;
            case NetMessage.MSG_SPECIAL_OPERATE: gun?.ToggleScope(); break;
            case NetMessage.MSG_RELOAD: gun?.Reload(); break;

            case NetMessage.MSG_REVIVE_BEGIN: Revive(player, FindUnit(request.U32())); break;
            case NetMessage.MSG_OPEN_DOOR or NetMessage.MSG_CLOSE_DOOR:
                if (HasLanded) Field.Doorways.GetValueOrDefault(request.U32())?.Swing(player, request.Message == NetMessage.MSG_OPEN_DOOR);
                break;

            case NetMessage.MSG_MOUNT_VEHICLE: Mount(player, request); break;
            case NetMessage.MSG_UNMOUNT_VEHICLE: player.Car?.Leave(player); break;
            case >= NetMessage.MSG_DRIVE_FORWARD_START and <= NetMessage.MSG_DRIVE_RIGHT_END: player.Car?.Steer(player, request.Message); break;

            case NetMessage.MSG_OVERSEE_BEGIN or NetMessage.MSG_OVERSEE_END: Tell(new Frame(request.Message).U32(player.Unit)); break;
            case NetMessage.MSG_SPECTATE: Tell(player.WriteIdentity(new Frame(request.Message)).U32(request.U32())); break;
            case NetMessage.MSG_BATTLE_CHAT: Chat(player, request); break;
            default: Mode.Answer(player, request); break;
        }
    }

    private void HearLoaded(BattlePlayer player, float progress)
    {
        if (progress < 1 || player.IsLoaded) return;
        player.IsLoaded = true;
        foreach (var other in Players.Where(other => other != player)) other.Send(WriteLoaded(player));
        foreach (var bot in Bots) bot.RepeatWay();
    }

    /// Lets a player set out in a direction. Without one he stops.
    private void Move(BattlePlayer player, Request request, float? yaw)
    {
        player.HearStatus(request);
        if (!player.IsExposed || !float.IsFinite(yaw ?? 0)) return;
        var news = new Frame(request.Message).U32(player.Unit);
        if (yaw is { } direction)
        {
            player.SetOut(direction);
            news.F32(direction);
        }
        else player.Stop();
        Tell(player.WriteStatus(news.Flag(true)));
    }

    private void PickUp(BattlePlayer player, Request request)
    {
        var loot = Loots.Find(request.U32());
        ushort position = request.U16();
        var to = request.Slot();
        if (loot != null) player.Kit.PickUp(loot, position, to);
    }

    private static void Drop(BattlePlayer player, Request request)
    {
        var from = request.Slot();
        uint count = request.U32();
        player.Kit.Drop(from, count);
    }

    private static void MoveItem(BattlePlayer player, Request request)
    {
        var from = request.Slot();
        var to = request.Slot();
        uint count = request.U32();
        player.Kit.Move(from, to, count);
    }

    private void Mount(BattlePlayer player, Request request)
    {
        var car = Cars.Find(request.U32());
        ushort seat = request.U16();
        car?.Mount(player, seat);
    }

    private static void Pull(BattlePlayer player, Request request)
    {
        player.HearStatus(request);
        player.Hands.Pull();
    }

    private static void Release(BattlePlayer player, Request request)
    {
        bool interrupted = request.Flag();
        player.HearStatus(request);
        player.Hands.Release(interrupted);
    }

    private void Revive(BattlePlayer player, Fighter? fallen)
    {
        if (fallen != null) Revivals.Begin(player, fallen);
    }

    private void Chat(BattlePlayer player, Request request)
    {
        var channel = (BattleChatChannel)request.U16();
        string text = request.Text();
        if (text.Length is 0 or > Defines.MAX_CHAT_MESSAGE_WSTR) return;
        var news = player.WriteIdentity(new Frame(request.Message)).U16((int)channel).Text(text);
        foreach (var other in Players.Where(other => channel == BattleChatChannel.BCC_ALL || other.Team == player.Team)) other.Send(news);
    }
}
