namespace Vorrelund;

/// All other players who wait for an answer.
public class GUIEntityNotification : GUIEntity
{
    private const float RowHeight = 165, Left = 6;

    public override void Initialise()
    {
        Open("Notification");
        mWindow.Get<Text>("Panel/Title").Content = Utility.GetText(10198);
        AddButton("Panel/ButtonClose/Button", HandleButtonCloseClicked);
        Refresh();
    }

    public override void HandleNews(AccountNews news)
    {
        if (news is NotificationsChanged) Refresh();
    }

    public void Refresh()
    {
        var group = mWindow.Get("Panel/Scroll View/Viewport/Content");
        group.DestroyChildren();
        float y = 0;
        foreach (var notification in LocalPlayer.Instance.GetNotificationManager().GetNotifications())
        {
            var row = Utility.GetTemplate(AssetBundleNames.GUI, "NotificationItem", group);
            row.Offset = new Vector2(Left, y);
            row.Get<Text>("Notification").Content = GetName(notification) + GetMessage(notification);
            AddAnswers(row, () => notification);
            y -= RowHeight;
        }
        group.Height = -y;
    }

    public void Show(bool show) => mWindow.Active = show;
    public void HandleButtonCloseClicked() => GUISystem.Instance.RemoveEntity<GUIEntitySocialSwitch>();

    // ---------- what the box of a single one shows too

    internal static string GetName(Notification? notification) => Text.Escape(notification switch
    {
        NotificationFriendApply apply => apply.mPlayerName,
        NotificationPartyInvite invite => invite.mPlayerStats.mName,
        _ => "",
    });

    internal static string GetMessage(Notification? notification) => notification switch
    {
        NotificationFriendApply => Utility.GetText(10218),
        NotificationPartyInvite => Utility.GetText(10219),
        _ => "",
    };

    internal static void AddAnswers(Node node, Func<Notification?> getNotification)
    {
        var (accept, cancel) = (node.Get<Button>("ButtonOK"), node.Get<Button>("ButtonCancel"));
        Utility.AssembleStandardButton(accept, Utility.GetText(TextDefines.TEXT_ACCEPT));
        Utility.AssembleStandardButton(cancel, Utility.GetText(TextDefines.TEXT_CANCEL));
        accept.Clicked += () => getNotification()?.Affirmative();
        cancel.Clicked += () => getNotification()?.Negative();
    }
}
