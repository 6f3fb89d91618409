using System.Net.Sockets;
using System.Text;
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>
/// A game in a battle, as the server sees it. It reads each packet with a reader of its own, to its last byte, and remembers what it hears.
/// </summary>
internal sealed class BattleGuest : IDisposable
{
    private const int SkinSize = 28, LootSize = 30, CardSize = 156, BotCardSize = 14;

    private readonly Caller mLink;
    private readonly UdpClient mDatagrams = new();
    private readonly uint mAccount, mToken;

    public sealed class Body
    {
        public int Team;
        public Vector3 Position;
        public bool IsDead;
    }

    /// <summary>The messages in their order, without those that come all the time.</summary>
    public readonly List<NetMessage> Heard = [];

    /// <summary>Bodies, also by the numbers of those who own them.</summary>
    public readonly Dictionary<uint, Body> Bodies = [], Players = [], Bots = [];
    public readonly List<float> Radii = [];
    public readonly HashSet<uint> Loaded = [];
    public int Paths, Positions;
    public Body Own => Players[mOwnId];
    public int Port { get; }
    public uint Battle { get; }
    private uint mOwnId;

    /// <summary>Joins the battle that MSG_ASSIGN_BATTLE names.</summary>
    public BattleGuest(Servers servers, Request assignment, uint account)
    {
        using var reader = new BinaryReader(new MemoryStream(assignment.Bytes[4..]));
        Assert.Equal("127.0.0.1", Encoding.ASCII.GetString(reader.ReadBytes(reader.ReadUInt16())));
        Port = reader.ReadInt32();
        Battle = reader.ReadUInt32();
        mAccount = account;

        mLink = new Caller(servers, Port);
        mLink.Send(new ServerPacket(NetMessage.MSG_JOIN_BATTLE).U32(Battle).U16(1).U32(account));
        var answer = mLink.Hear();
        Assert.Equal((NetMessage.MSG_JOIN_BATTLE, 54, 0), (answer.Message, answer.Bytes.Length, answer.U16()));
        mDatagrams.Connect("127.0.0.1", (int)answer.U32());
        mToken = answer.U32();
    }

    public void Send(ServerPacket request) => mLink.Send(request);

    public void SendDatagram(NetMessage message, Vector3? position = null, uint? token = null, uint? account = null)
    {
        var datagram = new ServerPacket(message).U32(Battle).U16(1).U32(account ?? mAccount).U32(token ?? mToken);
        if (position is { } here) datagram.Vector(here).F32(0).F32(0);
        mDatagrams.Send(datagram.ToBytes());
    }

    public void SendEmptyDatagram() => mDatagrams.Send([]);

    public bool Has(NetMessage message) => Heard.Contains(message);

    public void Listen()
    {
        while (mLink.HasNews) Read(mLink.Hear().Bytes);
        System.Net.IPEndPoint? sender = null;
        while (mDatagrams.Available > 0) Read(mDatagrams.Receive(ref sender));
    }

