using Vorrelund.Gallery;

namespace Vorrelund.Tests;

/// <summary>One battle for all tests of a class, for its map takes some seconds to load.</summary>
public sealed class InBattle<TExhibit> : IDisposable where TExhibit : BattleExhibit, new()
{
    internal readonly Game Game = Game.Start(new Main());
    internal readonly Vector3 Start;

    public InBattle()
    {
        Game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        var battle = Scene.World.Add(new TExhibit());
        battle.Open();
        Game.Until(() => battle.Ready);
        Game.Until(() => GUISystem.Instance.GetEntity<GUIEntitySpawnMap>() == null);
        Start = Utility.GetLocalUnit()!.GetPosition();
        ServerProxyManager.Instance.Offline = false;
    }

    public void Dispose() => Game.Dispose();
}

/// <summary>The player steers in a loaded battle, and a server listens.</summary>
public abstract class ControlTests<TExhibit> : IClassFixture<InBattle<TExhibit>>, IDisposable where TExhibit : BattleExhibit, new()
{
    protected readonly Game mGame;
    private readonly TestServer mServer;
    private readonly IDisposable mEntered;

    /// <summary>The player stands where he began, with room around him, and has last walked north.</summary>
    protected ControlTests(InBattle<TExhibit> battle)
    {
        mGame = battle.Game;
        mEntered = battle.Game.Enter();
        mServer = new TestServer(battle.Game);
        ServerProxyManager.Instance.ConnectToBattleTcpServer("127.0.0.1", mServer.Port);
        mServer.Accept();
        Unit.SetPosition(battle.Start, true);
        Play(2);
        Unit.Move(0);
        Unit.StopMove();
    }

    public void Dispose()
    {
        mServer.Dispose();
        mEntered.Dispose();
    }

    protected static Unit Unit => Utility.GetLocalUnit()!;
    protected static GUIEntityGamepad Gamepad => GUISystem.Instance.GetEntity<GUIEntityGamepad>()!;
    protected static Node Widget(string path) => GUISystem.Instance.GetLayer(GUISystem.LayerDefault).Get(path);

    protected static void Say(NetMessage message, params object[] fields) => Say((ushort)message, fields);

    /// <summary>What the server says.</summary>
    protected static void Say(ushort message, params object[] fields) => Unit.GetBattle().HandleMessages(new NetReader(Wire.Packet(message, fields)));

    /// <summary>What the server hears in so many frames, each with the number of its frame.</summary>
    protected List<(int Number, byte[] Packet)> Play(int frames, float seconds = 1 / 60f)
    {
        var heard = new List<(int, byte[])>();
        for (int i = 0; i < frames; i++)
        {
            mGame.Frames(1, seconds);
            while (mServer.HasNews) heard.Add((i, mServer.ReceivePacket()));
        }
        return heard;
    }

    /// <summary>What the server hears in so many frames, as a list of message numbers; "128!" is an operation that was called off.</summary>
    protected string Hear(int frames)
        => string.Join(' ', Play(frames).Select(told => told.Packet[2] + (told.Packet is [_, _, 128, 0, 1, ..] ? "!" : "")));
}
