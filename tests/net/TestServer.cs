using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vorrelund.Tests;

/// The other end of the client's links, one step at a time. It writes its frames from the description of the wire, and shares no code with the client.
internal sealed class TestServer : IDisposable
{
    private readonly TcpListener mListener = new(IPAddress.Loopback, 0);
    private readonly Game mGame;
    private Socket? mClient;

    public TestServer(Game game)
    {
        mGame = game;
        mListener.Start();
    }

    public ushort Port => (ushort)((IPEndPoint)mListener.LocalEndpoint).Port;
    public bool Asked => mListener.Pending();

    public void Accept()
    {
        mGame.Until(() => Asked);
        mClient?.Dispose();
        mClient = mListener.AcceptSocket();
        mClient.NoDelay = true;
    }

    /// What the client has sent, once it is so many bytes.
    public byte[] Receive(int length)
    {
        mGame.Until(() => mClient!.Available >= length);
        var bytes = new byte[length];
        mClient!.Receive(bytes);
        return bytes;
    }

    /// The next whole frame of the client.
    public byte[] ReceiveFrame()
    {
        var length = Receive(2);
        return [.. length, .. Receive(BitConverter.ToUInt16(length) - 2)];
    }

    public void Send(params byte[][] frames) => mClient!.Send([.. frames.SelectMany(frame => frame)]);

    /// Ends the link as a server does that was stopped.
    public void HangUp() => mClient!.Dispose();

    public void Dispose()
    {
        mClient?.Dispose();
        mListener.Dispose();
    }

    // ---------- the wire: little-endian, a length that counts itself, what it is about, then the fields

    public static byte[] Frame(ushort id, params object[] fields)
    {
        byte[] body = [.. fields.SelectMany(Bytes)];
        return [.. BitConverter.GetBytes((ushort)(body.Length + 4)), .. BitConverter.GetBytes(id), .. body];
    }

    private static byte[] Bytes(object field) => field switch
    {
        byte[] value => value,
        ushort value => BitConverter.GetBytes(value),
        uint value => BitConverter.GetBytes(value),
        int value => BitConverter.GetBytes(value),
        long value => BitConverter.GetBytes(value),
        float value => BitConverter.GetBytes(value),
        string host => [.. BitConverter.GetBytes((ushort)host.Length), .. Encoding.ASCII.GetBytes(host)],
        _ => throw new UnreachableException(),
    };

    public const ushort Accepted = 0;

    /// The login server's answer: who the player is, and where his world.
    public static byte[] World(ushort port, uint player = 70000, uint key = 0x01020304) => Frame(20, Accepted, player, key, "127.0.0.1", (uint)port);

    /// The world's welcome, at noon of 1 May 2026 in a zone eight hours east.
    public static byte[] Welcome => Frame(23, Accepted, (ushort)3, Noon, 8, Noon + 3600, Noon + 7200);
    public const long Noon = 1777608000;

    public static byte[] Account(long gold = 1234)
    {
        var account = new byte[322];
        Put(account, 0, "marlow");
        BitConverter.TryWriteBytes(account.AsSpan(138), gold);
        return Frame(159, account);
    }

    public static byte[] NoPlayerYet => Frame(161, (ushort)20);
    public static byte[] Player(string name = "Marlow") => Frame(161, Accepted, PlayerRecord(name));
    public static byte[] Created(string name) => Frame(162, Accepted, PlayerRecord(name));
    public static byte[] Loaded => Frame(163);

    /// A silver coin and a level; fields of the record are found by their place in it.
    public static byte[] PlayerRecord(string name)
    {
        var player = new byte[729];
        Put(player, 0, name);
        BitConverter.TryWriteBytes(player.AsSpan(42), 500L);
        BitConverter.TryWriteBytes(player.AsSpan(154), (ushort)7);
        return player;
    }

    private static void Put(byte[] record, int place, string text) => Encoding.Unicode.GetBytes(text).CopyTo(record, place);
}
