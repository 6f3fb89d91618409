namespace Vorrelund.Server;

/// What was paid for gold.
internal static class Recharges
{
    internal static void SendAll(Visitor visitor)
        => visitor.Send(Frame.InParts(NetMessage.MSG_RECHARGES_GET, visitor.Player.Recharges, Write));

    private static void Write(Frame frame, Recharge recharge) => frame.I64(recharge.Time).I64(recharge.Gold);
}

public class Recharge
{
    public long Time, Gold;
}
