using Vorrelund.Gallery;
using static Vorrelund.NetMessage;

namespace Vorrelund.Tests;

public sealed class ChatTests : IDisposable
{
    private const ushort World = 0, Party = 1, Whisper = 2;

    private readonly Lobby mLobby = new();

    public void Dispose() => mLobby.Dispose();

    private Node[] Lines => mLobby.Get("Chat/Panel/Scroll View/Viewport/Content").Children;

    /// <summary>The letters that are drawn, without the marks and with one kind of space.</summary>
    private static string Read(Node line)
        => string.Concat(line.Get<Text>().Fitted().Letters.Select(letter => char.ConvertFromUtf32(letter.Code))).Replace('\u00A0', ' ');

    private void HearParty(string words, string name = "Wren") => mLobby.Hear(MSG_CHAT, Party, 2u, AccountLink.Card(name), words);

    private void Say(string words)
    {
        Input.Type(words);
        mLobby.Frames(1);
        Input.Press(Key.Return);
        mLobby.Frames(2);
    }

    [Fact]
    public void PartyLinesNeedAPartyAndShowOnlyByTheirEcho()
    {
        mLobby.Click("Chat/MiniPanel");
        Say("Anybody?");
        Assert.StartsWith("You are not in a party.", Read(Assert.Single(Lines)));

        Sample.FillParty();
        Say("好");
        Assert.Equal("0a00e900010002007d59", Convert.ToHexStringLower(Assert.Single(mLobby.Sent())));
        Say(new string('a', 200));
        mLobby.AssertSent(MSG_CHAT, Party, new string('a', 128));
        Assert.Single(Lines);
    }

    [Fact]
    public void ANameLeadsToAWhisper()
    {
        HearParty("Hello");
        mLobby.Click("Chat/MiniPanel");
        var name = Lines[0].Get<Text>().Fitted().Letters["[Party][W".Length];
        var finger = Input.Touch(new Vector2(Lines[0].Bounds.Min.X + name.X + 2, Lines[0].Bounds.Center.Y));
        mLobby.Frames(1);
        finger.Lift();
        mLobby.Frames(1);
        mLobby.Click("Chat/Panel/SocialMenu/MenuItem_2");
        Say("Psst");
        mLobby.AssertSent(MSG_CHAT, Whisper, "Psst", 2u);

        mLobby.Hear(MSG_CHAT, Whisper, Wire.Accepted, Sample.Me, AccountLink.Card("Marlow"), "Psst", 2u);
        mLobby.Hear(MSG_CHAT, Whisper, Wire.Accepted, 2u, AccountLink.Card("Wren"), "Yes?", Sample.Me);
        mLobby.Hear(MSG_CHAT, Whisper, Wire.Accepted, Sample.Me, AccountLink.Card("Marlow"), "Who?", 99u);
        mLobby.Hear(MSG_CHAT, World, 2u, AccountLink.Card("Wren"), "Not shown");
        mLobby.Hear(MSG_CHAT, Whisper, (ushort)21);
        mLobby.Hear(MSG_CHAT, Whisper, (ushort)1);
        Assert.Equal(
            ["[Party][Wren]: Hello", "To [Wren]: Psst", "[Wren] whispers: Yes?", "To [–]: Who?", "This player is offline.", "Unknown error"],
            Lines.Select(Read));
        Assert.Equal("To [–]: Who?", Read(mLobby.Get("Chat/MiniPanel/Message")));

        mLobby.Click("Chat/Panel/InputPanel/InputHeader/ButtonClose");
        Say("To nobody");
        Assert.Empty(mLobby.Sent());
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void WhatOthersWriteIsOnlyLetters()
    {
        mLobby.Click("Chat/MiniPanel");
        foreach (var (words, shown) in new[]
        {
            ("</color><size=300>big", "</color><size=300>big"), ("ends in <", "ends in <"), ("{0} {7}", "{0} {7}"), ("🙂!", "🙂!"),
            ("one\n[Party][Otto]: two", "one [Party][Otto]: two"), ("Moderator here", "********* here"),
        })
        {
            HearParty(words, name: "<b>");
            var text = Lines[^1].Get<Text>().Fitted();
            Assert.Equal(("[Party][<b>]: " + shown, 1), (Read(Lines[^1]), text.Lines.Count));
            Assert.All(text.Letters, letter => Assert.Equal((19, Defines.ColorParty), (letter.Font, letter.Color)));
        }
    }

    [Fact]
    public void ALongHistoryComesBackScrolledToItsEnd()
    {
        var world = ServerProxyManager.Instance.GetWorldServerProxy()!;
        for (int line = 1; line <= 520; line++)
            world.Receive(Wire.Packet((ushort)MSG_CHAT, Party, 2u, AccountLink.Card("Wren"), $"{new string('W', line % 120)} {line}"));
        mLobby.Until(() => LocalPlayer.Instance.GetChatCache().GetLastChat()?.mMessage.EndsWith(" 520") == true);
        mLobby.Click("SystemBar/GroupButton/ButtonMail");
        mLobby.Click("Mail/Background/ButtonClose");
        mLobby.Click("Chat/MiniPanel");

        Assert.EndsWith(" 520", Read(Lines[^1]));
        Assert.InRange(Lines[^1].Bounds.Min.Y - mLobby.Get("Chat/Panel/Scroll View").Bounds.Min.Y, 0, 8);
        Assert.InRange(Lines.Length, 3, 60);
    }
}
