namespace Vorrelund.Server;

/// A survival battle, from its first guest until the field is closed. The games only see what happens here.
internal sealed partial class Battle
{
    private const float TickTime = 0.05f, LongestPause = 1, StatusTime = 0.1f, PoisonTime = 1, CampSize = 24;
    private const float NeighbourShare = 0.5f, Neighbourhood = 170;

    /// The games count the seconds until supplies come down, and let them fall.
    private const float SupplyFlight = 60, SupplyFall = 5;

    private readonly BattleMap mMap;
    private readonly BattlePaceData mPace;
    private readonly BattleServer mServer;
    private readonly Action<Battle, BattlePlayer> mTellResult;
    private readonly Random mRandom = new();
    private readonly List<BattlePlayer> mPlayers = [];
    private readonly List<Bot> mBots = [];
    private readonly SafeZone mZone;
    private readonly double mOpened;
    private readonly Sequence mSupplies;
    private Sequence mCourse;
    private double mNow, mBegan;
    private float mSinceStatus, mSincePoison;
    private bool mRunning, mBotsWalk = true;

    /// Who came together fights together. Bots fill the rest.
    public Battle(uint id, BattleMode mode, BattleServer server, IEnumerable<IReadOnlyList<Account>> parties, Action<Battle, BattlePlayer> tellResult)
    {
        (Id, Mode, mTellResult) = (id, mode, tellResult);
        (mServer, mMap, mPace, mOpened) = (server, server.Map, server.Pace, server.Now);
        mNow = mOpened;
        mZone = new SafeZone(mMap, mPace.mTempo, mRandom);
        (mCourse, mSupplies) = (new Sequence(Run()), new Sequence(DropSupplies()));
        Gather(parties);
        Fighters = [.. mPlayers, .. mBots];
        var camp = MathHelper.Vector3To2(ChooseStart([]).mPosition);
        foreach (var fighter in Fighters) Place(fighter, camp, CampSize);
    }

    public uint Id { get; }
    public BattleMode Mode { get; }
    public IReadOnlyList<BattlePlayer> Players => mPlayers;
    public IReadOnlyList<Fighter> Fighters { get; }
    public int Teams { get; private set; }
    public SafeZone Zone => mZone;

    /// Nobody is here any more.
    public bool IsOver => mPlayers.TrueForAll(player => player.IsGone);

    // ---------- who fights

    private void Gather(IEnumerable<IReadOnlyList<Account>> parties)
    {
        int size = BattleModeDataManager.Instance.GetData(Mode)!.mMaxPlayers, teamSize = Math.Max(1, (int)Utility.GetBattleModePartySize(Mode));
        var rooms = new List<int>();        // by team
        uint id = 1;
        foreach (var party in parties)
        {
            int team = rooms.FindIndex(room => room >= party.Count);
            if (team < 0)
            {
                team = rooms.Count;
                rooms.Add(teamSize);
            }
            rooms[team] -= party.Count;
            foreach (var account in party) mPlayers.Add(BattlePlayer.Make(id++, team + 1, account));
        }

        CharacterSkinData[] looks = [.. CharacterSkinDataManager.Instance.GetDataList().Values
            .Where(look => look.mUnlockType <= (int)CharacterUnlockType.CUT_SILVER)];       // bots are not rich
        uint[] names = [.. BotDataManager.Instance.GetDataList().Values.Select(bot => bot.mName)];
        mRandom.Shuffle(names);
        for (int team = 0; id <= size; id++)
        {
            while (team < rooms.Count && rooms[team] == 0) team++;
            if (team == rooms.Count) rooms.Add(teamSize);
            rooms[team]--;
            mBots.Add(new Bot(id, team + 1, looks[mRandom.Next(looks.Length)], names[id % names.Length], mRandom));
        }
        Teams = rooms.Count;
    }

    private void Place(Fighter fighter, Vector2 middle, float distance)
    {
        fighter.Position = mMap.OnGround(mMap.FindPlace(middle, distance, mRandom) ?? middle);
        (fighter as BattlePlayer)?.Arrive(mNow);
    }

    // ---------- what happens

