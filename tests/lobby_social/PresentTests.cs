using static Vorrelund.NetMessage;

namespace Vorrelund.Tests;

/// <summary>Signing in, quests, the first recharge, memberships and the recharge ranking's prize.</summary>
public class PresentTests
{
    private static Lobby Open<T>(Action? prepare = null) where T : GUIEntity, new()
    {
        var lobby = new Lobby(prepare);
        GUISystem.Instance.OpenEntity<T>();
        lobby.Wait(0.5f);
        return lobby;
    }

    [Fact]
    public void TheNextDayCanBeClaimedWithoutReopening()
    {
        using var lobby = Open<GUIEntitySignReward>(() => LocalPlayer.Instance.GetPlayerInfo().mSignTime = 0);
        lobby.Click("SignReward/Panel/Receive");
        lobby.AssertSent(MSG_SIGN);
        lobby.Hear(MSG_SIGN, Wire.Noon, (ushort)1);
        Assert.Equal(("Collected", "x------"), Shown());
        lobby.SkipHours(12);
        Assert.Equal(("Collect", "x*-----"), Shown());
        lobby.Hear(MSG_SIGN, Wire.Noon + 43200, (ushort)7);
        lobby.SkipHours(24);
        Assert.Equal(("Collected", "xxxxxxx"), Shown());
        Assert.Empty(Log.Problems);

        (string, string) Shown() => (lobby.Text("SignReward/Panel/Receive/Text"), string.Concat(Enumerable.Range(0, 7).Select(GetMark)));

        char GetMark(int day)
        {
            if (lobby.Shows($"SignSlot_{day}/Received")) return 'x';
            return lobby.Shows($"SignSlot_{day}/Effect") ? '*' : '-';
        }
    }

    [Fact]
    public void AQuestIsClaimedOnlyWhileItIsDone()
    {
        using var lobby = Open<GUIEntityQuest>();
        var card = lobby.Get("QuestItem");
        lobby.Hear(MSG_QUEST_ADD, 1u, LocalPlayer.Instance.GetQuestDailyResetTime(), 1u, false);
        lobby.Click(card);
        lobby.AssertSent(MSG_QUEST_COMPLETE, 1u);

        lobby.SkipHours(18);
        lobby.Click(card);
        Assert.Empty(lobby.Sent());
        Assert.Equal(("0/1", true), (lobby.Text("QuestItem/ProgressBG/Text"), card.Get("ProgressBG").Active));

        lobby.Hear(MSG_QUEST_UPDATE, 1u, LocalPlayer.Instance.GetQuestDailyResetTime(), 9u, false);
        Assert.Equal(230, card.Get("ProgressBG/Progress").Width);
        lobby.Click(card);
        lobby.AssertSent(MSG_QUEST_COMPLETE, 1u);
        lobby.Hear(MSG_QUEST_UPDATE, 1u, LocalPlayer.Instance.GetQuestDailyResetTime(), 1u, true);
        Assert.Equal((true, false), (card.Get("Completed").Active, card.Get("ProgressBG").Active));
    }

    [Fact]
    public void TheFirstPaymentTurnsTheButtonAndItsBonusClosesTheWindow()
    {
        using var lobby = Open<GUIEntityFirstRecharge>(() => LocalPlayer.Instance.GetAccountInfo().mFirstRechargeStatus = 0);
        Assert.False(lobby.Shows("FirstRecharge/Panel/ButtonReceive"));
        lobby.Hear(MSG_GM_RECHARGE, Wire.Noon, 60L);
        lobby.Click("FirstRecharge/Panel/ButtonReceive");
        lobby.AssertSent(MSG_FIRST_RECHARGE_BONUS_RECEIVE);
        lobby.Hear(MSG_FIRST_RECHARGE_BONUS_RECEIVE);
        Assert.Equal((false, true), (lobby.Shows("FirstRecharge"), lobby.Shows("RewardNotify")));
    }

    [Fact]
    public void AMemberGetsHisOwnPerksOnceADay()
    {
        using var lobby = Open<GUIEntityPellBlueVip>(() =>
        {
            var vip = LocalPlayer.Instance.GetAccountInfo().mPellBlueVipInfo;
            (vip.mVip, vip.mYear, vip.mSuper, vip.mLevel) = (true, true, false, 20);
        });
        Assert.Contains("138", lobby.Text("ItemDaily/RewardItem2/Count"));
        lobby.Click("ItemYearDaily/ButtonReceive");
        Assert.Equal([4, 0, 169, 0], Assert.Single(lobby.Sent()));
        lobby.Click("ItemSuperDaily/ButtonReceive");
        Assert.Empty(lobby.Sent());
        Assert.Equal(Utility.GetText(10160), lobby.Question);

        lobby.Hear(MSG_PELL_BLUE_VIP_REWARD_YEAR_DAILY_RECEIVE, Wire.Noon, 88UL);
        Assert.False(lobby.Shows("ItemYearDaily/ButtonReceive"));
        lobby.SkipHours(12);
        Assert.True(lobby.Shows("ItemYearDaily/ButtonReceive"));
    }

    [Fact]
    public void ANewPlayerSignsInAndTheRankingPaysOnceWhenItHasEnded()
    {
        var folder = Directory.CreateTempSubdirectory("Presents");
        var clock = new Clock();
        using (var visit = new Visit(folder.CreateSubdirectory("servers").FullName, folder.CreateSubdirectory("player").FullName, clock))
        {
            visit.ChooseName("Maya");
            visit.Until(() => GUISystem.Instance.GetEntity<GUIEntitySignReward>() != null);
            var player = LocalPlayer.Instance;
            long silver = player.GetMoney(CurrencyType.CRT_SILVER);
            visit.Ask(new NetPacket(MSG_SIGN));
            visit.Ask(new NetPacket(MSG_SIGN));
            Assert.Equal(silver + 1000, player.GetMoney(CurrencyType.CRT_SILVER));

            visit.Order("credit 60");
            visit.Until(() => player.GetRechargeManager().GetTotalRecharge() == 60);
            int letters = player.GetMailManager().GetNumMails();
            foreach (var (year, prizes) in new[] { (2099, 0), (2101, 1), (2102, 1) })
            {
                int days = player.GetPlayerInfo().mLoginDays;
                clock.Now = clock.Now.AddYears(year - clock.Now.Year);
                visit.Until(() => player.GetPlayerInfo().mLoginDays > days);
                Assert.Equal(letters + prizes, player.GetMailManager().GetNumMails());
            }
        }
        folder.Delete(recursive: true);
    }
}
