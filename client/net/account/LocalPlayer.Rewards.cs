/*
 * Works out, for each kind of reward, whether it can be collected now, has been collected already
 * or is not due. The methods combine the stored player and account data with the world server's
 * clock and its list of running events. An event method typically asks IsRunning first, then tests
 * its own condition, and only then lets Received turn the stored mark into a status. The two
 * methods at the end that take several event types build on these, to tell whether an event should
 * be offered or has something to collect.
 */
namespace Vorrelund;

// The rewards that the player can collect: quests, signing in, events. Days are the server's; without a connection there is hardly any.
public partial class LocalPlayer
{
    // ---------- the Pell platform

    public RewardStatus GetPellBlueVipRewardStatus() => mPlayerInfo.mPellBlueVipRewardInfo.GetStatus(mAccountInfo.mPellBlueVipInfo);
    public RewardStatus GetPellYellowVipRewardStatus() => mPlayerInfo.mPellYellowVipRewardInfo.GetStatus(mAccountInfo.mPellYellowVipInfo);
    public RewardStatus GetPellGameRewardStatus() => mPlayerInfo.mPellGameRewardInfo.GetStatus();

    // ---------- quests

    /// <summary>When the next day of quests begins; 0 without a connection.</summary>
    public long GetQuestDailyResetTime()
    {
        // Moving the clock back by the reset hour makes the quest day end at midnight; the hours
        // are added again afterwards. With a reset hour of 5, 03:00 on Tuesday becomes 22:00 on
        // Monday, whose next day starts on Tuesday, giving Tuesday 05:00. At 06:00 on Tuesday the
        // result is Wednesday 05:00.
        const long hours = Defines.QUEST_DAILY_RESET_HOUR * 3600;
        return World is { } world ? Utility.GetNextDay(world.GetRealTime() - hours, world.GetTimeZone()) + hours : 0;
    }

    /// <summary>When the next week of quests begins; 0 without a connection.</summary>
    public long GetQuestWeeklyResetTime()
    {
        const long hours = Defines.QUEST_WEEKLY_RESET_HOUR * 3600;
        if (World is not { } world) return 0;
        // The start of the next quest day, still without the reset hour, so that its weekday can
        // be compared.
        long day = Utility.GetNextDay(world.GetRealTime() - hours, world.GetTimeZone());
        // Days from there to the reset weekday, 0 to 6. Adding 7 keeps the remainder from being
        // negative: for reset weekday 1 and a day of weekday 3, (1 - 3 + 7) % 7 = 5.
        int wait = (Defines.QUEST_WEEKLY_RESET_WDAY - (int)Utility.GetDayOfWeek(day, world.GetTimeZone()) + 7) % 7;
        return day + wait * 86400 + hours;
    }

    public RewardStatus GetQuestStatus()
    {
        // A loop of its own, because Any stops at the first receivable quest and would leave the
        // later ones unchecked.
        foreach (var quest in mQuestManager.GetQuests()) quest.CheckResetTime();
        return Receivable(mQuestManager.GetQuests().Any(quest => quest.IsReceivable()));
    }

    // ---------- recharging

    public RewardStatus GetFirstRechargeRewardStatus() => mAccountInfo.mFirstRechargeStatus switch
    {
        1 => RewardStatus.RTS_RECEIVABLE,
        2 => RewardStatus.RTS_RECEIVED,
        _ => RewardStatus.RTS_UNRECEIVABLE,
    };

    /// <summary>The web page that sells gold; "" if gold is sold in another way.</summary>
    public string GenerateRechargeUrl()
    {
        bool isFenwy = Defines.PUBLISHER == Publisher.PUB_MB_UNITED && Utility.IsChannel(mCachedInfo.mLastLoginAccountChannel, Defines.CHANNEL_FENWY);
        // The second tag is the user put into the address; with fewer than two tags the result is
        // "".
        return isFenwy && mCachedInfo.mLastLoginAccountTags is [_, var user, ..] ? Environment.FillAddress(Defines.RECHARGE_URL_FENWY, user) : "";
    }

    // ---------- offers and events

    public RewardStatus GetSignStatus()
    {
        // A player who has never signed can do so even without a connection, so this comes before
        // the test of World.
        if (mPlayerInfo.mSignTime == 0) return RewardStatus.RTS_RECEIVABLE;
        if (mPlayerInfo.mSignTimes >= Defines.MAX_SIGN_DAYS || World == null) return RewardStatus.RTS_UNRECEIVABLE;
        return Received(Utility.IsReceivedToday(mPlayerInfo.mSignTime));
    }

    public RewardStatus GetGiftPackStatus()
        => IsRunning(EventType.ET_GIFT_PACK) ? Received(mPlayerInfo.mGiftPackPurchased) : RewardStatus.RTS_UNRECEIVABLE;

    /// <summary>
    /// An unknown kind has no mDays, and a comparison with null is false, so its bonus is
    /// unreceivable.
    /// </summary>
    public RewardStatus GetLoginBonusStatus(uint kind)
        => IsRunning(EventType.ET_LOGIN_BONUS) && mPlayerInfo.mLoginDays >= LoginBonusDataManager.Instance.GetData(kind)?.mDays
            ? Received(HasBit(mPlayerInfo.mLoginBonusReceived, kind)) : RewardStatus.RTS_UNRECEIVABLE;

