using System.Net;
using System.Net.Sockets;

namespace Vorrelund.Tests;

/// The other end of the client's links, one step at a time. It shares no code with the client.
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

    /// Whether the client has sent something that was not received yet.
    public bool HasNews => mClient!.Available > 0;

    public void Accept()
    {
        mGame.Until(() => Asked);
        mClient?.Dispose();
        mClient = mListener.AcceptSocket();
        mClient.NoDelay = true;
    }

    /// The next bytes from the client. Waits until there are so many.
    public byte[] Receive(int length)
    {
        mGame.Until(() => mClient!.Available >= length);
        var bytes = new byte[length];
        mClient!.Receive(bytes);
        return bytes;
    }

    /// The client's next packet about this. Others, such as pings, may come before.
    public byte[] ReceivePacket(NetMessage message)
    {
        while (true)
        {
            var frame = ReceivePacket();
            if (BitConverter.ToUInt16(frame, 2) == (ushort)message) return frame;
        }
    }

    /// The client's next packet, whatever it is about.
    public byte[] ReceivePacket()
    {
        var length = Receive(2);
        return [.. length, .. Receive(BitConverter.ToUInt16(length) - 2)];
    }

    public string ReceiveLine()
    {
        var line = "";
        while (!line.EndsWith("\r\n")) line += (char)Receive(1)[0];
        return line.TrimEnd();
    }

    public void Send(params byte[][] frames) => mClient!.Send([.. frames.SelectMany(packet => packet)]);

    /// Ends the link as a server does that was stopped.
    public void HangUp() => mClient!.Dispose();

    public void Dispose()
    {
        mClient?.Dispose();
        mListener.Dispose();
    }
}
