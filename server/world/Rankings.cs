namespace Vorrelund.Server;

/// Who is the best, of the day and of the month.
internal static class Rankings
{
    /// What was counted in a day or a month that is over no longer counts.
    internal static void Renew(Visitor visitor)
    {
        var (ranking, calendar) = (visitor.Player.Ranking, visitor.World.Calendar);
        if (ranking.Day.End <= calendar.Now) ranking.Day = new RankingPeriod { End = calendar.NextDay };
        if (ranking.Month.End <= calendar.Now) ranking.Month = new RankingPeriod { End = calendar.NextMonth };
    }

    /// For those who are there when a day ends.
    internal static void BeginDay(Visitor visitor)
    {
        if (visitor.Account.Player is not { } player) return;
        var month = player.Ranking.Month;
        Renew(visitor);
        Send(visitor, NetMessage.MSG_LEADERBOARD_RESET_DAILY, player.Ranking.Day.End);
        if (player.Ranking.Month != month) Send(visitor, NetMessage.MSG_LEADERBOARD_RESET_MONTHLY, player.Ranking.Month.End);
    }

    private static void Send(Visitor visitor, NetMessage message, long end)
    {
        var frame = new Frame(message).I64(end);
        visitor.Player.Ranking.Write(frame);
        visitor.Send(frame);
    }
}
