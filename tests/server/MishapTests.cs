using System.Net.Sockets;
using System.Text.Json.Nodes;
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>Nothing that was earned gets lost, and one hostile game harms nobody else.</summary>
public class MishapTests : AtTheServers
{
    private const string Ping = "080001000000c03f";

    private string AccountsFile => Path.Combine(mFolder, "accounts.json");

    private Account Stored()
    {
        Account account = null!;
        mServers.Change(world => account = world.Accounts.FindPlayer("Maya")!);
        return account;
    }

    private void NextSecond()
    {
        mClock.Now += TimeSpan.FromSeconds(1);
        mServers.Step();
    }

    // ---------- the accounts

    [Fact]
    public void AFailedSaveIsToldOnceAndMadeUpFor()
    {
        using var maya = Enter("Maya");
        NextSecond();
        var obstacle = Directory.CreateDirectory(AccountsFile + ".new");
        mServers.Order("give gold 123000");
        for (int i = 0; i < 3; i++) NextSecond();
        Assert.Contains("cannot be saved", maya.HearUntil(NetMessage.MSG_GM_ANNOUNCEMENT)[^1].Text());
        Assert.True(maya.HearsNothing());

        obstacle.Delete();
        NextSecond();
        Assert.Equal(Stored().Gold, (long)JsonNode.Parse(File.ReadAllText(AccountsFile))![0]!["Gold"]!);
    }

    [Theory]
    [InlineData("[{\"Id\": 70000, ")]
    [InlineData("")]
    [InlineData("null")]
    public void ADamagedFileCostsNothing(string text)
    {
        using (Enter("Maya")) mServers.Order("give gold 123000");
        StartAgain(() => File.WriteAllText(AccountsFile, text));
        Assert.True(Stored().Gold >= 123000);
        Assert.Equal(text, File.ReadAllText(Assert.Single(Directory.GetFiles(mFolder, "*damaged*"))));
    }

    [Theory]
    [InlineData("Ranking", "null")]
    [InlineData("Ranking", "{\"Day\": {\"Counts\": [1]}, \"BestRanks\": null}")]
    [InlineData("Money", "[77]")]
    [InlineData("Skins", "[null, {\"Id\": 900, \"Kind\": 987654, \"Attributes\": null}]")]
    [InlineData("SelectedCharacter", "987654")]
    public void AnAccountThatDoesNotFitIsRepaired(string field, string value)
    {
        using (Enter("Maya")) mServers.Order("give gold 123000");
        StartAgain(() =>
        {
            var accounts = JsonNode.Parse(File.ReadAllText(AccountsFile))!;
            accounts[0]!["Player"]![field] = JsonNode.Parse(value);
            File.WriteAllText(AccountsFile, accounts.ToJsonString());
        });
        using var maya = Knock("Maya");
        maya.HearUntil(NetMessage.MSG_PLAYER_LOADED);
        JoinQueue(maya);
        maya.HearUntil(NetMessage.MSG_ASSIGN_BATTLE);
        Assert.True(Stored().Gold >= 123000);
        Assert.DoesNotContain(Stored().Player!.Skins, skin => skin.Kind == 987654);
    }

    [Fact]
    public void SoundAccountsAreLeftAsTheyAre()
    {
        Enter("Maya").Dispose();
        string before = "";
        StartAgain(() => before = File.ReadAllText(AccountsFile));
        mServers.Change(world => world.Accounts.Save());
        Assert.Equal(before, File.ReadAllText(AccountsFile));
        Assert.Empty(Directory.GetFiles(mFolder, "*damaged*"));
    }

    [Fact]
    public void ARentedSkinThatRanOutWhileWornLeavesTheAccountSound()
    {
        Enter("Maya").Dispose();
        var player = Stored().Player!;
        uint skin = new Goods(Stored()).Lend(Defines.WeaponRentSkins[0], seconds: 1, mClock.Now.ToUnixTimeSeconds());
        player.WornSkins.Add(new WornSkin { Character = player.SelectedCharacter, Skin = skin });
        NextSecond();
        using (var maya = Knock("Maya")) maya.HearUntil(NetMessage.MSG_PLAYER_LOADED);
        Assert.DoesNotContain(player.Skins, owned => owned.Id == skin);

        StartAgain();
        Assert.Empty(Directory.GetFiles(mFolder, "*damaged*"));
    }

    [Fact]
    public void WhoNeverChoseANameIsNotKept()
    {
        using (Knock("nobody")) Enter("Maya").Dispose();
        StartAgain();
        Assert.Equal("Maya", Assert.Single(new Accounts(mFolder).All).Name);
    }

