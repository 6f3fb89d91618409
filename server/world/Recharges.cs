namespace Vorrelund.Server;

/// <summary>What was paid for gold.</summary>
internal static class Recharges
{
    internal static void SendAll(Visitor visitor)
        => visitor.Send(ServerPacket.InParts(NetMessage.MSG_RECHARGES_GET, visitor.Player.Recharges, Write));

    /// <summary>Books a payment. The player's own game adds the gold by itself.</summary>
    internal static void Credit(Visitor visitor, long gold)
    {
        var recharge = new Recharge { Time = visitor.World.Calendar.Now, Gold = gold };
        visitor.Player.Recharges.Add(recharge);
        visitor.Account.Gold += gold;
        if (visitor.Account.FirstRecharge == 0) visitor.Account.FirstRecharge = 1;
        visitor.Send(ServerPacket.Of(NetMessage.MSG_GM_RECHARGE, recharge, Write));
    }

    [Answers(NetMessage.MSG_FIRST_RECHARGE_BONUS_RECEIVE)]
    internal static void ReceiveFirstBonus(Visitor visitor, Request request)
    {
        if (visitor.Account.FirstRecharge != 1) return;
        visitor.Account.FirstRecharge = 2;
        visitor.Goods.Give(Reward.ForFirstRecharge);
        visitor.Send(new ServerPacket(request.Message));
    }

    /// <summary>What the player paid from begin to end, both included.</summary>
    internal static long GetTotal(PlayerRecord player, long begin, long end)
        => player.Recharges.Where(recharge => recharge.Time >= begin && recharge.Time <= end).Sum(recharge => recharge.Gold);

    private static void Write(ServerPacket packet, Recharge recharge) => packet.I64(recharge.Time).I64(recharge.Gold);
}

public class Recharge
{
    public long Time, Gold;
}
