namespace Vorrelund.Server;

/// <summary>Consumable items in the warehouse.</summary>
internal static class Warehouse
{
    private const long SecondsPerHour = 3600;

    internal static void SendAll(Visitor visitor)
        => visitor.Send(ServerPacket.InParts(NetMessage.MSG_WAREHOUSE_ITEM_GET, visitor.Player.WarehouseItems, Write));

    /// <summary>Gives a new player the items that he begins with. He gets no others, since no reward can name them.</summary>
    internal static void Stock(PlayerRecord player)
    {
        foreach (var item in NewPlayerItemDataManager.Instance.GetDataList().Values)
            player.WarehouseItems.Add(new StackRecord { Id = ++player.LastGoodsId, Kind = item.mKind, Count = item.mCount });
    }

    [Answers(NetMessage.MSG_WAREHOUSE_ITEM_USE)]
    internal static void Use(Visitor visitor, Request request)
    {
        var player = visitor.Player;
        uint id = request.U32();
        uint kind = request.U32();
        uint count = request.U32();
        var stack = player.WarehouseItems.Find(known => known.Id == id && known.Kind == kind);
        if (stack == null || count == 0 || count > stack.Count || WarehouseItemDataManager.Instance.GetData(kind) is not { } item) return;

        stack.Count -= count;
        if (stack.Count == 0) player.WarehouseItems.Remove(stack);
        long now = visitor.World.Calendar.Now;
        long seconds = (long)item.mTime * SecondsPerHour * count;
        switch ((WarehouseItemType)item.mType)
        {
            case WarehouseItemType.WIT_MONEY_TIME: player.MoreMoneyUntil = Math.Max(player.MoreMoneyUntil, now) + seconds; break;
            case WarehouseItemType.WIT_MONEY_COUNT: player.MoreMoneyBattles += item.mCount * count; break;
            case WarehouseItemType.WIT_EXP_TIME: player.MoreExperienceUntil = Math.Max(player.MoreExperienceUntil, now) + seconds; break;
            case WarehouseItemType.WIT_EXP_COUNT: player.MoreExperienceBattles += item.mCount * count; break;
            case WarehouseItemType.WIT_GUN_SKIN: visitor.Goods.Lend(item.mLinkGunSkin, seconds, now); break;
            case WarehouseItemType.WIT_CHARACTER_SKIN: Skins.PutOnClothes(visitor, visitor.Goods.Lend(item.mLinkAvatarSkin, seconds, now)); break;
        }
        visitor.Send(new ServerPacket(request.Message).U32(id).U32(kind).U32(count));
        visitor.Send(WriteEffects(player));
    }

    internal static ServerPacket WriteEffects(PlayerRecord player) => new ServerPacket(NetMessage.MSG_WAREHOUSE_ITEM_USE_EFFECT)
        .I64(player.MoreMoneyUntil).U32(player.MoreMoneyBattles).I64(player.MoreExperienceUntil).U32(player.MoreExperienceBattles);

    internal static void Write(ServerPacket packet, StackRecord stack) => packet.U32(stack.Id).U32(stack.Kind).U32(stack.Count);
}

/// <summary>Several of a kind.</summary>
public class StackRecord
{
    public uint Id, Kind, Count;
}
