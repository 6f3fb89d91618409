namespace Vorrelund;

/// <summary>Where the player's battle takes place.</summary>
public class BattleServerInfo
{
    public string mAddress = "";
    public int mTcpPort, mUdpPort;

    /// <summary>Sent with each datagram, to prove to the battle server who sent it.</summary>
    public uint mUdpToken;
}
