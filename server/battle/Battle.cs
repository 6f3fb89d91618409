namespace Vorrelund.Server;

/// One battle, from its first guest until the field is closed. The games only see what happens here.
/// It has a game of its own, for the colliders of its map: whoever calls into it enters that first.
internal sealed partial class Battle : IDisposable
{
    public const float TickTime = 0.05f;
    private const float LongestPause = 1, StatusTime = 0.1f;

    /// Items, loots, bullets and grenades are counted from here.
    private const uint FirstId = 10000;

    private readonly Game mGame;
    private readonly List<Fighter> mFighters = [];
    private readonly Interval mStatus = new(StatusTime);
    private Sequence mCourse;
    private double mSteppedTo;
    private float? mBegan;
    private uint mLastId = FirstId;
    private int mTicks;

    /// A party stays one team. Bots fill the remaining places.
    public Battle(BattleMode mode, BattleServer server, IEnumerable<IReadOnlyList<Account>> parties, int seed)
    {
        using var outside = Game.Current.Enter();
        mGame = Game.Start(new Tables());
        Server = server;
        Random = new Random(seed);
        Pace = server.Pace;
        mSteppedTo = server.Now;
        Rules = BattleModeDataManager.Instance.GetData(mode)!;
        Map = server.GetMap(Rules.mMap);
        Field = new Field(this);
        Items = new Items(this);
        Loots = new Loots(this);
        Harm = new Harm(this);
        Bullets = new Bullets(this);
        Revivals = new Revivals(this);
        Cars = new Cars(this);
        Creatures = new Creatures(this);
        Mode = Mode.Make(this);
        Gather(parties);
        Mode.Welcome();
        mCourse = new Sequence(Run());
    }

    public IDisposable Enter() => mGame.Enter();
    public void Dispose() => mGame.Dispose();

    public BattleServer Server { get; }
    public BattleModeData Rules { get; }
    public BattlePaceData Pace { get; }
    public Mode Mode { get; }

    /// All chance comes from here, so that a seed repeats a battle.
    public Random Random { get; }

    public BattleMap Map { get; }
    public Field Field { get; }
    public Items Items { get; }
    public Loots Loots { get; }
    public Harm Harm { get; }
    public Bullets Bullets { get; }
    public List<Grenade> Grenades { get; } = [];
    public Revivals Revivals { get; }
    public Cars Cars { get; }
    public Creatures Creatures { get; }

    public uint MakeId() => ++mLastId;

    // ---------- who fights

    public List<BattlePlayer> Players { get; } = [];
    public List<Bot> Bots { get; } = [];
    public IReadOnlyList<Fighter> Fighters => mFighters;
    public List<Actor> Actors { get; } = [];
    public int Teams => mFighters.DistinctBy(fighter => fighter.Team).Count();

    public Fighter? FindUnit(uint unit) => mFighters.Find(fighter => fighter.Unit == unit);

    /// All that a blast of this attacker can hurt.
    public IEnumerable<ITarget> GetTargets(Fighter? attacker)
        => Actors.Where(actor => actor.IsExposed && (attacker == null || actor == attacker || actor.IsEnemyOf(attacker)))
            .Concat<ITarget>(Cars.All).Concat(Field.Breakables);

    private void Gather(IEnumerable<IReadOnlyList<Account>> parties)
    {
        var rooms = new List<int>();        // how many each team still takes
        foreach (var party in parties)
        {
            int team = FindTeam(party.Count);
            foreach (var account in party) Players.Add(Add(new BattlePlayer(this, NextId, team, account)));
        }

        BotData[] names = [.. BotDataManager.Instance.GetDataList().Values];
        Random.Shuffle(names);
        while (mFighters.Count < Rules.mMaxPlayers) AddBot(FindTeam(1), names[mFighters.Count % names.Length]);

        int FindTeam(int members)
        {
            if (!rooms.Exists(room => room >= members)) rooms.Add(Math.Max(members, Rules.mTeamSize));
            int index = rooms.FindIndex(room => room >= members);
            rooms[index] -= members;
            return index + 1;
        }
    }

    private uint NextId => (uint)mFighters.Count + 1;

    public Bot AddBot(int team, BotData identity)
    {
        Bots.Add(Add(Bot.Make(this, NextId, team, identity)));
        return Bots[^1];
    }

