namespace Vorrelund;

/// <summary>The requests and invitations that await an answer, the oldest first.</summary>
public class NotificationManager
{
    private const int Most = 50;

    private readonly List<Notification> mNotifications = [];
    private Notification? mMissed;

    /// <summary>False if the same player has invited before. The oldest makes room if there are too many.</summary>
    public bool AddNotification(Notification notification)
    {
        if (notification is NotificationPartyInvite invite && GetPartyInviteNotification(invite.mPlayerID) != null) return false;
        if (mNotifications.Count >= Most) mNotifications.RemoveAt(0);
        mNotifications.Add(notification);
        new NotificationsChanged().Raise();
        return true;
    }

    /// <summary>Shows a notification that has just come, for the first time or again. During a battle it is kept for later.</summary>
    public void Announce(Notification notification)
    {
        mMissed = GUISystem.Instance.GetEntity<GUIEntityNotificationBox>() == null ? notification : null;
        new NotificationArrived(notification).Raise();
    }

    /// <summary>The last notification that nothing has shown, if it still awaits an answer. Returned only once.</summary>
    public Notification? TakeMissed()
    {
        var missed = mMissed;
        mMissed = null;
        return missed;
    }

    public void RemoveNotification(Notification notification)
    {
        mNotifications.Remove(notification);
        if (mMissed == notification) mMissed = null;
        new NotificationsChanged().Raise();
    }

    public IReadOnlyList<Notification> GetNotifications() => mNotifications;

    public NotificationFriendApply? GetFriendApplyNotification(uint playerID)
        => mNotifications.OfType<NotificationFriendApply>().FirstOrDefault(apply => apply.mPlayerID == playerID);

    public NotificationPartyInvite? GetPartyInviteNotification(uint playerID)
        => mNotifications.OfType<NotificationPartyInvite>().FirstOrDefault(invite => invite.mPlayerID == playerID);
}
