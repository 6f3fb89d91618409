namespace Vorrelund;

/// Who waits for an answer, the oldest first.
public class NotificationManager
{
    private const int Most = 50;

    private readonly List<Notification> mNotifications = [];

    /// False if the same player has invited before. The oldest makes room if there are too many.
    public bool AddNotification(Notification notification)
    {
        if (notification is NotificationPartyInvite invite && GetPartyInviteNotification(invite.mPlayerID) != null) return false;
        if (mNotifications.Count >= Most) mNotifications.RemoveAt(0);
        mNotifications.Add(notification);
        new NotificationsChanged().Tell();
        return true;
    }

    public void RemoveNotification(Notification notification)
    {
        mNotifications.Remove(notification);
        new NotificationsChanged().Tell();
    }

    public IReadOnlyList<Notification> GetNotifications() => mNotifications;

    public NotificationFriendApply? GetFriendApplyNotification(uint playerID)
        => mNotifications.OfType<NotificationFriendApply>().FirstOrDefault(apply => apply.mPlayerID == playerID);

    public NotificationPartyInvite? GetPartyInviteNotification(uint playerID)
        => mNotifications.OfType<NotificationPartyInvite>().FirstOrDefault(invite => invite.mPlayerID == playerID);
}
