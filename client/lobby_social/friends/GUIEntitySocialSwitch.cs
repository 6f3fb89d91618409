namespace Vorrelund;

/// <summary>Opens the two panels about other players and shows one at a time: the friends, or those who wait for an answer.</summary>
public class GUIEntitySocialSwitch : GUIEntity, GUIEntitySystemBar.IFrame
{
    private enum Tab { Friend, Notification }

    private Tabs<Tab> mTabs = null!;

    public override void Initialise()
    {
        Open("SocialSwitch");
        mTabs = new(SetTab);
        mTabs.Add(Tab.Friend, mWindow.Get("Friend"));
        mTabs.Add(Tab.Notification, mWindow.Get("Notification"));
        AddButton("ButtonFold", Close);

        GUISystem.Instance.GetEntity<GUIEntityBattleBar>()?.ShowModeMenu(false);
        GUISystem.Instance.OpenEntity<GUIEntitySocial>();
        GUISystem.Instance.OpenEntity<GUIEntityNotification>();
        HandleButtonFriendClicked();
        RefreshNotification();
    }

    public override void Destroy()
    {
        base.Destroy();
        GUISystem.Instance.RemoveEntity<GUIEntitySocial>();
        GUISystem.Instance.RemoveEntity<GUIEntityNotification>();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is NotificationsChanged) RefreshNotification();
        if (accountEvent is PartyGathered) Close();      // or it would hide who has come
    }

    public void HandleButtonFriendClicked() => SetTab(Tab.Friend);
    public void HandleButtonNotificationClicked() => SetTab(Tab.Notification);

    public void RefreshNotification()
        => mWindow.Get("NotificationBadge").Active = LocalPlayer.Instance.GetNotificationManager().GetNotifications().Count > 0;

    private void SetTab(Tab tab)
    {
        mTabs.Choose(tab);
        GUISystem.Instance.GetEntity<GUIEntitySocial>()?.Show(tab == Tab.Friend);
        GUISystem.Instance.GetEntity<GUIEntityNotification>()?.Show(tab == Tab.Notification);
    }
}
