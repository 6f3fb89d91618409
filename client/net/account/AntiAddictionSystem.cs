namespace Vorrelund;

/// <summary>
/// Limits the daily play time of some accounts: the player is told each full hour, and when the limit is reached. The hall updates it.
/// </summary>
public class AntiAddictionSystem
{
    private const uint TextLimitReached = 15092, TextHoursPlayed = 15095;

    public static AntiAddictionSystem Instance => Game.Current.Single<AntiAddictionSystem>();

    private AccountInfo? mAccount;
    private bool mEntered;
    private long mLastNotifyHour;

    /// <summary>
    /// Called whenever the player enters the hall. The limit is explained once per run of the game; the hours count anew with each login.
    /// </summary>
    public void Startup()
    {
        var account = LocalPlayer.Instance.GetAccountInfo();
        if (account.mIdentified == 0 || account == mAccount) return;
        if (account.mLastLoginTime != mAccount?.mLastLoginTime) mLastNotifyHour = account.mOnlineTime / 3600;
        mAccount = account;
        if (!mEntered) GUISystem.Instance.OpenEntity<GUIEntityAntiAddiction>();
        mEntered = true;
    }

    public void Update()
    {
        Startup();      // the server may send the account's record again at any time
        if (mAccount != LocalPlayer.Instance.GetAccountInfo() || Utility.GetServerTime() is not (> 0 and var now)) return;
        long played = now + mAccount.mOnlineTime - mAccount.mLastLoginTime;
        long hours = played / 3600;
        if (played > Defines.MAX_ANTI_ADDICTION_TIME)
        {
            // A battle may take the box away before it is answered.
            if (!MessageboxManager.Instance.IsAsking()) Show(Utility.GetText(TextLimitReached)).HandleResult += (_, _) => Game.Quit();
        }
        else if (hours != mLastNotifyHour)
        {
            Show(Utility.GetText(TextHoursPlayed, Utility.GetTimeString(hours * 3600)));
            mLastNotifyHour = hours;
        }
    }

    private static Messagebox Show(string text) => MessageboxManager.Instance.Show(text, Messagebox.Buttons.OK);
}
