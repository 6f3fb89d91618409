using System.Buffers.Binary;

namespace Vorrelund.Tests;

/// <summary>
/// A server that has lost its mind, or means harm: it sends what servers send, damaged in every way. The packets are put into the link's buffer
/// in memory. When one ends the link, the next finds a new link and a fresh account in the same stage.
/// </summary>
internal sealed class PacketStorm
{
    private const int SomeTime = 20_000;

    private readonly Random mRandom;
    private byte[][] mPackets;
    private readonly Action mStage;
    private readonly Func<NetPeer?> mPeer;
    private readonly Action mConnect;
    private Stage? mAt;

    /// <summary>After so many packets time passes.</summary>
    private int mPause = SomeTime;

    /// <summary>
    /// Packets that are written for the stage once it is there. They come in their order and only some are damaged, so that those find what
    /// they speak of.
    /// </summary>
    private Func<byte[][]>? mScript;

    private PacketStorm(int seed, Action stage, Action connect, Func<NetPeer?> peer, params byte[][] packets)
    {
        mRandom = new Random(seed);
        mStage = stage;
        mConnect = connect;
        mPeer = peer;
        mPackets = packets;
    }

    private static ServerProxyManager Links => ServerProxyManager.Instance;

    /// <summary>One storm for each link, and for each stage in which that is open.</summary>
    public static (string Name, PacketStorm Storm)[] All(int seed)
    {
        byte[][] world =
        [
            Wire.Welcome, Wire.Queue(7), Wire.Account, Wire.NoPlayerYet, Wire.Player, Wire.Created("Maya"), Wire.Loaded,
            Wire.Packet(NetMessage.MSG_PLAYER_KICKED, (ushort)10), Wire.Packet(NetMessage.MSG_PING, 2f),
            Wire.Packet(NetMessage.MSG_GM_ANNOUNCEMENT, "Hello"),
        ];
        byte[][] battle = [Wire.Packet(NetMessage.MSG_JOIN_BATTLE, Wire.Accepted, new byte[48]),
            Wire.Packet(NetMessage.MSG_PLAYERS_BATTLE_INFO, 1f, new byte[200]), Wire.Packet(NetMessage.MSG_PING, 2f)];
        // Whatever else there is to say: once in zeros, once in ones.
        byte[] zeros = new byte[1000], ones = [.. Enumerable.Range(0, 1000).Select(place => place % 4 == 0 ? (byte)1 : (byte)0)];
        var all = Enum.GetValues<NetMessage>().SelectMany(id => new[] { Wire.Packet((ushort)id, zeros), Wire.Packet((ushort)id, ones) });
        byte[][] fight = [.. all.Where(IsOfBattle), BattleWire.Armed(0), BattleWire.Armed(1), BattleWire.Loaded(0, 1)];
        return
        [
            ("login", new(seed, AtLogin, () => Links.ConnectToLoginServer("", 0), Links.GetLoginServerProxy,
                Wire.World(9000), Wire.Packet(NetMessage.MSG_ACCOUNT_AUTH, (ushort)7, 3600L), Wire.Packet(NetMessage.MSG_ACCOUNT_AUTH, (ushort)2),
                Wire.Packet(NetMessage.MSG_PING, 2f))),
            ("world, at the login", new(seed, AtLogin, () => Links.ConnectToWorldServer("", 0), Links.GetWorldServerProxy, world)),
            ("world, in the hall", new(seed, InHall, () => Links.ConnectToWorldServer("", 0), Links.GetWorldServerProxy, world)),
            ("world, of the account", new(seed, InHall, () => Links.ConnectToWorldServer("", 0), Links.GetWorldServerProxy, [.. all])),
            ("battle", new(seed, InHall, () => Links.ConnectToBattleTcpServer("", 0), Links.GetBattleTcpServerProxy, battle)),
            ("battle, datagrams", new(seed, InHall, () => Links.ConnectToBattleUdpServer("", 0), Links.GetBattleUdpServerProxy, battle)),
            ("battle, loaded", new(seed, InBattle, () => Links.ConnectToBattleUdpServer("", 0), Links.GetBattleUdpServerProxy,
                fight) { mPause = 100 }),
            ("battle, fighting", new(seed, InBattle, () => Links.ConnectToBattleUdpServer("", 0), Links.GetBattleUdpServerProxy)
            {
                mPause = 29,
                mScript = () => FightWire.WholeFight(Utility.GetBattle()!, one: 1, other: 0, x: 40),
            }),
            ("battle, vehicles and creatures", new(seed, InBattle, () => Links.ConnectToBattleUdpServer("", 0), Links.GetBattleUdpServerProxy)
            {
                mPause = 29,
                mScript = () => FightWire.WholeChase(Utility.GetBattle()!, one: 1, other: 0, x: 40),
            }),
        ];
    }

