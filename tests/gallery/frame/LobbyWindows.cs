/*
 * Shows windows of the lobby one at a time: each class overrides OpenWindow, adds its GUI entity
 * and, where the window wants it, hands over sample data such as a title or a count.
 */
namespace Vorrelund.Gallery;

/// <summary>All that stands around the camp.</summary>
public class LobbyFrameExhibit : LobbyExhibit
{
    protected override void OpenWindow()
    {
        // OpenFrame is static and gets no reference to the bar, so the bar is added first.
        GUISystem.Instance.AddEntity<GUIEntitySystemBar>();
        GUIEntitySystemBar.OpenFrame();
    }
}

/// <summary>The party as somebody sees it who follows another player.</summary>
public class PartyExhibit : LobbyExhibit
{
    protected override void OpenWindow()
    {
        // The party is filled with its other leader before the window is added, so that the window
        // opens on that state.
        Sample.FillParty(leader: 4);
        GUISystem.Instance.AddEntity<GUIEntityParty>();
    }
}

public class ForgeMaterialsExhibit : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntitySystemBar>().SetShowMaterial(true);
}

public class MoneyBarExhibit : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityMoneyBar>().SetTitleName(Utility.GetText(15283));
}

public class NotificationListExhibit : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityNotification>();
}

public class NotificationBoxExhibit : LobbyExhibit
{
    /// <summary>
    /// Index 0 asks for at least one notification in the sample account; an empty list would throw
    /// here.
    /// </summary>
    protected override void OpenWindow()
        => GUISystem.Instance.AddEntity<GUIEntityNotificationBox>().Pop(LocalPlayer.Instance.GetNotificationManager().GetNotifications()[0]);
}

public class NoticeExhibit : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityNotice>();
}

public class AdvertExhibit : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityAdvert>();
}

public class BattleCountdownExhibit : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityBattleCountdown>().Start(42);
}
