/*
 * Turns each reward message into a changed field of the player's record and two pieces of news.
 * Handlers picks the field by message; the Receive overloads read the message and tell the
 * windows. Daily rewards enter through the overload that reads a time, which hands over to the
 * other; beginner rewards go there directly. The silver is only announced here, not added to the
 * player's money.
 */
namespace Vorrelund;

/// Rewards of the Pell platform, all in silver.
internal static class PellMessages
{
    /// <summary>
    /// The lambda's parameter chooses the overload: with time for daily rewards, without for
    /// beginner ones.
    /// </summary>
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_BEGINNER_RECEIVE] = br => Receive(br, () => Player.mPellBlueVipRewardInfo.mBeginnerReceived = true),
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_DAILY_RECEIVE] = br => Receive(br, time => Player.mPellBlueVipRewardInfo.mDailyReceiveTime = time),
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_YEAR_DAILY_RECEIVE] = br => Receive(br, time => Player.mPellBlueVipRewardInfo.mYearDailyReceiveTime = time),
        [NetMessage.MSG_PELL_BLUE_VIP_REWARD_SUPER_DAILY_RECEIVE] = br => Receive(br, time => Player.mPellBlueVipRewardInfo.mSuperDailyReceiveTime = time),
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_BEGINNER_RECEIVE] = br => Receive(br, () => Player.mPellYellowVipRewardInfo.mBeginnerReceived = true),
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_DAILY_RECEIVE] = br => Receive(br, time => Player.mPellYellowVipRewardInfo.mDailyReceiveTime = time),
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_YEAR_DAILY_RECEIVE] = br => Receive(br, time => Player.mPellYellowVipRewardInfo.mYearDailyReceiveTime = time),
        [NetMessage.MSG_PELL_YELLOW_VIP_REWARD_SUPER_DAILY_RECEIVE] = br => Receive(br, time => Player.mPellYellowVipRewardInfo.mSuperDailyReceiveTime = time),
        [NetMessage.MSG_PELL_GAME_REWARD_BEGINNER_RECEIVE] = br => Receive(br, () => Player.mPellGameRewardInfo.mBeginnerReceived = true),
        [NetMessage.MSG_PELL_GAME_REWARD_DAILY_RECEIVE] = br => Receive(br, time => Player.mPellGameRewardInfo.mDailyReceiveTime = time),
    };

    /// <summary>
    /// Looked up at each use, because SetPlayerInfo can replace the record.
    /// </summary>
    private static PlayerInfo Player => LocalPlayer.Instance.GetPlayerInfo();

    /// What comes every day, and when it came.
    private static void Receive(NetReader br, Action<long> setTime)
    {
        // The time comes before the amount in the message, so it must be read first.
        long time = br.Int64();
        Receive(br, () => setTime(time));
    }

    private static void Receive(NetReader br, Action set)
    {
        ulong amount = br.U64();
        set();
        // Told only after set(), since windows read the new state from the record.
        new PellRewardsChanged().Tell();
        RewardsReceived.TellMoney(CurrencyType.CRT_SILVER, (long)amount);
    }
}
