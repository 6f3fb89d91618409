namespace Vorrelund.Server;

/// <summary>Rewards for watching adverts.</summary>
internal static class Adverts
{
    private const string AfterBattles = "battle01", AfterDeathmatches = "battle02";

    internal static void SendAll(Visitor visitor)
        => visitor.Send(new ServerPacket(NetMessage.MSG_AD_RECORD_LOAD).List(visitor.Player.Adverts, Write));

    [Answers(NetMessage.MSG_AD_GET_REWARDS)]
    internal static void Receive(Visitor visitor, Request request)
    {
        var data = Find(request);
        if (data is null or { mProductCode: AfterBattles or AfterDeathmatches } || !Count(visitor, data, data.mShowInterval)) return;
        visitor.Goods.Earn(data.mRewardType == 1 ? CurrencyType.CRT_GOLD : CurrencyType.CRT_SILVER, data.mRewardNum);
        visitor.Send(new ServerPacket(request.Message).I32(data.mID));
    }

    /// <summary>Pays once for each battle, however soon after the last one.</summary>
    [Answers(NetMessage.MSG_AD_BATTLE_REWARDS)]
    internal static void ReceiveForBattle(Visitor visitor, Request request)
    {
        if (Find(request) is not { } data || visitor.Fought is not { } mode) return;
        if (data.mProductCode != (mode == BattleMode.BM_DEATHMATCH ? AfterDeathmatches : AfterBattles) || !Count(visitor, data, interval: 0)) return;
        visitor.Fought = null;
        visitor.Goods.Earn(CurrencyType.CRT_SILVER, data.mRewardNum);
        visitor.Send(new ServerPacket(request.Message).I32(data.mRewardNum));
    }

    private static AdRewardData? Find(Request request) => AdRewardDataManager.Instance.GetDataByID((int)request.I64());

    /// <summary>Counts a watched advert. False if this one pays no more today, or not yet.</summary>
    private static bool Count(Visitor visitor, AdRewardData data, int interval)
    {
        var (adverts, calendar) = (visitor.Player.Adverts, visitor.World.Calendar);
        var advert = adverts.Find(known => known.Id == data.mID);
        if (advert == null)
        {
            advert = new WatchedAdvert { Id = data.mID };
            adverts.Add(advert);
        }
        int today = advert.Time >= calendar.Today ? advert.TimesOfDay : 0;
        if (today >= data.mLimit || calendar.Now < advert.Time + interval) return false;
        (advert.Time, advert.TimesOfDay) = (calendar.Now, today + 1);
        visitor.Send(ServerPacket.Of(NetMessage.MSG_AD_RECORD_UPDATE, advert, Write));
        return true;
    }

    private static void Write(ServerPacket packet, WatchedAdvert advert) => packet.I32(advert.Id).I32((int)advert.Time).I32(advert.TimesOfDay);
}

public class WatchedAdvert
{
    public int Id, TimesOfDay;
    public long Time;
}
