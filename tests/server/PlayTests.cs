namespace Vorrelund.Tests;

/// <summary>The game itself against the servers that ./play starts.</summary>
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

    private static Stage? Stage => StageManager.Instance.GetCurrentStage();
    private static int Parts => Scene.World.All<Component>().Length + Scene.Canvas.All<Component>().Length;

    [Fact]
    public void ThePlayerGoesIntoBattleAfterBattleAndComesBackWithWhatHeEarned()
    {
        var clock = new Clock();
        using var visit = new Visit(mServersFolder, mPlayerFolder, clock) { Passed = () => clock.Now += TimeSpan.FromSeconds(1 / 60.0) };
        visit.ChooseName("Maya");
        visit.Order("pace 2");
        AwaitHall();
        for (int parts = 0, battles = 0; battles < 3; battles++)
        {
            long silver = LocalPlayer.Instance.GetMoney(CurrencyType.CRT_SILVER);
            Input.Click(Scene.Canvas.Search("BattleBar")!.Get("ButtonBattle"));
            visit.Until(() => Stage is StageBattle stage && stage.GetBattle().GetState() == Battle.State.RUNNING);
            var battle = ((StageBattle)Stage!).GetBattle();
            Assert.Equal((1, 49), (battle.GetPlayers().Count, battle.GetBots().Count));

            Assert.False(Scene.Camera.Node.Destroyed);
            Input.Press(Key.W, 60);
            visit.Until(() => battle.GetLocalUnit()!.IsMoving());
            visit.Until(() => battle.GetState() == Battle.State.CLOSED);
            Assert.InRange(battle.GetLocalPlayer()!.GetBattleScore().mRank, 1, 50);
            Assert.True(LocalPlayer.Instance.GetMoney(CurrencyType.CRT_SILVER) > silver);

            visit.Until(() => Scene.Canvas.Search("BattleResult")?.Opacity == 1);
            visit.Ask(new NetPacket(NetMessage.MSG_PING).Push(0f));
            Assert.Null(Scene.Canvas.Search("RewardNotify"));       // it would cover the result
            Input.Click(Scene.Canvas.Search("BattleResult")!.Get("ButtonExit"));
            visit.Until(() => Scene.Canvas.Search("Messagebox") != null);
            Input.Click(Scene.Canvas.Search("Messagebox")!.Get("Panel/ButtonOK"));

            AwaitHall();
            var reward = Scene.Canvas.Search("RewardNotify");       // of quests, for the first and the third battle at least
            Assert.True(reward != null || battles == 1);
            if (reward != null) Input.Click(reward.Get("Panel/ButtonOK"));
            visit.Until(() => Scene.Canvas.Search("RewardNotify") == null);

            // Nothing stays behind.
            if (battles == 0) parts = Parts;
            Assert.InRange(Parts, parts - 20, parts + 20);
        }
        Assert.True(Log.Problems.Count == 0, string.Join("\n", Log.Problems));

        void AwaitHall()
        {
            visit.Until(() => Playing.IsInHall);
            GUISystem.Instance.RemoveEntity<GUIEntitySignReward>();
        }
    }
}
