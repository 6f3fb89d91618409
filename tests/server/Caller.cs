using System.Buffers.Binary;
using System.Net.Sockets;
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>Speaks to a server as a game does, byte by byte.</summary>
internal sealed class Caller(Servers servers, int port) : IDisposable
{
    private readonly TcpClient mSocket = new("127.0.0.1", port);

    public Caller(Servers servers) : this(servers, servers.Port) { }

    public void Send(string hex) => Send(Convert.FromHexString(hex.Replace(" ", "")));
    public void Send(ServerPacket packet) => Send(packet.ToBytes());
    public void Send(byte[] bytes) => mSocket.GetStream().Write(bytes);

    public bool HasNews => mSocket.Available > 0;

    /// <summary>The next whole message.</summary>
    public Request Hear()
    {
        var length = Hear(2);
        return new Request([.. length, .. Hear(BinaryPrimitives.ReadUInt16LittleEndian(length) - 2)]);
    }

    public List<Request> HearUntil(NetMessage last)
    {
        var heard = new List<Request> { Hear() };
        while (heard[^1].Message != last) heard.Add(Hear());
        return heard;
    }

    /// <summary>The next bytes from the server: so many, or fewer if it has closed the line.</summary>
    public byte[] Hear(int count)
    {
        var bytes = new byte[count];
        int size = 0;
        var end = DateTime.UtcNow.AddSeconds(20);
        while (size < count)
        {
            Assert.True(DateTime.UtcNow < end, "The server does not say so much.");
            servers.Step();
            if (!mSocket.Client.Poll(0, SelectMode.SelectRead))
            {
                Thread.Yield();
                continue;
            }
            int read = mSocket.Client.Receive(bytes, size, count - size, SocketFlags.None);
            if (read == 0) break;
            size += read;
        }
        return bytes[..size];
    }

    /// <summary>True if nothing comes, however often the server may speak.</summary>
    public bool HearsNothing()
    {
        for (int i = 0; i < 20; i++)
        {
            servers.Step();
            Thread.Sleep(1);
        }
        return mSocket.Available == 0;
    }

    public void Dispose() => mSocket.Dispose();
}
