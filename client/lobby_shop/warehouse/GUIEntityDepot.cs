namespace Vorrelund;

/// <summary>The older warehouse, which only lists the items. No button leads to it.</summary>
public class GUIEntityDepot() : DepotScreen("Depot")
{
    public static void RequestChipExchange(uint chip) => Send(new NetPacket(NetMessage.MSG_CHIP_EXCHANGE).Push(chip));
}
