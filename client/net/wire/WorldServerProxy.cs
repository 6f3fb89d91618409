namespace Vorrelund;

/// <summary>When the leaderboards begin anew, in Unix seconds.</summary>
public class ServerInfo(NetReader br)
{
    public long mLeaderboardResetTimeDaly = br.Int64();
    public long mLeaderboardResetTimeMonthly = br.Int64();
}

/// <summary>
/// The link to the world server, which stays from the login to the end. Each of its messages changes the account first and then
/// refreshes the windows that happen to be open.
/// </summary>
public class WorldServerProxy : TcpServerProxy
{
    private const uint TextLinkLost = 10108, TextKicked = 10095;

    /// <summary>Handlers of the link itself. Messages that neither table knows are not meant for clients, and left unread.</summary>
    private static readonly Dictionary<NetMessage, Action<WorldServerProxy, NetReader>> sHandlers = new()
    {
        [NetMessage.MSG_PLAYER_LOGIN] = (world, br) => world.HandleLogin(br),
        [NetMessage.MSG_PLAYER_KICKED] = (_, br) => HandleKicked(br),
        [NetMessage.MSG_PLAYER_LOGIN_QUEUE_POS] = (world, br) => world.HandleLoginQueuePosition(br),
        [NetMessage.MSG_ACCOUNT_GET] = (_, br) => HandleGetAccount(br),
        [NetMessage.MSG_PLAYER_GET] = (_, br) => HandleGetPlayer(br),
        [NetMessage.MSG_PLAYER_CREATE] = (_, br) => HandleCreatePlayer(br),
        [NetMessage.MSG_PLAYER_LOADED] = (_, _) => HandlePlayerLoaded(),
        [NetMessage.MSG_GM_ANNOUNCEMENT] = (_, br) => HandleAnnouncement(br),
    };

    /// <summary>Handlers that only change the account, grouped by subject, each group in a file of its own.</summary>
    private static readonly Dictionary<NetMessage, Action<NetReader>> sAccountHandlers = new(
    [
        .. QueueMessages.Handlers, .. ResultMessages.Handlers, .. SocialMessages.Handlers, .. PartyMessages.Handlers, .. LeaderboardMessages.Handlers,
        .. ProgressMessages.Handlers, .. DepotMessages.Handlers, .. ChestMessages.Handlers, .. CharacterMessages.Handlers,
        .. SkinMessages.Handlers, .. BadgeMessages.Handlers, .. PellMessages.Handlers, .. QuestMessages.Handlers,
        .. MailMessages.Handlers, .. RechargeMessages.Handlers, .. EventMessages.Handlers, .. AdvertMessages.Handlers,
    ]);

    private ServerInfo mServerInfo = new(NetReader.Nothing);
    private long mTimeDiff;
    private int mTimeZone;

    // ---------- the server's clock

    /// <summary>Unix seconds at the server.</summary>
    public long GetRealTime() => DateTimeOffset.UtcNow.ToUnixTimeSeconds() + mTimeDiff;

    /// <summary>Hours east of UTC.</summary>
    public int GetTimeZone() => mTimeZone;
    public ServerInfo GetServerInfo() => mServerInfo;
    public bool IsToday(long time) => Utility.IsSameDay(time, GetRealTime(), mTimeZone);

    /// <summary>The running event of this type; null if there is none.</summary>
    public EventData? GetAvailableEvent(EventType type)
    {
        long now = GetRealTime();
        return EventDataManager.Instance.GetData((ushort)type) is { } found && now >= found.mBeginTime && now <= found.mEndTime ? found : null;
    }

    // ---------- the link

    protected override void OnReceive(NetReader br)
    {
        base.OnReceive(br);
        if (sHandlers.TryGetValue(br.Message, out var handle)) handle(this, br);
        else if (sAccountHandlers.TryGetValue(br.Message, out var handleAccount)) handleAccount(br);
    }

    protected override void OnUnanswered()
    {
        GUISystem.Instance.GetEntity<GUIEntityLogin>()?.HandleWorldServerConnectFailed(Address, Port);
        ServerProxyManager.Instance.DisconnectWithWorldServer();
    }

    /// <summary>
    /// Ends the session, except at the login window, which has reported the failed login already. A player in the login queue has not been told.
    /// </summary>
    protected override void OnDisconnect()
    {
        base.OnDisconnect();
        bool waits = GUISystem.Instance.GetEntity<GUIEntityLoginQueue>() != null;
        if (waits || StageManager.Instance.GetCurrentStage() is not StageLogin) ServerProxyManager.Instance.EndSession(Utility.GetText(TextLinkLost));
    }

    // ---------- login

    private void HandleLogin(NetReader br)
    {
        var window = GUISystem.Instance.GetEntity<GUIEntityLogin>();
        var result = (NetErrorCode)br.U16();
        if (result != NetErrorCode.ERR_SUCCESSED)
        {
            GUISystem.Instance.RemoveEntity<GUIEntityLoginQueue>();
            window?.HandleWorldLoginFailed(result);
            SetAnswered();
            return;
        }

        window?.HandleWorldLoginSuccess();
        ushort server = br.U16();
        mTimeDiff = br.Int64() - DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        mTimeZone = br.Int32();
        mServerInfo = new ServerInfo(br);
        SetAnswered();
        LocalPlayer.Instance.SetDUID(LocalPlayer.Instance.GetDUID() with { mMain = server });
        StageManager.Instance.SetCurrentStage<StageHall>();
        SetPingEnabled(true);
    }

    private static void HandleKicked(NetReader br)
        => ServerProxyManager.Instance.EndSession(Utility.GetText(TextKicked, (NetErrorCode)br.U16()));

    private void HandleLoginQueuePosition(NetReader br)
    {
        uint position = br.U32();
        SetAnswered();
        GUISystem.Instance.OpenEntity<GUIEntityLoginQueue>().SetPosition(position);
    }

    private static void HandleAnnouncement(NetReader br)
        => GUIEntitySystemMessage.Notify(Text.Escape(Utility.TrimString(br.Text())));

    // ---------- the account and its player

    private static void HandleGetAccount(NetReader br)
    {
        LocalPlayer.Instance.SetAccountInfo(new AccountInfo(br));
        GUISystem.Instance.RemoveEntity<GUIEntityLoginQueue>();
    }

    private static void HandleGetPlayer(NetReader br)
    {
        var result = (NetErrorCode)br.U16();
        if (result == NetErrorCode.ERR_PLAYER_NOT_CREATED_YET) LocalPlayer.Instance.SetState(PlayerState.PS_UNCREATED);
        if (result == NetErrorCode.ERR_SUCCESSED) ReadPlayer(br);
    }

    private static void HandleCreatePlayer(NetReader br)
    {
        var result = (NetErrorCode)br.U16();
        if (result == NetErrorCode.ERR_SUCCESSED) ReadPlayer(br);
        GUISystem.Instance.GetEntity<GUIEntityCreatePlayer>()?.HandleCreatePlayer(result);
    }

    private static void HandlePlayerLoaded() => LocalPlayer.Instance.SetState(PlayerState.PS_LOADED);

    private static void ReadPlayer(NetReader br)
    {
        LocalPlayer.Instance.SetPlayerInfo(new PlayerInfo(br));
        LocalPlayer.Instance.SetState(PlayerState.PS_CREATED);
    }
}
