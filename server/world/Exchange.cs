namespace Vorrelund.Server;

/// <summary>Silver for gold.</summary>
internal static class Exchange
{
    [Answers(NetMessage.MSG_CURRENCY_EXCHANGE)]
    internal static void BuySilver(Visitor visitor, Request request)
    {
        ushort offer = request.U16();
        if (offer >= Defines.CurrencyExchangePrice.Length) return;
        if (!visitor.Goods.Pay(CurrencyType.CRT_GOLD, Defines.CurrencyExchangePrice[offer])) return;
        visitor.Goods.Earn(CurrencyType.CRT_SILVER, Defines.CurrencyExchangeCurrency[offer] + Defines.CurrencyExchangeBonus[offer]);
        visitor.Send(new ServerPacket(request.Message).U16(offer));
    }
}
