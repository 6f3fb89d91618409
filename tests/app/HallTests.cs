namespace Vorrelund.Tests;

/// The lobby, from one login to the next.
public sealed class HallTests : IDisposable
{
    private static readonly string[] sFrame = ["SystemBar", "FloatBar", "SocialBar"];

    private readonly string mServersFolder = Directory.CreateTempSubdirectory("Servers").FullName;
    private readonly string mPlayerFolder = Directory.CreateTempSubdirectory("Player").FullName;
    private readonly Visit mVisit;

    public HallTests()
    {
        mVisit = new Visit(mServersFolder, mPlayerFolder);
        mVisit.ChooseName("Maya");
        AwaitHall();
    }

    public void Dispose()
    {
        mVisit.Dispose();
        Directory.Delete(mServersFolder, recursive: true);
        Directory.Delete(mPlayerFolder, recursive: true);
    }

    private static StageHall? Hall => StageManager.Instance.GetCurrentStage() as StageHall;

    private void AwaitHall()
    {
        mVisit.Until(() => Hall?.GetState() == StageHall.State.Processing);
        GUISystem.Instance.RemoveEntity<GUIEntitySignReward>();
        Step(1);
    }

    private void Step(int frames = 2) => mVisit.Until(() => frames-- == 0);

    private void Click(string window, string button)
    {
        Input.Click(Scene.Canvas.Search(window)!.Get(button));
        Step();
    }

    private static int Count(string window) => GUISystem.Instance.GetLayer(GUISystem.LayerDefault).Children.Count(child => child.Name == window);

    private static void CheckFrame() => Assert.All(sFrame, window => Assert.Equal(1, Count(window)));

    [Fact]
    public void ScreensStandBeforeABlurredCampAndLeadBack()
    {
        Step(1);
        Assert.NotNull(Scene.World.Search("UnitEntity"));
        CheckFrame();
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityLoading>());
        Assert.False(Scene.Camera!.Blurred);

        var tried = Hall!.GetCamp().GetLocalDressingRoom();
        Click("SystemBar", "GroupButton/ButtonMail");
        Assert.True(Scene.Camera!.Blurred);
        Assert.Equal(0, Count("SocialBar"));

        // What he tries on there is gone when he comes home.
        tried.SetUnit(2, UnitDataManager.Instance.GetData(2)!.mDefaultSkin);
        Step();
        Assert.Equal(2u, tried.GetUnitEntity().GetUnit()!.mKind);
        Click("Mail", "Background/ButtonClose");
        Assert.Equal(Defines.DEFAULT_CHARACTER_KIND_1, tried.GetUnitEntity().GetUnit()!.mKind);
        Assert.False(Scene.Camera!.Blurred);
        CheckFrame();
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void WhoLosesTheServerReadsItAndComesBack()
    {
        Click("SystemBar", "GroupButton/ButtonMail");
        mVisit.RestartServers();
        mVisit.Until(() => Scene.Canvas.Search("Messagebox") != null);
        Assert.Contains("Connection to the server lost", Scene.Canvas.Search("Messagebox")!.Get<Text>("Panel/Message").Content);
        Assert.All([.. sFrame, "Mail", "NotificationBox"], window => Assert.Equal(0, Count(window)));

        Settings.Instance.Language = Language.ChineseSimplified;
        MessageboxManager.Instance.HideAll();
        mVisit.Login();
        AwaitHall();
        CheckFrame();
        Assert.Equal("Maya", Scene.Canvas.Search("SystemBar")!.Get<Text>("Name/Text").Content);

        // The news come once for each login, not after each battle.
        Assert.Equal(1, Count("Notice"));
        StageManager.Instance.SetCurrentStage<StageHall>();
        AwaitHall();
        Assert.Equal(0, Count("Notice"));
        CheckFrame();
        Assert.Empty(Log.Problems);
    }
}
