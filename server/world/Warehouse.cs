namespace Vorrelund.Server;

/// Things to be used up.
internal static class Warehouse
{
    internal static void SendAll(Visitor visitor)
        => visitor.Send(Frame.InParts(NetMessage.MSG_WAREHOUSE_ITEM_GET, visitor.Player.WarehouseItems, Write));

    internal static void Write(Frame frame, Stack stack) => frame.U32(stack.Id).U32(stack.Kind).U32(stack.Count);
}

/// Several of a kind.
public class Stack
{
    public uint Id, Kind, Count;
}
