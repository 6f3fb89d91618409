using System.Net;
using System.Net.Sockets;

namespace Vorrelund.Server;

/// A port of this machine, and the lines to all games that came through it.
public sealed class Listener : IDisposable
{
    private readonly TcpListener mListener = new(IPAddress.Loopback, 0);
    private readonly List<Link> mLinks = [];
    private readonly Mischief mMischief;

    public Listener(Mischief mischief)
    {
        mMischief = mischief;
        mListener.Start();
    }

    public static string Host => IPAddress.Loopback.ToString();
    public int Port => ((IPEndPoint)mListener.LocalEndpoint).Port;
    public int Links => mLinks.Count;

    /// Hands over all that the games have said, and sends what they are to hear. Whoever makes no sense loses his line, and nobody else.
    internal void Step(Action<Link, Request> answer)
    {
        while (mListener.Pending())
        {
            var socket = mListener.AcceptSocket();
            socket.NoDelay = true;
            socket.Blocking = false;
            mLinks.Add(new Link(socket, mMischief));
        }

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

    private void Answer(Link link, Request request, Action<Link, Request> answer)
    {
        if (mMischief.Takes(link, request)) return;
        if (request.Message == NetMessage.MSG_PING) link.Send(request.Bytes);
        else answer(link, request);
    }

    public void Dispose()
    {
        mListener.Dispose();
        foreach (var link in mLinks) link.HangUp();
    }
}
