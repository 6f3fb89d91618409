using static Vorrelund.Tests.TestServer;

namespace Vorrelund.Tests;

/// The way from the login window into the world, and the ways back.
public class SessionTests
{
    private static LocalPlayer Player => LocalPlayer.Instance;

    /// At the login window, with a server that nobody has asked yet.
    private static (Game, TestServer) AtLogin()
    {
        var game = Game.Start(new Main());
        (Settings.Instance.Edition, Settings.Instance.Language) = (Publisher.PUB_MB_DEFAULT, Language.English);
        Settings.Instance.Device = "test";
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        var server = new TestServer(game);
        Settings.Instance.Server = ("127.0.0.1", server.Port);
        return (game, server);
    }

    private static void PressLogin(Game game)
    {
        Input.Click(Scene.Canvas.Search("ButtonLogin")!);
        game.Frames(2);
    }

    /// The login server has answered, and the client asks the world to let it in.
    private static void ReachWorld(Game game, TestServer server)
    {
        PressLogin(game);
        server.Accept();
        server.ReceiveFrame();
        server.Send(World(server.Port));
        game.Until(() => server.Asked);
        server.Accept();
        server.ReceiveFrame();
    }

    [Fact]
    public void ThePlayerComesFromTheButtonIntoTheHall()
    {
        var (game, server) = AtLogin();
        using var _ = game;
        using var __ = server;
        PressLogin(game);
        server.Accept();

        var request = server.Receive(220);
        Assert.Equal(Convert.FromHexString("DC001400550000008000"), request[..10]);

        // Player 70000 with the key 0x01020304 belongs to 127.0.0.1; the port is this server's.
        server.Send([.. Convert.FromHexString("1D00140000007011010004030201" + "09003132372E302E302E31"), .. BitConverter.GetBytes((uint)server.Port)]);
        game.Until(() => server.Asked);
        server.Accept();
        Assert.Equal(Convert.FromHexString("0C0017007011010004030201"), server.Receive(12));

        server.Send(Welcome, Account(), TestServer.Player(), Loaded);
        game.Until(() => Player.GetState() == PlayerState.PS_LOADED);
        Assert.IsType<StageHall>(StageManager.Instance.GetCurrentStage());
        Assert.Equal(new DUID(3, 70000), Player.GetDUID());
        Assert.Equal(("marlow", 1234L), (Player.GetAccountInfo().mName, Player.GetAccountInfo().mMoney));
        Assert.Equal(("Marlow", 500L, (ushort)7), (Player.GetPlayerInfo().mName, Player.GetPlayerInfo().mMoney[0], Player.GetPlayerInfo().mLevel));
    }
}
