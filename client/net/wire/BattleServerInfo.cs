namespace Vorrelund;

/// Where the player's battle takes place.
public class BattleServerInfo
{
    public string mAddress = "";
    public int mTcpPort, mUdpPort;

    /// Sent with each datagram, to prove to the battle server who sent it.
    public uint mUdpToken;
}
