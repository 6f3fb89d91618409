using Vorrelund.Gallery;

namespace Vorrelund.Tests;

/// <summary>How battles end for the player.</summary>
public class ResultTests
{
    /// <summary>Battle 7 in a mode, with the rank and kills of the player.</summary>
    private static object[] Result(BattleMode mode, ushort rank, ushort kills, int data = 0) =>
    [
        7u, (ushort)mode, 0L, (ushort)50, (ushort)50, data, Sample.Character,
        kills, (ushort)1, 120f, 30f, 800f, 0u, 90u, rank, 300f, 0u, 0f, 0L, 0L, 0L,
        240L, 160L, 60L, 0L, 12L,
    ];

    [Fact]
    public void ResultsCountForThePlayerHisCharacterAndTheLeaderboards()
    {
        using var account = new AccountLink();
        var player = LocalPlayer.Instance.GetPlayerInfo();
        LocalPlayer.Instance.GetCharacterManager()
            .AddCharacter(new CharacterInstance(new NetReader(Wire.Packet(NetMessage.MSG_NULL, Sample.Character, 0u, new byte[28]))));

        account.Hear(NetMessage.MSG_BATTLE_RESULT, Result(BattleMode.BM_SURVIVAL_SOLO, rank: 1, kills: 6));
        account.Hear(NetMessage.MSG_BATTLE_RESULT, Result(BattleMode.BM_SURVIVAL_SOLO, rank: 5, kills: 2));
        account.Hear(NetMessage.MSG_BATTLE_RESULT, Result(BattleMode.BM_SURVIVAL_SOLO, rank: 6, kills: 0));
        Assert.Equal((3u, 1u, 2u, 270u), (player.mBattlesSolo, player.mWinsSolo, player.mTopsSolo, player.mRatingSolo));
        Assert.Equal((8u, 6u, 360f, 120f),
            (player.mKillsSolo, player.mMaxKillsSingleBattleSolo, player.mDamageSolo, player.mMaxDamageSingleBattleSolo));
        var board = player.mLeaderboardInfo;
        Assert.Equal((1u, 8u, 6u, 1u), (board.mWinsSoloDaily, board.mKillsSoloDaily, board.mMostKillsSoloMonthly, board.mWinsSoloMonthly));
        var character = LocalPlayer.Instance.GetCharacterManager().GetCharacter(Sample.Character)!;
        Assert.Equal((3u, 1u, 0u), (character.mBattlesSolo, character.mWinsSolo, character.mBattlesSquad));

        account.Hear(NetMessage.MSG_BATTLE_RESULT, Result(BattleMode.BM_SURVIVAL_SQUAD, rank: 1, kills: 1));
        account.Hear(NetMessage.MSG_BATTLE_RESULT, Result(BattleMode.BM_SURVIVAL_DUO, rank: 2, kills: 1));
        account.Hear(NetMessage.MSG_BATTLE_RESULT, Result(BattleMode.BM_ZOMBIE, rank: 10, kills: 40, data: 10));
        account.Hear(NetMessage.MSG_BATTLE_RESULT, Result(BattleMode.BM_ZOMBIE, rank: 9, kills: 40, data: 10));
        Assert.Equal((1u, 1u, 1u, 0u, 2u, 1u),
            (player.mBattlesSquad, player.mWinsSquad, player.mBattlesDuo, player.mWinsDuo, player.mBattlesZombie, player.mWinsZombie));
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityBattleResult>());
    }

    [Theory]
    [InlineData(BattleMode.BM_SURVIVAL_SOLO, 1, 0, "Rank 1 of 50", "Victory!", "Rank 1", "Kills: 6", 1.2f, "Description")]
    [InlineData(BattleMode.BM_SURVIVAL_SOLO, 3, 0, "Rank 3 of 50", "You made the top 3", "Rank 3", "Kills: 6", 3f, "Score")]
    [InlineData(BattleMode.BM_SURVIVAL_DUO, 4, 0, "Rank 4 of 50", "Better luck next time", "Team rank: 4", "Kills: 6", 3f, "Score")]
    [InlineData(BattleMode.BM_DEATHMATCH, 2, 0, "Rank 2 of 50", "Your team lost", "Team rank: 2", "Kills: -2", 0f, "Description")]
    [InlineData(BattleMode.BM_ZOMBIE, 10, 10, "10 of 10 waves", "Victory!", "Waves: 10", "Kills: 6", 0f, "Description")]
    [InlineData(BattleMode.BM_ZOMBIE, 8, 10, "8 of 10 waves", "So close!", "Waves: 8", "Kills: 6", 3f, "Description")]
    [InlineData(BattleMode.BM_ZOMBIE, 7, 10, "7 of 10 waves", "Overrun", "Waves: 7", "Kills: 6", 3f, "Description")]
    public void TheResultSaysHowItWent(BattleMode mode, int rank, int data, string score, string verdict, string place, string kills, float wait,
        string large)
    {
        using var game = Game.Start(new Main());
        Settings.Instance.Language = Language.English;
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        Sample.FillAccount();
        var report = new BattleReport();
        report.RecordResult(new PlayerBattleResult
        {
            mMode = mode, mNumTeams = 50, mData = data,
            mBattleScore = new PlayerBattleScore { mRank = (ushort)rank, mKills = 6, mAlliesKills = 8 },
        });
        var window = GUISystem.Instance.AddEntity<GUIEntityBattleResult>();
        window.SetReport(report);

        var shown = Scene.Canvas.Search("BattleResult")!;
        Assert.Equal((score, verdict, place, kills), (Read("Score"), Read("Description"), Read("StatsRank/Rank"), Read("StatsKill/Kill")));
        Assert.Equal(large, new[] { "Score", "Description" }.MaxBy(path => shown.Get(path).Scale.X));
        Assert.Equal(verdict == "Victory!", shown.Get("Won").Active);
        game.Frames(10, (wait - 0.1f) / 10);
        Assert.False(wait > 0 && shown.TakesPointer);
        game.Frames(20, 0.1f);
        Assert.True(shown.TakesPointer && shown.Opacity == 1);

        string Read(string path) => shown.Get<Text>(path).Content;
    }

    [Fact]
    public void AVideoPaysForBeingWatchedToItsEnd()
    {
        using var game = Game.Start(new Main());
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        Sample.FillAccount();
        var advert = AdRewardDataManager.Instance.GetData("battle01")!;
        var paid = new List<int>();

        MobAd.ShowAd(advert.GetAdUnitID(), advert.mAdType, paid.Add);
        Input.Click(Scene.Canvas.Search("Advert")!.Get("Panel/ButtonClose"));
        game.Frames(2);
        Assert.Null(Scene.Canvas.Search("Advert"));

        MobAd.ShowAd(advert.GetAdUnitID(), advert.mAdType, paid.Add);
        MobAd.ShowAd(advert.GetAdUnitID(), advert.mAdType, paid.Add);      // one at a time
        game.Frames(8, 1);
        Assert.Equal([advert.mID], paid);

        GUISystem.Instance.AddEntity<GUIEntityBattleResult>();
        ServerProxyManager.Instance.Offline = true;
        ServerProxyManager.Instance.ConnectToWorldServer("", 0);
        ServerProxyManager.Instance.GetWorldServerProxy()!.Receive(Wire.Packet(NetMessage.MSG_AD_BATTLE_REWARDS, 300));
        game.Frames(1);
        Assert.False(Scene.Canvas.Search("BattleResult")!.Get("ButtonPlayAD").Active);
        var foot = Scene.Canvas.Search("BattleResult")!;
        Assert.Equal((foot.Get("Foot").Height - foot.Get("ButtonExit").Height) / 2, foot.Get("ButtonExit").Y);
        Assert.Equal("300", Scene.Canvas.Search("RewardNotify")!.Get<Text>("Panel/Group/RewardItem2/Count").Content);
    }
}
