using System.Net.Sockets;

namespace Vorrelund;

/// <summary>A stream of packets. An unreadable packet ends it, since nobody can tell where the next begins.</summary>
public class TcpPeer : NetPeer
{
    private const int SocketSendTimeout = 1000;

    private readonly NetBuffer mBuffer = new();

    /// <summary>Called once the link is lost and its last whole packet has been handled, and again at each update from then on.</summary>
    protected virtual void OnDisconnect() { }

    private protected override Socket MakeSocket()
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, SendTimeout = SocketSendTimeout };
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
        return socket;
    }

    private protected override void Dispatch()
    {
        if (!Dispatch(mBuffer))
        {
            CloseSocket();
            mLost = true;
        }
        if (!mLost) return;
        mBuffer.Clear();
        OnDisconnect();
    }

    internal override void Receive(ReadOnlySpan<byte> bytes) => mBuffer.Push(bytes);
    private protected override void Forget() => mBuffer.Clear();
    private protected override bool Survives(SocketError error) => false;
}
