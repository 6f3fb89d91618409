using static Vorrelund.NetMessage;

namespace Vorrelund.Tests;

public class MailTests
{
    private const uint FirstAndLastPart = 3;

    /// <summary>A mail with silver in its second and fourth place.</summary>
    private static object[] Letter(ulong id, long age, string content) =>
    [
        id, false, Wire.Noon - age, AccountLink.Fixed($"Letter {id}", 65), AccountLink.Fixed(content, 257),
        .. Enumerable.Range(0, 5).SelectMany(place => new object[] { (ushort)(place % 2), 0u, 500u }),
    ];

    [Fact]
    public void LettersStandNewestFirstAndGoWhenCollected()
    {
        using var lobby = new Lobby();
        lobby.Click("SystemBar/GroupButton/ButtonMail");
        Assert.True(lobby.Shows("Mail/Notice"));

        lobby.Hear(MSG_MAILS_GET, [FirstAndLastPart, 2u, .. Letter(7, 3 * 86400, "Short"), .. Letter(8, 7300, @"One\nTwo\nThree")]);
        var rows = lobby.Get("Mail/Scroll View/Viewport/Content").Children;
        Assert.False(lobby.Shows("Mail/Notice"));
        Assert.Equal(["2 h ago", "3 d ago"], rows.Select(row => row.Get<Text>("Time").Content.Replace('\u00A0', ' ')));
        Assert.Equal((-rows[0].Height - 15, 2 * 27), (rows[1].Y, rows[0].Height - rows[1].Height));
        Assert.Equal([0, 172], rows[0].Get("AttachmentGroup").Children.Where(cell => cell.Name == "MailAttachment").Select(cell => cell.X));

        lobby.Click(rows[1].Get("AttachmentGroup/ButtonReceive"));
        lobby.AssertSent(MSG_MAIL_ATTACHMENTS_RECEIVE, 7UL);
        lobby.Hear(MSG_MONEY_MODIFY, (ushort)CurrencyType.CRT_SILVER, 1000L);
        lobby.Hear(MSG_MAIL_ATTACHMENTS_RECEIVE, 7UL);
        Assert.Equal("Letter 8", Assert.Single(lobby.Get("Mail/Scroll View/Viewport/Content").Children).Get<Text>("Subject").Content);
        Assert.Equal(("49,250", true), (lobby.Text("Mail/Background/Money_0/Text"), lobby.Shows("RewardNotify")));
        Assert.Empty(Log.Problems);
    }
}
