/*
 * Checks when the limit on play time speaks up, by moving the server's clock and looking for a
 * message box. Each login starts with 7000 seconds already played, to which the time since the
 * login is added. Limit remembers what it has told from one step to the next, so the order of the
 * steps matters.
 */
namespace Vorrelund.Tests;

public class PlayTimeTests
{
    private static AccountInfo Account => LocalPlayer.Instance.GetAccountInfo();
    private static AntiAddictionSystem Limit => AntiAddictionSystem.Instance;

    /// <summary>Whether the game asks the player something so many seconds after the login.</summary>
    private static bool Asks(AccountLink link, long seconds)
    {
        // A box left from the call before would pass for a new question.
        MessageboxManager.Instance.HideAll();
        link.Connect(Wire.Noon + seconds);
        Limit.Update();
        return MessageboxManager.Instance.IsAsking();
    }

    [Fact]
    public void EachFullHourAndTheEndAreTold()
    {
        using var link = new AccountLink();
        LogIn(identified: 0);
        Assert.False(Asks(link, 20_000));
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityAntiAddiction>());

        LogIn(identified: 2);
        GUISystem.Instance.GetEntity<GUIEntityAntiAddiction>()!.HandleButtonOKClicked();
        Assert.False(Asks(link, 150));
        // 7000 and 200 seconds make two full hours; with 150 it was 50 short.
        Assert.True(Asks(link, 200));
        Limit.Startup();                                                // back from a battle
        Assert.False(Asks(link, 300));
        Assert.True(Asks(link, 11_010));
        Assert.True(Asks(link, 11_020));                                // until it is answered

        // Another login time makes a new session, so the second hour is told again, at 7000 and
        // 209 seconds.
        LogIn(identified: 2, Wire.Noon + 1);
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityAntiAddiction>());
        Assert.False(Asks(link, 150));
        Assert.True(Asks(link, 210));

        HearAccount(identified: 2, Wire.Noon + 1);                      // once more, in the same session
        Assert.False(Asks(link, 300));
        Assert.True(Asks(link, 11_010));
    }

    private static void LogIn(ushort identified, long time = Wire.Noon)
    {
        HearAccount(identified, time);
        Limit.Startup();
    }

    private static void HearAccount(ushort identified, long loginTime)
    {
        // The reset comes first, or it could undo the values set next.
        LocalPlayer.Instance.Reset();
        (Account.mIdentified, Account.mOnlineTime, Account.mLastLoginTime) = (identified, 7000, loginTime);
    }
}
