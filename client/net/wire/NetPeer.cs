using System.Net.Sockets;

namespace Vorrelund;

/// <summary>
/// One end of a link to a server. A thread of its own gathers what arrives; the game takes it from there once a frame.
/// It is connected once: a new link is a new object.
/// </summary>
public abstract class NetPeer
{
    /// <summary>Also held while packets are handled, so that no more arrive meanwhile.</summary>
    private readonly Lock mLock = new();
    private Socket? mSocket;

    /// <summary>True if the server ended the link or sent something unreadable; false after Close.</summary>
    private protected bool mLost;
    internal bool IsLost => mLost;

    /// <summary>For tests that keep in step with a server: the bytes that have arrived, and each packet after it has been dealt with.</summary>
    internal long Arrived => Interlocked.Read(ref mArrived);
    internal event Action<NetReader>? Handled;
    private long mArrived;

    public string Address { get; private set; } = "";
    public int Port { get; private set; }
    public bool IsConnected() => mSocket != null;

    /// <summary>Waits until the server has accepted the connection; false if it does not.</summary>
    public bool Connect(string address, int port)
    {
        (Address, Port) = (address, port);
        var socket = MakeSocket();
        if (TryConnect(socket, address, port) is { } failure)
        {
            socket.Dispose();
            Log.Info($"Connect failed: {address}:{port}: {failure}");
            return false;
        }
        mSocket = socket;
        new Thread(() => ReceiveAll(socket)) { IsBackground = true, Name = GetType().Name }.Start();
        return true;
    }

    /// <summary>
    /// Returns what went wrong, or null. It has a thread of its own: those of the pool may all be busy with files, and then a server that
    /// accepts at once would seem to be silent.
    /// </summary>
    private static string? TryConnect(Socket socket, string address, int port)
    {
        string? failure = null;
        var connecting = new Thread(() =>
        {
            try { socket.Connect(address, port); }
            catch (Exception error) when (error is SocketException or ArgumentException or ObjectDisposedException) { failure = error.Message; }
        }) { IsBackground = true, Name = "Connect" };
        connecting.Start();
        return connecting.Join(Settings.Instance.ConnectTimeOut) ? failure : "it does not answer";
    }

    /// <summary>Closes the link without calling OnDisconnect. Frames that have arrived but were not handled are dropped.</summary>
    public void Close()
    {
        lock (mLock)
        {
            CloseSocket();
            Forget();
            mLost = false;
        }
    }

    /// <summary>False if the packet could not be sent. It is not tried again.</summary>
    public bool Send(NetPacket packet)
    {
        if (mSocket is not { } socket) return false;
        if (!packet.UpdateHeader())
        {
            Log.Warning($"A packet of {packet.Size} bytes is too long to be sent.");
            return false;
        }
        try { return socket.Poll(0, SelectMode.SelectWrite) && socket.Send(packet.Base) == packet.Size; }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            if (error is not SocketException failure || !Survives(failure.SocketErrorCode)) Lose(socket, error.Message);
            return false;
        }
    }

    public void Update(float deltaTime)
    {
        lock (mLock) Dispatch();
        OnUpdate(deltaTime);
    }

    /// <summary>Handles one whole packet. That may close this link and open others.</summary>
    protected virtual void OnReceive(NetReader br) { }
    protected virtual void OnUpdate(float deltaTime) { }

    // ---------- what streams and datagrams do differently

    private protected abstract Socket MakeSocket();
    private protected abstract void Dispatch();

    /// <summary>Stores the bytes of one read.</summary>
    internal abstract void Receive(ReadOnlySpan<byte> bytes);
    private protected abstract void Forget();

    /// <summary>Whether the link goes on after a read that brought no bytes or an error.</summary>
    private protected abstract bool Survives(SocketError error);

    // ----------

    private void ReceiveAll(Socket socket)
    {
        var buffer = new byte[ushort.MaxValue];
        while (mSocket == socket)
        {
            int length = 0;
            var error = SocketError.Success;
            try { length = socket.Receive(buffer); }
            catch (SocketException failure) { error = failure.SocketErrorCode; }
            catch (ObjectDisposedException) { return; }

            if (length == 0)
            {
                if (!Survives(error)) Lose(socket, error == SocketError.Success ? "the server closed it" : error.ToString());
                continue;
            }
            lock (mLock)
                if (mSocket == socket) Receive(buffer.AsSpan(0, length));
            Interlocked.Add(ref mArrived, length);
        }
    }

    /// <summary>Ends the link after a failure, unless it has ended before.</summary>
    private void Lose(Socket socket, string reason)
    {
        lock (mLock)
        {
            if (socket != mSocket) return;
            Log.Info($"Disconnect from {Address}:{Port}: {reason}");
            CloseSocket();
            mLost = true;
        }
    }

    /// <summary>
    /// A stream is shut down first: disposed of under its receiving thread, it would be reset and lose the packets that wait to leave.
    /// The system delivers them in the background, so the game does not stand still for a dead line.
    /// </summary>
    private protected void CloseSocket()
    {
        try
        {
            if (mSocket is { SocketType: SocketType.Stream, Connected: true }) mSocket.Shutdown(SocketShutdown.Both);
        }
        catch (SocketException error) { Log.Info($"The link to {Address}:{Port} had ended already: {error.SocketErrorCode}"); }
        mSocket?.Dispose();
        mSocket = null;
    }

    /// <summary>Handles all whole packets. False if one of them cannot be read, or its handler fails.</summary>
    private protected bool Dispatch(NetBuffer buffer)
    {
        NetReader? reading = null;
        try
        {
            while (buffer.TakePacket() is { } packet)
            {
                reading = new NetReader(packet);
                try { OnReceive(reading); }
                catch (UnreadableMessageException error) { Log.Once($"{GetType().Name}: {error.Message}"); }
                Handled?.Invoke(reading);
            }
            return true;
        }
        catch (InvalidDataException error) { Log.Once($"{GetType().Name}: {error.Message}"); }
        catch (Exception error) { Log.Error($"{GetType().Name}: {reading?.Message} failed: {error}"); }
        return false;
    }
}
