namespace Vorrelund;

/// <summary>The connection to the login server. It lasts for one request: authentication, answered with the world server's address.</summary>
public class LoginServerProxy : TcpServerProxy
{
    protected override void OnReceive(NetReader br)
    {
        base.OnReceive(br);
        if (br.Message == NetMessage.MSG_ACCOUNT_AUTH) HandleLogin(br);
    }

    protected override void OnUnanswered()
    {
        GUISystem.Instance.GetEntity<GUIEntityLogin>()?.HandleLoginServerConnectFailed(Address, Port);
        ServerProxyManager.Instance.DisconnectWithLoginServer();
    }

    private void HandleLogin(NetReader br)
    {
        var window = GUISystem.Instance.GetEntity<GUIEntityLogin>();
        var result = (NetErrorCode)br.U16();
        if (result != NetErrorCode.ERR_SUCCESSED)
        {
            window?.HandleLoginFailed(result, br);
            SetAnswered();
            return;
        }

        window?.HandleLoginSuccess();
        uint player = br.U32();
        uint key = br.U32();
        var host = br.Ascii();
        int port = (int)br.U32();
        if (ServerProxyManager.Instance.ConnectToWorldServer(host, port)) EnterWorld(player, key);
        else window?.HandleWorldServerConnectFailed(host, port);
        ServerProxyManager.Instance.DisconnectWithLoginServer();
    }

    private static void EnterWorld(uint player, uint key)
    {
        LocalPlayer.Instance.Reset();
        LocalPlayer.Instance.SetDUID(new DUID(Defines.INVALID_SERVER_ID, player));
        ServerProxyManager.Instance.GetWorldServerProxy()!.Send(new NetPacket(NetMessage.MSG_PLAYER_LOGIN).Push(player).Push(key));
    }
}
