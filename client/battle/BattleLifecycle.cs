namespace Vorrelund;

/// The course of the match, as its server announces it.
public abstract partial class Battle
{
    private void HandlePlayersBattleInfo(NetReader br)
    {
        float stateDelta = br.Float();
        ReadInfo(br);
        SetState(State.PREPARED, stateDelta);
        HandlePrepared();
    }

    private void HandlePlayerLoadingProgress(NetReader br)
    {
    }

    protected virtual void HandleBattlePreloaded(NetReader br) => SetState(State.PRELOADED);

    private void HandleBattleLoaded(NetReader br)
    {
        HandlePreLoaded();
        SetState(State.LOADED);
        HandleLoaded();
        OpenUdpLink();
    }

    private void HandleBattleBegin()
    {
        SetState(State.RUNNING);
        HandleBegin();
    }

    private void HandleBattleEnd()
    {
        HandlePreEnd();
        SetState(State.ENDED);
        HandleEnd();
        ServerProxyManager.Instance.GetBattleTcpServerProxy()?.SetPingEnabled(false);
    }

    private void HandleBattleClose()
    {
        SetState(State.CLOSED);
        ServerProxyManager.Instance.DisconnectWithBattleTcpServer();
        ServerProxyManager.Instance.DisconnectWithBattleUdpServer();
        StageManager.Instance.SetCurrentStage<StageHall>();
    }

    /// An empty datagram tells the server where to send its own. Without this link the battle goes on over the other.
    private static void OpenUdpLink()
    {
        var server = LocalPlayer.Instance.GetBattleServerInfo();
        if (!ServerProxyManager.Instance.ConnectToBattleUdpServer(server.mAddress, server.mUdpPort)) return;
        ServerProxyManager.Instance.GetBattleUdpServerProxy()?.Send(new BattleUdpPacket(NetMessage.MSG_NULL));
    }
}