    /// <summary>Seconds in the game on this day.</summary>
    public long CalcOnlineTimeDaily()
    {
        if (World is not { } world) return 0;
        long now = world.GetRealTime();
        long login = mAccountInfo.mLastLoginTime;
        // The login was on an earlier day, so he has been here since midnight: at 01:30 that makes
        // 5400 seconds.
        if (!world.IsToday(login)) return now - Utility.GetThisDay(now, world.GetTimeZone());
        // The stored total belongs to today only if the last logout fell on the day of this login.
        // Login at 10:00, now 10:20, with 600 seconds stored from earlier today: 1200 + 600 =
        // 1800.
        bool before = Utility.IsSameDay(login, mAccountInfo.mLastLogoutTime, world.GetTimeZone());
        return now - login + (before ? mPlayerInfo.mOnlineTimeDaily : 0);
    }

    public RewardStatus GetOnlineBonusStatus()
        => IsRunning(EventType.ET_ONLINE_BONUS) && CalcOnlineTimeDaily() >= Defines.ONLINE_BONUS_DURATION
            ? Received(Utility.IsReceivedToday(mPlayerInfo.mOnlineBonusReceiveTime)) : RewardStatus.RTS_UNRECEIVABLE;

    public RewardStatus GetRechargeDailyBonusStatus()
    {
        if (!IsRunning(EventType.ET_RECHARGE_DAILY) || World is not { } world) return RewardStatus.RTS_UNRECEIVABLE;
        long now = world.GetRealTime();
        int zone = world.GetTimeZone();
        // Counts what was recharged between the start of this day and the start of the next, in
        // the server's time zone.
        long total = mRechargeMgr.GetTotalRecharge(Utility.GetThisDay(now, zone), Utility.GetNextDay(now, zone));
        // The total must exceed the limit; reaching it exactly is not enough.
        return total > Defines.RECHARGE_DAILY_BONUS_MONEY ? Received(Utility.IsReceivedToday(mPlayerInfo.mRechargeDailyBonusReceiveTime))
            : RewardStatus.RTS_UNRECEIVABLE;
    }

    /// <summary>
    /// Sums over the event's whole period, not one day, and here reaching the threshold exactly is
    /// enough. An unknown kind compares with null and is unreceivable.
    /// </summary>
    public RewardStatus GetRechargeAccumulateBonusStatus(uint kind)
        => World?.GetAvailableEvent(EventType.ET_RECHARGE_ACCUMULATE) is { } running
            && mRechargeMgr.GetTotalRecharge(running.mBeginTime, running.mEndTime)
            >= RechargeAccumulateBonusDataManager.Instance.GetData(kind)?.mRecharge
            ? Received(HasBit(mPlayerInfo.mRechargeAccumulateBonusReceived, kind)) : RewardStatus.RTS_UNRECEIVABLE;

    /// <summary>
    /// Free turns are a count, so there is no received state: at 0 the status is simply
    /// unreceivable.
    /// </summary>
    public RewardStatus GetRaffleStatus() => Receivable(IsRunning(EventType.ET_RAFFLE) && mPlayerInfo.mRaffleFreeTimes > 0);

    /// <summary>True if one of the events is on. The login bonus counts only until all of it has been collected.</summary>
    public bool IsEventAvailable(params EventType[] events)
    {
        // Each kind has one bit: a mask of 5 means that kinds 1 and 3 are collected, so kind 2
        // would still be left.
        bool isBonusLeft = mPlayerInfo.mLoginDays > 0 && LoginBonuses.Any(kind => !HasBit(mPlayerInfo.mLoginBonusReceived, kind));
        return events.Any(type => IsRunning(type) && (type != EventType.ET_LOGIN_BONUS || isBonusLeft));
    }

    /// <summary>True if a reward of one of the events can be collected.</summary>
    public bool GetEventBonusStatusReceivable(params EventType[] events) => events.Any(type => type switch
    {
        EventType.ET_LOGIN_BONUS => LoginBonuses.Any(kind => GetLoginBonusStatus(kind) == RewardStatus.RTS_RECEIVABLE),
        EventType.ET_ONLINE_BONUS => GetOnlineBonusStatus() == RewardStatus.RTS_RECEIVABLE,
        EventType.ET_RECHARGE_DAILY => GetRechargeDailyBonusStatus() == RewardStatus.RTS_RECEIVABLE,
        EventType.ET_RECHARGE_ACCUMULATE => RechargeAccumulateBonusDataManager.Instance.GetDataList().Keys
            .Any(kind => GetRechargeAccumulateBonusStatus(kind) == RewardStatus.RTS_RECEIVABLE),
        EventType.ET_RAFFLE => GetRaffleStatus() == RewardStatus.RTS_RECEIVABLE,
        _ => false,
    });

    private static IEnumerable<uint> LoginBonuses => LoginBonusDataManager.Instance.GetDataList().Keys;
    private static bool IsRunning(EventType type) => World?.GetAvailableEvent(type) != null;

    /// <summary>Kinds count from 1.</summary>
    private static bool HasBit(uint received, uint kind) => (received & 1u << (int)(kind - 1)) != 0;
    /// <summary>
    /// Call only once the condition for the reward is met, since it can't answer unreceivable.
    /// </summary>
    private static RewardStatus Received(bool received) => received ? RewardStatus.RTS_RECEIVED : RewardStatus.RTS_RECEIVABLE;
    private static RewardStatus Receivable(bool receivable) => receivable ? RewardStatus.RTS_RECEIVABLE : RewardStatus.RTS_UNRECEIVABLE;
}
