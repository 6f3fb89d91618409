namespace Vorrelund;

/// <summary>The reliable, ordered connection to the battle server.</summary>
public class BattleTcpServerProxy : TcpServerProxy
{
    private const uint TextLinkLost = 10107;

    /// <summary>True once the battle on the screen is this link's.</summary>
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

    /// <summary>A lost link ends the session only while the battle is on; after its end the battle closes by itself.</summary>
    protected override void OnDisconnect()
    {
        base.OnDisconnect();
        if (mJoined && Utility.GetBattle()?.GetState() <= Battle.State.RUNNING) ServerProxyManager.Instance.EndSession(Utility.GetText(TextLinkLost));
    }

    /// <summary>May come while the player still looks at the result of the last battle: a party can go on to the next one.</summary>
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
