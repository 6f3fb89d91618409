namespace Vorrelund.Server;

/// <summary>Logging in to the world server, up to the moment when the client may show the lobby, and logging out.</summary>
internal static class Entrance
{
    /// <summary>The number of this world: players of several worlds can meet in battles.</summary>
    internal const ushort WorldId = 1;

    [Answers(NetMessage.MSG_PLAYER_LOGIN)]
    internal static void LogIn(Visitor visitor, Request request)
    {
        var world = visitor.World;
        uint id = request.U32();
        uint key = request.U32();
        var account = world.Admit(id, key);
        if (account == null)
        {
            visitor.Send(new ServerPacket(NetMessage.MSG_PLAYER_LOGIN, NetErrorCode.ERR_PLAYER_LOGIN_VERIFY_FAILED));
            return;
        }
        if (world.Find(account) is { } former) world.Kick(former, NetErrorCode.ERR_PLAYER_KICKED_NEW_PLAYER_LOGIN);

        visitor.Known = account;
        if (world.Mischief.Queue == 0) Enter(visitor);
        else MoveTo(visitor, world.Mischief.Queue);
    }

    // ---------- the queue before the door

    private static void MoveTo(Visitor visitor, uint place)
    {
        (visitor.Place, visitor.PlaceSince) = (place, visitor.World.Mischief.Now);
        visitor.Send(new ServerPacket(NetMessage.MSG_PLAYER_LOGIN_QUEUE_POS).U32(place));
    }

    /// <summary>Moves a waiting visitor on in the queue, one place a second.</summary>
    internal static void Advance(Visitor visitor)
    {
        if (visitor.Place is not { } place || visitor.World.Mischief.Now < visitor.PlaceSince + 1) return;
        if (place > 1) MoveTo(visitor, place - 1);
        else Enter(visitor);
    }

    // ---------- inside

    private static void Enter(Visitor visitor)
    {
        var (account, calendar) = (visitor.Account, visitor.World.Calendar);
        visitor.Place = null;
        visitor.Send(new ServerPacket(NetMessage.MSG_PLAYER_LOGIN, NetErrorCode.ERR_SUCCESSED)
            .U16(WorldId).I64(calendar.Now).I32(calendar.Zone).I64(calendar.NextDay).I64(calendar.NextMonth));

        account.TimeOnline = GetSecondsOfToday(account, calendar);
        account.TimeOffline = account.LastLogout == 0 ? 0 : calendar.Now - account.LastLogout;
        account.LastLogin = calendar.Now;
        if (account.Player != null) CountDay(account.Player, calendar);
        SendAccount(visitor);

        if (account.Player == null) visitor.Send(new ServerPacket(NetMessage.MSG_PLAYER_GET, NetErrorCode.ERR_PLAYER_NOT_CREATED_YET));
        else SendPlayer(visitor, NetMessage.MSG_PLAYER_GET);
    }

    [Answers(NetMessage.MSG_PLAYER_CREATE)]
    internal static void Create(Visitor visitor, Request request)
    {
        var name = request.Text();
        if (visitor.Account.Player != null || visitor.World.Accounts.IsTaken(name) || BotAccounts.FindByName(name) != null)
            visitor.Send(new ServerPacket(NetMessage.MSG_PLAYER_CREATE, NetErrorCode.ERR_PLAYER_ALREADY_EXIST));
        else if (!PlayerNameRules.IsValid(name))
            visitor.Send(new ServerPacket(NetMessage.MSG_PLAYER_CREATE, NetErrorCode.ERR_FAILED));
        else
        {
            MakePlayer(visitor.Account, name, visitor.World.Calendar);
            SendAccount(visitor);       // a beginner's presents may include gold
            SendPlayer(visitor, NetMessage.MSG_PLAYER_CREATE);
        }
    }

    /// <summary>Creates the player, with what every beginner owns.</summary>
    internal static void MakePlayer(Account account, string name, Calendar calendar)
    {
        account.Player = new PlayerRecord { Name = name, Created = calendar.Now, FreeRaffles = 1 };
        CountDay(account.Player, calendar);
        new Goods(account).Give(NewPlayerDataManager.Instance.GetDataList().Values.Select(present => present.mReward));
        Warehouse.Stock(account.Player);
        Mails.Welcome(account.Player, calendar);
    }

    /// <summary>Counts today as a day of login, also for a player who stays over midnight.</summary>
    internal static void CountDay(PlayerRecord player, Calendar calendar)
    {
        if (player.LoginDay >= calendar.Today) return;
        (player.LoginDay, player.LoginDays) = (calendar.Today, (ushort)(player.LoginDays + 1));
    }

    private static void SendAccount(Visitor visitor)
    {
        var record = new ServerPacket(NetMessage.MSG_ACCOUNT_GET);
        visitor.Account.Write(record);
        visitor.Send(record);
    }

    /// <summary>The game shows the lobby as soon as it hears MSG_PLAYER_LOADED, so that comes last.</summary>
    private static void SendPlayer(Visitor visitor, NetMessage message)
    {
        Rankings.Renew(visitor.Player.Ranking, visitor.World.Calendar);
        var record = new ServerPacket(message, NetErrorCode.ERR_SUCCESSED);
        visitor.Player.Write(record, isTutored: !visitor.World.Mischief.MustLearn(visitor.Player));
        visitor.Send(record);

        Characters.SendAll(visitor);
        Chests.SendAll(visitor);
        Badges.SendAll(visitor);
        Skins.SendAll(visitor);
        Warehouse.SendAll(visitor);
        Quests.SendAll(visitor);
        Friends.SendAll(visitor);
        Mails.SendAll(visitor);
        Recharges.SendAll(visitor);
        Adverts.SendAll(visitor);
        visitor.Send(new ServerPacket(NetMessage.MSG_PLAYER_LOADED));
        Friends.SendStatus(visitor);
    }

    internal static void Leave(Visitor visitor)
    {
        BattleQueue.Leave(visitor);
        Parties.Leave(visitor);
        foreach (var other in visitor.World.Visitors) other.InvitedBy.Remove(visitor);
        Friends.SendStatus(visitor);
        var (account, calendar) = (visitor.Account, visitor.World.Calendar);
        if (account.Player is { } player) player.SecondsOnlineOfDay = GetSecondsOnline(visitor);
        account.LastLogout = calendar.Now;
    }

    /// <summary>The seconds online today, this visit included.</summary>
    internal static long GetSecondsOnline(Visitor visitor)
    {
        var (account, calendar) = (visitor.Account, visitor.World.Calendar);
        return GetSecondsOfToday(account, calendar) + Math.Max(0, calendar.Now - Math.Max(account.LastLogin, calendar.Today));
    }

    /// <summary>The seconds online today, up to the player's last logout.</summary>
    internal static long GetSecondsOfToday(Account account, Calendar calendar)
        => account.LastLogout < calendar.Today ? 0 : account.Player?.SecondsOnlineOfDay ?? 0;
}
