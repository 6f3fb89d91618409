namespace Vorrelund.Server;

/// <summary>The servers' clock. Its days begin for all players at the same moment.</summary>
public sealed class Calendar(TimeProvider clock)
{
    private const long SecondsPerDay = 24 * 3600;

    public long Now => clock.GetUtcNow().ToUnixTimeSeconds() + Skipped;

    /// <summary>Seconds that the order "skip" has put it ahead.</summary>
    public long Skipped { get; set; }

    /// <summary>Hours east of UTC. It stays while the servers run, since the clients learn it only when they log in.</summary>
    public int Zone { get; } = (int)clock.LocalTimeZone.GetUtcOffset(clock.GetUtcNow()).TotalHours;

    public long Today => Unix(Local.Date);
    public long NextDay => Unix(GetNextDayWith(0));
    public long NextMonth => Unix(new DateTime(Local.Year, Local.Month, 1).AddMonths(1));
    public long NextDailyQuests => Unix(GetNextDayWith(Defines.QUEST_DAILY_RESET_HOUR).AddHours(Defines.QUEST_DAILY_RESET_HOUR));

    public long NextWeeklyQuests
    {
        get
        {
            var day = GetNextDayWith(Defines.QUEST_WEEKLY_RESET_HOUR);
            while ((int)day.DayOfWeek != Defines.QUEST_WEEKLY_RESET_WDAY) day = day.AddDays(1);
            return Unix(day.AddHours(Defines.QUEST_WEEKLY_RESET_HOUR));
        }
    }

    /// <summary>
    /// Whether a day, a month or the time for a quest is over. An end long after the next regular one was set while the clock ran ahead.
    /// A day more is allowed, for players who travel.
    /// </summary>
    public bool IsOver(long end, long next) => end <= Now || end > next + SecondsPerDay;

    private DateTime Local => DateTime.UnixEpoch.AddSeconds(Now).AddHours(Zone);

    /// <summary>The day on which this hour comes next.</summary>
    private DateTime GetNextDayWith(int hour) => Local.AddHours(-hour).Date.AddDays(1);

    private long Unix(DateTime local) => (long)(local.AddHours(-Zone) - DateTime.UnixEpoch).TotalSeconds;
}
