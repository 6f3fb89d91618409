using System.Buffers.Binary;
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>Servers with a folder and a clock of their own, and the way in that everybody takes.</summary>
public abstract class AtTheServers : IDisposable
{
    private protected const string Device = "3f1c09a7b2e84d56903f1c09a7b2e84d56903f1c09a7b2e84d56903f1c09a7b2";

    private protected readonly string mFolder = Directory.CreateTempSubdirectory("Servers").FullName;
    private protected readonly Clock mClock = new();
    private protected Servers mServers;

    protected AtTheServers() => mServers = new Servers(mFolder, mClock);

    public void Dispose()
    {
        mServers.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    private protected void StartAgain(Action? meanwhile = null)
    {
        mServers.Dispose();
        meanwhile?.Invoke();
        mServers = new Servers(mFolder, mClock);
    }

    // ---------- what a game says

    private protected static ServerPacket Request(string account, string channel = "debug", uint version = 85, string member = "0",
        string identified = "0")
    {
        var packet = new ServerPacket(NetMessage.MSG_ACCOUNT_AUTH).U32(version).Text(account).Text(channel).Text("").Text("").Text("");
        packet.Text(identified).Text("openKey").Text("pid");
        for (int i = 0; i < 8; i++) packet.Text(member);
        return packet.Text("").Text("");
    }

    private protected NetErrorCode Refusal(ServerPacket login)
    {
        using var caller = new Caller(mServers);
        caller.Send(login);
        return (NetErrorCode)caller.Hear().U16();
    }

    /// <summary>Logs in at the login server. Returns what it answers: the player's number, and the key and the port of the world server.</summary>
    private protected (uint Id, uint Key, int Port) LogIn(string account)
    {
        using var login = new Caller(mServers);
        login.Send(Request(account));
        var answer = login.Hear();
        Assert.Equal(NetErrorCode.ERR_SUCCESSED, (NetErrorCode)answer.U16());
        uint id = answer.U32();
        uint key = answer.U32();
        int port = BinaryPrimitives.ReadInt32LittleEndian(answer.Bytes.AsSpan(^4));
        return (id, key, port);
    }

    private protected Caller Knock(string account = Device)
    {
        var (id, key, port) = LogIn(account);
        var world = new Caller(mServers, port);
        world.Send(new ServerPacket(NetMessage.MSG_PLAYER_LOGIN).U32(id).U32(key));
        return world;
    }

    private protected static ServerPacket Create(string name) => new ServerPacket(NetMessage.MSG_PLAYER_CREATE).Text(name);

    /// <summary>Creates a player, who has already heard all that the server tells after a login.</summary>
    private protected Caller Enter(string name)
    {
        var world = Knock(name);
        world.Send(Create(name));
        world.HearUntil(NetMessage.MSG_PLAYER_LOADED);
        return world;
    }

    private protected static string Hex(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(bytes);

    /// <summary>The card of somebody without memberships.</summary>
    private protected static string Card(string name) => Hex(new ServerPacket(0).Text(name, 16).ToBytes().AsSpan(4)) + new string('0', 20);
}
