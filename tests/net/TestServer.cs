using System.Net;
using System.Net.Sockets;

namespace Vorrelund.Tests;

/// <summary>The other end of the client's links, one step at a time. It shares no code with the client.</summary>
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

    /// <summary>Whether the client has sent something that was not received yet.</summary>
    public bool HasNews => mClient!.Available > 0;

    public void Accept()
    {
        mGame.Until(() => Asked);
        mClient?.Dispose();
        mClient = mListener.AcceptSocket();
        mClient.NoDelay = true;
    }

    /// <summary>The next bytes from the client. Waits until there are so many.</summary>
    public byte[] Receive(int length)
    {
        mGame.Until(() => mClient!.Available >= length);
        var bytes = new byte[length];
        mClient!.Receive(bytes);
        return bytes;
    }

    /// <summary>The client's next packet about this. Others, such as pings, may come before.</summary>
    public byte[] ReceivePacket(NetMessage message)
    {
        while (true)
        {
            var packet = ReceivePacket();
            if (BitConverter.ToUInt16(packet, 2) == (ushort)message) return packet;
        }
    }

    /// <summary>The client's next packet, whatever it is about.</summary>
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

    public void Send(params byte[][] packets) => mClient!.Send([.. packets.SelectMany(packet => packet)]);

    /// <summary>Ends the link as a server does that was stopped.</summary>
    public void HangUp() => mClient!.Dispose();

    public void Dispose()
    {
        mClient?.Dispose();
        mListener.Dispose();
    }
}
