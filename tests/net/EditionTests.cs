using System.Text;

namespace Vorrelund.Tests;

/// <summary>Each edition knows its players in another way.</summary>
public sealed class EditionTests : IDisposable
{
    private readonly Game mGame = Game.Start(new Main());
    private readonly TestServer mServer, mWeb;

    public EditionTests()
    {
        Settings.Instance.Language = Language.English;
        mServer = new TestServer(mGame);
        mWeb = new TestServer(mGame);
        Settings.Instance.Server = ("127.0.0.1", mServer.Port);
        Settings.Instance.PellAPI = $"http://127.0.0.1:{mWeb.Port}/fcgi/api/";
    }

    public void Dispose()
    {
        mServer.Dispose();
        mWeb.Dispose();
        mGame.Dispose();
    }

    private void Open(Publisher edition, string arguments)
    {
        Settings.Instance.Edition = edition;
        Environment.Instance.SetArguments(arguments);
        mGame.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        mGame.Frames(2);
    }

    /// <summary>The texts of the login request.</summary>
    private string Login()
    {
        mServer.Accept();
        var request = mServer.ReceivePacket(NetMessage.MSG_ACCOUNT_AUTH);
        var fields = new List<string>();
        int place = 8;
        while (place < request.Length)
        {
            int size = BitConverter.ToUInt16(request, place);
            fields.Add(Encoding.Unicode.GetString(request, place + 2, size));
            place += 2 + size;
        }
        return string.Join("|", fields);
    }

    private static string Told => Scene.Canvas.Search("Messagebox")?.Get<Text>("Panel/Message").Content ?? "";

    [Theory]
    [InlineData("channel:CORVI,username:Old%20Marlow,time:5,fcm:1,uid:7,token:abc",
        "corvi_Old Marlow|CORVI|Old Marlow|7||1|||0|0|0|0|0|0|0|0|5|abc", 1)]
    [InlineData("serverId=7&channel=fenwy&uid=a%2Bb&adult=1&time=5&tag_0=x&tag_1=y%20z&tag_2=w&sign=s",
        "fenwy_a+b|fenwy|x|y z|w|2|||0|0|0|0|0|0|0|0|5|s", 7)]
    [InlineData("channel=yarl&uid=3&adult=0&time=5&tag_0=x&tag_1=y&tag_2=w&sign=s", "yarl_3|yarl|x|y|w|0|||0|0|0|0|0|0|0|0|5|s", 1)]
    public void PortalsAndLaunchersSayWhoComes(string arguments, string sent, int server)
    {
        Open(Publisher.PUB_MB_UNITED, arguments);
        Assert.Equal(sent, Login());
        Assert.Equal(server, LocalPlayer.Instance.GetCachedInfo().mLastLoginServer);

        // Whoever does not get in begins again by closing the message.
        mServer.HangUp();
        mGame.Until(() => Told != "");
        Input.Click(Scene.Canvas.Search("ButtonOK")!);
        mGame.Frames(2);
        Assert.Equal(sent, Login());
    }

    [Theory]
    [InlineData(Publisher.PUB_MB_UNITED, "", "Please start the game from its launcher")]
    [InlineData(Publisher.PUB_MB_PELL, "", "Please start the game from its launcher")]
    [InlineData(Publisher.PUB_MB_UNITED, "channel=fenwy&uid=3&adult=0&time=5&tag_0=x&tag_2=w&sign=s", "")]
    [InlineData(Publisher.PUB_MB_UNITED, "channel=unknown", "")]
    [InlineData(Publisher.PUB_MB_PELL, "ID=7", "")]
    public void WithoutThatNobodyLogsIn(Publisher edition, string arguments, string told)
    {
        Open(edition, arguments);
        Assert.Contains(told, Told);
        Assert.Equal(told == "", Told == "");
        Assert.False(mServer.Asked || mWeb.Asked);
    }

    [Theory]
    [InlineData("", """{"ret":0,"fcm":1,"is_blue_vip":true,"is_blue_year_vip":"False","blue_vip_level":6,"is_super_blue_vip":0}""",
        "me|pellgame||||1|secret||1|0|6|1|0|0|0|0||")]
    [InlineData("&PID=8", """{"ret":"0","fcm":2,"is_yellow_vip":1,"is_yellow_year_vip":"0","yellow_vip_level":3,"is_yellow_high_vip":false}""",
        "me|ambrel||||2|secret|8|0|0|0|0|1|0|3|1||")]
    [InlineData("", """{"ret":-1}""", null)]
    [InlineData("", """{"ret":0,"fcm":1}""", null)]
    [InlineData("", "[1, 2", null)]
    public void ThePellPlatformKnowsItsMembers(string platform, string profile, string? sent)
    {
        Open(Publisher.PUB_MB_PELL, "ID=me&Key=secret" + platform);
        mWeb.Accept();
        Assert.Equal($"GET /fcgi/api/pellgame_get_user_info.php?openid=me&openkey=secret{platform.ToLowerInvariant()} HTTP/1.1", mWeb.ReceiveLine());
        mWeb.Send(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {profile.Length}\r\n\r\n{profile}"));
        if (sent != null) Assert.Equal(sent, Login());
        else mGame.Until(() => Scene.Canvas.Search("LoginPellGame")!.Get<Text>("Panel/Text").Content.StartsWith("Your profile could not be loaded"));
    }
}
