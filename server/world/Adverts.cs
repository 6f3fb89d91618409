namespace Vorrelund.Server;

/// Presents for those who watch.
internal static class Adverts
{
    /// Those pay for a battle that has just ended, and not here.
    private static readonly string[] sAfterBattles = ["battle01", "battle02"];

    internal static void SendAll(Visitor visitor) => visitor.Send(new Frame(NetMessage.MSG_AD_RECORD_LOAD).List(visitor.Player.Adverts, Write));

    [Answers(NetMessage.MSG_AD_GET_REWARDS)]
    internal static void Receive(Visitor visitor, Request request)
    {
        if (AdRewardDataManager.Instance.GetDataByID((int)request.I64()) is not { } data || sAfterBattles.Contains(data.mProductCode)) return;
        var (adverts, calendar) = (visitor.Player.Adverts, visitor.World.Calendar);
        var advert = adverts.Find(known => known.Id == data.mID);
        if (advert == null) adverts.Add(advert = new WatchedAdvert { Id = data.mID });
        int today = advert.Time >= calendar.Today ? advert.TimesOfDay : 0;
        if (today >= data.mLimit || calendar.Now < advert.Time + data.mShowInterval) return;

        (advert.Time, advert.TimesOfDay) = (calendar.Now, today + 1);
        visitor.Goods.Earn(data.mRewardType == 1 ? CurrencyType.CRT_GOLD : CurrencyType.CRT_SILVER, data.mRewardNum);
        visitor.Send(new Frame(request.Message).I32(data.mID));
        visitor.Send(Frame.Of(NetMessage.MSG_AD_RECORD_UPDATE, advert, Write));
    }

    private static void Write(Frame frame, WatchedAdvert advert) => frame.I32(advert.Id).I32((int)advert.Time).I32(advert.TimesOfDay);
}

public class WatchedAdvert
{
    public int Id, TimesOfDay;
    public long Time;
}
