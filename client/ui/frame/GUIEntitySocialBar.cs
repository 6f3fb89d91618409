namespace Vorrelund;

/// <summary>Two buttons: one for friends and their requests, one for the mail.</summary>
public class GUIEntitySocialBar : GUIEntity, GUIEntitySystemBar.IFrame
{
    private const uint TextFriends = 10197, TextMail = 19310;

    public override void Initialise()
    {
        Open("SocialBar");
        AddButton("ButtonSocial", HandleButtonSocialClicked, TextFriends);
        AddButton("ButtonNotification", HandleButtonNotificationClicked, TextMail);
        Refresh();
        RefreshMail();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is NotificationsChanged) Refresh();
        if (accountEvent is MailsChanged) RefreshMail();
    }

    public void Refresh()
        => mWindow.Get("ButtonSocial/SocialBadge").Active = LocalPlayer.Instance.GetNotificationManager().GetNotifications().Count > 0;

    public void RefreshMail() => mWindow.Get("ButtonNotification/NotificationBadge").Active = LocalPlayer.Instance.GetMailManager().GetNumMails() > 0;

    public void HandleButtonSocialClicked() => GUISystem.Instance.ToggleEntity<GUIEntitySocialSwitch>()?.HandleButtonFriendClicked();

    public void HandleButtonNotificationClicked()
        => GUISystem.Instance.GetEntity<GUIEntitySystemBar>()?.SetTab(GUIEntitySystemBar.Tab.Mail, false);
}
