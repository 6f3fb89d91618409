namespace Vorrelund;

/// <summary>
/// Shows for some seconds that another player has just asked for something. What came during a battle is shown when the camp opens.
/// </summary>
public class GUIEntityNotificationBox : GUIEntity
{
    private const float ShowTime = 15;

    private Notification? mNotification;
    private Routine? mTimer;

    public override void Initialise()
    {
        Open("NotificationBox");
        GUIEntityNotification.AddAnswers(mWindow, () => mNotification);
        Show(false);
        if (LocalPlayer.Instance.GetNotificationManager().TakeMissed() is { } missed) Pop(missed);
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is NotificationArrived arrived) Pop(arrived.Notification);
        if (accountEvent is NotificationsChanged && !LocalPlayer.Instance.GetNotificationManager().GetNotifications().Contains(mNotification))
            Show(false);
    }

    /// <summary>Shows a notification in place of the one before, for the full time.</summary>
    public void Pop(Notification notification)
    {
        mNotification = notification;
        Show(true);
    }

    public void Show(bool visible)
    {
        mTimer?.Stop();
        mWindow.Active = visible;
        if (!visible) return;
        mWindow.ToFront();
        mWindow.SetText("Title", GUIEntityNotification.GetName(mNotification));
        mWindow.SetText("Notification", GUIEntityNotification.GetMessage(mNotification).Trim());
        mTimer = mWindow.Run(HideLater());
    }

    private IEnumerable<float> HideLater()
    {
        yield return ShowTime;
        Show(false);
    }
}
