namespace Vorrelund.Server;

/// What the games hear, and what they ask for.
internal sealed partial class Battle
{
    private void Tell(Frame news)
    {
        foreach (var player in mPlayers) player.Send(news);
    }

    // ---------- the way in

    /// False if he is not expected, or was here before.
    public BattlePlayer? Admit(uint account, Link link)
    {
        var player = mPlayers.Find(player => player.Account.Id == account && player.Link == null && !player.IsGone);
        if (player == null) return null;
        player.Link = link;
        player.Send(WriteInfo(new Frame(NetMessage.MSG_JOIN_BATTLE, NetErrorCode.ERR_SUCCESSED).U32((uint)mServer.Datagrams.Port).U32(player.Token)));
        player.Send(WriteRoster());
        foreach (var other in mPlayers.Where(other => other.IsLoaded)) player.Send(WriteLoaded(other));
        return player;
    }

    private Frame WriteInfo(Frame frame)
    {
        frame.U16((int)Mode).F32(SafeZone.GetDuration(mPace.mTempo)).U32(mMap.Data.mKind).U16(mBots.Count);
        for (int i = 0; i < 7; i++) frame.F32(0);       // how bots fight
        return frame;
    }

    private Frame WriteRoster()
    {
        var frame = new Frame(NetMessage.MSG_PLAYERS_BATTLE_INFO).F32((float)(mNow - mOpened)).U16(0);
        frame.U16(Fighters.Count);
        foreach (var fighter in Fighters) fighter.WriteUnit(frame);
        frame.U16(mPlayers.Count);
        foreach (var player in mPlayers) player.Write(frame);
        frame.U16(mBots.Count);
        foreach (var bot in mBots) bot.Write(frame);
        return frame;
    }

    private static Frame WriteLoaded(BattlePlayer player)
    {
        var frame = new Frame(NetMessage.MSG_LOADING_PROGRESS);
        player.WriteIdentity(frame);
        return frame.F32(1);
    }

    public void Leave(BattlePlayer player)
    {
        player.IsGone = true;
        if (mRunning) Kill(player);
    }

    // ---------- requests

    public void Answer(BattlePlayer player, Request request)
    {
        switch (request.Message)
        {
            case NetMessage.MSG_LOADING_PROGRESS: HearLoaded(player, request.F32()); break;
            case NetMessage.MSG_SPAWN_CHOICE: ChooseStart(player, request.U16()); break;
            case NetMessage.MSG_SPAWN_CHOICE_CANCEL: CancelStart(player); break;
            case NetMessage.MSG_SYNC_STATUS: player.Hear(request, mServer.Now); break;
            case NetMessage.MSG_MOVE: Move(player, request, request.F32()); break;
            case NetMessage.MSG_MOVE_STOP: Move(player, request, null); break;
            case NetMessage.MSG_SWITCH_WEAPON: Tell(new Frame(request.Message).U32(player.Unit).U32(request.U32())); break;
            case NetMessage.MSG_OVERSEE_BEGIN or NetMessage.MSG_OVERSEE_END: Tell(new Frame(request.Message).U32(player.Unit)); break;
            case NetMessage.MSG_SPECTATE: Tell(About(player, request).U32(request.U32())); break;
            case NetMessage.MSG_BATTLE_CHAT: Chat(player, request); break;
            default: Log.Once($"{request.Message} has no answer in battles yet"); break;
        }
    }

    private void HearLoaded(BattlePlayer player, float progress)
    {
        if (progress < 1 || player.IsLoaded) return;
        player.IsLoaded = true;
        foreach (var other in mPlayers.Where(other => other != player)) other.Send(WriteLoaded(player));
        if (!mBotsWalk) return;
        foreach (var bot in mBots)
            if (bot.SetOutAgain(mMap) is { } target) TellPath(bot, target);
    }

    private void ChooseStart(BattlePlayer player, int start)
    {
        bool taken = mPlayers.Exists(other => other.Start == start && other.Team != player.Team);
        if (mBegan > 0 || start >= mMap.Starts.Count || start == player.Start || taken) return;
        player.Start = start;
        Tell(new Frame(NetMessage.MSG_SPAWN_CHOICE).U32(player.Unit).U16(start));
    }

    private void CancelStart(BattlePlayer player)
    {
        if (player.Start == null) return;
        player.Start = null;
        Tell(new Frame(NetMessage.MSG_SPAWN_CHOICE_CANCEL).U32(player.Unit));
    }

    /// Without a direction he stops.
    private void Move(BattlePlayer player, Request request, float? yaw)
    {
        player.Hear(request, mServer.Now);
        if (player.Condition == Condition.Dead) return;
        var news = new Frame(request.Message).U32(player.Unit);
        if (yaw is { } direction)
        {
            player.SetOut(direction);
            news.F32(direction);
        }
        else player.Stop();
        player.WriteStatus(news.Flag(true));
        Tell(news);
    }

    private void Chat(BattlePlayer player, Request request)
    {
        var (channel, text) = ((BattleChatChannel)request.U16(), request.Text());
        if (text.Length is 0 or > Defines.MAX_CHAT_MESSAGE_WSTR) return;
        var news = About(player, request).U16((int)channel).Text(text);
        foreach (var other in mPlayers.Where(other => channel == BattleChatChannel.BCC_ALL || other.Team == player.Team)) other.Send(news);
    }

    private static Frame About(BattlePlayer player, Request request)
    {
        var frame = new Frame(request.Message);
        player.WriteIdentity(frame);
        return frame;
    }

    // ---------- where everybody is

    private void Walk()
    {
        Fighter[] standing = [.. Fighters.Where(fighter => fighter.Condition == Condition.Alive)];
        foreach (var bot in standing.OfType<Bot>())
        {
            bot.Walk(mMap, TickTime);
            bot.MakeWay(mMap, standing);
            if (bot.SetOut(mMap, mZone, mBots, TickTime) is { } target) TellPath(bot, target);
        }
        Bot[] news = [.. mBots.Where(bot => bot.Condition == Condition.Alive && bot.HasNews)];
        if (news.Length == 0) return;
        var frame = new Frame(NetMessage.MSG_BOTS_STATUS).U16(news.Length);
        foreach (var bot in news) bot.WriteWalk(frame);
        TellLoaded(frame);
    }

    private void TellPath(Bot bot, Vector3 target)
    {
        var frame = new Frame(NetMessage.MSG_BOT_PATH).U32(bot.Id);
        bot.WriteStatus(frame);
        TellLoaded(frame.Vector(target));
    }

    /// A game without its map cannot find ways over it.
    private void TellLoaded(Frame news)
    {
        foreach (var player in mPlayers.Where(player => player.IsLoaded)) player.Send(news);
    }

    private void TellWherePlayersAre()
    {
        if (mPlayers.Count < 2) return;
        var news = new Frame(NetMessage.MSG_PLAYERS_STATUS).U16(mPlayers.Count);
        foreach (var player in mPlayers) news.U32(player.Id).Vector(player.Guess(mServer.Now)).F32(player.Yaw).F32(player.AimDistance);
        foreach (var player in mPlayers.Where(player => player.IsLoaded && !player.IsGone))
        {
            if (player.Address != null) mServer.Datagrams.Send(player.Address, news);
            else player.Send(news);
        }
    }
}