    /// The course of the battle: each step lasts for the seconds that it yields.
    private IEnumerable<float> Run()
    {
        while (mNow - mOpened < mPace.mLoadingTime && mPlayers.Exists(player => !player.IsLoaded && !player.IsGone)) yield return 0;
        foreach (var missing in mPlayers.Where(player => player.Link == null)) missing.IsGone = true;

        Tell(new Frame(NetMessage.MSG_BATTLE_PRELOADED).F32(mPace.mChoiceTime));
        yield return mPace.mChoiceTime;

        Land();
        yield return mPace.mLandingTime;

        Tell(new Frame(NetMessage.MSG_BATTLE_BEGIN));
        (mRunning, mBotsWalk, mBegan) = (true, true, mNow);
        foreach (var player in mPlayers.Where(player => player.IsGone)) Kill(player);
        foreach (float pause in mZone.Run(Tell)) yield return pause;
    }

    /// Where everybody has to go soon.
    private IEnumerable<float> DropSupplies()
    {
        while (true)
        {
            yield return mPace.mSupplyTime;
            var place = mMap.FindPlace(mZone.Goal.Center, mZone.Goal.Radius, mRandom) ?? mZone.Goal.Center;
            Tell(new Frame(NetMessage.MSG_AIRDROP_BEGIN).Vector(mMap.OnGround(place)));
            yield return SupplyFlight;
            Tell(new Frame(NetMessage.MSG_AIRDROP_LANDING));
            yield return SupplyFall;
            Tell(new Frame(NetMessage.MSG_AIRDROP_LANDED));
        }
    }

    private IEnumerable<float> End()
    {
        Tell(new Frame(NetMessage.MSG_BATTLE_END));
        Settle();
        yield return mPace.mClosingTime;
        Tell(new Frame(NetMessage.MSG_BATTLE_CLOSE));
        foreach (var player in mPlayers) player.IsGone = true;
    }

    /// All teams start where one of them has chosen, or else anywhere. Many bots start near a player: the map is large, and he is not to be alone.
    private void Land()
    {
        var chosen = new List<Vector2>();
        foreach (var team in Fighters.GroupBy(fighter => fighter.Team))     // those with players come first
        {
            var player = team.OfType<BattlePlayer>().MaxBy(player => player.Start != null);
            var start = player?.Start is { } index ? mMap.Starts[index] : ChooseStart(player == null ? chosen : []);
            var middle = MathHelper.Vector3To2(start.mPosition);
            if (player != null) chosen.Add(middle);
            foreach (var fighter in team) Place(fighter, middle, start.mSize.X / 2);
        }

        var news = new Frame(NetMessage.MSG_BATTLE_LOADED).U16(Fighters.Count);
        foreach (var fighter in Fighters)
        {
            news.U32(fighter.Unit);
            fighter.WriteStatus(news);
            Fighter.WriteItems(news);
        }
        Tell(news);

        mBotsWalk = false;
        foreach (var bot in mBots)
        {
            bot.Stop();
            Tell(Frame.Of(NetMessage.MSG_BOT_TELEPORT, bot, (frame, bot) => bot.WriteStatus(frame.U32(bot.Id))));
        }
    }

    private UnitNodeInfoData ChooseStart(List<Vector2> players)
    {
        if (players.Count > 0 && mRandom.NextSingle() < NeighbourShare)
        {
            var player = players[mRandom.Next(players.Count)];
            var near = mMap.Starts.FindAll(start => (MathHelper.Vector3To2(start.mPosition) - player).Length() is > 0 and < Neighbourhood);
            if (near.Count > 0) return near[mRandom.Next(near.Count)];
        }
        return mMap.Starts[mRandom.Next(mMap.Starts.Count)];
    }

    public void Step(double now)
    {
        for (mNow = Math.Max(mNow, now - LongestPause); mNow + TickTime <= now; mNow += TickTime) Tick();
    }

    private void Tick()
    {
        mCourse.Advance(TickTime);
        if (mBotsWalk) Walk();
        if (mRunning)
        {
            mZone.Advance(TickTime);
            mSupplies.Advance(TickTime);
            Bleed();
            if (Passes(ref mSincePoison, PoisonTime)) Poison();
            if (CountTeams() <= 1)
            {
                mRunning = false;
                mCourse = new Sequence(End());
            }
        }
        if (Passes(ref mSinceStatus, StatusTime)) TellWherePlayersAre();
    }

    private static bool Passes(ref float since, float time)
    {
        since += TickTime;
        if (since < time) return false;
        since -= time;
        return true;
    }
}
