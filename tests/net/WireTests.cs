using System.Net;
using System.Net.Sockets;

namespace Vorrelund.Tests;

/// <summary>What is sent and what arrives, good or bad.</summary>
public class WireTests
{
    /// <summary>Game and servers share the list, so they would agree on a wrong number, too.</summary>
    [Fact]
    public void MessagesKeepTheirNumbers()
    {
        NetMessage[] messages =
        [
            NetMessage.MSG_ACCOUNT_AUTH, NetMessage.MSG_BATTLE_BEGIN, NetMessage.MSG_UNIT_DIE, NetMessage.MSG_OPERATE, NetMessage.MSG_PLAYER_LOADED,
            NetMessage.MSG_FRIEND_APPLY, NetMessage.MSG_WAREHOUSE_ITEM_USE_EFFECT, NetMessage.MSG_AD_RECORD_UPDATE,
        ];
        Assert.Equal([20, 41, 63, 127, 163, 216, 279, 1005], messages.Select(message => (int)message));
    }

    [Fact]
    public void WhatIsTooLongIsNotSent()
    {
        using var game = Game.Start();
        using var server = new TestServer(game);
        var peer = new TcpPeer();
        Assert.True(peer.Connect("127.0.0.1", server.Port));
        server.Accept();
        Assert.False(peer.Send(new NetPacket(NetMessage.MSG_CHAT).Push(new string('a', 32766))));
        Assert.True(peer.Send(new NetPacket(NetMessage.MSG_CHAT).Push("abc").Push(true).Push(-2L).Push(1.5f)));
        Assert.Equal("1900E900" + "0600610062006300" + "01" + "FEFFFFFFFFFFFFFF" + "0000C03F",
            Convert.ToHexString(server.ReceivePacket(NetMessage.MSG_CHAT)));
        peer.Close();
        peer.Close();
        Assert.False(peer.Send(new NetPacket(NetMessage.MSG_CHAT)));
    }

    [Fact]
    public void WhatWasSentBeforeClosingStillArrives()
    {
        using var game = Game.Start();
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var peer = new TcpPeer();
        Assert.True(peer.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port));
        using var server = new NetworkStream(listener.AcceptSocket(), ownsSocket: true) { ReadTimeout = 10_000 };

        // The server reads nothing yet, so the last packets wait on this side of the line.
        var packet = new NetPacket(NetMessage.MSG_CHAT).Push(new string('a', 500));
        int sent = 0;
        while (peer.Send(packet)) sent += packet.Size;
        peer.Close();

        var arrived = new MemoryStream();
        server.CopyTo(arrived);
        Assert.Equal(sent, arrived.Length);
    }

    [Fact]
    public void EachDatagramStandsAlone()
    {
        using var game = Game.Start();
        using var server = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        server.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var peer = new Ear();
        Assert.True(peer.Connect("127.0.0.1", ((IPEndPoint)server.LocalEndPoint!).Port));
        Assert.True(peer.Send(new NetPacket(NetMessage.MSG_NULL)));
        EndPoint client = new IPEndPoint(IPAddress.Any, 0);
        server.ReceiveFrom(new byte[100], ref client);

        byte[] whole = Wire.Packet(NetMessage.MSG_PLAYERS_STATUS, new byte[9000]), ending = Wire.Packet(NetMessage.MSG_VEHICLES_STATUS, 1u)[..6];
        foreach (var datagram in new[] { ending, [], [0], [3, 0, 1], [.. whole, .. Wire.Packet(NetMessage.MSG_VEHICLES_SPAWN), .. ending],
            Wire.Packet(NetMessage.MSG_VEHICLE_SPAWN) })
            server.SendTo(datagram, client);
        game.Until(() =>
        {
            peer.Update(0);
            return peer.Heard.Contains(NetMessage.MSG_VEHICLE_SPAWN);
        });
        Assert.Equal([NetMessage.MSG_PLAYERS_STATUS, NetMessage.MSG_VEHICLES_SPAWN, NetMessage.MSG_VEHICLE_SPAWN], peer.Heard);
        peer.Close();
    }

    [Fact]
    public void APortThatRefusesDatagramsDoesNotEndTheLink()
    {
        using var game = Game.Start();
        int closed;
        using (var gone = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0))) closed = ((IPEndPoint)gone.Client.LocalEndPoint!).Port;
        var peer = new Ear();
        peer.Connect("127.0.0.1", closed);
        for (int i = 0; i < 200; i++) peer.Send(new NetPacket(NetMessage.MSG_NULL));
        Assert.True(peer.IsConnected());
        peer.Close();
    }

    private class Ear : UdpPeer
    {
        public readonly List<NetMessage> Heard = [];
        protected override void OnReceive(NetReader br) => Heard.Add(br.Message);
    }

    [Fact]
    public void ARestThatNobodyCanReadCostsOneMessage()
    {
        using var game = Game.Start(new Main());
        var peer = new Puzzled();
        peer.Receive([.. Wire.Packet(NetMessage.MSG_PLAYERS_BATTLE_INFO, 1u), .. Wire.Packet(NetMessage.MSG_BATTLE_BEGIN)]);
        peer.Update(0);
        Assert.Equal([NetMessage.MSG_BATTLE_BEGIN], peer.Heard);
        Assert.False(peer.IsLost);
    }

    private class Puzzled : TcpPeer
    {
        public readonly List<NetMessage> Heard = [];

        protected override void OnReceive(NetReader br)
        {
            if (br.Message == NetMessage.MSG_PLAYERS_BATTLE_INFO) throw new UnreadableMessageException("What is that?");
            Heard.Add(br.Message);
        }
    }

    [Fact]
    public void NothingThatArrivesHarmsTheGame()
    {
        using var game = Game.Start(new Main());
        game.ReadsOnDemand = false;         // or a packet would pay for the model that it shows first
        Settings.Instance.Edition = Publisher.PUB_MB_DEFAULT;
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        foreach (var (name, storm) in PacketStorm.All(seed: 1))
        {
            long most = storm.Run(20_000);
            Assert.True(most < 1 << 20, $"{name}: a packet made the game ask for {most} bytes");
        }
        Assert.DoesNotContain(Log.Problems, problem => problem.StartsWith("error"));

        ServerProxyManager.Instance.DisconnectAll();
        StageManager.Instance.SetCurrentStage<StageLogin>();
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
    }
}
