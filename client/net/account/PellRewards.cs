namespace Vorrelund;

public class PellBlueVipRewardInfo(NetReader br) : PellVipRewardInfo(br);
public class PellYellowVipRewardInfo(NetReader br) : PellVipRewardInfo(br);

/// <summary>
/// The rewards that a member of the Pell platform has received: the one for beginners, and when the daily ones came last.
/// Without a connection the daily ones count as received.
/// </summary>
public abstract class PellVipRewardInfo(NetReader br)
{
    public bool mBeginnerReceived = br.Flag();
    public long mDailyReceiveTime = br.Int64();
    public long mYearDailyReceiveTime = br.Int64();
    public long mSuperDailyReceiveTime = br.Int64();

    public bool IsBeginnerReceivable(PellVipInfo vip) => vip.mVip && !mBeginnerReceived;
    public bool IsDailyReceivable(PellVipInfo vip) => vip.mVip && !Utility.IsReceivedToday(mDailyReceiveTime);
    public bool IsYearDailyReceivable(PellVipInfo vip) => vip is { mVip: true, mYear: true } && !Utility.IsReceivedToday(mYearDailyReceiveTime);
    public bool IsSuperDailyReceivable(PellVipInfo vip) => vip is { mVip: true, mSuper: true } && !Utility.IsReceivedToday(mSuperDailyReceiveTime);

    public RewardStatus GetStatus(PellVipInfo vip)
    {
        if (!vip.mVip) return RewardStatus.RTS_UNRECEIVABLE;
        bool waits = IsBeginnerReceivable(vip) || IsDailyReceivable(vip) || IsYearDailyReceivable(vip) || IsSuperDailyReceivable(vip);
        return waits ? RewardStatus.RTS_RECEIVABLE : RewardStatus.RTS_RECEIVED;
    }
}

/// <summary>The presents of the game hall, which need no membership.</summary>
public class PellGameRewardInfo(NetReader br)
{
    public bool mBeginnerReceived = br.Flag();
    public long mDailyReceiveTime = br.Int64();

    public RewardStatus GetStatus()
        => mBeginnerReceived && Utility.IsReceivedToday(mDailyReceiveTime) ? RewardStatus.RTS_RECEIVED : RewardStatus.RTS_RECEIVABLE;
}
