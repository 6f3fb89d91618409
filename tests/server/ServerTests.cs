using Vorrelund.Server;

namespace Vorrelund.Tests;

public sealed class ServerTests : IDisposable
{
    private const string Device = "3f1c09a7b2e84d56903f1c09a7b2e84d56903f1c09a7b2e84d56903f1c09a7b2";

    private readonly string mFolder = Directory.CreateTempSubdirectory("Servers").FullName;
    private readonly Clock mClock = new();
    private Servers mServers;

    public ServerTests() => mServers = new Servers(mFolder, mClock);

    public void Dispose()
    {
        mServers.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now = new(2031, 5, 30, 21, 30, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(2), "East", "East");
    }

    private static Frame Request(string account, string channel = "debug", uint version = 85)
    {
        var frame = new Frame(NetMessage.MSG_ACCOUNT_AUTH).U32(version).Text(account).Text(channel).Text("").Text("").Text("");
        frame.Text("0").Text("openKey").Text("pid");
        for (int i = 0; i < 8; i++) frame.Text("0");
        return frame.Text("").Text("");
    }

    /// To the world's door, with the key in hand.
    private Caller LogIn(string account = Device)
    {
        using var login = new Caller(mServers);
        login.Send(Request(account));
        var answer = login.Hear();
        Assert.Equal((ushort)0, answer.U16());
        uint id = answer.U32(), key = answer.U32();
        answer.U16();
        for (int i = 0; i < "127.0.0.1".Length; i++) answer.Flag();
        var world = new Caller(mServers, (int)answer.U32());
        world.Send(new Frame(NetMessage.MSG_PLAYER_LOGIN).U32(id).U32(key));
        return world;
    }

    private Caller Enter(string name, string account = Device)
    {
        var world = LogIn(account);
        world.HearUntil(NetMessage.MSG_PLAYER_GET);
        world.Send(new Frame(NetMessage.MSG_PLAYER_CREATE).Text(name));
        return world;
    }

    private static string Hex(byte[] bytes) => Convert.ToHexStringLower(bytes);

    [Fact]
    public void TheConversationOfANewPlayer()
    {
        var request = Request(Device).ToBytes();
        Assert.Equal((220, "dc00140055000000800033006600"), (request.Length, Hex(request[..14])));
        Assert.Equal("1d0014000000701101000403020109003132372e302e302e312a230000",
            Hex(LoginServer.Welcome(70000, 0x01020304, "127.0.0.1", 9002).ToBytes()));

        using var world = LogIn();
        // 30 May, 23:30 by the servers' clock: the day ends in half an hour, the month a day later.
        Assert.Equal("2400170000000100" + "d8a9827300000000" + "02000000" + "e0b0827300000000" + "6002847300000000", Hex(world.Hear().Bytes));
        var account = world.Hear();
        Assert.Equal((NetMessage.MSG_ACCOUNT_GET, 326), (account.Message, account.Bytes.Length));
        Assert.Equal("0600a1001400", Hex(world.Hear().Bytes));
        Assert.True(world.HearsNothing());

        world.Send("0e00a2000800 4d00 6100 7900 6100");
        var heard = world.HearUntil(NetMessage.MSG_PLAYER_LOADED);
        Assert.Equal((NetMessage.MSG_PLAYER_CREATE, 735), (heard[0].Message, heard[0].Bytes.Length));
        Assert.Equal("0000" + "4d00610079006100" + new string('0', 52), Hex(heard[0].Bytes[4..40]));
        Assert.Equal("0400a300", Hex(heard[^1].Bytes));
        Assert.Equal([181, 184, 188, 192, 196, 204, 210, 213, 215, 241, 247, 253, 275, 1004], heard[1..^1].Select(frame => (int)frame.Message).Order());

        world.Send("0800 0100 0000c03f");
        Assert.Equal("080001000000c03f", Hex(world.Hear().Bytes));
    }
}
