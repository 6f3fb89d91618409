namespace Vorrelund;

/// The reliable, ordered connection to the battle server.
public class BattleTcpServerProxy : TcpServerProxy
{
    private const uint TextLinkLost = 10107;

    /// The battle on the screen is that of this link.
    private bool mJoined;

    protected override void OnReceive(NetReader br)
    {
        base.OnReceive(br);
        if (br.Message == NetMessage.MSG_JOIN_BATTLE) HandleJoinBattle(br);
        else Utility.GetBattle()?.HandleMessages(br);
    }

    protected override void OnUnanswered()
    {
        GUISystem.Instance.GetEntity<GUIEntityHall>()?.HandleBattleTcpServerConnectFailed(Address, Port);
        StayInHall();
    }

    /// Once a battle has ended, it closes in its own way.
    protected override void OnDisconnect()
    {
        base.OnDisconnect();
        if (mJoined && Utility.GetBattle()?.GetState() <= Battle.State.RUNNING) ServerProxyManager.Instance.EndSession(Utility.GetText(TextLinkLost));
    }

    /// A party's next battle may begin while one of them still looks at the result of the last.
    private void HandleJoinBattle(NetReader br)
    {
        if (!SetAnswered()) return;
        var result = (NetErrorCode)br.U16();
        if (result != NetErrorCode.ERR_SUCCESSED)
        {
            Refuse(result);
            return;
        }

        var server = LocalPlayer.Instance.GetBattleServerInfo();
        server.mUdpPort = (int)br.U32();
        server.mUdpToken = br.U32();
        var info = new BattleInfo(br);
        if (!info.IsKnown())
        {
            Log.Once($"Nobody knows a battle of mode {info.mMode} on map {info.mMap}.");
            Refuse(NetErrorCode.ERR_JOIN_BATTLE_VERIFY_FAILED);
            return;
        }
        LocalPlayer.Instance.SetBattle(info);
        ServerProxyManager.Instance.DisconnectWithBattleUdpServer();
        StageManager.Instance.SetCurrentStage<StageBattle>();
        mJoined = true;
        SetPingEnabled(true);
    }

    private static void Refuse(NetErrorCode reason)
    {
        GUISystem.Instance.GetEntity<GUIEntityHall>()?.HandleJoinBattleFailed(reason);
        StayInHall();
    }

    private static void StayInHall()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityBattleQueue>();
        ServerProxyManager.Instance.DisconnectWithBattleTcpServer();
    }
}
