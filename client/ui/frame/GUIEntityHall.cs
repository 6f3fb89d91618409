namespace Vorrelund;

/// Lives as long as the lobby, without a picture: it tells why a battle could not be joined.
public class GUIEntityHall : GUIEntity
{
    private const uint TextConnectFailed = 10100, TextJoinFailed = 10101;

    public void HandleBattleTcpServerConnectFailed(string ip, int port) => Show(Utility.GetText(TextConnectFailed, $"{ip}, {port.ToText()}"));
    public void HandleJoinBattleFailed(NetErrorCode res) => Show(Utility.GetText(TextJoinFailed, res));

    private static void Show(string message) => MessageboxManager.Instance.Show(message, Messagebox.Buttons.OK);
}
