namespace Vorrelund.Server;

/// <summary>A client that is connected to the world server, logged in or not.</summary>
internal sealed class Visitor(WorldServer world, Link link)
{
    public WorldServer World => world;
    public Link Link => link;

    /// <summary>The account; null until the client has shown its key.</summary>
    public Account? Known;

    /// <summary>The place in the login queue. Null for those who do not wait.</summary>
    public uint? Place;
    public double PlaceSince;

    /// <summary>The mode in whose queue the visitor waits.</summary>
    public BattleMode? WaitsFor;
    public double WaitsSince;

    /// <summary>The battle whose result the visitor does not have yet.</summary>
    public ServerBattle? Fights;

    /// <summary>Messages that wait until the visitor has left his battle: his client opens a window for them, which would cover the result.</summary>
    public readonly Queue<ServerPacket> AfterBattle = [];

    /// <summary>The mode of his last battle, until an advert has been rewarded for it.</summary>
    public BattleMode? Fought;

    /// <summary>Null for those who are alone.</summary>
    public ServerParty? Party;
    public PartyMemberStatus PartyStatus;

    /// <summary>Those who have invited the visitor into their party, and when.</summary>
    public readonly Dictionary<Visitor, double> InvitedBy = [];

    public bool Inside => Known != null && Place == null;
    public Account Account => Known ?? throw new InvalidOperationException("Nobody knows yet who this is.");
    public PlayerRecord Player => Account.Player ?? throw new InvalidOperationException("There is no player yet.");

    /// <summary>The player's money and belongings; changes are sent to his client.</summary>
    public Goods Goods => new(Account, Send);

    /// <summary>Whether a message may come now: first the key, then the name, and then all else.</summary>
    public bool May(NetMessage message) => message switch
    {
        NetMessage.MSG_PLAYER_LOGIN => Known == null,
        NetMessage.MSG_PLAYER_CREATE => Inside,
        _ => Inside && Account.Player != null,
    };

    public void Send(ServerPacket packet) => link.Send(packet);

    public void Send(IEnumerable<ServerPacket> packets)
    {
        foreach (var packet in packets) link.Send(packet);
    }
}
