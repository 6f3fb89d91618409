using System.Net.Sockets;

namespace Vorrelund;

/// <summary>Datagrams, each with whole packets. A damaged one is left out and harms no other.</summary>
public class UdpPeer : NetPeer
{
    private readonly Queue<byte[]> mDatagrams = [];

    private protected override Socket MakeSocket() => new(SocketType.Dgram, ProtocolType.Udp);

    private protected override void Dispatch()
    {
        while (mDatagrams.TryDequeue(out var datagram))
        {
            var buffer = new NetBuffer();
            buffer.Push(datagram);
            if (Dispatch(buffer) && buffer.Size > 0) Log.Once($"{GetType().Name}: a datagram ends within a packet.");
        }
    }

    internal override void Receive(ReadOnlySpan<byte> bytes) => mDatagrams.Enqueue(bytes.ToArray());
    private protected override void Forget() => mDatagrams.Clear();

    /// <summary>The link survives an empty datagram, one that is too long, and the report that the server did not take one of ours.</summary>
    private protected override bool Survives(SocketError error)
        => error is SocketError.Success or SocketError.MessageSize or SocketError.ConnectionRefused or SocketError.ConnectionReset;
}
