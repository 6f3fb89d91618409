namespace Vorrelund;

public enum EventType
{
    ET_NONE,
    ET_LOGIN_BONUS_TRIGGER,
    ET_LOGIN_BONUS,
    ET_ONLINE_BONUS,
    ET_RECHARGE_DAILY,
    ET_RECHARGE_ACCUMULATE,
    ET_RECHARGE_LEADERBOARD,
    ET_RAFFLE,
    ET_GIFT_PACK,
}

/// <summary>When an event is on, by the server's clock. Both ends are included.</summary>
public class EventData(Row row)
{
    public readonly ushort mType = row.U16();
    public readonly long mBeginTime = row.Int64();
    public readonly long mEndTime = row.Int64();
}

public class EventDataManager()
    : DataTable<EventDataManager, ushort, EventData>("An event data with the same type ", row => new(row), data => data.mType);
