namespace Vorrelund;

/// <summary>The unreliable connection to the battle server, for positions.</summary>
public class BattleUdpServerProxy : UdpPeer
{
    protected override void OnReceive(NetReader br) => Utility.GetBattle()?.HandleMessages(br);
}
