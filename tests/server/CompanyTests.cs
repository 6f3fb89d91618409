using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>Several players, and who of them hears what.</summary>
public sealed class CompanyTests : AtTheServers
{
    private const string Maya = "70110100", Noa = "71110100", Ivo = "72110100";

    private static string Counted(string text) => Hex(new ServerPacket(0).Text(text).ToBytes().AsSpan(4));
    private static void Hears(Caller caller, string message) => Assert.Equal(message.Replace(" ", ""), Hex(caller.Hear().Bytes.AsSpan(2)));

    [Fact]
    public void FriendsAreAskedMadeSeenAndLost()
    {
        mServers.Order("skip tutorial");
        using var maya = Enter("Maya");
        var noa = Enter("Noa");
        foreach (var (name, answer) in new[] { ("Nobody", "1600"), ("maya", "1a00"), ("NOA", "0000" + Noa + Counted("Noa")) })
        {
            maya.Send(new ServerPacket(NetMessage.MSG_FRIEND_APPLY).Text(name));
            Hears(maya, "d900" + answer);
        }
        Hears(noa, "d800" + Maya + Card("Maya")[..68]);

        noa.Send("0800 da00 72110100");                     // who never asked
        Hears(noa, "da00 0100");
        noa.Send("0800 da00" + Maya);
        Hears(noa, "da00 0000" + Maya + Card("Maya") + "0100");
        Hears(maya, "da00 0000" + Noa + Card("Noa") + "0100");

        noa.Send("0600 1b00 0100");
        Hears(maya, "d400" + Noa + "0200");
        noa.Dispose();
        Hears(maya, "d400" + Noa + "0000");
        Assert.True(maya.HearsNothing());
        using var again = Knock("Noa");
        var friends = again.HearUntil(NetMessage.MSG_PLAYER_LOADED).Find(packet => packet.Message == NetMessage.MSG_FRIENDS_GET)!;
        Assert.Equal("01000000" + Maya + Card("Maya") + "0100", Hex(friends.Bytes.AsSpan(4)));
        Hears(maya, "d400" + Noa + "0100");

        maya.Send("0800 d600" + Noa);
        Hears(maya, "d600" + Noa);
        Hears(again, "d600" + Maya);
        again.Send(new ServerPacket(NetMessage.MSG_FRIEND_APPLY).Text("Maya"));
        again.Hear();
        maya.Hear();
        maya.Send("0800 db00" + Noa);
        Hears(maya, "dc00" + Noa);
        Hears(again, "db00" + Maya);
        Assert.True(maya.HearsNothing() && again.HearsNothing());
    }

    [Fact]
    public void APartyGathersChangesAndEnds()
    {
        using Caller maya = Enter("Maya"), noa = Enter("Noa"), ivo = Enter("Ivo");
        string mayaMember = Member(Maya, "Maya"), noaMember = Member(Noa, "Noa"), ivoMember = Member(Ivo, "Ivo");

        noa.Send("0800 e000" + Maya);                       // nobody has invited her
        Hears(noa, "e100 0100");
        Invite(maya, Noa, noa);
        maya.Send("0800 dd00" + Noa);                       // again, at once: she does not hear of it
        Hears(maya, "de00 0000" + Noa);
        noa.Send("0800 df00" + Maya);
        Hears(maya, "df00" + Noa);
        Invite(maya, Noa, noa);
        noa.Send("0800 e000" + Maya);
        Hears(noa, "e100 0000 0200" + mayaMember + noaMember + Maya);
        Hears(maya, "e200 0200" + mayaMember + noaMember + Maya);

        ivo.Send("0800 dd00" + Noa);
        Hears(ivo, "de00 1b00" + Noa);
        Invite(noa, Ivo, ivo);
        ivo.Send("0800 e000" + Noa);
        Hears(ivo, "e100 0000 0300" + mayaMember + noaMember + ivoMember + Maya);
        Hears(maya, "e200" + ivoMember);
        Hears(noa, "e200" + ivoMember);

        ivo.Send("0600 e500 0100");
        foreach (var member in (Caller[])[maya, noa, ivo]) Hears(member, "e500" + Ivo + "0100");
        ivo.Send("0800 a500 02000000");
        Hears(ivo, "a500 02000000");
        foreach (var other in (Caller[])[maya, noa]) Hears(other, "e200" + Member(Ivo, "Ivo", character: "02", status: "01"));

        ivo.Send("0800 e400" + Maya);                       // he does not lead
        maya.Send("0400 e300");
        Hears(maya, "e300" + Maya);
        foreach (var other in (Caller[])[noa, ivo]) Hears(other, "e300" + Maya + "01" + Noa);
        noa.Send("0800 e400" + Ivo);
        foreach (var other in (Caller[])[noa, ivo]) Hears(other, "e400" + Ivo);
        noa.Send("0400 e300");
        Assert.True(maya.HearsNothing() && noa.HearsNothing() && ivo.HearsNothing());

        void Invite(Caller host, string guest, Caller invited)
        {
            host.Send("0800 dd00" + guest);
            Hears(host, "de00 0000" + guest);
            Hears(invited, "dd00" + (host == maya ? Maya + Card("Maya") : Noa + Card("Noa")));
        }

        static string Member(string id, string name, string character = "01", string status = "00")
            => id + Card(name) + character + "000000" + "00000000" + "00000000" + status + "00";
    }

