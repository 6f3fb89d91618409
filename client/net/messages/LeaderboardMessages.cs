namespace Vorrelund;

/// <summary>Leaderboards, and what players look up about each other.</summary>
internal static class LeaderboardMessages
{
    private const uint TextRewardCollected = 10161;

    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_PLAYER_STATS] = HandlePlayerStats,
        [NetMessage.MSG_LEADERBOARD_GET] = HandleLeaderboardGet,
        [NetMessage.MSG_LEADERBOARD_REWARD_RECEIVE] = HandleLeaderboardRewardReceive,
        [NetMessage.MSG_LEADERBOARD_RESET_DAILY] = HandleLeaderboardResetDaily,
        [NetMessage.MSG_LEADERBOARD_RESET_MONTHLY] = HandleLeaderboardResetMonthly,
        [NetMessage.MSG_WEALTH_UPDATE] = HandleWealthUpdate,
        [NetMessage.MSG_NAMEPLATE_UPDATE] = HandleNameplateUpdate,
    };

    private static PlayerInfo Player => LocalPlayer.Instance.GetPlayerInfo();

    private static void HandlePlayerStats(NetReader br) => new PlayerStatsArrived(br.U32(), new PlayerStats(br)).Raise();
    private static void HandleLeaderboardResetDaily(NetReader br) => HandleReset(br, (info, time) => info.mLeaderboardResetTimeDaly = time);
    private static void HandleLeaderboardResetMonthly(NetReader br) => HandleReset(br, (info, time) => info.mLeaderboardResetTimeMonthly = time);
    private static void HandleWealthUpdate(NetReader br) => Player.mWealth = br.U32();

    private static void HandleLeaderboardGet(NetReader br)
    {
        bool prev = br.U16() != 0;
        var type = (LeaderboardType)br.U16();
        ushort page = br.U16();
        var items = br.Many(br.U16(), br => new LeaderboardItem(br));
        new LeaderboardArrived(prev, type, page, items, prev ? (ushort)0 : br.U16()).Raise();
    }

    private static void HandleLeaderboardRewardReceive(NetReader br)
    {
        var received = Player.mLeaderboardInfo.mRewardReceived;
        if (br.Index(received.Length) is not { } type) return;
        received[type] = true;
        new LeaderboardInfoChanged().Raise();
        GUIEntitySystemMessage.Notify(Utility.GetText(TextRewardCollected));
    }

    private static void HandleReset(NetReader br, Action<ServerInfo, long> setTime)
    {
        long time = br.Int64();
        var info = new LeaderboardInfo(br);
        if (ServerProxyManager.Instance.GetWorldServerProxy() is { } world) setTime(world.GetServerInfo(), time);
        Player.mLeaderboardInfo = info;
        new LeaderboardInfoChanged().Raise();
    }

    private static void HandleNameplateUpdate(NetReader br)
    {
        Player.mNameplate = br.U16();
        new NameplateChanged().Raise();
    }
}
