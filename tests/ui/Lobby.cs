using System.Runtime.CompilerServices;
using Vorrelund.Gallery;

namespace Vorrelund.Tests;

/// <summary>
/// The sample player in the real hall, with the test as his world server: it clicks, reads, says packets and sees what the game sends.
/// A path begins with the name of a window's template: "BattleBar/ButtonBattle".
/// </summary>
internal sealed class Lobby : IDisposable
{
    private readonly TestServer mServer;

    /// <summary>
    /// Opens the hall, at this time of the server and with an account that the first argument has filled. Popups that greet the player are closed.
    /// </summary>
    public Lobby(Action? prepare = null, long time = Wire.Noon, Publisher edition = Publisher.PUB_MB_DEFAULT)
    {
        (Settings.Instance.Edition, Settings.Instance.Language) = (Publisher.PUB_MB_DEFAULT, Language.English);
        Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        Settings.Instance.Edition = edition;
        Sample.FillAccount();
        LocalPlayer.Instance.GetAccountInfo().mIdentified = 0;      // no limit on play time, whose windows would cover the lobby
        prepare?.Invoke();

        mServer = new TestServer(Game);
        ServerProxyManager.Instance.ConnectToWorldServer("127.0.0.1", mServer.Port);
        mServer.Accept();
        Hear(NetMessage.MSG_PLAYER_LOGIN, Wire.Accepted, (ushort)1, time, 8, time + 3600, time + 7200);
        ServerProxyManager.Instance.GetWorldServerProxy()!.SetPingEnabled(false);
        Hear(NetMessage.MSG_PLAYER_LOADED);
        Until(() => Playing.IsInHall);
        GUISystem.Instance.RemoveEntity<GUIEntity.IPopup>();
        Frames(2);
        Sent();
    }

    public Game Game { get; } = Game.Start(new Main());

    public void Frames(int count) => Game.Frames(count);
    public void Wait(float seconds) => Game.Frames((int)MathF.Ceiling(seconds * 60));
    public void Until(Func<bool> reached) => Game.Until(reached);

    /// <summary>Moves the server's clock, as the game knows it.</summary>
    public void SkipHours(int hours)
    {
        GetTimeDiff(ServerProxyManager.Instance.GetWorldServerProxy()!) += hours * 3600;
        Frames(2);
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "mTimeDiff")]
    private static extern ref long GetTimeDiff(WorldServerProxy world);

    // ---------- the screen

    /// <summary>Clicks with the mouse on the middle of a widget: what covers it takes the click.</summary>
    public void Click(string path) => Game.Click(path);
    public void Click(Node node) => Game.Click(node);

    public Node Get(string path) => Playing.Widget(path);
    public string Text(string path) => Playing.TextOf(path);
    public bool Shows(string path) => Playing.Shows(path);

    /// <summary>The newest short message over the lobby, and the words of the open message box. Null if there is none.</summary>
    public string? Toast => GUISystem.Instance.GetLayer(GUISystem.LayerTop).Children.LastOrDefault(node => node.Name == "SystemMessage")
        ?.Get<Text>("Text").Content;
    public string? Question => Playing.FindWidget("Messagebox/Panel/Message")?.Get<Text>().Content;

    // ---------- the wire

    /// <summary>The server says this; Wire tells how fields are written.</summary>
    public void Hear(NetMessage message, params object[] fields) => HearPacket(Wire.Packet((ushort)message, fields));
    public void Hear(ushort id, params object[] fields) => HearPacket(Wire.Packet(id, fields));

    public void HearPacket(byte[] packet)
    {
        ServerProxyManager.Instance.GetWorldServerProxy()!.Receive(packet);
        Frames(2);
    }

    /// <summary>The whole packets that the game has sent since this was last asked.</summary>
    public byte[][] Sent()
    {
        // A ping marks their end, so that "nothing was sent" needs no waiting.
        ServerProxyManager.Instance.GetWorldServerProxy()!.Send(new NetPacket(NetMessage.MSG_PING).Push(0f));
        var packets = new List<byte[]>();
        while (mServer.ReceivePacket() is var packet && BitConverter.ToUInt16(packet, 2) != (ushort)NetMessage.MSG_PING) packets.Add(packet);
        return [.. packets];
    }

    /// <summary>Since Sent was last asked, the game has sent this one packet and no other.</summary>
    public void AssertSent(NetMessage message, params object[] fields) => Assert.Equal(Wire.Packet((ushort)message, fields), Assert.Single(Sent()));

    public void Dispose()
    {
        mServer.Dispose();
        Game.Dispose();
    }
}
