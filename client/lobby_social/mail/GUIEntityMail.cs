namespace Vorrelund;

/// <summary>The player's mails, the newest first. A mail is deleted once its attachments have been collected.</summary>
public class GUIEntityMail : GUIEntity, GUIEntity.IModal, GUIEntitySystemBar.IScreen
{
    private const float UsualHeight = 300, Gap = 15;
    private const float AttachmentStep = 172, AttachmentsBelowText = 50, AttachmentsHeight = 170;
    private const uint TextAgo = 10323;

    private Rows<MailInstance> mRows = null!;

    public override void Initialise()
    {
        Open("Mail");
        PageHead.Add(mWindow.Get("Background"));
        mRows = new(mWindow.Get("Scroll View/Viewport/Content"), "MailItem", FillRow) { Step = new(0, UsualHeight), Gap = Gap, Foot = -Gap };
        Refresh();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is MailsChanged) Refresh();
    }

    public void Refresh()
    {
        var mails = LocalPlayer.Instance.GetMailManager().GetMails();
        mWindow.Get("Scroll View").Active = mails.Count > 0;
        mWindow.Get("Notice").Active = mails.Count == 0;
        mRows.Show(mails.OrderByDescending(mail => mail.mTime), toTop: true);
    }

    public static void RequestMailAttachmentsReceive(ulong id) => Send(new NetPacket(NetMessage.MSG_MAIL_ATTACHMENTS_RECEIVE).Push(id));
    public static void RequestMailRead(ulong id) => Send(new NetPacket(NetMessage.MSG_MAIL_READ).Push(id));

    private static void FillRow(Node row, MailInstance mail)
    {
        if (ServerProxyManager.Instance.GetWorldServerProxy() is { } world)
            row.SetText("Time", Utility.GetText(TextAgo, Utility.GetRoughTimeString(world.GetRealTime() - mail.mTime)));
        row.SetText("Subject", mail.mSubject);
        var content = row.Get<Text>("Content");
        content.Content = mail.mContent;
        content.Node.Height = content.PreferredHeight;

        var group = row.Get("AttachmentGroup");
        group.AddButton("ButtonReceive", () => RequestMailAttachmentsReceive(mail.mID));
        foreach (var (index, reward) in mail.mAttachments.Where(reward => reward.mType != (int)RewardType.RT_NONE).Index())
        {
            var attachment = new RewardItem();
            attachment.Setup(group, new Vector2(index * AttachmentStep, 0), "MailAttachment");
            attachment.SetReward(reward);
            group.Children[^1].SetText("Name", Utility.GetRewardCountedName(reward));
        }
        group.Y = content.Node.Y - content.Node.Height - AttachmentsBelowText;
        row.Height = -group.Y + AttachmentsHeight;
    }
}
