namespace Vorrelund.Gallery;

/// <summary>The window for accounts whose play time is limited; here for one without a registered name.</summary>
public class AntiAddictionExhibit : WindowExhibit
{
    protected override void OpenWindows()
    {
        var account = LocalPlayer.Instance.GetAccountInfo();
        (account.mIdentified, account.mOnlineTime, account.mOfflineTime) = (1, 2 * 3600 + 51 * 60 + 42, 55 * 60 + 10);
        GUISystem.Instance.AddEntity<GUIEntityAntiAddiction>();
    }
}
