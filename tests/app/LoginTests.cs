using System.Net;
using System.Net.Sockets;

namespace Vorrelund.Tests;

public class LoginTests
{
    private static Game AtLogin(Publisher edition) => AtLogin(Game.Start(new Main()), edition);

    private static Game AtLogin(Game game, Publisher edition)
    {
        Settings.Instance.Edition = edition;
        Settings.Instance.Language = Language.English;
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLoginDefault>() != null);
        return game;
    }

    private static void Enter(Game game)
    {
        Input.Click(Scene.Canvas.Search("ButtonLogin")!);
        game.Frames(2);
    }

    private static string Message => Scene.Canvas.Search("Messagebox")!.Get<Text>("Panel/Message").Content;

    [Fact]
    public void TheDeviceIsTheAccount()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        using var game = AtLogin(Publisher.PUB_MB_DEFAULT);
        Settings.Instance.Server = ("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        Assert.False(Scene.Canvas.Search("InputField")!.ActiveInScene);
        Enter(game);

        Assert.True(server.Pending());
        Assert.Null(Scene.Canvas.Search("Messagebox"));
        var sent = LocalPlayer.Instance.GetCachedInfo();
        Assert.Matches("^[0-9a-f]{64}$", sent.mLastLoginAccount);
        Assert.Equal((1, "debug", 3), (sent.mLastLoginServer, sent.mLastLoginAccountChannel, sent.mLastLoginAccountTags.Length));
    }

    [Fact]
    public void DevelopersTypeTheirName()
    {
        using var game = AtLogin(Publisher.PUB_MB_DEBUG);
        Enter(game);
        Assert.Equal("Please enter an account name.", Message);
        Assert.False(Scene.Canvas.Search("Messagebox")!.Get("Panel/ButtonCancel").Active);
        MessageboxManager.Instance.HideAll();

        // Nobody listens on this port.
        Settings.Instance.Server = ("127.0.0.1", 1);
        Scene.Canvas.Search("InputField")!.Get<TextField>().Content = " marlow ";
        Enter(game);
        Assert.Contains("127.0.0.1, 1", Message);
        Assert.Equal("marlow", LocalPlayer.Instance.GetCachedInfo().mLastLoginAccount);
    }

    [Fact]
    public void WithoutAServerNothingIsSent()
    {
        using var data = new DataCopy();
        data.Write("config", "ServerData.txt", "2\t127.0.0.1\t9000");
        using var game = AtLogin(data.Start(), Publisher.PUB_MB_DEFAULT);
        Refused("1");
        ServerDataManager.Instance.Load("1\t127.0.0.1\t9000");
        Refused("70000");
        Refused("abc");

        static void Refused(string server)
        {
            GUIEntityLogin.RequestLogin(server, "marlow", "debug", [], identified: "0");
            Assert.Equal("There is no login server to connect to.", Message);
            Assert.Equal("", LocalPlayer.Instance.GetCachedInfo().mLastLoginAccount);
            MessageboxManager.Instance.HideAll();
        }
    }

    [Fact]
    public void TheDeviceKeepsItsNameAndThePlayerHisSettings()
    {
        var folder = Directory.CreateTempSubdirectory("Player").FullName;
        string device;
        using (Game.Start(new Main(), folder))
        {
            Assert.Equal(30, Game.FrameRate);
            device = LocalPlayer.deviceHash;
            PlayerSettingManager.SetConfig(PlayerSettingManager.LimitFrameRate, false);
            Assert.Equal(60, Game.FrameRate);
        }
        using (Game.Start(new Main(), folder))
        {
            Assert.Equal((device, 60), (LocalPlayer.deviceHash, Game.FrameRate));
            var heard = new List<(string, bool)>();
            PlayerSettingManager.OnConfigSet += (key, enabled) => heard.Add((key, enabled));
            PlayerSettingManager.ToggleConfig(PlayerSettingManager.AutoLoot);
            PlayerSettingManager.SetConfig("Unknown", true);
            Assert.Equal([("AutoLoot", false)], heard);
            Assert.False(PlayerSettingManager.IsSettingEnabled("AutoLoot"));
        }
        Directory.Delete(folder, recursive: true);
    }
}
