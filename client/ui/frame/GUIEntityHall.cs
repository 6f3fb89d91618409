namespace Vorrelund;

/// <summary>
/// An invisible window that is open as long as the lobby. It tells why a battle could not be joined, and how one ended that the player had left.
/// </summary>
public class GUIEntityHall : GUIEntity
{
    private const uint TextConnectFailed = 10100, TextJoinFailed = 10101, TextResult = 19372;

    public override void Initialise() => ShowResults();

    public void HandleBattleTcpServerConnectFailed(string ip, int port) => Show(Utility.GetText(TextConnectFailed, $"{ip}, {port.ToText()}"));
    public void HandleJoinBattleFailed(NetErrorCode res) => Show(Utility.GetText(TextJoinFailed, res));

    /// <summary>Tells the results that the player has not seen, such as those that arrived while the lobby was loading.</summary>
    public void ShowResults()
    {
        foreach (var report in LocalPlayer.Instance.GetBattleReportManager().GetUnseen())
        {
            var result = report.GetResult()!;
            var mode = Utility.GetText(Utility.GetBattleModeName(result.mMode));
            long silver = report.GetMoney() + report.GetAddMoney();
            GUIEntitySystemMessage.Notify(Utility.GetText(TextResult, mode, GUIEntityBattleResult.GetRank(result), silver.ToText("N0")));
            report.IsSeen = true;
        }
    }

    private static void Show(string message) => MessageboxManager.Instance.Show(message, Messagebox.Buttons.OK);
}
