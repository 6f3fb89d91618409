namespace Vorrelund.Server;

/// <summary>Rewards for signing in, play time, recharges and the raffle. Most of them belong to an event.</summary>
internal static class Bonuses
{
    [Answers(NetMessage.MSG_SIGN)]
    internal static void Sign(Visitor visitor, Request request)
    {
        var (player, calendar) = (visitor.Player, visitor.World.Calendar);
        if (player.SignDays >= Defines.MAX_SIGN_DAYS || player.SignTime >= calendar.Today) return;
        (player.SignTime, player.SignDays) = (calendar.Now, (ushort)(player.SignDays + 1));
        visitor.Goods.Give(SignDataManager.Instance.GetData(player.SignDays)!.mRewards);
        visitor.Send(new ServerPacket(request.Message).I64(player.SignTime).U16(player.SignDays));
    }

    [Answers(NetMessage.MSG_LOGIN_BONUS_RECEIVE)]
    internal static void ReceiveForLogins(Visitor visitor, Request request)
    {
        var player = visitor.Player;
        uint kind = request.U32();
        if (GetEvent(visitor, EventType.ET_LOGIN_BONUS) == null || LoginBonusDataManager.Instance.GetData(kind) is not { } bonus) return;
        if (player.LoginDays < bonus.mDays || !Take(ref player.LoginBonuses, kind)) return;
        visitor.Goods.Give(bonus.mRewards);
        visitor.Send(new ServerPacket(request.Message).U32(kind).U32(player.LoginBonuses));
    }

    [Answers(NetMessage.MSG_ONLINE_BONUS_RECEIVE)]
    internal static void ReceiveForStaying(Visitor visitor, Request request)
    {
        var (player, calendar) = (visitor.Player, visitor.World.Calendar);
        if (GetEvent(visitor, EventType.ET_ONLINE_BONUS) == null || player.OnlineBonusTime >= calendar.Today) return;
        if (Entrance.GetSecondsOnline(visitor) < Defines.ONLINE_BONUS_DURATION) return;
        player.OnlineBonusTime = calendar.Now;
        visitor.Goods.Give(OnlineBonusDataManager.Instance.GetData(Defines.ONLINE_BONUS_DEFAULT_KIND)!.mRewards);
        visitor.Send(new ServerPacket(request.Message).I64(player.OnlineBonusTime));
    }

    // ---------- for those who pay

    [Answers(NetMessage.MSG_RECHARGE_DAILY_BONUS_RECEIVE)]
    internal static void ReceiveForPayingToday(Visitor visitor, Request request)
    {
        var (player, calendar) = (visitor.Player, visitor.World.Calendar);
        if (GetEvent(visitor, EventType.ET_RECHARGE_DAILY) == null || player.RechargeBonusTime >= calendar.Today) return;
        if (Recharges.GetTotal(player, calendar.Today, calendar.NextDay) <= Defines.RECHARGE_DAILY_BONUS_MONEY) return;
        player.RechargeBonusTime = calendar.Now;
        visitor.Goods.Give(RechargeDailyBonusDataManager.Instance.GetData(Defines.RECHARGE_DAILY_BONUS_DEFAULT_KIND)!.mRewards);
        visitor.Send(new ServerPacket(request.Message).I64(player.RechargeBonusTime));
    }

    [Answers(NetMessage.MSG_RECHARGE_ACCUMULATE_BONUS_RECEIVE)]
    internal static void ReceiveForPaying(Visitor visitor, Request request)
    {
        var player = visitor.Player;
        uint kind = request.U32();
        if (GetEvent(visitor, EventType.ET_RECHARGE_ACCUMULATE) is not { } span) return;
        if (RechargeAccumulateBonusDataManager.Instance.GetData(kind) is not { } bonus) return;
        if (Recharges.GetTotal(player, span.mBeginTime, span.mEndTime) < bonus.mRecharge || !Take(ref player.RechargeBonuses, kind)) return;
        visitor.Goods.Give(bonus.mRewards);
        visitor.Send(new ServerPacket(request.Message).U32(kind).U32(player.RechargeBonuses));
    }

    [Answers(NetMessage.MSG_GIFT_PACK_PURCHASE)]
    internal static void BuyGiftPack(Visitor visitor, Request request)
    {
        var pack = GiftPackDataManager.Instance.GetData(Defines.GIFT_PACK_AVAILABLE_KIND)!;
        if (GetEvent(visitor, EventType.ET_GIFT_PACK) == null || visitor.Player.GiftPackBought) return;
        if (!visitor.Goods.Pay(CurrencyType.CRT_GOLD, pack.mCost)) return;
        visitor.Player.GiftPackBought = true;
        visitor.Goods.Give(pack.mRewards);
        visitor.Send(new ServerPacket(request.Message));
    }

    // ---------- luck

    [Answers(NetMessage.MSG_RAFFLE)]
    internal static void Raffle(Visitor visitor, Request request)
    {
        var player = visitor.Player;
        bool free = request.Flag();
        if (GetEvent(visitor, EventType.ET_RAFFLE) == null) return;
        if (free ? player.FreeRaffles == 0 : !visitor.Goods.Pay(CurrencyType.CRT_GOLD, Defines.RAFFLE_PRICE)) return;
        if (free) (player.FreeRaffles, player.FreeRaffleTime) = (player.FreeRaffles - 1, visitor.World.Calendar.Now);

        player.Raffles++;
        if (player.Raffles % Defines.RAFFLE_TIMES_FOR_FREE == 0) player.FreeRaffles++;
        var reward = ++player.RafflePoints >= Defines.RAFFLE_MAX_POINT ? GiveFinalPrize(visitor) : GivePrize(visitor);
        visitor.Send(new ServerPacket(request.Message).Flag(free).Reward(reward)
            .U32(player.RafflePoints).U32(player.Raffles).U32(player.FreeRaffles).I64(player.FreeRaffleTime));
    }

    private static Reward GivePrize(Visitor visitor)
    {
        var reward = Game.Random.Pick(RaffleDataManager.Instance.GetData(Defines.RAFFLE_DEFAULT_KIND)!.mRewards, reward => reward.mChance).mReward;
        visitor.Goods.Give(reward);
        return reward;
    }

    /// <summary>Gives the five skins, and the points begin anew. On the wire, the type after the last one stands for all five.</summary>
    private static Reward GiveFinalPrize(Visitor visitor)
    {
        visitor.Player.RafflePoints = 0;
        visitor.Goods.Give(Reward.RaffleFinal);
        return new Reward(RewardType.RT_COUNT, 0, 0);
    }

    // ---------- what they have in common

    /// <summary>The event of this type, or null while none is running.</summary>
    private static EventData? GetEvent(Visitor visitor, EventType type)
        => EventDataManager.Instance.GetData((ushort)type) is { } data && visitor.World.Calendar.Now is var now
            && now >= data.mBeginTime && now <= data.mEndTime ? data : null;

    /// <summary>Marks a bonus as taken: bit k - 1 stands for kind k. False if it has been taken before.</summary>
    private static bool Take(ref uint taken, uint kind)
    {
        uint bit = 1u << (int)(kind - 1);
        if ((taken & bit) != 0) return false;
        taken |= bit;
        return true;
    }
}
