namespace Vorrelund;

/// The buttons for friends, requests and mail.
public class GUIEntitySocialBar : GUIEntity, GUIEntitySystemBar.IFrame
{
    public override void Initialise()
    {
        Open("SocialBar");
        AddButton("ButtonSocial", HandleButtonSocialClicked, 10197);
        AddButton("ButtonNotification", HandleButtonNotificationClicked, 10198);
        Refresh();
        RefreshMail();
    }

    public override void HandleNews(AccountNews news)
    {
        if (news is NotificationsChanged) Refresh();
        if (news is MailsChanged) RefreshMail();
    }

    public void Refresh()
        => mWindow.Get("ButtonSocial/SocialBadge").Active = LocalPlayer.Instance.GetNotificationManager().GetNotifications().Count > 0;

    public void RefreshMail() => mWindow.Get("ButtonNotification/NotificationBadge").Active = LocalPlayer.Instance.GetMailManager().GetNumMails() > 0;

    public void HandleButtonSocialClicked() => GUISystem.Instance.ToggleEntity<GUIEntitySocialSwitch>()?.HandleButtonFriendClicked();

    public void HandleButtonNotificationClicked()
        => GUISystem.Instance.GetEntity<GUIEntitySystemBar>()?.SetTab(GUIEntitySystemBar.Tab.Mail, false);
}
