namespace Vorrelund.Server;

/// Presents for those who watch.
internal static class Adverts
{
    internal static void SendAll(Visitor visitor)
        => visitor.Send(new Frame(NetMessage.MSG_AD_RECORD_LOAD)
            .List(visitor.Player.Adverts, (frame, advert) => frame.I32(advert.Id).I32((int)advert.Time).I32(advert.TimesOfDay)));
}

public class WatchedAdvert
{
    public int Id, TimesOfDay;
    public long Time;
}
