using System.Reflection;

namespace Vorrelund.Server;

/// <summary>
/// Marks the method that answers a message, or several: [Answers(NetMessage.MSG_SIGN)] internal static void Sign(Visitor visitor, Request request).
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class AnswersAttribute(params NetMessage[] messages) : Attribute
{
    public NetMessage[] Messages => messages;
}

/// <summary>
/// The server of the lobby. Each of its matters (chests, friends, mail ...) has a file beside this one, with what is kept, how it is written, and
/// the answers to its requests.
/// </summary>
internal sealed class WorldServer(Accounts accounts, Calendar calendar, Mischief mischief, BattleServer battles) : IDisposable
{
    private const uint TextSaveFailed = 19400;

    /// <summary>Seconds from a change until the accounts are saved.</summary>
    private const double SaveDelay = 1;

    private static readonly Dictionary<NetMessage, Action<Visitor, Request>> sAnswers = (
        from type in typeof(WorldServer).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.NonPublic)
        let mark = method.GetCustomAttribute<AnswersAttribute>()
        where mark != null
        from message in mark.Messages
        select (message, method.CreateDelegate<Action<Visitor, Request>>())).ToDictionary();

    private readonly Listener mListener = new(mischief);
    private readonly Dictionary<Link, Visitor> mVisitors = [];
    private readonly Dictionary<uint, uint> mKeys = [];

    /// <summary>When the present day and month end. Both may have ended while no server ran.</summary>
    private long mNextDay, mNextMonth;
    private double? mChanged;
    private bool mSaveFailed;

    public Accounts Accounts => accounts;
    public Calendar Calendar => calendar;
    public Mischief Mischief => mischief;
    public BattleServer Battles => battles;
    public int Port => mListener.Port;
    public int Links => mListener.Links;

    /// <summary>Everybody who is in the world.</summary>
    public IEnumerable<Visitor> Visitors => mVisitors.Values.Where(visitor => visitor.Inside);

    /// <summary>The account's visitor, even one who has not entered the world yet.</summary>
    public Visitor? Find(Account account) => mVisitors.Values.FirstOrDefault(visitor => visitor.Known == account);

    /// <summary>Null if this player is not in the world.</summary>
    public Visitor? Find(uint id) => Visitors.FirstOrDefault(visitor => visitor.Account.Id == id && visitor.Account.Player != null);

    /// <summary>Makes the key with which the account may log in, once.</summary>
    public uint Expect(Account account)
    {
        MarkChanged();
        uint key = Secrets.Make();
        mKeys[account.Id] = key;
        return key;
    }

    /// <summary>The account that logs in with this key; null if it is not expected.</summary>
    public Account? Admit(uint id, uint key)
    {
        if (!mKeys.TryGetValue(id, out uint expected) || key != expected) return null;
        mKeys.Remove(id);
        return accounts.Find(id);
    }

    public void Step()
    {
        if (calendar.IsOver(mNextDay, calendar.NextDay)) BeginDay();
        mListener.Step(Answer);
        foreach (var (link, visitor) in mVisitors)
        {
            if (link.Closed) Leave(visitor);
            else if (visitor.Place != null) Guard("The login queue", [visitor], () => Entrance.Advance(visitor));
            else if (visitor.AfterBattle.Count > 0 && !battles.Has(visitor.Account))
                while (visitor.AfterBattle.TryDequeue(out var packet)) visitor.Send(packet);
        }
        BattleQueue.Advance(this);
        if (mischief.Now >= mChanged + SaveDelay) Save();
    }

    private void Answer(Link link, Request request)
    {
        if (!mVisitors.TryGetValue(link, out var visitor))
        {
            visitor = new Visitor(this, link);
            mVisitors[link] = visitor;
        }
        if (!visitor.May(request.Message)) Log.Once($"{request.Message} came before its time");
        else if (!sAnswers.TryGetValue(request.Message, out var answer)) Log.Once($"{request.Message} has no answer");
        else
        {
            answer(visitor, request);
            MarkChanged();
        }
    }

    private void BeginDay()
    {
        bool newMonth = calendar.IsOver(mNextMonth, calendar.NextMonth);
        (mNextDay, mNextMonth) = (calendar.NextDay, calendar.NextMonth);
        Guard("The end of the rankings", [], () => Rankings.EndPeriods(accounts, calendar));
        Guard("The prizes of the recharge ranking", [], () => Rankings.PostRechargePrizes(this));
        ForEachPlayer(visitor =>
        {
            Rankings.SendNewDay(visitor, newMonth);
            Entrance.CountDay(visitor.Player, calendar);
            visitor.Send(new ServerPacket(NetMessage.MSG_LOGIN_DAYS_UPDATE).U16(visitor.Player.LoginDays));
        });
    }

    public void Announce(string text)
    {
        foreach (var visitor in Visitors) visitor.Send(new ServerPacket(NetMessage.MSG_GM_ANNOUNCEMENT).Text(text));
    }

    public void Post(LetterData mail)
    {
        Mails.Post(this, mail);
        MarkChanged();
    }

    /// <summary>Changes the accounts of all players who are in the world.</summary>
    public void ForEachPlayer(Action<Visitor> change)
    {
        foreach (var visitor in Visitors.Where(visitor => visitor.Account.Player != null))
            Guard("A change to all players", [visitor], () => change(visitor));
        MarkChanged();
    }

    /// <summary>Puts the clock ahead. The hours count as time online. Clients learn the time only when they log in, so all have to.</summary>
    public void Skip(double hours)
    {
        calendar.Skipped += (long)(hours * 3600);
        accounts.SkippedSeconds = calendar.Skipped;
        Kick(NetErrorCode.ERR_PLAYER_KICKED_BY_SYSTEM);
        MarkChanged();
    }

    public void Kick(NetErrorCode reason)
    {
        foreach (var visitor in Visitors.ToArray()) Kick(visitor, reason);
    }

    public void Kick(Visitor visitor, NetErrorCode reason)
    {
        visitor.Send(new ServerPacket(NetMessage.MSG_PLAYER_KICKED, reason));
        visitor.Link.Close();
        Leave(visitor);
    }

    private void Leave(Visitor visitor)
    {
        mVisitors.Remove(visitor.Link);
        if (!visitor.Inside) return;
        Guard("A logout", [], () => Entrance.Leave(visitor));
        MarkChanged();
    }

    public void MarkChanged() => mChanged ??= mischief.Now;

    /// <summary>Saves the accounts. After a failure it is tried again every second, and the players hear of it once.</summary>
    private void Save()
    {
        bool failed = !accounts.Save();
        if (failed && !mSaveFailed) Announce(Utility.GetText(TextSaveFailed));
        (mSaveFailed, mChanged) = (failed, failed ? mischief.Now : null);
    }

    /// <summary>Runs work for some visitors. If it throws, they are disconnected and the server carries on for all others.</summary>
    public static void Guard(string what, IReadOnlyList<Visitor> concerned, Action work)
    {
        try { work(); }
        catch (Exception error)
        {
            Log.Failed(what, error);
            foreach (var visitor in concerned) visitor.Link.Close();
        }
    }

    public void Dispose()
    {
        foreach (var visitor in mVisitors.Values.ToArray()) Leave(visitor);
        mListener.Dispose();
        if (mChanged != null) Save();
    }
}