    /// <summary>
    /// Whether a packet belongs into the battle. The one that ends it does not: loading the next battle would take longer than the storm.
    /// </summary>
    private static bool IsOfBattle(byte[] packet)
        => Id(packet) is >= NetMessage.MSG_PLAYERS_BATTLE_INFO and <= NetMessage.MSG_ZOMBIE_WAVE_COUNTDOWN and not NetMessage.MSG_BATTLE_CLOSE;

    private static NetMessage Id(byte[] packet) => (NetMessage)BinaryPrimitives.ReadUInt16LittleEndian(packet.AsSpan(2));

    /// <summary>Opens the login window, to which the link's messages speak.</summary>
    private static void AtLogin()
    {
        StageManager.Instance.SetCurrentStage<StageLogin>();
        GUISystem.Instance.AddEntity<GUIEntityLoginDefault>();
    }

    private static void InHall()
    {
        StageManager.Instance.SetCurrentStage<StageHall>();
        GUISystem.Instance.AddEntity<GUIEntityCreatePlayer>();
    }

    /// <summary>Opens a battle of duos on the real map. There are units 0 and 1, so that all that is said of them is said of somebody.</summary>
    private static void InBattle()
    {
        var tables = new Bundle("Data/database");
        foreach (var table in DesignTables.All.Where(table => !table.IsLoaded())) table.Load(tables.Get<string>(table.Asset));
        LocalPlayer.Instance.SetDUID(new DUID(3, 1));
        LocalPlayer.Instance.SetBattle(
            new BattleInfo(new NetReader(Wire.Packet(NetMessage.MSG_NULL, BattleWire.Duo, 600f, BattleWire.Ember, new byte[30]))));
        var stage = StageManager.Instance.SetCurrentStage<StageBattle>();
        stage.GetBattle().HandleMessages(new NetReader(BattleWire.Roster((0, 0, "Wren"), (1, 1, "Marlow"))));
        while (stage.GetState() < StageBattle.State.Processing)
        {
            Game.Current.Frames(1);
            Thread.Sleep(1);
        }
    }

    /// <summary>Sends so many packets. Returns the most bytes that one of them made the client ask for.</summary>
    public long Run(int packets)
    {
        Links.Offline = true;
        Links.DisconnectAll();
        long most = 0;
        for (int i = 0; i < packets; i++)
        {
            if (StageManager.Instance.GetCurrentStage() is var stage && (mAt == null || stage != mAt))
            {
                mStage();
                mPackets = mScript?.Invoke() ?? mPackets;
                mAt = StageManager.Instance.GetCurrentStage();
            }
            if (mPeer() is not { IsLost: false })
            {
                LocalPlayer.Instance.Reset();
                mConnect();
            }
            var packet = mPackets[mScript != null ? i % mPackets.Length : mRandom.Next(mPackets.Length)];
            if (mScript == null || mRandom.Next(4) == 0) packet = Damage(packet);
            if (stage is StageBattle && !IsOfBattle(packet)) continue;
            long before = GC.GetAllocatedBytesForCurrentThread();
            mPeer()!.Receive(packet);
            Links.Update(0);
            most = Math.Max(most, GC.GetAllocatedBytesForCurrentThread() - before);
            MessageboxManager.Instance.HideAll();
            // Otherwise the link would take the next packets for the rest of this one.
            if (BinaryPrimitives.ReadUInt16LittleEndian(packet) > packet.Length) Links.DisconnectAll();
            if (i % mPause == 0) Game.Current.Frames(1, mPause == SomeTime ? 1 : 1 / 60f);      // windows that have closed fade out, units move
        }
        return most;
    }

    private byte[] Damage(byte[] whole)
    {
        var packet = whole.ToArray();
        for (int times = mRandom.Next(4); times > 0; times--)
        {
            int place = mRandom.Next(packet.Length);
            switch (mRandom.Next(6))
            {
                case 0: packet[place] = (byte)mRandom.Next(256); break;
                case 1: packet[place] ^= (byte)(1 << mRandom.Next(8)); break;
                case 2: packet.AsSpan(place, Math.Min(packet.Length - place, 1 << mRandom.Next(4))).Fill((byte)(mRandom.Next(2) * 255)); break;
                case 3: packet = Measure(packet[..Math.Max(4, place)]); break;
                case 4: packet = Measure([.. packet, .. packet[place..]]); break;
                case 5 when packet.Length > 6: BinaryPrimitives.WriteUInt16LittleEndian(packet.AsSpan(4), (ushort)mRandom.Next(40)); break;
            }
        }
        return packet;
    }

    /// <summary>Corrects the length in a packet, so that the damage reaches whoever reads the fields.</summary>
    private static byte[] Measure(byte[] packet)
    {
        BinaryPrimitives.WriteUInt16LittleEndian(packet, (ushort)packet.Length);
        return packet;
    }
}
