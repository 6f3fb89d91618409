namespace Vorrelund;

// Hours, days and weeks as they are at the server, wherever the player is. Times are Unix seconds, the time zone is in hours east of UTC.
public static partial class Utility
{
    private const long Hour = 3600, Day = 24 * Hour;

    /// <summary>0 while there is no link to the world server.</summary>
    public static long GetServerTime() => ServerProxyManager.Instance.GetWorldServerProxy()?.GetRealTime() ?? 0;

    /// <summary>True if something that is to be had once a day was last received today. Without a connection it counts as received.</summary>
    public static bool IsReceivedToday(long time) => ServerProxyManager.Instance.GetWorldServerProxy()?.IsToday(time) ?? true;

    public static DayOfWeek GetDayOfWeek(long time, int timeZone) => Local(time, timeZone).DayOfWeek;

    public static int GetHour(long time, int timeZone) => Local(time, timeZone).Hour;

    /// <summary>When the hour, or the day, of this time began.</summary>
    public static long GetThisHour(long time, int timeZone) => Begin(time, timeZone, Hour);
    public static long GetThisDay(long time, int timeZone) => Begin(time, timeZone, Day);
    public static long GetNextHour(long time, int timeZone) => GetThisHour(time, timeZone) + Hour;
    public static long GetNextDay(long time, int timeZone) => GetThisDay(time, timeZone) + Day;

    public static bool IsSameDay(long a, long b, int timeZone) => GetThisDay(a, timeZone) == GetThisDay(b, timeZone);

    /// <summary>Weeks begin on Monday.</summary>
    public static bool IsSameWeek(long a, long b, int timeZone) => Monday(a, timeZone) == Monday(b, timeZone);

    /// <summary>A length in all its units: "1 d 2 h 3 min 4 s". Those that are 0 are left out.</summary>
    public static string GetTimeString(long time)
    {
        if (time == 0) return 0 + GetText(TextDefines.TEXT_SECOND);
        var text = "";
        foreach (var (length, unit) in sUnits)
        {
            if (time >= length) text += (time / length).ToText() + GetText(unit);
            time %= length;
        }
        return text.TrimEnd();
    }

    private static readonly (long, uint)[] sUnits =
        [(Day, TextDefines.TEXT_DAY), (Hour, TextDefines.TEXT_HOUR), (60, TextDefines.TEXT_MINUTE), (1, TextDefines.TEXT_SECOND)];

    /// <summary>A countdown: "23:59:59", and from a day on the days, of which a begun one counts whole.</summary>
    public static string GetTimeShortString(long time)
    {
        time = Math.Max(0, time);
        long days = time / Day;
        if (days == 0) return $"{time / Hour:00}:{time / 60 % 60:00}:{time % 60:00}";
        if (!MathHelper.Approximately((float)time / Day, days)) days++;
        return (days.ToText() + GetText(TextDefines.TEXT_DAY)).TrimEnd();
    }

    /// <summary>A countdown of some minutes: "04:05".</summary>
    public static string GetMinutesString(int seconds) => $"{seconds / 60:00}:{seconds % 60:00}";

    /// <summary>A length in its largest unit only; at least a minute.</summary>
    public static string GetRoughTimeString(long time)
    {
        var (length, unit) = Array.Find(sRoughUnits, unit => time >= unit.Length);
        return (length == 0 ? 1 + GetText(TextDefines.TEXT_MINUTE) : (time / length).ToText() + GetText(unit)).TrimEnd();
    }

    private static readonly (long Length, uint Name)[] sRoughUnits =
        [(365 * Day, TextDefines.TEXT_YEAR), (30 * Day, TextDefines.TEXT_MONTH), .. sUnits[..^1]];

    private static DateTime Monday(long time, int timeZone)
    {
        var day = Local(time, timeZone).Date;
        return day.AddDays(-((int)day.DayOfWeek + 6) % 7);
    }

    private static long Begin(long time, int timeZone, long length)
    {
        long local = time + timeZone * Hour;
        return time - (local % length + length) % length;
    }

    private static DateTime Local(long time, int timeZone) => DateTime.UnixEpoch.AddSeconds(time + timeZone * Hour);
}
