namespace Vorrelund.Server;

internal static class Mails
{
    private const uint WelcomeMail = 1;

    internal static void SendAll(Visitor visitor) => visitor.Send(ServerPacket.InParts(NetMessage.MSG_MAILS_GET, visitor.Player.Mails, Write));

    /// <summary>Posts the mail that a new player finds when he first comes into the camp.</summary>
    internal static void Welcome(PlayerRecord player, Calendar calendar)
    {
        if (LetterDataManager.Instance.GetData(WelcomeMail) is { } mail)
            Add(player, mail.mName, mail.mDescription, mail.mRewards, calendar);
    }

    /// <summary>Sends a mail to all players, also to those who are away.</summary>
    internal static void Post(WorldServer world, LetterData mail)
    {
        foreach (var account in world.Accounts.All.Where(account => account.Player != null && !account.IsBot))
            Post(world, account, mail.mName, mail.mDescription, mail.mRewards);
    }

    internal static void Post(WorldServer world, Account account, string subject, string content, Reward[] presents)
    {
        Add(account.Player!, subject, content, presents, world.Calendar);
        if (world.Find(account.Id) is { } visitor) SendAll(visitor);
    }

    private static void Add(PlayerRecord player, string subject, string content, Reward[] presents, Calendar calendar)
        => player.Mails.Add(new MailRecord
    {
        Id = ++player.LastGoodsId,
        Sent = calendar.Now,
        Subject = subject,
        Content = content.Replace("\n", "\\n"),
        Presents = [.. presents.Select(reward => new Present
        {
            Type = (RewardType)reward.mType, Kind = reward.mData[0], Count = reward.mData[1],
        })],
    });

    [Answers(NetMessage.MSG_MAIL_READ)]
    internal static void Read(Visitor visitor, Request request)
    {
        if (Find(visitor, request.U64()) is not { } mail) return;
        mail.Read = true;
        visitor.Send(new ServerPacket(request.Message).U64(mail.Id).Flag(mail.Read));
    }

    /// <summary>Hands out a mail's presents and deletes it.</summary>
    [Answers(NetMessage.MSG_MAIL_ATTACHMENTS_RECEIVE)]
    internal static void Receive(Visitor visitor, Request request)
    {
        if (Find(visitor, request.U64()) is not { } mail) return;
        visitor.Player.Mails.Remove(mail);
        foreach (var present in mail.Presents) visitor.Goods.Give(present.Type, present.Kind, present.Count);
        visitor.Send(new ServerPacket(request.Message).U64(mail.Id));
    }

    private static MailRecord? Find(Visitor visitor, ulong id) => visitor.Player.Mails.Find(mail => mail.Id == id);

    private static void Write(ServerPacket packet, MailRecord mail)
    {
        packet.U64(mail.Id).Flag(mail.Read).I64(mail.Sent);
        packet.Text(mail.Subject, Defines.MAIL_MAX_SUBJECT_WSTR).Text(mail.Content, Defines.MAIL_MAX_CONTENT_WSTR);
        packet.Row(5, mail.Presents, (packet, present) => packet.U16((int)present.Type).U32(present.Kind).U32(present.Count));
    }
}

public class MailRecord
{
    public ulong Id;
    public bool Read;
    public long Sent;

    /// <summary>Lines are separated by a backslash and an n.</summary>
    public string Subject = "", Content = "";
    public Present[] Presents = [];
}

/// <summary>A currency and its amount, or a kind and how many of it.</summary>
public struct Present
{
    public RewardType Type;
    public uint Kind, Count;
}
