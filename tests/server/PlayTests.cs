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
        using (var visit = new Visit(mServersFolder, mPlayerFolder))
        {
            visit.ChooseName("Maya");
            Assert.Null(Scene.Canvas.Search("CreatePlayer"));
            Check(visit);
        }
        using (var visit = new Visit(mServersFolder, mPlayerFolder))
        {
            visit.Until(() => Visit.IsLoaded);
            Check(visit);
        }

        static void Check(Visit visit)
        {
            visit.Until(() => Scene.World.Search("UnitEntity") != null);      // he stands in his camp
            var player = LocalPlayer.Instance.GetPlayerInfo();
            Assert.Equal(("Maya", Defines.DEFAULT_LEVEL, Defines.DEFAULT_CHARACTER_KIND_1), (player.mName, player.mLevel, player.mCharacter));
            Assert.True(player.mMoney[(int)CurrencyType.CRT_SILVER] > 0 && LocalPlayer.Instance.GetAccountInfo().mMoney > 0);
            Assert.Equal((1, Defines.DEFAULT_LADDER_POINT), (player.mLoginDays, player.mLadderPointSquad));
            Assert.Empty(Log.Problems);
        }
    }
}
