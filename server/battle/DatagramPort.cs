using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Vorrelund.Server;

/// <summary>The UDP port that all battles share.</summary>
internal sealed class DatagramPort : IDisposable
{
    /// <summary>The most datagrams that a step reads: a flood must not keep the battles from their ticks.</summary>
    private const int MostPerStep = 1000;

    private readonly Socket mSocket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
    private readonly Mischief mMischief;
    private readonly Queue<(double Due, EndPoint To, byte[] Bytes)> mLeaving = [];
    private readonly byte[] mArrived = new byte[ushort.MaxValue];

    public DatagramPort(Mischief mischief)
    {
        mMischief = mischief;
        mSocket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
    }

    public int Port => ((IPEndPoint)mSocket.LocalEndPoint!).Port;

    /// <summary>The number of bytes that have left.</summary>
    public long Sent { get; private set; }

    public void Send(EndPoint to, ServerPacket packet)
    {
        if (mMischief.Loses() || mMischief.Distort(packet.ToBytes()) is not { } bytes) return;
        double due = mMischief.GetArrival();
        mLeaving.Enqueue((due, to, bytes));
    }

    /// <summary>Passes on what has arrived, and sends what is due. Datagrams that make no sense are dropped.</summary>
    public void Step(Action<EndPoint, Request> answer)
    {
        for (int left = MostPerStep; left > 0 && Receive() is var (sender, bytes); left--)
        {
            bool whole = bytes.Length >= 4 && BinaryPrimitives.ReadUInt16LittleEndian(bytes) == bytes.Length;
            if (!whole || mMischief.Loses()) continue;
            try { answer(sender, new Request(bytes)); }
            catch (EndOfStreamException error) { Log.Info($"A datagram is dropped: {error.Message}"); }
            catch (Exception error) { Log.Once($"A datagram is dropped: {error}"); }
        }
        while (mLeaving.TryPeek(out var next) && next.Due <= mMischief.Now)
        {
            mLeaving.Dequeue();
            try { Sent += mSocket.SendTo(next.Bytes, next.To); }
            catch (SocketException) { }         // as good as lost
        }
    }

    private (EndPoint, byte[])? Receive()
    {
        EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
        while (mSocket.Poll(0, SelectMode.SelectRead))
        {
            try
            {
                int count = mSocket.ReceiveFrom(mArrived, ref sender);
                return (sender, mArrived[..count]);
            }
            catch (SocketException) { }         // somebody did not want his last datagram any more
        }
        return null;
    }

    public void Dispose() => mSocket.Dispose();
}
