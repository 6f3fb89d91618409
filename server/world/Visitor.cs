namespace Vorrelund.Server;

/// A client that is connected to the world server, logged in or not.
internal sealed class Visitor(WorldServer world, Link link)
{
    public WorldServer World => world;
    public Link Link => link;

    /// Null until the key has been shown.
    public Account? Known;

    /// How many others still go in before. Null for those who do not wait.
    public uint? Place;
    public double PlaceSince;

    /// The battle that they are queueing for.
    public BattleMode? WaitsFor;
    public double WaitsSince;

    /// The battle that is not decided for him yet.
    public Battle? Fights;

    /// What he is told when he has left his battle: his game opens a window for it, which would cover the result.
    public readonly Queue<Frame> AfterBattle = [];

    /// In a battle that has ended for him, and for which nothing was paid since.
    public BattleMode? Fought;

    /// Null for those who are alone.
    public Party? Party;
    public PartyMemberStatus PartyStatus;

    /// Who would like to have him in his party.
    public readonly HashSet<Visitor> InvitedBy = [];

    public bool Inside => Known != null && Place == null;
    public Account Account => Known ?? throw new InvalidOperationException("Nobody knows yet who this is.");
    public Player Player => Account.Player ?? throw new InvalidOperationException("There is no player yet.");

    /// His money and belongings; changes are sent to his client.
    public Goods Goods => new(Account, Send);

    /// One thing after the other: the key, the name, and then all else.
    public bool May(NetMessage message) => message switch
    {
        NetMessage.MSG_PLAYER_LOGIN => Known == null,
        NetMessage.MSG_PLAYER_CREATE => Inside,
        _ => Inside && Account.Player != null,
    };

    public void Send(Frame frame) => link.Send(frame);

    public void Send(IEnumerable<Frame> frames)
    {
        foreach (var frame in frames) link.Send(frame);
    }
}
