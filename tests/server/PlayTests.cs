using Vorrelund.Server;

namespace Vorrelund.Tests;

/// The game itself against the servers that ./play starts.
public sealed class PlayTests : IDisposable
{
    private readonly string mServersFolder = Directory.CreateTempSubdirectory("Servers").FullName;
    private readonly string mPlayerFolder = Directory.CreateTempSubdirectory("Player").FullName;

    public void Dispose()
    {
        Directory.Delete(mServersFolder, recursive: true);
        Directory.Delete(mPlayerFolder, recursive: true);
    }

    [Fact]
    public void ANewPlayerChoosesANameAndIsKnownTheNextTime()
    {
        Play((game, until) =>
        {
            until(() => Scene.Canvas.Search("CreatePlayer") != null);
            var window = Scene.Canvas.Search("CreatePlayer")!;
            window.Get<TextField>("Panel/InputField").Content = "Maya";
            Input.Click(window.Get("Panel/ButtonCreate"));
            until(IsLoaded);
            Assert.Null(Scene.Canvas.Search("CreatePlayer"));
            Check();
        });
        Play((game, until) =>
        {
            until(IsLoaded);
            Check();
        });

        static bool IsLoaded() => LocalPlayer.Instance.GetState() == PlayerState.PS_LOADED;

        static void Check()
        {
            Assert.IsType<StageHall>(StageManager.Instance.GetCurrentStage());
            var player = LocalPlayer.Instance.GetPlayerInfo();
            Assert.Equal(("Maya", Defines.DEFAULT_LEVEL, Defines.DEFAULT_CHARACTER_KIND_1), (player.mName, player.mLevel, player.mCharacter));
            Assert.True(player.mMoney[(int)CurrencyType.CRT_SILVER] > 0 && LocalPlayer.Instance.GetAccountInfo().mMoney > 0);
            Assert.Equal((1, Defines.DEFAULT_LADDER_POINT), (player.mLoginDays, player.mLadderPointSquad));
            Assert.Empty(Log.Problems);
        }
    }

    /// From the start of game and servers to the click on the login button, and on from there.
    private void Play(Action<Game, Action<Func<bool>>> go)
    {
        using var servers = new Servers(mServersFolder);
        using var game = Game.Start(new Main(), mPlayerFolder);
        (Settings.Instance.Edition, Settings.Instance.Language) = (Publisher.PUB_MB_DEFAULT, Language.English);
        Settings.Instance.Server = ("127.0.0.1", servers.Port);
        Until(() => GUISystem.Instance.GetEntity<GUIEntityLoginDefault>() != null);
        Input.Click(Scene.Canvas.Search("ButtonLogin")!);
        go(game, Until);

        void Until(Func<bool> reached) => game.Until(() =>
        {
            servers.Step();
            return reached();
        });
    }
}
