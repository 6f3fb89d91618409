namespace Vorrelund;

/// <summary>Rewards of the Pell platform, all in silver.</summary>
internal static class PellMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_BEGINNER_RECEIVE] = HandleReceivePellBlueVipRewardBeginner,
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_DAILY_RECEIVE] = HandleReceivePellBlueVipRewardDaily,
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_YEAR_DAILY_RECEIVE] = HandleReceivePellBlueVipRewardYearDaily,
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_SUPER_DAILY_RECEIVE] = HandleReceivePellBlueVipRewardSuperDaily,
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_BEGINNER_RECEIVE] = HandleReceivePellYellowVipRewardBeginner,
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_DAILY_RECEIVE] = HandleReceivePellYellowVipRewardDaily,
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_YEAR_DAILY_RECEIVE] = HandleReceivePellYellowVipRewardYearDaily,
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_SUPER_DAILY_RECEIVE] = HandleReceivePellYellowVipRewardSuperDaily,
        [NetMessage.MSG_PELL_GAME_REWARD_BEGINNER_RECEIVE] = HandleReceivePellGameRewardBeginner,
        [NetMessage.MSG_PELL_GAME_REWARD_DAILY_RECEIVE] = HandleReceivePellGameRewardDaily,
    };

    private static PlayerInfo Player => LocalPlayer.Instance.GetPlayerInfo();
    private static PellBlueVipRewardInfo Blue => Player.mPellBlueVipRewardInfo;
    private static PellYellowVipRewardInfo Yellow => Player.mPellYellowVipRewardInfo;
    private static PellGameRewardInfo Hall => Player.mPellGameRewardInfo;

    private static void HandleReceivePellBlueVipRewardBeginner(NetReader br) => Receive(br, () => Blue.mBeginnerReceived = true);
    private static void HandleReceivePellBlueVipRewardDaily(NetReader br) => Receive(br, time => Blue.mDailyReceiveTime = time);
    private static void HandleReceivePellBlueVipRewardYearDaily(NetReader br) => Receive(br, time => Blue.mYearDailyReceiveTime = time);
    private static void HandleReceivePellBlueVipRewardSuperDaily(NetReader br) => Receive(br, time => Blue.mSuperDailyReceiveTime = time);
    private static void HandleReceivePellYellowVipRewardBeginner(NetReader br) => Receive(br, () => Yellow.mBeginnerReceived = true);
    private static void HandleReceivePellYellowVipRewardDaily(NetReader br) => Receive(br, time => Yellow.mDailyReceiveTime = time);
    private static void HandleReceivePellYellowVipRewardYearDaily(NetReader br) => Receive(br, time => Yellow.mYearDailyReceiveTime = time);
    private static void HandleReceivePellYellowVipRewardSuperDaily(NetReader br) => Receive(br, time => Yellow.mSuperDailyReceiveTime = time);
    private static void HandleReceivePellGameRewardBeginner(NetReader br) => Receive(br, () => Hall.mBeginnerReceived = true);
    private static void HandleReceivePellGameRewardDaily(NetReader br) => Receive(br, time => Hall.mDailyReceiveTime = time);

    /// <summary>A daily reward, with the time when it was received.</summary>
    private static void Receive(NetReader br, Action<long> setTime)
    {
        long time = br.Int64();
        Receive(br, () => setTime(time));
    }

    private static void Receive(NetReader br, Action set)
    {
        ulong amount = br.U64();
        set();
        RewardsReceived.RaiseMoney(CurrencyType.CRT_SILVER, (long)amount);
    }
}
