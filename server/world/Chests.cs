namespace Vorrelund.Server;

internal static class Chests
{
    internal static void SendAll(Visitor visitor)
        => visitor.Send(Frame.InParts(NetMessage.MSG_CHESTS_GET, visitor.Player.Chests, (frame, chest) => frame.U32(chest.Id).U32(chest.Kind)));
}

public class Chest
{
    public uint Id, Kind;
}