    private void Read(byte[] packet)
    {
        using var reader = new BinaryReader(new MemoryStream(packet));
        Assert.Equal(packet.Length, reader.ReadUInt16());
        var message = (NetMessage)reader.ReadUInt16();
        if (message is not (NetMessage.MSG_BOTS_STATUS or NetMessage.MSG_BOT_PATH or NetMessage.MSG_PLAYERS_STATUS)) Heard.Add(message);
        switch (message)
        {
            case NetMessage.MSG_PLAYERS_BATTLE_INFO: ReadRoster(reader); break;
            case NetMessage.MSG_LOADING_PROGRESS:
                Assert.Equal(1, reader.ReadUInt16());
                Loaded.Add(reader.ReadUInt32());
                Assert.Equal(1, reader.ReadSingle());
                break;
            case NetMessage.MSG_BATTLE_PRELOADED: reader.ReadSingle(); break;
            case NetMessage.MSG_BATTLE_LOADED:
                Many(reader, () =>
                {
                    ReadStatus(reader, Bodies[reader.ReadUInt32()]);
                    SkipItems(reader, groups: 3);
                });
                break;
            case NetMessage.MSG_SAFE_ZONE_SPAWN:
                ReadCircle(reader);
                ReadCircle(reader);
                reader.ReadSingle();
                break;
            case NetMessage.MSG_SAFE_ZONE_SHRINK: reader.ReadSingle(); break;
            case NetMessage.MSG_SAFE_ZONE_STEADY:
                ReadCircle(reader);
                reader.ReadSingle();
                break;
            case NetMessage.MSG_UNITS_POISION:
                reader.ReadSingle();
                Many(reader, () =>
                {
                    Assert.True(Bodies.ContainsKey(reader.ReadUInt32()));
                    Assert.InRange(reader.ReadSingle(), 0, 200);
                });
                break;
            case NetMessage.MSG_SPAWN_CHOICE:
                Assert.True(Bodies.ContainsKey(reader.ReadUInt32()));
                reader.ReadUInt16();
                break;
            case NetMessage.MSG_SPAWN_CHOICE_CANCEL: Assert.True(Bodies.ContainsKey(reader.ReadUInt32())); break;
            case NetMessage.MSG_UNIT_DIE: Bodies[reader.ReadUInt32()].IsDead = true; break;
            case NetMessage.MSG_BOTS_STATUS:
                Many(reader, () =>
                {
                    var body = Bots[reader.ReadUInt32()];
                    ReadStatus(reader, body);
                    reader.ReadInt32();      // the corner that he walks to
                });
                break;
            case NetMessage.MSG_BOT_TELEPORT: ReadStatus(reader, Bots[reader.ReadUInt32()]); break;
            case NetMessage.MSG_BOT_PATH:
                ReadStatus(reader, Bots[reader.ReadUInt32()]);
                ReadVector(reader);
                Paths++;
                break;
            case NetMessage.MSG_PLAYERS_STATUS:
                Many(reader, () => ReadStatus(reader, Players[reader.ReadUInt32()]));
                Positions++;
                break;
            case NetMessage.MSG_MOVE or NetMessage.MSG_MOVE_STOP:
                var mover = Bodies[reader.ReadUInt32()];
                if (message == NetMessage.MSG_MOVE) reader.ReadSingle();
                if (reader.ReadBoolean()) ReadStatus(reader, mover);
                break;
            case NetMessage.MSG_AIRDROP_BEGIN: ReadVector(reader); break;
            case NetMessage.MSG_BATTLE_BEGIN or NetMessage.MSG_SAFE_ZONE_STOP or NetMessage.MSG_BATTLE_END or NetMessage.MSG_BATTLE_CLOSE: break;
            case NetMessage.MSG_LOOTS_SPAWN:
                reader.ReadUInt32();
                for (int left = reader.ReadInt32(); left > 0; left--)
                {
                    reader.ReadBytes(4 + LootSize);
                    Many(reader, () => SkipItem(reader));
                }
                break;
            case NetMessage.MSG_UNIT_CHEAT_FIX: ReadStatus(reader, Bodies[reader.ReadUInt32()]); break;
            default: return;        // of fighting: FightTests reads them with the game itself
        }
        Assert.Equal(packet.Length, reader.BaseStream.Position);
    }

    private void ReadRoster(BinaryReader reader)
    {
        reader.ReadSingle();
        Assert.Equal(0, reader.ReadUInt16());       // nothing lies there yet
        Many(reader, () =>
        {
            var body = new Body();
            Bodies[reader.ReadUInt32()] = body;
            reader.ReadBytes(8);
            reader.ReadBytes(reader.ReadInt32() * SkinSize);
            body.Team = reader.ReadUInt16();
            ReadStatus(reader, body);
            SkipItems(reader, groups: 4);
        });
        Many(reader, () =>
        {
            uint id = reader.ReadUInt32();
            reader.ReadUInt16();
            if (reader.ReadUInt32() == mAccount) mOwnId = id;
            reader.ReadBytes(CardSize);
            Players[id] = Bodies[reader.ReadUInt32()];
        });
        Many(reader, () =>
        {
            uint id = reader.ReadUInt32();
            reader.ReadBytes(BotCardSize);
            Bots[id] = Bodies[reader.ReadUInt32()];
        });
    }

    /// <summary>Skips groups of items. There is no gun among them, behind which its attachments would stand.</summary>
    private static void SkipItems(BinaryReader reader, int groups)
    {
        for (int i = 0; i < groups; i++)
        {
            Many(reader, () =>
            {
                reader.ReadUInt16();
                SkipItem(reader);
            });
        }
    }

    private static void SkipItem(BinaryReader reader)
    {
        reader.ReadUInt32();
        var type = (ItemType)reader.ReadUInt16();
        reader.ReadBytes(8);
        if (type is ItemType.IT_ATTACHMENT or ItemType.IT_AMMUNITION) return;
        if (reader.ReadBoolean()) reader.ReadBytes(SkinSize);
        reader.ReadBytes(type switch { ItemType.IT_GUN => 5, ItemType.IT_EQUIPMENT => 2, _ => 0 });
    }

    private static void ReadStatus(BinaryReader reader, Body body)
    {
        body.Position = ReadVector(reader);
        reader.ReadBytes(8);
    }

    private void ReadCircle(BinaryReader reader)
    {
        ReadVector(reader);
        Radii.Add(reader.ReadSingle());
    }

    private static Vector3 ReadVector(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    private static void Many(BinaryReader reader, Action read)
    {
        for (int left = reader.ReadUInt16(); left > 0; left--) read();
    }

    public void Dispose()
    {
        mLink.Dispose();
        mDatagrams.Dispose();
    }
}
