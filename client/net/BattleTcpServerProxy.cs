namespace Vorrelund;

/// The link over which a battle arrives whole and in order.
public class BattleTcpServerProxy : TcpServerProxy;
