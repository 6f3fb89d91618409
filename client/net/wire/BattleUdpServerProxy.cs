namespace Vorrelund;

/// The link for what is old a moment later: where everybody is.
public class BattleUdpServerProxy : UdpPeer
{
    protected override void OnReceive(NetReader br) => Utility.GetBattle()?.HandleMessages(br);
}
