/*
 * Plays server messages to the player and checks which rewards they announce and which status each
 * offer then has. AccountLink sets the server's hour, Hear delivers a message and returns the
 * events it raised, and Rewards takes the rewards out of these. Hours are counted from the
 * midnight that begins a Monday, so negative ones fall before it. The steps within a test build on
 * each other.
 */
using static Vorrelund.Tests.AccountLink;

namespace Vorrelund.Tests;

/// <summary>Quests, mails and offers, and what of them waits for the player at which hour of the server.</summary>
public class RewardTests
{
    private const long Day = 86400;

    private static LocalPlayer Player => LocalPlayer.Instance;
    private static PlayerInfo Info => Player.GetPlayerInfo();

    /// <summary>The time of a Monday, at so many o'clock in a zone eight hours east.</summary>
    private static long Monday(double hour) => new DateTimeOffset(2026, 5, 4, 0, 0, 0, TimeSpan.FromHours(8)).AddHours(hour).ToUnixTimeSeconds();

    /// <summary>
    /// Six o'clock sharp already belongs to the next day: at 6 the daily reset is at 30 and the
    /// weekly one at 174, which is 6 and 168 hours. At -20, Sunday at four, the day ends at -18 but
    /// the week on Monday at 6.
    /// </summary>
    [Theory]
    [InlineData(5.9, 6, 6)]
    [InlineData(6, 30, 174)]
    [InlineData(-20, 6 - 24, 6)]
    [InlineData(-1, 6, 6)]
    [InlineData(30, 54, 174)]
    public void QuestsBeginAnewAtSixAndOnMondays(double hour, double day, double week)
    {
        using var account = new AccountLink(Monday(hour));
        Assert.Equal((Monday(day), Monday(week)), (Player.GetQuestDailyResetTime(), Player.GetQuestWeeklyResetTime()));
        // The reset times need the server's clock; without a link both are 0.
        ServerProxyManager.Instance.DisconnectAll();
        Assert.Equal((0, 0), (Player.GetQuestDailyResetTime(), Player.GetQuestWeeklyResetTime()));
    }

