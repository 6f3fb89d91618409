namespace Vorrelund;

/// <summary>Owns the links to the servers, one of each kind. A new one takes the place of the one before.</summary>
public class ServerProxyManager
{
    public static ServerProxyManager Instance => Game.Current.Single<ServerProxyManager>();

    private LoginServerProxy? mLoginServerProxy;
    private WorldServerProxy? mWorldServerProxy;
    private BattleTcpServerProxy? mBattleTcpServerProxy;
    private BattleUdpServerProxy? mBattleUdpServerProxy;

    /// <summary>For tests: links connect to no server, whatever its address. The tests put in what a server would send.</summary>
    internal bool Offline { get; set; }

    public LoginServerProxy? GetLoginServerProxy() => mLoginServerProxy;
    public WorldServerProxy? GetWorldServerProxy() => mWorldServerProxy;
    public BattleTcpServerProxy? GetBattleTcpServerProxy() => mBattleTcpServerProxy;
    public BattleUdpServerProxy? GetBattleUdpServerProxy() => mBattleUdpServerProxy;

    public bool ConnectToLoginServer(string ip, int port) => Connect(ref mLoginServerProxy, ip, port);
    public bool ConnectToWorldServer(string ip, int port) => Connect(ref mWorldServerProxy, ip, port);
    public bool ConnectToBattleTcpServer(string ip, int port) => Connect(ref mBattleTcpServerProxy, ip, port);
    public bool ConnectToBattleUdpServer(string ip, int port) => Connect(ref mBattleUdpServerProxy, ip, port);

    public void DisconnectWithLoginServer() => Disconnect(ref mLoginServerProxy);
    public void DisconnectWithWorldServer() => Disconnect(ref mWorldServerProxy);
    public void DisconnectWithBattleTcpServer() => Disconnect(ref mBattleTcpServerProxy);
    public void DisconnectWithBattleUdpServer() => Disconnect(ref mBattleUdpServerProxy);

    public void DisconnectWithBattleServer()
    {
        DisconnectWithBattleTcpServer();
        DisconnectWithBattleUdpServer();
    }

    /// <summary>True while a login awaits its answer.</summary>
    public bool IsLoggingIn() => mLoginServerProxy?.IsWaiting() == true || mWorldServerProxy?.IsWaiting() == true;

    public void DisconnectAll()
    {
        DisconnectWithLoginServer();
        DisconnectWithWorldServer();
        DisconnectWithBattleServer();
    }

    /// <summary>Closes all links and returns to the login window, where the player reads the reason.</summary>
    public void EndSession(string reason)
    {
        DisconnectAll();
        GUISystem.Instance.RemoveEntity<GUIEntityLoginQueue>();
        StageManager.Instance.SetCurrentStage<StageLogin>();
        MessageboxManager.Instance.Show(reason, Messagebox.Buttons.OK);
    }

    /// <summary>Each is looked up when its turn comes: the one before may have closed or replaced it.</summary>
    public void Update(float deltaTime)
    {
        mLoginServerProxy?.Update(deltaTime);
        mWorldServerProxy?.Update(deltaTime);
        mBattleTcpServerProxy?.Update(deltaTime);
        mBattleUdpServerProxy?.Update(deltaTime);
    }

    public void Shutdown() => DisconnectAll();

    private bool Connect<T>(ref T? slot, string ip, int port) where T : NetPeer, new()
    {
        slot?.Close();
        slot = new T();
        return Offline || slot.Connect(ip, port);
    }

    private static void Disconnect<T>(ref T? slot) where T : NetPeer
    {
        slot?.Close();
        slot = null;
    }
}
