namespace Vorrelund.Server;

/// Things to be used up.
internal static class Warehouse
{
    private const long SecondsPerHour = 3600;

    internal static void SendAll(Visitor visitor)
        => visitor.Send(Frame.InParts(NetMessage.MSG_WAREHOUSE_ITEM_GET, visitor.Player.WarehouseItems, Write));

    /// Some cost silver, and some gold. The game only learns of new ones when it gets all of them again.
    [Answers(NetMessage.MSG_WAREHOUSE_ITEM_PURCHASE)]
    internal static void Buy(Visitor visitor, Request request)
    {
        var (player, kind, count) = (visitor.Player, request.U32(), request.U32());
        if (count == 0 || WarehouseItemDataManager.Instance.GetData(kind) is not { } item || item.mPriceMoney + item.mPriceGold == 0) return;
        var (silver, gold) = ((long)item.mPriceMoney * count, (long)item.mPriceGold * count);
        if (!visitor.Goods.Pay((CurrencyType.CRT_SILVER, silver), (CurrencyType.CRT_GOLD, gold))) return;

        var stack = player.WarehouseItems.Find(known => known.Kind == kind);
        if (stack == null) player.WarehouseItems.Add(stack = new Stack { Id = ++player.LastGoodsId, Kind = kind });
        stack.Count += count;
        SendAll(visitor);
    }

    [Answers(NetMessage.MSG_WAREHOUSE_ITEM_USE)]
    internal static void Use(Visitor visitor, Request request)
    {
        var (player, id, kind, count) = (visitor.Player, request.U32(), request.U32(), request.U32());
        var stack = player.WarehouseItems.Find(known => known.Id == id && known.Kind == kind);
        if (stack == null || count == 0 || count > stack.Count || WarehouseItemDataManager.Instance.GetData(kind) is not { } item) return;

        stack.Count -= count;
        if (stack.Count == 0) player.WarehouseItems.Remove(stack);
        var (now, seconds) = (visitor.World.Calendar.Now, (long)item.mTime * SecondsPerHour * count);
        switch ((WarehouseItemType)item.mType)
        {
            case WarehouseItemType.WIT_MONEY_TIME: player.MoreMoneyUntil = Math.Max(player.MoreMoneyUntil, now) + seconds; break;
            case WarehouseItemType.WIT_MONEY_COUNT: player.MoreMoneyBattles += item.mCount * count; break;
            case WarehouseItemType.WIT_EXP_TIME: player.MoreExperienceUntil = Math.Max(player.MoreExperienceUntil, now) + seconds; break;
            case WarehouseItemType.WIT_EXP_COUNT: player.MoreExperienceBattles += item.mCount * count; break;
            case WarehouseItemType.WIT_GUN_SKIN: visitor.Goods.Lend(item.mLinkGunSkin, seconds, now); break;
            case WarehouseItemType.WIT_CHARACTER_SKIN: visitor.Goods.Lend(item.mLinkAvatarSkin, seconds, now); break;
        }
        visitor.Send(new Frame(request.Message).U32(id).U32(kind).U32(count));
        visitor.Send(WriteEffects(player));
    }

    internal static Frame WriteEffects(Player player) => new Frame(NetMessage.MSG_WAREHOUSE_ITEM_USE_EFFECT)
        .I64(player.MoreMoneyUntil).U32(player.MoreMoneyBattles).I64(player.MoreExperienceUntil).U32(player.MoreExperienceBattles);

    internal static void Write(Frame frame, Stack stack) => frame.U32(stack.Id).U32(stack.Kind).U32(stack.Count);
}

/// Several of a kind.
public class Stack
{
    public uint Id, Kind, Count;
}
