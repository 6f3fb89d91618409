namespace Vorrelund.Tests;

/// <summary>The lobby, from one login to the next.</summary>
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
        mVisit.AwaitHall();
        Game.Frames(1);
    }

    public void Dispose()
    {
        mVisit.Dispose();
        Directory.Delete(mServersFolder, recursive: true);
        Directory.Delete(mPlayerFolder, recursive: true);
    }

    private Game Game => mVisit.Game;

    private static int Count(string window) => GUISystem.Instance.GetLayer(GUISystem.LayerDefault).Children.Count(child => child.Name == window);

    private static void CheckFrame() => Assert.All(sFrame, window => Assert.Equal(1, Count(window)));

    [Fact]
    public void ScreensStandBeforeABlurredCampAndLeadBack()
    {
        Assert.NotNull(Scene.World.Search("UnitEntity"));
        CheckFrame();
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityLoading>());
        Assert.False(Scene.Camera!.Blurred);

        var tried = ((StageHall)StageManager.Instance.GetCurrentStage()!).GetCamp().GetLocalDressingRoom();
        Game.Click("SystemBar/GroupButton/ButtonMail");
        Assert.True(Scene.Camera!.Blurred);
        Assert.Equal(0, Count("SocialBar"));

        // What he tries on there is gone when he comes home.
        tried.SetUnit(2, UnitDataManager.Instance.GetData(2)!.mDefaultSkin);
        Game.Frames(2);
        Assert.Equal(2u, tried.GetUnitEntity().GetUnit()!.mKind);
        Game.Click("Mail/Background/ButtonClose");
        Assert.Equal(Defines.DEFAULT_CHARACTER_KIND_1, tried.GetUnitEntity().GetUnit()!.mKind);
        Assert.False(Scene.Camera!.Blurred);
        CheckFrame();
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void WhoLosesTheServerReadsItAndComesBack()
    {
        Game.Click("SystemBar/GroupButton/ButtonMail");
        mVisit.RestartServers();
        mVisit.Until(() => Scene.Canvas.Search("Messagebox") != null);
        Assert.Contains("Connection to the server lost", Playing.TextOf("Messagebox/Panel/Message"));
        Assert.All([.. sFrame, "Mail", "NotificationBox"], window => Assert.Equal(0, Count(window)));

        Settings.Instance.Language = Language.ChineseSimplified;
        MessageboxManager.Instance.HideAll();
        mVisit.Login();
        mVisit.Until(() => Playing.IsInHall);
        CheckFrame();
        Assert.Equal("Maya", Playing.TextOf("SystemBar/Name/Text"));

        // The news come once for each login, not after each battle.
        Assert.Equal(1, Count("Notice"));
        StageManager.Instance.SetCurrentStage<StageHall>();
        mVisit.Until(() => Playing.IsInHall);
        Assert.Equal(0, Count("Notice"));
        CheckFrame();
        Assert.Empty(Log.Problems);
    }
}