    [Fact]
    public void AQuestIsAnnouncedRewardedAndForgotten()
    {
        using var account = new AccountLink(Monday(12));
        // This is quest 1. The row ends with its reward, 1 0 300, which is told below as 300
        // RT_MOENY.
        QuestDataManager.Instance.Load("1 1 0 0 10 5 1 0 300");
        long today = Player.GetQuestDailyResetTime();
        Hear(NetMessage.MSG_QUEST_ADD, 3, received: false);
        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetQuestStatus());
        Hear(NetMessage.MSG_QUEST_UPDATE, 7, received: false);                                  // more than enough
        Assert.Equal(RewardStatus.RTS_RECEIVABLE, Player.GetQuestStatus());
        Assert.Equal([(RewardType.RT_MOENY, 0, 300)], Rewards(Hear(NetMessage.MSG_QUEST_UPDATE, 7, received: true)));
        Assert.Empty(Rewards(Hear(NetMessage.MSG_QUEST_UPDATE, 7, received: true)));
        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetQuestStatus());

        // Hear reads this variable when it is called, so the next message speaks of the reset at
        // Monday(54) instead of Monday(30). That makes it a new round, and the reward is told
        // again.
        today += Day;               // He is still there after the reset, and has done it again.
        Assert.Single(Rewards(Hear(NetMessage.MSG_QUEST_UPDATE, 5, received: true)));

        // Monday(60) is past the reset at 54, so the check empties the quest and sets its next
        // reset, at 78.
        account.Connect(Monday(60));
        Player.GetQuestManager().GetQuest(1)!.CheckResetTime();
        var quest = Player.GetQuestManager().GetQuest(1)!.GetInstance();
        Assert.Equal((today + Day, 0u, false), (quest.mResetTime, quest.mProgression, quest.mCompleted));

        AccountEvent[] Hear(NetMessage id, uint progress, bool received)
            => account.Hear(id, 1u, today, progress, (byte[])[received ? (byte)1 : (byte)0]);
    }

    [Fact]
    public void AMailGoesWithWhatWasInIt()
    {
        using var account = new AccountLink();
        byte[] mail
            = Wire.Packet(NetMessage.MSG_NULL, 5L, (byte[])[0], 99L, Fixed("Hi", 65), Fixed("H\\ni", 257), (ushort)1, 0u, 50u, new byte[40])[4..];
        // The mail is a bare record, with the four bytes of the packet's header cut off. Only the
        // last part of the list raises the event, even though it brings no mail itself.
        Assert.Empty(account.Hear(NetMessage.MSG_MAILS_GET, 1u, 1u, mail));
        Assert.Equal([new MailsChanged()], account.Hear(NetMessage.MSG_MAILS_GET, 2u, 0u));
        var read = Player.GetMailManager().GetMail(5)!;
        // The backslash and the n in the content arrive as two characters and become one line
        // break.
        Assert.Equal(("Hi", "H\ni", 99), (read.mSubject, read.mContent, read.mTime));
        Assert.Empty(account.Hear(NetMessage.MSG_MAIL_READ, 6L, (byte[])[1]));
        account.Hear(NetMessage.MSG_MAIL_READ, 5L, (byte[])[1]);
        Assert.True(read.mRead);
        // The 1, 0 and 50 in the record are the attachment. Taking it also removes the mail.
        Assert.Equal((RewardType.RT_MOENY, 0u, 50u), Rewards(account.Hear(NetMessage.MSG_MAIL_ATTACHMENTS_RECEIVE, 5L))[0]);
        Assert.Equal(0, Player.GetMailManager().GetNumMails());
    }

    [Fact]
    public void MembersOfThePellPlatformGetSilverOnceAndDaily()
    {
        using var account = new AccountLink(Monday(1));
        var vip = Player.GetAccountInfo().mPellBlueVipInfo;
        var rewards = Info.mPellBlueVipRewardInfo;
        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetPellBlueVipRewardStatus());
        vip.mVip = true;
        Assert.Equal([(RewardType.RT_MOENY, 0, 288)], Rewards(account.Hear(NetMessage.MSG_PELL_BLUE_VIP_REWARD_BEGINNER_RECEIVE, 288L)));
        // Six minutes before midnight is yesterday, so the daily silver is due again; six minutes
        // after it is today. This day turns at midnight, not at six like that of the quests.
        account.Hear(NetMessage.MSG_PELL_BLUE_VIP_REWARD_DAILY_RECEIVE, Monday(-0.1), 58L);
        Assert.True(rewards.IsDailyReceivable(vip) && !rewards.IsBeginnerReceivable(vip) && !rewards.IsYearDailyReceivable(vip));
        account.Hear(NetMessage.MSG_PELL_BLUE_VIP_REWARD_DAILY_RECEIVE, Monday(0.1), 58L);
        Assert.Equal(RewardStatus.RTS_RECEIVED, Player.GetPellBlueVipRewardStatus());
        // The yearly members' reward is tracked apart and is still open, and one open reward is
        // enough for RTS_RECEIVABLE.
        vip.mYear = true;
        Assert.Equal(RewardStatus.RTS_RECEIVABLE, Player.GetPellBlueVipRewardStatus());

        ushort[] all = [169, 170, 172, 173, 174, 176];
        // Each message carries its own id as the time, so a time stored in the wrong field shows
        // up in the comparison.
        foreach (ushort id in all) account.Hear(id, (long)id, 1L);
        account.Hear(NetMessage.MSG_PELL_YELLOW_VIP_REWARD_BEGINNER_RECEIVE, 1L);
        var (yellow, hall) = (Info.mPellYellowVipRewardInfo, Info.mPellGameRewardInfo);
        Assert.Equal(all.Select(id => (long)id), [rewards.mYearDailyReceiveTime, rewards.mSuperDailyReceiveTime, yellow.mDailyReceiveTime,
            yellow.mYearDailyReceiveTime, yellow.mSuperDailyReceiveTime, hall.mDailyReceiveTime]);
        Assert.True(yellow.mBeginnerReceived && !hall.mBeginnerReceived);
    }

    [Fact]
    public void RechargesAreAddedUp()
    {
        using var account = new AccountLink();
        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetFirstRechargeRewardStatus());
        // Three recharges of 60, at 100, 200 and 300. Both ends of a span count: 100 to 200 holds
        // two of them, 201 to 299 none.
        for (long time = 100; time <= 300; time += 100) account.Hear(NetMessage.MSG_GM_RECHARGE, time, 60L);
        var recharges = Player.GetRechargeManager();
        Assert.Equal((180, 120, 0, 180), (recharges.GetTotalRecharge(), recharges.GetTotalRecharge(100, 200), recharges.GetTotalRecharge(201, 299),
            Player.GetMoney(CurrencyType.CRT_GOLD)));
        Assert.Equal(RewardStatus.RTS_RECEIVABLE, Player.GetFirstRechargeRewardStatus());
        Assert.Equal((RewardType.RT_CHARACTER, 4u, 1u), Rewards(account.Hear(NetMessage.MSG_FIRST_RECHARGE_BONUS_RECEIVE))[6]);
        account.Hear(NetMessage.MSG_GM_RECHARGE, 400L, 60L);
        Assert.Equal(RewardStatus.RTS_RECEIVED, Player.GetFirstRechargeRewardStatus());

        Settings.Instance.Edition = Publisher.PUB_MB_UNITED;
        Assert.Equal("", Player.GenerateRechargeUrl());
        Player.GetCachedInfo().mLastLoginAccountChannel = "Fenwy";
        // The second tag becomes u. Its & and = are escaped, or the tag would add a parameter s of
        // its own.
        Player.GetCachedInfo().mLastLoginAccountTags = ["", "7&s=2", ""];
        Assert.EndsWith("/tovka?s=1&u=7%26s%3D2", Player.GenerateRechargeUrl());
    }

    [Fact]
    public void OffersWaitAtTheirHours()
    {
        using var account = new AccountLink(Monday(11.5));
        string Row(int rewards) => string.Concat(Enumerable.Repeat(" 1 0 9", rewards));
        // The event types 2 to 8 run from Monday(0) to Monday(200); the last step moves the clock
        // one hour past that.
        EventDataManager.Instance.Load(string.Join('\n', Enumerable.Range(2, 7).Select(type => $"{type} {Monday(0)} {Monday(200)}")));
        SignDataManager.Instance.Load("1 0 1" + Row(1));
        LoginBonusDataManager.Instance.Load("3 3" + Row(5));
        OnlineBonusDataManager.Instance.Load("1" + Row(5));
        RechargeAccumulateBonusDataManager.Instance.Load("2 100" + Row(5));

        Assert.Equal(RewardStatus.RTS_RECEIVABLE, Player.GetSignStatus());
        Assert.Single(Rewards(account.Hear(NetMessage.MSG_SIGN, Monday(11), (ushort)1)));
        Assert.Equal(RewardStatus.RTS_RECEIVED, Player.GetSignStatus());
        // After six signs today's is open, since the last was on Sunday. After seven nothing more
        // is due, though the time is the same.
        Assert.Empty(Rewards(account.Hear(NetMessage.MSG_SIGN, Monday(-1), (ushort)6)));
        Assert.Equal(RewardStatus.RTS_RECEIVABLE, Player.GetSignStatus());
        account.Hear(NetMessage.MSG_SIGN, Monday(-1), (ushort)7);
        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetSignStatus());

        account.Hear(NetMessage.MSG_LOGIN_DAYS_UPDATE, (ushort)2);
        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetLoginBonusStatus(3));
        account.Hear(NetMessage.MSG_LOGIN_DAYS_UPDATE, (ushort)3);
        Assert.Equal((RewardStatus.RTS_RECEIVABLE, true), (Player.GetLoginBonusStatus(3), Player.IsEventAvailable(EventType.ET_LOGIN_BONUS)));
        // The table has one login bonus, so the event has nothing left once that is taken. When
        // two events are asked about, one that is available is enough.
        Assert.Equal(5, Rewards(account.Hear(NetMessage.MSG_LOGIN_BONUS_RECEIVE, 3u, 4u)).Length);
        Assert.Equal((RewardStatus.RTS_RECEIVED, false), (Player.GetLoginBonusStatus(3), Player.IsEventAvailable(EventType.ET_LOGIN_BONUS)));
        Assert.True(Player.IsEventAvailable(EventType.ET_LOGIN_BONUS, EventType.ET_RAFFLE));

        Player.GetAccountInfo().mLastLoginTime = Monday(10);
        Player.GetAccountInfo().mLastLogoutTime = Monday(-1);
        // Since ten o'clock 5400 seconds have passed. These 1800 are added only if the last logout
        // was today: 5400 are too few, 7200 are enough.
        Info.mOnlineTimeDaily = 1800;
        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetOnlineBonusStatus());
        Player.GetAccountInfo().mLastLogoutTime = Monday(9);
        Assert.Equal(RewardStatus.RTS_RECEIVABLE, Player.GetOnlineBonusStatus());
        account.Hear(NetMessage.MSG_ONLINE_BONUS_RECEIVE, Monday(11.5));
        Assert.Equal(RewardStatus.RTS_RECEIVED, Player.GetOnlineBonusStatus());
        // This login was before midnight, so only the time since midnight counts: 11.5 hours are
        // 41400 seconds, without the 1800. Ten seconds more leave room for the running clock.
        Player.GetAccountInfo().mLastLoginTime = Monday(-1);
        Assert.InRange(Player.CalcOnlineTimeDaily(), 41400, 41410);

        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetRechargeDailyBonusStatus());
        // These 60 open the daily bonus but fall short of the 100 for bonus 2. The 40 below make
        // up the rest and do not open the daily one again.
        account.Hear(NetMessage.MSG_GM_RECHARGE, Monday(9), 60L);
        Assert.Equal(RewardStatus.RTS_RECEIVABLE, Player.GetRechargeDailyBonusStatus());
        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetRechargeAccumulateBonusStatus(2));
        account.Hear(NetMessage.MSG_RECHARGE_DAILY_BONUS_RECEIVE, Monday(11));
        account.Hear(NetMessage.MSG_GM_RECHARGE, Monday(10), 40L);
        Assert.Equal(RewardStatus.RTS_RECEIVED, Player.GetRechargeDailyBonusStatus());
        Assert.Equal(RewardStatus.RTS_RECEIVABLE, Player.GetRechargeAccumulateBonusStatus(2));
        Assert.True(Player.GetEventBonusStatusReceivable(EventType.ET_RAFFLE, EventType.ET_RECHARGE_ACCUMULATE));
        account.Hear(NetMessage.MSG_RECHARGE_ACCUMULATE_BONUS_RECEIVE, 2u, 2u);
        Assert.Equal(RewardStatus.RTS_RECEIVED, Player.GetRechargeAccumulateBonusStatus(2));

        // The last four numbers are the player's own raffle state after the draw, checked field by
        // field below.
        Assert.IsType<RaffleDrawn>(Assert.Single(account.Hear(NetMessage.MSG_RAFFLE, (byte[])[1], (ushort)2, 1u, 1u, 10u, 11u, 12u, 13L)));
        Assert.Equal((10u, 11u, 12u, 13L), (Info.mRafflePoint, Info.mRaffleTimes, Info.mRaffleFreeTimes, Info.mRaffleLastFreeTime));
        Assert.Equal((RewardStatus.RTS_RECEIVABLE, RewardStatus.RTS_RECEIVABLE), (Player.GetRaffleStatus(), Player.GetGiftPackStatus()));
        account.Hear(NetMessage.MSG_GIFT_PACK_PURCHASE);
        Assert.Equal(RewardStatus.RTS_RECEIVED, Player.GetGiftPackStatus());
        Assert.Equal(11, Rewards(account.Hear(NetMessage.MSG_WEAPON_RENT)).Length);

        account.Connect(Monday(201));
        Assert.Equal(RewardStatus.RTS_UNRECEIVABLE, Player.GetGiftPackStatus());
        Assert.False(IsLost);
    }

    [Fact]
    public void AdvertsPayAndAreRemembered()
    {
        using var account = new AccountLink().WithTables();
        var advert = AdRewardDataManager.Instance.GetDataList().Values.First(advert => advert.mRewardType == 1);
        Assert.Equal([(RewardType.RT_MOENY, 100, (uint)advert.mRewardNum)], Rewards(account.Hear(NetMessage.MSG_AD_GET_REWARDS, advert.mID)));
        Assert.Empty(account.Hear(NetMessage.MSG_AD_GET_REWARDS, -1));
        Assert.Equal([(RewardType.RT_MOENY, 0, 60)], Rewards(account.Hear(NetMessage.MSG_AD_BATTLE_REWARDS, 60)));

        // The first number says how many entries the message's lists have. With 1, the 4, 6 and 7
        // are such entries; with 0 they are left out, 5L follows the 3 directly, and the old
        // entries are gone.
        account.Hear(NetMessage.MSG_AD_REWARDS_UPDATE, 1, 2u, 3, 4, 5L, 6, 7);
        account.Hear(NetMessage.MSG_AD_REWARDS_UPDATE, 0, 2u, 3, 5L);
        var adverts = Player.GetADRewardsManager();
        Assert.Equal((5L, 0), (adverts.GetADRewards().mEndTime, adverts.GetADRewards().mTotalTimes.Length));
        // Two records come with the same id, 9, and the later one stays.
        account.Hear(NetMessage.MSG_AD_RECORD_LOAD, 2, 9, 100, 1, 9, 200, 2);
        Assert.Equal(200, adverts.GetRecrod(9)!.mLastRechargeTime);
        account.Hear(NetMessage.MSG_AD_RECORD_UPDATE, 9, 300, 3);
        Assert.Equal(3, adverts.GetRecrod(9)!.mLastDayRepeat);
        Assert.False(IsLost);
        // A negative count ends the link, so this has to come after the check that it still
        // stands.
        account.Hear(NetMessage.MSG_AD_RECORD_LOAD, -1, 9, 100, 1);
        Assert.True(IsLost);

        Player.Reset();
        Assert.Null(Player.GetADRewardsManager().GetRecrod(9));
    }
}