    private T Add<T>(T fighter) where T : Fighter
    {
        mFighters.Add(fighter);
        Actors.Add(fighter);
        return fighter;
    }

    // ---------- its course

    /// Seconds since the battle was opened, and since it began.
    public float Time => mTicks * TickTime;
    public float RunningTime => Time - mBegan ?? 0;

    /// True from MSG_BATTLE_LOADED on, when everybody is at his start.
    public bool HasLanded { get; private set; }
    public bool IsRunning { get; private set; }

    /// Whether all players have left.
    public bool IsOver => Players.TrueForAll(player => player.IsGone);

    /// Each step lasts for the seconds that it yields.
    private IEnumerable<float> Run()
    {
        while (Time < Pace.mLoadingTime && Players.Exists(player => !player.IsLoaded && !player.IsGone)) yield return 0;
        foreach (var missing in Players.Where(player => player.Link == null)) missing.IsGone = true;
        yield return Mode.Preload();

        Land();
        yield return Pace.mLandingTime;

        Tell(new Frame(NetMessage.MSG_BATTLE_BEGIN));
        (IsRunning, mBegan) = (true, Time);
        foreach (var player in Players.Where(player => player.IsGone)) GiveUp(player);
        while (!Mode.IsDecided) yield return 0;

        IsRunning = false;
        foreach (var bot in Bots) bot.Rest();
        Tell(new Frame(NetMessage.MSG_BATTLE_END));
        Settle();
        yield return Pace.mClosingTime;

        Tell(new Frame(NetMessage.MSG_BATTLE_CLOSE));
        foreach (var player in Players) player.IsGone = true;
    }

    private void Land()
    {
        HasLanded = true;
        Mode.Land();
        if (Server.StartingGun is { } gun)
            foreach (var player in Players) player.Kit.Issue([Items.Make(ItemType.IT_GUN, gun.mKind)]);
        var news = new Frame(NetMessage.MSG_BATTLE_LOADED).U16(mFighters.Count);
        foreach (var fighter in mFighters) fighter.WriteStart(news);
        Tell(news);
        foreach (var bot in Bots) bot.Teleport();
        Mode.Furnish();
        if (Mode.HasVehicles) Cars.Scatter();
    }

    public void Step(double now)
    {
        mSteppedTo = Math.Max(mSteppedTo, now - LongestPause);
        while (mSteppedTo + TickTime <= now)
        {
            Tick();
            mSteppedTo += TickTime;
        }
    }

    private void Tick()
    {
        mTicks++;
        mCourse.Advance(TickTime);
        if (IsRunning) Mode.Step(TickTime);
        if (IsRunning || !HasLanded)
            foreach (var bot in Bots) bot.Step(mTicks);
        if (IsRunning) Creatures.Step(mTicks);

        Cars.Step(TickTime);
        foreach (var actor in Actors) actor.BeginFrame();
        mGame.Frames(1, TickTime);
        foreach (var actor in Actors) actor.EndFrame();

        foreach (var fighter in mFighters) fighter.Hands.Step(TickTime);
        Bullets.Step(TickTime);
        foreach (var grenade in Grenades) grenade.Step(TickTime);
        Grenades.RemoveAll(grenade => grenade.IsGone);
        Revivals.Step();
        Harm.Bleed(TickTime);
        foreach (var fighter in mFighters) fighter.Recover(TickTime);
        Loots.Step();

        TellWhereBotsAre();
        if (IsRunning) Creatures.Report(TickTime);
        if (mStatus.Passes(TickTime)) TellWherePlayersAre();
    }

    // ---------- results

    /// Those whose rank has become known, until the world server has taken their results.
    public Queue<Fighter> Finished { get; } = [];

    public void Finish(Fighter fighter, int rank)
    {
        if (fighter.Score.Rank != null) return;
        fighter.Score.Rank = rank;
        if (!fighter.IsDead) fighter.Score.SecondsSurvived = RunningTime;
        Finished.Enqueue(fighter);
    }

    /// Gives a rank to everybody who has none yet: the battle has ended, or no player is left to see its end.
    public void Settle()
    {
        foreach (var fighter in mFighters) Finish(fighter, Mode.GetRank(fighter));
    }
}
