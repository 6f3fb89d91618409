namespace Vorrelund.Gallery;

/// A window of the lobby, for a player with an account, friends and a party.
public abstract class LobbyExhibit : Exhibit
{
    public sealed override bool InTheGame => true;

    public sealed override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        Sample.FillAccount();
        Sample.FillParty();
        Sample.FillNotifications();
        OpenWindow();
    }

    protected abstract void OpenWindow();
}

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
