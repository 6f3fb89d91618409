using System.Net;
using System.Net.Sockets;

namespace Vorrelund.Server;

/// <summary>A listening port, and the connections of all clients that came through it.</summary>
public sealed class Listener : IDisposable
{
    /// <summary>So few that the process with its three listeners stays below the 1024 handles that many systems allow.</summary>
    internal const int MostLinks = 200;

    private readonly TcpListener mListener;
    private readonly List<Link> mLinks = [];
    private readonly Mischief mMischief;

    public Listener(Mischief mischief, int port = 0)
    {
        mListener = new TcpListener(IPAddress.Loopback, port);
        mMischief = mischief;
        mListener.Start();
    }

    public static string Host => IPAddress.Loopback.ToString();
    public int Port => ((IPEndPoint)mListener.LocalEndpoint).Port;
    public int Links => mLinks.Count;

    /// <summary>Passes on all received requests and sends the queued answers. A client that sends a malformed message is disconnected.</summary>
    internal void Step(Action<Link, Request> answer)
    {
        try
        {
            for (int i = 0; i < MostLinks / 4 && mListener.Pending(); i++) Accept();
        }
        catch (SocketException error) { Log.Once($"A connection cannot be accepted: {error.Message}"); }

        foreach (var link in mLinks)
        {
            foreach (var request in link.Receive())
            {
                try { Answer(link, request, answer); }
                catch (Exception error)
                {
                    Log.Warning($"{request.Message} ends the line to a game: {(error is EndOfStreamException ? error.Message : error)}");
                    link.Close();
                }
            }
            link.Flush();
        }
        mLinks.RemoveAll(link => link.Gone);
    }

    /// <summary>When all places are taken, the newest link that has never spoken makes room, or else the newcomer is turned away.</summary>
    private void Accept()
    {
        var socket = mListener.AcceptSocket();
        socket.NoDelay = true;
        socket.Blocking = false;
        mLinks.Add(new Link(socket, mMischief));
        if (mLinks.Count <= MostLinks) return;
        var dropped = mLinks.FindLast(link => link.IsSilent) ?? mLinks[^1];
        dropped.HangUp();
        mLinks.Remove(dropped);
    }

    private void Answer(Link link, Request request, Action<Link, Request> answer)
    {
        if (mMischief.Intercepts(link, request)) return;
        if (request.Message == NetMessage.MSG_PING) link.Send(request.Bytes);
        else answer(link, request);
    }

    public void Dispose()
    {
        mListener.Dispose();
        foreach (var link in mLinks) link.HangUp();
    }
}
