namespace Vorrelund.Server;

/// <summary>An opening of a house. Its leaves swing together.</summary>
internal sealed class ServerDoorway(ServerBattle battle, DoorwayInfo info)
{
    private float mBusyUntil;

    public uint Id => info.Id;
    public Vector2 Position => info.Position;
    public bool IsOpen { get; private set; }
    public List<ServerObstacle> Leaves { get; } = [];

    public void Swing(ServerUnit unit, bool open)
    {
        if (open == IsOpen || battle.Time < mBusyUntil || !unit.CanReach(Position, Defines.DOOR_HANDLE_RANGE)) return;
        (IsOpen, mBusyUntil) = (open, battle.Time + Defines.DOOR_BUSY_TIME);
        foreach (var leaf in Leaves) leaf.Swing(open);
        battle.Broadcast(new ServerPacket(open ? NetMessage.MSG_OPEN_DOOR : NetMessage.MSG_CLOSE_DOOR).U32(unit.UnitId).U32(Id));
    }
}
