using System.Buffers.Binary;
using System.Net.Sockets;
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// Speaks to a server as a game does, byte by byte.
internal sealed class Caller(Servers servers, int port) : IDisposable
{
    private readonly TcpClient mSocket = new("127.0.0.1", port);

    public Caller(Servers servers) : this(servers, servers.Port) { }

    public void Send(string hex) => Send(Convert.FromHexString(hex.Replace(" ", "")));
    public void Send(Frame frame) => Send(frame.ToBytes());
    public void Send(byte[] bytes) => mSocket.GetStream().Write(bytes);

    public bool HasNews => mSocket.Available > 0;

    /// The next whole message.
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

    /// So many bytes, or fewer if the server has closed the line.
    public byte[] Hear(int count)
    {
        var bytes = new byte[count];
        int size = 0;
        for (var end = DateTime.UtcNow.AddSeconds(20); size < count; Thread.Yield())
        {
            Assert.True(DateTime.UtcNow < end, "The server does not say so much.");
            servers.Step();
            if (!mSocket.Client.Poll(0, SelectMode.SelectRead)) continue;
            int read = mSocket.Client.Receive(bytes, size, count - size, SocketFlags.None);
            if (read == 0) break;
            size += read;
        }
        return bytes[..size];
    }

    /// Nothing comes, however often the server may speak.
    public bool HearsNothing()
    {
        for (int i = 0; i < 20; i++, Thread.Sleep(1)) servers.Step();
        return mSocket.Available == 0;
    }

    public void Dispose() => mSocket.Dispose();
}
