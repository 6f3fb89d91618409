using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>One of the clients of a Match.</summary>
internal sealed class Guest(Visit visit) : Desk(visit.Game)
{
    private readonly Queue<NetMessage> mLastHeard = [];
    private BattleTcpServerProxy mLink = null!;
    private ServerProxyManager mLinks = null!;

    public Visit Visit => visit;
    public Battle Battle { get; private set; } = null!;
    public Unit Unit => Battle.GetLocalUnit()!;

    /// <summary>The same player at the server.</summary>
    public ServerPlayer Player { get; private set; } = null!;

    /// <summary>Returns when the game has loaded the battle.</summary>
    public void Join(ServerPlayer player)
    {
        using var inside = visit.Enter();
        Player = player;
        visit.Until(() => player.IsLoaded && (!Utility.GetBattle()!.NeedPreload() || Utility.GetLocalController()?.GetUnit() != null));
        Battle = Utility.GetBattle()!;
        mLinks = ServerProxyManager.Instance;
        mLink = mLinks.GetBattleTcpServerProxy()!;
        mLink.Handled += Note;
    }

    /// <summary>
    /// Gives the game new luck and ends its pings. How long it has been loading must not change the battle: the times of the pings depend on it,
    /// and their answers share the line's luck.
    /// </summary>
    public void Reseed(int seed)
    {
        visit.Game.Reseed(seed);
        mLink.SetPingEnabled(false);
    }

    // ---------- what it hears

    public Dictionary<NetMessage, int> Heard { get; } = [];
    public List<string> Unread { get; } = [];
    public string LastHeard => string.Join(' ', mLastHeard);
    public NetPeer? Datagrams => mLinks.GetBattleUdpServerProxy();
    public bool HasReceivedAll => mLink.Arrived >= Player.Link!.Sent || !mLink.IsConnected();
    public bool HasReadAll => Player.Link!.IsFlushed;

    public void AssertHeard(params NetMessage[] messages) => Assert.Empty(messages.Except(Heard.Keys));

    private void Note(NetReader packet)
    {
        Heard[packet.Message] = Heard.GetValueOrDefault(packet.Message) + 1;
        if (!packet.AtEnd) Unread.Add($"{packet.Message} is not read to its end");
        if (packet.Message is NetMessage.MSG_BOTS_STATUS or NetMessage.MSG_BOT_PATH or NetMessage.MSG_MOVE or NetMessage.MSG_CREATURES_STATUS) return;
        mLastHeard.Enqueue(packet.Message);
        if (mLastHeard.Count > 20) mLastHeard.Dequeue();
    }

    // ---------- what he does

    public void Do(Action<LocalController> act)
    {
        using (visit.Enter()) act(Utility.GetLocalController()!);
    }

    /// <summary>A script for the match that plays in the player's place.</summary>
    public Action Autopilot() => new Autopilot(this, Unit, Player).Step;

    public void Send(NetPacket request) => mLink.Send(request);
}
