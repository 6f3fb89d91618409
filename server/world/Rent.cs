namespace Vorrelund.Server;

/// <summary>Renting the best skins of eleven guns for a day.</summary>
internal static class Rent
{
    [Answers(NetMessage.MSG_WEAPON_RENT)]
    internal static void Pay(Visitor visitor, Request request)
    {
        if (!visitor.Goods.Pay(CurrencyType.CRT_GOLD, Defines.WEAPON_RENT_PRICE)) return;
        foreach (uint skin in Defines.WeaponRentSkins) visitor.Goods.Lend(skin, Defines.WEAPON_RENT_DURATION, visitor.World.Calendar.Now);
        visitor.Send(new ServerPacket(request.Message));
    }
}
