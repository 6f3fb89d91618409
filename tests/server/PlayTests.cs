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

    [Fact]
    public void ThePlayerGoesIntoABattleAndComesBackWithWhatHeEarned()
    {
        var clock = new Clock();
        using var visit = new Visit(mServersFolder, mPlayerFolder, clock) { Passed = () => clock.Now += TimeSpan.FromSeconds(1 / 60.0) };
        visit.ChooseName("Maya");
        visit.Order("pace 2");
        long silver = LocalPlayer.Instance.GetMoney(CurrencyType.CRT_SILVER);
        visit.Ask(new NetPacket(NetMessage.MSG_PLAYER_JOIN_BATTLE_QUEUE).Push((ushort)BattleMode.BM_SURVIVAL_SOLO));

        visit.Until(() => StageManager.Instance.GetCurrentStage() is StageBattle { } stage && stage.GetBattle().GetState() == Battle.State.RUNNING);
        var battle = ((StageBattle)StageManager.Instance.GetCurrentStage()!).GetBattle();
        Assert.Equal((1, 49), (battle.GetPlayers().Count, battle.GetBots().Count));
        visit.Until(() => battle.GetState() == Battle.State.CLOSED);
        Assert.True(LocalPlayer.Instance.GetMoney(CurrencyType.CRT_SILVER) > silver);
        Assert.DoesNotContain(Log.Problems, problem => !problem.Contains("has no SoundClip"));      // content/missing.txt
    }
}
