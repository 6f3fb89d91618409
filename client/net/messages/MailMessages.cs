namespace Vorrelund;

internal static class MailMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_MAILS_GET] = HandleMailsGet,
        [NetMessage.MSG_MAIL_READ] = HandleMailRead,
        [NetMessage.MSG_MAIL_ATTACHMENTS_RECEIVE] = HandleMailAttachmentsReceive,
    };

    private static MailManager Mails => LocalPlayer.Instance.GetMailManager();

    private static void HandleMailsGet(NetReader br)
    {
        if (br.List(br => new MailInstance(br), Mails.ClearMails, Mails.AddMail)) new MailsChanged().Raise();
    }

    private static void HandleMailRead(NetReader br)
    {
        var mail = Mails.GetMail(br.U64());
        bool read = br.Flag();
        if (mail == null) return;
        mail.mRead = read;
        new MailsChanged().Raise();
    }

    /// <summary>Collecting the attachments deletes the mail.</summary>
    private static void HandleMailAttachmentsReceive(NetReader br)
    {
        if (Mails.GetMail(br.U64()) is not { } mail) return;
        new RewardsReceived(mail.mAttachments).Raise();
        Mails.RemoveMail(mail.mID);
        new MailsChanged().Raise();
    }
}