    [Fact]
    public void APartyWaitsForABattleTogetherUntilOneOfThemGoes()
    {
        using Caller maya = Enter("Maya"), noa = Enter("Noa"), ivo = Enter("Ivo");
        maya.Send("0800 dd00" + Noa);
        noa.HearUntil(NetMessage.MSG_PARTY_INVITE);
        noa.Send("0800 e000" + Maya);
        maya.HearUntil(NetMessage.MSG_PARTY_JOIN);
        maya.Send("0600 1d00 0200");
        Hears(maya, "1d00 0100");                           // Noa is not ready
        noa.Send("0600 e500 0100");
        Hears(maya, "e500" + Noa + "0100");

        maya.Send("0600 1d00 0200");
        foreach (var member in (Caller[])[maya, noa])
            Assert.Equal("1d000000" + "02001e003200" + "02000000", Hex(member.HearUntil(NetMessage.MSG_PARTY_JOIN_BATTLE_QUEUE)[^1].Bytes.AsSpan(2)));
        ivo.Send("0800 dd00" + Noa);
        Hears(ivo, "de00 1b00" + Noa);

        noa.Send("0400 e300");
        foreach (var member in (Caller[])[maya, noa])
        {
            Assert.Equal("1e000000", Hex(member.HearUntil(NetMessage.MSG_PARTY_LEAVE_BATTLE_QUEUE)[^1].Bytes.AsSpan(2)));
            member.HearUntil(NetMessage.MSG_PARTY_LEAVE);
        }
        mClock.Now += TimeSpan.FromSeconds(10);
        Assert.True(maya.HearsNothing() && noa.HearsNothing());
    }

    [Fact]
    public void NobodyJoinsWhoeverFights()
    {
        using Caller maya = Enter("Maya"), noa = Enter("Noa");
        maya.Send("0800 dd00" + Noa);
        noa.HearUntil(NetMessage.MSG_PARTY_INVITE);
        maya.Send("0600 1b00 0100");                        // a new player's first battle waits for nobody else
        maya.HearUntil(NetMessage.MSG_PLAYER_JOIN_BATTLE_QUEUE);
        Assert.True(maya.HearsNothing());
        mClock.Now += TimeSpan.FromSeconds(1);
        maya.HearUntil(NetMessage.MSG_ASSIGN_BATTLE);
        noa.Send("0800 e000" + Maya);
        Hears(noa, "e100 1d00");
    }

    [Fact]
    public void WordsReachThoseForWhomTheyAre()
    {
        using Caller maya = Enter("Maya"), noa = Enter("Noa"), ivo = Enter("Ivo");
        maya.Send(Say(ChatChannel.CC_WORLD, "Hi"));
        foreach (var other in (Caller[])[maya, noa, ivo]) Hears(other, "e900 0000" + Maya + Card("Maya") + Counted("Hi"));
        maya.Send(Say(ChatChannel.CC_PARTY, "Hm"));
        Hears(maya, "e900 0100" + Maya + Card("Maya") + Counted("Hm"));
        maya.Send(Say(ChatChannel.CC_WHISPER, "Psst").U32(70001));
        foreach (var other in (Caller[])[maya, noa]) Hears(other, "e900 0200 0000" + Maya + Card("Maya") + Counted("Psst") + Noa);
        maya.Send(Say(ChatChannel.CC_WHISPER, "Psst").U32(70009));
        Hears(maya, "e900 0200 1500");
        maya.Send(Say(ChatChannel.CC_WORLD, new string('a', 129)));
        Assert.True(maya.HearsNothing() && noa.HearsNothing() && ivo.HearsNothing());

        static ServerPacket Say(ChatChannel channel, string text) => new ServerPacket(NetMessage.MSG_CHAT).U16((int)channel).Text(text);
    }
}
