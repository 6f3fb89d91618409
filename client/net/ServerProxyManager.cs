using System.Net.Sockets;

namespace Vorrelund;

/// Owns the connections to the servers.
public class ServerProxyManager
{
    /// A server that does not answer at all would stop the picture for minutes.
    private static readonly TimeSpan sLongestWait = TimeSpan.FromSeconds(5);

    public static ServerProxyManager Instance => Game.Current.Single<ServerProxyManager>();

    private TcpClient? mLoginServerProxy;

    /// In place of the connection before it. Waits until the server has answered.
    public bool ConnectToLoginServer(string ip, int port)
    {
        DisconnectWithLoginServer();
        mLoginServerProxy = new TcpClient();
        try
        {
            if (mLoginServerProxy.ConnectAsync(ip, port).Wait(sLongestWait)) return true;
            Log.Info($"Connect failed: {ip}:{port} does not answer.");
        }
        catch (Exception error) when (error is AggregateException or ArgumentOutOfRangeException)
        {
            Log.Info($"Connect failed: {ip}:{port}: {error.GetBaseException().Message}");
        }
        return false;
    }

    public void DisconnectWithLoginServer()
    {
        mLoginServerProxy?.Dispose();
        mLoginServerProxy = null;
    }

    public void Shutdown() => DisconnectWithLoginServer();
}
