namespace Vorrelund.Server;

/// <summary>Authenticates accounts, and gives each client the address of the world server.</summary>
internal sealed class LoginServer(WorldServer world, Mischief mischief, int port) : IDisposable
{
    private static readonly string[] sChannels =
    [
        Defines.CHANNEL_PELLGAME, Defines.CHANNEL_AMBREL, Defines.CHANNEL_CORVI, Defines.CHANNEL_FENWY, Defines.CHANNEL_YARL,
        Defines.CHANNEL_GOOGLE, Defines.CHANNEL_IOS, Defines.CHANNEL_DEBUG,
    ];

    private readonly Listener mListener = new(mischief, port);

    public int Port => mListener.Port;
    public int Links => mListener.Links;

    public void Step() => mListener.Step((link, request) =>
    {
        if (request.Message == NetMessage.MSG_ACCOUNT_AUTH) link.Send(LogIn(request));
    });

    private ServerPacket LogIn(Request request)
    {
        if (request.U32() != Defines.VERSION_SERVER) return Refuse(NetErrorCode.ERR_ACCOUNT_AUTH_VERSION_NOT_MATCH);

        string name = request.Text();
        string channel = request.Text();
        for (int tag = 0; tag < Defines.NUM_ACCOUNT_TAGS; tag++) request.Text();
        string identified = request.Text();
        string openKey = request.Text();
        string platform = request.Text();
        var blue = ReadMembership(request);
        var yellow = ReadMembership(request);
        string time = request.Text();
        string token = request.Text();

        if (name.Length is 0 or > Defines.MAX_ACCOUNT_WSTR) return Refuse(NetErrorCode.ERR_ACCOUNT_AUTH_INVALID_TOKEN);
        if (!sChannels.Contains(channel, StringComparer.OrdinalIgnoreCase)) return Refuse(NetErrorCode.ERR_ACCOUNT_UNKNOWN_CHANNEL);

        var account = world.Accounts.Enter(name, channel, world.Calendar.Now);
        ClockRepair.ForgetFuture(account, world.Calendar.Now);
        (account.Blue, account.Yellow) = (blue, yellow);
        account.Identified = ushort.TryParse(identified, out ushort state) ? state : (ushort)0;
        if (account.Identified != 0 && Entrance.GetSecondsOfToday(account, world.Calendar) > Defines.MAX_ANTI_ADDICTION_TIME)
            return Refuse(NetErrorCode.ERR_ACCOUNT_AUTH_ANTI_ADDICTION).I64(world.Calendar.NextDay - world.Calendar.Now);
        return Welcome(account.Id, world.Expect(account), Listener.Host, world.Port);
    }

    private static Membership ReadMembership(Request request) => new()
    {
        Member = request.Text() == "1",
        Year = request.Text() == "1",
        Level = ushort.TryParse(request.Text(), out ushort level) ? level : (ushort)0,
        Super = request.Text() == "1",
    };

    private static ServerPacket Refuse(NetErrorCode reason) => new(NetMessage.MSG_ACCOUNT_AUTH, reason);

    internal static ServerPacket Welcome(uint player, uint key, string host, int port)
        => new ServerPacket(NetMessage.MSG_ACCOUNT_AUTH, NetErrorCode.ERR_SUCCESSED).U32(player).U32(key).Ascii(host).U32((uint)port);

    public void Dispose() => mListener.Dispose();
}