    /// <summary>
    /// The machine's clock was a year ahead for an evening. What could be had once a day can be had again, while the servers ran on or not.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEveningInTheFutureLocksNothing(bool startAgain)
    {
        const uint TinChest = 10001;
        const long Day = 86400;
        mClock.Ahead = TimeSpan.FromDays(365);
        if (startAgain) StartAgain();
        using (var maya = Enter("Maya"))
        {
            Assert.Equal(1, Sign(maya));
            Assert.Equal(1, Buy(maya));
            mServers.Change(world =>
            {
                var visitor = world.Find(Stored().Id)!;
                foreach (var quest in visitor.Player.Quests) quest.Completed = true;
                visitor.Goods.Lend(Defines.WeaponRentSkins[0], Day, world.Calendar.Now);
                visitor.Player.MoreMoneyUntil = world.Calendar.Now + Day;
            });
        }
        mServers.Step();
        mClock.Ahead = default;
        if (startAgain) StartAgain();

        mClock.Now += TimeSpan.FromMinutes(1);
        using var back = Knock("Maya");
        var quests = back.HearUntil(NetMessage.MSG_PLAYER_LOADED).Find(packet => packet.Message == NetMessage.MSG_QUESTS_GET)!;
        for (uint left = quests.U32(); left > 0; left--)
        {
            quests.U32();
            Assert.InRange(quests.I64(), mClock.Now.ToUnixTimeSeconds(), mClock.Now.AddDays(7).ToUnixTimeSeconds());
            Assert.Equal(0u, quests.U32());
            Assert.False(quests.Flag());
        }
        foreach (long end in (long[])[Stored().Player!.MoreMoneyUntil, Stored().Player!.Skins.Max(skin => skin.Expires)])
            Assert.InRange(end - mClock.Now.ToUnixTimeSeconds(), Day - 60, Day);
        Assert.Equal(2, Sign(back));
        Assert.Equal(1, Buy(back));
        NextSecond();
        mClock.Now = mClock.Now.Date.AddHours(22);      // midnight, where the servers are
        Assert.Equal(mClock.Now.AddDays(1).ToUnixTimeSeconds(), back.HearUntil(NetMessage.MSG_LEADERBOARD_RESET_DAILY)[^1].I64());

        // The number of days on which the present has been taken.
        int Sign(Caller player)
        {
            player.Send(new ServerPacket(NetMessage.MSG_SIGN));
            var answer = player.HearUntil(NetMessage.MSG_SIGN)[^1];
            answer.I64();
            return answer.U16();
        }

        // How many have been bought today.
        int Buy(Caller player)
        {
            player.Send(new ServerPacket(NetMessage.MSG_CHEST_PURCHASE).U32(TinChest).U16(0));
            var answer = player.HearUntil(NetMessage.MSG_CHEST_PURCHASE)[^1].Bytes;
            return BitConverter.ToUInt16(answer, answer.Length - 2);
        }
    }

    [Fact]
    public void ABattleThatCannotOpenCostsOnlyTheLinesOfThoseWhoWaitedForIt()
    {
        using Caller maya = Enter("Maya"), otto = Enter("Otto");
        Stored().Player!.Skins = null!;
        JoinQueue(maya);
        Assert.True(maya.Hear(1 << 16).Length < 1 << 16);
        AssertAnswered(otto);
    }

    private void JoinQueue(Caller caller)
    {
        caller.Send(new ServerPacket(NetMessage.MSG_PLAYER_JOIN_BATTLE_QUEUE).U16((int)BattleMode.BM_SURVIVAL_SOLO));
        caller.HearUntil(NetMessage.MSG_PLAYER_JOIN_BATTLE_QUEUE);
        mClock.Now += TimeSpan.FromMinutes(1);
    }

    [Fact]
    public void GiftsAndSkippedHoursStay()
    {
        using var maya = Enter("Maya");
        mServers.Order("give experience 40000");
        Assert.True(maya.HearUntil(NetMessage.MSG_EXPERIENCE_UPDATE)[^1].U16() > 5);
        Assert.Throws<FormatException>(() => mServers.Order("give chest 987654 1"));
        mServers.Order("skip 48");
        maya.HearUntil(NetMessage.MSG_PLAYER_KICKED);

        StartAgain();
        using var back = Knock("Maya");
        var welcome = back.Hear();
        Assert.Equal(0, welcome.U16());
        Assert.Equal(1, welcome.U16());
        Assert.Equal(mClock.Now.AddHours(48).ToUnixTimeSeconds(), welcome.I64());
    }

    // ---------- hostile games

    private static void AssertAnswered(Caller caller)
    {
        caller.Send(Ping);
        Assert.Equal(Ping, Hex(caller.HearUntil(NetMessage.MSG_PING)[^1].Bytes));
    }

    [Fact]
    public async Task WhoSendsWithoutPauseLosesHisLine()
    {
        using Caller hostile = new(mServers), other = new(mServers);
        byte[] pings = Convert.FromHexString(string.Concat(Enumerable.Repeat(Ping, 8000)));
        var flood = Task.Factory.StartNew(() =>
        {
            for (long sent = 0; sent < 100 << 20; sent += pings.Length) hostile.Send(pings);
        }, TaskCreationOptions.LongRunning);

        while (!flood.IsCompleted)
        {
            mClock.Now += TimeSpan.FromSeconds(0.01);
            AssertAnswered(other);
        }
        await Assert.ThrowsAsync<IOException>(() => flood);
        AssertAnswered(other);
    }

    [Fact]
    public void WhoNeverReadsLosesHisLine()
    {
        using Caller hostile = Enter("Maya"), other = Enter("Noa");
        var page = new ServerPacket(NetMessage.MSG_GM_ANNOUNCEMENT).Text(new string('x', 30_000));
        mServers.Change(world =>
        {
            var visitor = world.Visitors.First(visitor => visitor.Player.Name == "Maya");
            for (int i = 0; i < 100 && !visitor.Link.Closed; i++) visitor.Send(page);
            Assert.True(visitor.Link.Closed);
        });
        AssertAnswered(other);
    }

    [Fact]
    public void IdleConnectionsKeepNobodyOut()
    {
        var idle = new List<TcpClient>();
        while (idle.Count < Listener.MostLinks + 50)
        {
            idle.Add(new TcpClient(Listener.Host, mServers.Port));
            mServers.Step();
        }
        Assert.Equal(Listener.MostLinks, mServers.Links);
        Enter("Maya").Dispose();
        idle.ForEach(socket => socket.Dispose());
    }
}
