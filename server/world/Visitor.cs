namespace Vorrelund.Server;

/// A client that is connected to the world server, logged in or not.
internal sealed class Visitor(WorldServer world, Link link)
{
    public WorldServer World => world;
    public Link Link => link;

    /// The account; null until the client has shown its key.
    public Account? Known;

    /// The place in the login queue. Null for those who do not wait.
    public uint? Place;
    public double PlaceSince;

    /// The mode in whose queue the visitor waits.
    public BattleMode? WaitsFor;
    public double WaitsSince;

    /// The battle whose result the visitor does not have yet.
    public ServerBattle? Fights;

    /// Messages that wait until the visitor has left his battle: his client opens a window for them, which would cover the result.
    public readonly Queue<ServerPacket> AfterBattle = [];

    /// The mode of his last battle, until an advert has been rewarded for it.
    public BattleMode? Fought;

    /// Null for those who are alone.
    public ServerParty? Party;
    public PartyMemberStatus PartyStatus;

    /// Those who have invited the visitor into their party.
    public readonly HashSet<Visitor> InvitedBy = [];

    public bool Inside => Known != null && Place == null;
    public Account Account => Known ?? throw new InvalidOperationException("Nobody knows yet who this is.");
    public PlayerRecord Player => Account.Player ?? throw new InvalidOperationException("There is no player yet.");

    /// The player's money and belongings; changes are sent to his client.
    public Goods Goods => new(Account, Send);

    /// Whether a message may come now: first the key, then the name, and then all else.
    public bool May(NetMessage message) => message switch
    {
        NetMessage.MSG_PLAYER_LOGIN => Known == null,
        NetMessage.MSG_PLAYER_CREATE => Inside,
        _ => Inside && Account.Player != null,
    };

    public void Send(ServerPacket packet) => link.Send(packet);

    public void Send(IEnumerable<ServerPacket> frames)
    {
        foreach (var packet in frames) link.Send(packet);
    }
}
