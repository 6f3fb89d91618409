namespace Vorrelund;

/// Rewards of the Pell platform, all in silver.
internal static class PellMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_BEGINNER_RECEIVE] = br => Receive(br, () => Blue.mBeginnerReceived = true),
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_DAILY_RECEIVE] = br => Receive(br, time => Blue.mDailyReceiveTime = time),
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_YEAR_DAILY_RECEIVE] = br => Receive(br, time => Blue.mYearDailyReceiveTime = time),
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_SUPER_DAILY_RECEIVE] = br => Receive(br, time => Blue.mSuperDailyReceiveTime = time),
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_BEGINNER_RECEIVE] = br => Receive(br, () => Yellow.mBeginnerReceived = true),
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_DAILY_RECEIVE] = br => Receive(br, time => Yellow.mDailyReceiveTime = time),
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_YEAR_DAILY_RECEIVE] = br => Receive(br, time => Yellow.mYearDailyReceiveTime = time),
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_SUPER_DAILY_RECEIVE] = br => Receive(br, time => Yellow.mSuperDailyReceiveTime = time),
        [NetMessage.MSG_PELL_GAME_REWARD_BEGINNER_RECEIVE] = br => Receive(br, () => Hall.mBeginnerReceived = true),
        [NetMessage.MSG_PELL_GAME_REWARD_DAILY_RECEIVE] = br => Receive(br, time => Hall.mDailyReceiveTime = time),
    };

    private static PlayerInfo Player => LocalPlayer.Instance.GetPlayerInfo();
    private static PellBlueVipRewardInfo Blue => Player.mPellBlueVipRewardInfo;
    private static PellYellowVipRewardInfo Yellow => Player.mPellYellowVipRewardInfo;
    private static PellGameRewardInfo Hall => Player.mPellGameRewardInfo;

    /// What comes every day, and when it came.
    private static void Receive(NetReader br, Action<long> setTime)
    {
        long time = br.Int64();
        Receive(br, () => setTime(time));
    }

    private static void Receive(NetReader br, Action set)
    {
        ulong amount = br.U64();
        set();
        RewardsReceived.TellMoney(CurrencyType.CRT_SILVER, (long)amount);
    }
}
