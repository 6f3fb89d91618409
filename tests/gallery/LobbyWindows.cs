/*
 * Opens one lobby window per class, each by adding its entity to GUISystem. LobbyExhibit.Open
 * calls OpenWindow last, after the login window is gone and the account, party and notifications
 * are filled, so the windows find their data in LocalPlayer.
 */
namespace Vorrelund.Gallery;

/// All that stands around the camp.
public class LobbyFrame : LobbyExhibit
{
    protected override void OpenWindow()
    {
        GUISystem.Instance.AddEntity<GUIEntitySystemBar>();
        GUIEntitySystemBar.OpenFrame();
    }
}

/// For somebody who follows another player.
public class Party : LobbyExhibit
{
    protected override void OpenWindow()
    {
        // Fills the party a second time, now led by member 4 instead of the player. This has to
        // precede the window, and doubles nobody because FillParty clears the party first.
        Sample.FillParty(leader: 4);
        GUISystem.Instance.AddEntity<GUIEntityParty>();
    }
}

public class ForgeMaterials : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntitySystemBar>().SetShowMaterial(true);
}

public class MoneyBar : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityMoneyBar>().SetTitleName(Utility.GetText(15283));
}

public class NotificationList : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityNotification>();
}

public class NotificationBox : LobbyExhibit
{
    /// <summary>
    /// Index 0 needs at least one notification; LobbyExhibit.Open has added two before this runs.
    /// </summary>
    protected override void OpenWindow()
        => GUISystem.Instance.AddEntity<GUIEntityNotificationBox>().Pop(LocalPlayer.Instance.GetNotificationManager().GetNotifications()[0]);
}

public class Notice : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityNotice>();
}

/// A screen that is still being built.
public class Coming : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityWarehouse>();
}

public class Advert : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityAdvert>();
}

public class BattleCountdown : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityBattleCountdown>().Start(42);
}
