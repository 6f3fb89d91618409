namespace Vorrelund.Server;

/// <summary>Chests are bought for silver or gold, and opened for random rewards.</summary>
internal static class Chests
{
    internal static void SendAll(Visitor visitor) => visitor.Send(ServerPacket.InParts(NetMessage.MSG_CHESTS_GET, visitor.Player.Chests, Write));
    internal static void Write(ServerPacket packet, ChestRecord chest) => packet.U32(chest.Id).U32(chest.Kind);

    [Answers(NetMessage.MSG_CHEST_PURCHASE)]
    internal static void Buy(Visitor visitor, Request request)
    {
        uint kind = request.U32();
        ushort batch = request.U16();
        if (ChestDataManager.Instance.GetData(kind) is not { mPurchasable: true } chest || batch >= Defines.ChestPurchaseBatchCount.Length) return;

        var (player, calendar) = (visitor.Player, visitor.World.Calendar);
        bool premium = chest.mType == (int)ChestType.CT_PREMIUM;
        var today = premium ? player.PremiumChests : player.NormalChests;
        int count = Defines.ChestPurchaseBatchCount[batch], before = today.Get(calendar);
        if (before + count > Defines.MAX_CHEST_PURCHASE_TIMES_DAILY) return;

        var prices = Enumerable.Range(before, count).Select(chest.GetPrice).ToArray();
        if (!visitor.Goods.Pay(prices[0].Currency, prices.Sum(price => price.Amount))) return;
        today.Add(count, calendar);

        int place = Utility.GetPremiumChestPurchaseIndex(kind);
        bool first = premium && player.PremiumChestsBought[place] == 0;
        visitor.Goods.Give(RewardType.RT_CHEST, kind, (uint)(count + (first ? Defines.CHEST_PREMIUM_PURCHASE_FIRST_TIME_EXTRA : 0)));
        long bonus = chest.mRebate * count;
        visitor.Goods.Earn(CurrencyType.CRT_NORMAL_5, bonus);

        var answer = new ServerPacket(request.Message).U32(kind).U16(batch).I64(bonus);
        today.Write(answer);
        if (premium)
        {
            player.PremiumChestsBought[place] += (uint)count;
            answer.U16(place).U32(player.PremiumChestsBought[place]);
        }
        visitor.Send(answer);
    }

    [Answers(NetMessage.MSG_CHEST_OPEN)]
    internal static void Open(Visitor visitor, Request request)
    {
        var player = visitor.Player;
        uint id = request.U32();
        if (player.Chests.Find(known => known.Id == id) is not { } chest || ChestDataManager.Instance.GetData(chest.Kind) is not { } data) return;

        int place = Utility.GetPremiumChestOpenIndex(chest.Kind);
        bool counted = place < player.PremiumChestsOpened.Length;
        bool sure = counted && ++player.PremiumChestsOpened[place] % Defines.CHEST_PREMIUM_OPEN_GUARANTEE_TIMES == 0;
        var reward = Game.Random.Pick([.. data.mLoots.Where(loot => loot.mGuarantee || !sure)], loot => loot.mChance).mReward;
        player.Chests.Remove(chest);

        // The rewards go first: the game looks for them as soon as it hears what was in the chest.
        var goods = visitor.Goods.Give(reward);
        Skins.PutOnClothes(visitor, goods);
        var answer = new ServerPacket(request.Message).U32(id).Reward(reward).U16(goods.Length)
            .Row(goods.Length, goods, (packet, one) => packet.U32(one));
        if (counted) answer.U32(player.PremiumChestsOpened[place]);
        visitor.Send(answer);
    }
}

public class ChestRecord
{
    public uint Id, Kind;
}
