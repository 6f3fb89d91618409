namespace Vorrelund;

/// Where the player's battle takes place.
public class BattleServerInfo
{
    public string mAddress = "";
    public int mTcpPort, mUdpPort;

    /// Proves to the battle server whose datagrams these are.
    public uint mUdpToken;
}
