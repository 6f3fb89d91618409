namespace Vorrelund;

/// Lives as long as the lobby, without a picture: it tells why a battle could not be joined.
public class GUIEntityHall : GUIEntity
{
    public void HandleBattleTcpServerConnectFailed(string ip, int port) => Show(Utility.GetText(10100, $"{ip}, {port.ToText()}"));
    public void HandleJoinBattleFailed(NetErrorCode res) => Show(Utility.GetText(10101, res));

    private static void Show(string message) => MessageboxManager.Instance.Show(message, Messagebox.Buttons.OK);
}
