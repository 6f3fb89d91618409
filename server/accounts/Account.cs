namespace Vorrelund.Server;

/// <summary>Somebody who can log in. Times are Unix seconds everywhere, 0 is never.</summary>
public class Account
{
    /// <summary>The game, the other players and all lists know the player by this number.</summary>
    public uint Id;
    public string Name = "", Channel = "";

    /// <summary>Nobody logs in to it: it keeps a bot's results.</summary>
    public bool IsBot;
    public long Created, LastLogin, LastLogout;
    public long Gold;

    /// <summary>1: a present waits for the first payment; 2: it has been taken.</summary>
    public ushort FirstRecharge;

    /// <summary>0 for players who may play as long as they like.</summary>
    public ushort Identified;
    public long TimeOnline, TimeOffline;
    public Membership Blue = new(), Yellow = new();

    /// <summary>None until a name has been chosen.</summary>
    public PlayerRecord? Player;

    /// <summary>The record of MSG_ACCOUNT_GET.</summary>
    internal void Write(ServerPacket packet)
    {
        packet.Text(Name, Defines.MAX_ACCOUNT_WSTR).I64(Created).I64(Gold).U16(FirstRecharge).I64(LastLogin).I64(LastLogout);
        packet.Text(Channel, Defines.MAX_ACCOUNT_CHANNEL_WSTR);
        Blue.Write(packet);
        Yellow.Write(packet);
        packet.U16(Identified).I64(TimeOnline).I64(TimeOffline);
    }
}

/// <summary>A membership of the Pell platform, as the last login has reported it.</summary>
public class Membership
{
    public bool Member, Year, Super;
    public ushort Level;

    internal void Write(ServerPacket packet) => packet.Flag(Member).Flag(Year).U16(Level).Flag(Super);
}
