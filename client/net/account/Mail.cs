/*
 * Reads mails from server messages and keeps them in order of arrival until they are removed or
 * cleared.
 */
namespace Vorrelund;

public class MailInstance(NetReader br)
{
    /// <summary>
    /// The fields are read in the order of their declaration, which must stay that of the message.
    /// </summary>
    public readonly ulong mID = br.U64();
    public bool mRead = br.Flag();
    public readonly long mTime = br.Int64();
    public readonly string mSubject = br.Text(Defines.MAIL_MAX_SUBJECT_WSTR);

    /// <summary>The server writes a line break as a backslash and an n.</summary>
    public readonly string mContent = br.Text(Defines.MAIL_MAX_CONTENT_WSTR).Replace("\\n", "\n");

    /// <summary>Unused places hold RT_NONE.</summary>
    public readonly Reward[] mAttachments = br.Many(Defines.MAIL_MAX_ATTACHMENTS, br => new Reward(br));
}

public class MailManager
{
    private readonly List<MailInstance> mMails = [];

    public IReadOnlyList<MailInstance> GetMails() => mMails;
    public int GetNumMails() => mMails.Count;
    public MailInstance? GetMail(ulong id) => mMails.Find(mail => mail.mID == id);
    public void AddMail(MailInstance mail) => mMails.Add(mail);
    /// <summary>
    /// For an unknown id GetMail gives null, which the list doesn't contain, so nothing is removed.
    /// </summary>
    public void RemoveMail(ulong id) => mMails.Remove(GetMail(id)!);
    public void ClearMails() => mMails.Clear();
}
