namespace Vorrelund;

/// <summary>A datagram for the battle's server. It says from whom it comes, since anybody can send one.</summary>
public class BattleUdpPacket : NetPacket
{
    public BattleUdpPacket(NetMessage message) : base(message)
    {
        var player = LocalPlayer.Instance;
        Push(player.GetBattleID()).Push(player.GetDUID().mMain).Push(player.GetDUID().mSub).Push(player.GetBattleServerInfo().mUdpToken);
    }
}
