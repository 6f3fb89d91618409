namespace Vorrelund.Server;

/// The battle server: admits players, runs the battles and holds their connections.
internal sealed class BattleServer(Mischief mischief) : IDisposable
{
    private readonly Listener mListener = new(mischief);
    private readonly Dictionary<uint, BattleMap> mMaps = [];
    private readonly Dictionary<uint, (Battle Battle, Action<Battle, Fighter> TellResult)> mBattles = [];
    private readonly Dictionary<Link, BattlePlayer> mGuests = [];

    public DatagramPort Datagrams { get; } = new(mischief);
    public int Port => mListener.Port;
    public int Links => mListener.Links;
    public double Now => mischief.Now;

    /// Seconds that it takes until a game hears what is sent.
    public double Delay => mischief.Delay;
    public BattlePaceData Pace => BattlePaceDataManager.Instance.GetData(mischief.Pace)!;
    public GunData? StartingGun => mischief.StartingGun;
    public IEnumerable<Battle> Battles => mBattles.Values.Select(entry => entry.Battle);

    public BattleMap GetMap(uint kind)
        => mMaps.TryGetValue(kind, out var map) ? map : mMaps[kind] = new BattleMap(MapDataManager.Instance.GetData(kind)!);

    /// Its id is all that a guest has to show beside his own, so nobody must be able to guess it.
    public Battle Open(BattleMode mode, IEnumerable<IReadOnlyList<Account>> parties, Action<Battle, Fighter> tellResult)
    {
        uint id;
        do id = Secrets.Make();
        while (mBattles.ContainsKey(id));
        var battle = new Battle(id, mode, this, parties, mischief.Seed ?? Game.Random.Next());
        mBattles[id] = (battle, tellResult);
        return battle;
    }

    public void Step()
    {
        Listen();
        foreach (var (id, (battle, tellResult)) in mBattles)
        {
            Advance(battle);
            while (battle.Finished.TryDequeue(out var fighter)) tellResult(battle, fighter);
            if (!battle.IsOver) continue;
            mBattles.Remove(id);
            foreach (var player in battle.Players.Where(player => player.Link != null)) mGuests.Remove(player.Link!);
            battle.Dispose();
        }
    }

    /// Answers the games and sends what they are to hear, while the battles stand still.
    public void Listen()
    {
        mListener.Step(Answer);
        Datagrams.Step(Answer);
    }

    /// A failure ends this battle and no other.
    private void Advance(Battle battle)
    {
        using var inside = battle.Enter();
        try
        {
            foreach (var player in battle.Players.Where(player => !player.IsGone && player.Link?.Closed == true)) battle.Leave(player);
            battle.Step(Now);
        }
        catch (Exception error)
        {
            Log.Error($"A battle has failed and ends: {error}");
            battle.Tell(new Frame(NetMessage.MSG_BATTLE_END));
            battle.Tell(new Frame(NetMessage.MSG_BATTLE_CLOSE));
            foreach (var player in battle.Players) player.IsGone = true;
        }
        if (battle.IsOver) battle.Settle();
    }

    private Battle? Find(uint id) => mBattles.GetValueOrDefault(id).Battle;

    private void Answer(Link link, Request request)
    {
        if (mGuests.TryGetValue(link, out var player)) Answer(player, request);
        else if (request.Message == NetMessage.MSG_JOIN_BATTLE) Admit(link, request);
    }

    private static void Answer(BattlePlayer player, Request request)
    {
        using (player.Battle.Enter()) player.Battle.Answer(player, request);
    }

    private void Admit(Link link, Request request)
    {
        var (battle, world, account) = (Find(request.U32()), request.U16(), request.U32());
        using var inside = battle?.Enter();
        if (world == Entrance.WorldId && battle?.Admit(account, link) is { } player) mGuests[link] = player;
        else link.Send(new Frame(request.Message, NetErrorCode.ERR_JOIN_BATTLE_VERIFY_FAILED));
    }

    /// Each datagram shows who sent it.
    private void Answer(System.Net.EndPoint sender, Request request)
    {
        var (battle, world, account, token) = (Find(request.U32()), request.U16(), request.U32(), request.U32());
        var player = battle?.Players.Find(player => player.Account.Id == account && player.Token == token && player.Link != null);
        if (player == null || world != Entrance.WorldId) return;
        player.Address = sender;
        if (request.Message == NetMessage.MSG_SYNC_STATUS) Answer(player, request);
    }

    public void Dispose()
    {
        mListener.Dispose();
        Datagrams.Dispose();
        foreach (var battle in Battles) battle.Dispose();
    }
}
