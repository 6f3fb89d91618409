namespace Vorrelund;

/// <summary>All requests and invitations that await an answer.</summary>
public class GUIEntityNotification : GUIEntity
{
    private const uint TextFriendRequest = 10218, TextInvitation = 10219;
    private const float RowHeight = 165, Left = 6;

    private Rows<Notification> mRows = null!;

    public override void Initialise()
    {
        Open("Notification");
        mRows = new(mWindow.Get("Panel/Scroll View/Viewport/Content"), "NotificationItem", FillRow)
        {
            Start = new(Left, 0), Step = new(0, RowHeight),
        };
        AddButton("Panel/ButtonClose/Button", HandleButtonCloseClicked);
        Refresh();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is NotificationsChanged) Refresh();
    }

    public void Refresh()
    {
        mRows.Show(LocalPlayer.Instance.GetNotificationManager().GetNotifications());
        mWindow.Get("Panel/Notice").Active = mRows.Entries.Count == 0;
    }

    public void Show(bool show) => mWindow.Active = show;
    public void HandleButtonCloseClicked() => GUISystem.Instance.RemoveEntity<GUIEntitySocialSwitch>();

    private static void FillRow(Node row, Notification notification)
    {
        row.SetText("Notification", GetName(notification) + GetMessage(notification));
        AddAnswers(row, () => notification);
    }

    // ---------- shared with GUIEntityNotificationBox

    internal static string GetName(Notification? notification) => Text.Escape(notification switch
    {
        NotificationFriendApply apply => apply.mPlayerName,
        NotificationPartyInvite invite => invite.mPlayerStats.mName,
        _ => "",
    });

    internal static string GetMessage(Notification? notification) => notification switch
    {
        NotificationFriendApply => Utility.GetText(TextFriendRequest),
        NotificationPartyInvite => Utility.GetText(TextInvitation),
        _ => "",
    };

    internal static void AddAnswers(Node node, Func<Notification?> getNotification)
    {
        var accept = node.Get<Button>("ButtonOK");
        var cancel = node.Get<Button>("ButtonCancel");
        Utility.AssembleStandardButton(accept, Utility.GetText(TextDefines.TEXT_ACCEPT));
        Utility.AssembleStandardButton(cancel, Utility.GetText(TextDefines.TEXT_CANCEL));
        accept.Clicked += () => getNotification()?.Affirmative();
        cancel.Clicked += () => getNotification()?.Negative();
    }
}
