namespace Vorrelund.Server;

/// Where battles take place: the way in, and the lines to all games that fight.
internal sealed class BattleServer(Mischief mischief) : IDisposable
{
    private const uint FirstMap = 1;

    private readonly Listener mListener = new(mischief);
    private readonly Dictionary<uint, Battle> mBattles = [];
    private readonly Dictionary<Link, (Battle Battle, BattlePlayer Player)> mGuests = [];
    private uint mLastId;

    public DatagramPort Datagrams { get; } = new(mischief);
    public int Port => mListener.Port;
    public int Links => mListener.Links;
    public double Now => mischief.Now;
    public BattleMap Map => field ??= new BattleMap(MapDataManager.Instance.GetData(FirstMap)!);
    public BattlePaceData Pace => BattlePaceDataManager.Instance.GetData(mischief.Pace)!;

    public Battle Open(BattleMode mode, IEnumerable<IReadOnlyList<Account>> parties, Action<Battle, BattlePlayer> tellResult)
        => mBattles[++mLastId] = new Battle(mLastId, mode, this, parties, tellResult);

    public void Step()
    {
        mListener.Step(Answer);
        Datagrams.Step(Answer);
        foreach (var (link, (battle, player)) in mGuests)
        {
            if (!link.Closed) continue;
            battle.Leave(player);
            mGuests.Remove(link);
        }
        foreach (var (id, battle) in mBattles)
        {
            battle.Step(Now);
            if (!battle.IsOver) continue;
            battle.Settle();
            mBattles.Remove(id);
        }
    }

    private void Answer(Link link, Request request)
    {
        if (mGuests.TryGetValue(link, out var guest)) guest.Battle.Answer(guest.Player, request);
        else if (request.Message == NetMessage.MSG_JOIN_BATTLE) Admit(link, request);
    }

    private void Admit(Link link, Request request)
    {
        var (battle, world, account) = (mBattles.GetValueOrDefault(request.U32()), request.U16(), request.U32());
        if (world == Entrance.WorldId && battle?.Admit(account, link) is { } player) mGuests[link] = (battle, player);
        else link.Send(new Frame(request.Message, NetErrorCode.ERR_JOIN_BATTLE_VERIFY_FAILED));
    }

    /// Each datagram shows who sent it.
    private void Answer(System.Net.EndPoint sender, Request request)
    {
        var (battle, world, account, token) = (mBattles.GetValueOrDefault(request.U32()), request.U16(), request.U32(), request.U32());
        var player = battle?.Players.FirstOrDefault(player => player.Account.Id == account && player.Token == token && player.Link != null);
        if (player == null || world != Entrance.WorldId) return;
        player.Address = sender;
        if (request.Message != NetMessage.MSG_NULL) battle!.Answer(player, request);
    }

    public void Dispose()
    {
        mListener.Dispose();
        Datagrams.Dispose();
    }
}
