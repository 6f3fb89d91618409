namespace Vorrelund.Server;

/// Joining a battle, and the status messages that clients get throughout.
internal sealed partial class Battle
{
    public void Tell(Frame news)
    {
        foreach (var player in Players) player.Send(news);
    }

    /// A client cannot find paths before it has loaded the map.
    public void TellLoaded(Frame news)
    {
        foreach (var player in Players.Where(player => player.IsLoaded)) player.Send(news);
    }

    // ---------- the way in and out

    /// Lets a player in. False if he was here before, or is not expected any more.
    public bool Admit(BattlePlayer player, Link link)
    {
        if (player.Link != null || player.IsGone) return false;
        player.Link = link;
        player.Send(WriteInfo(new Frame(NetMessage.MSG_JOIN_BATTLE, NetErrorCode.ERR_SUCCESSED).U32((uint)Server.Datagrams.Port).U32(player.Token)));
        player.Send(WriteRoster());
        foreach (var other in Players.Where(other => other.IsLoaded)) player.Send(WriteLoaded(other));
        return true;
    }

    /// Writes the battle's rules, and at their end how the bots fight: they never jump, get stronger evenly, and take all damage.
    private Frame WriteInfo(Frame frame)
    {
        var skills = BotSkillDataManager.Instance.GetDataList().Values;
        float weakest = skills.Min(skill => skill.mFirstStrength), strongest = skills.Max(skill => skill.mLastStrength);
        frame.U16((int)Rules.mMode).F32(Mode.Duration).U32(Map.Data.mKind).U16(Bots.Count);
        return frame.F32(0).F32(weakest).F32(strongest).F32(1).F32((strongest - weakest) / Mode.Duration).F32(1).F32(Bot.SightRange);
    }

    private Frame WriteRoster()
    {
        var frame = new Frame(NetMessage.MSG_PLAYERS_BATTLE_INFO).F32(Time).U16(0);
        frame.U16(mFighters.Count);
        foreach (var fighter in mFighters) fighter.WriteUnit(frame);
        frame.U16(Players.Count);
        foreach (var player in Players) player.Write(frame);
        frame.U16(Bots.Count);
        foreach (var bot in Bots) bot.Write(frame);
        Mode.WriteInfo(frame);
        return frame;
    }

    private static Frame WriteLoaded(BattlePlayer player) => player.WriteIdentity(new Frame(NetMessage.MSG_LOADING_PROGRESS)).F32(1);

    public void Leave(BattlePlayer player)
    {
        player.IsGone = true;
        if (IsRunning && !Mode.IsDecided) GiveUp(player);
        else Tell(new Frame(NetMessage.MSG_MOVE_STOP).U32(player.Unit).Flag(false));      // or the others see him run on the spot
    }

    /// Who leaves his team alone gets no share of what it still achieves. Who had died before waits for its rank.
    private void GiveUp(BattlePlayer player)
    {
        if (player.IsDead) return;
        Harm.Kill(player);
        Finish(player, Mode.GetRank(player));
    }

    // ---------- where everybody is

    private void TellWhereBotsAre()
    {
        var news = Bots.FindAll(bot => bot.HasNews);
        if (news.Count == 0) return;
        var frame = new Frame(NetMessage.MSG_BOTS_STATUS).U16(news.Count);
        foreach (var bot in news) bot.Report(frame);
        TellLoaded(frame);
    }

    private void TellWherePlayersAre()
    {
        if (Players.Count < 2) return;
        var seen = Players.FindAll(player => player.IsExposed);
        var news = new Frame(NetMessage.MSG_PLAYERS_STATUS).U16(seen.Count);
        foreach (var player in seen) news.U32(player.Id).Vector(Map.OnGround(player.Guess())).F32(player.Yaw).F32(player.AimDistance);
        foreach (var player in Players.Where(player => player.IsLoaded && !player.IsGone))
        {
            if (player.Address != null) Server.Datagrams.Send(player.Address, news);
            else player.Send(news);
        }
    }
}
