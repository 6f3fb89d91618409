using static Vorrelund.NetMessage;

namespace Vorrelund.Tests;

public sealed class EventTests : IDisposable
{
    private readonly Lobby mLobby = new(() => (Info.mLoginDays, Info.mLoginBonusReceived) = (3, 0));

    public void Dispose() => mLobby.Dispose();

    private static PlayerInfo Info => LocalPlayer.Instance.GetPlayerInfo();
    private Node[] Tabs => mLobby.Get("PanelTab").Children;
    private Node[] Rows => mLobby.Get("PanelEvent").Children[0].Get("Scroll View/Viewport/Content").Children;
    private static string Look(Node receive) => receive.Children.Single(look => look.Active).Name;

    private void Open(int tab)
    {
        GUISystem.Instance.GetEntity<GUIEntityFloatBar>()!.HandleButtonEventClicked();
        mLobby.Wait(0.5f);
        mLobby.Click(Tabs[tab]);
    }

    [Fact]
    public void TheLoginBonusGoesWithItsLastRow()
    {
        Open(0);
        Assert.Equal([-9, -97, -185, -273, -361, -449], Tabs.Select(tab => tab.Y));
        Assert.Equal(["ButtonReceive", "ButtonReceive", "UnReceivable", "UnReceivable"], Rows.Select(row => Look(row.Get("Receive"))));
        mLobby.Click(Rows[1].Get("Receive/ButtonReceive"));
        Assert.Equal([8, 0, 255, 0, 2, 0, 0, 0], Assert.Single(mLobby.Sent()));

        mLobby.Hear(MSG_LOGIN_BONUS_RECEIVE, 2u, 0b10u);
        mLobby.Hear(MSG_LOGIN_DAYS_UPDATE, (ushort)5);
        Assert.Equal(["ButtonReceive", "Received", "ButtonReceive", "UnReceivable"], Rows.Select(row => Look(row.Get("Receive"))));
        Assert.Equal(("5", true), (mLobby.Text("LoginDaysGroup/Days"), Tabs[0].Get("Badge").Active));

        mLobby.Hear(MSG_LOGIN_BONUS_RECEIVE, 4u, 0b1111u);
        Assert.Equal((false, -9, true), (Tabs[0].Active, Tabs[1].Y, mLobby.Shows("EventPanelLoginBonus")));
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void APaymentCountsForItsDayAndForTheTiers()
    {
        Open(3);
        mLobby.Hear(MSG_GM_RECHARGE, Wire.Noon, 1500L);
        Assert.Equal("1,500", mLobby.Text("RechargeGroup/Recharge"));
        mLobby.Click(Rows[1].Get("Receive/ButtonReceive"));
        mLobby.AssertSent(MSG_RECHARGE_ACCUMULATE_BONUS_RECEIVE, 2u);

        mLobby.Click(Tabs[2]);
        mLobby.Click("EventPanelRechargeDaily/Receive/ButtonReceive");
        mLobby.AssertSent(MSG_RECHARGE_DAILY_BONUS_RECEIVE);
        mLobby.SkipHours(15);
        Assert.Equal("UnReceivable", Look(mLobby.Get("EventPanelRechargeDaily/Receive")));

        mLobby.Click(Tabs[1]);
        mLobby.Click("EventPanelOnlineBonus/Receive/ButtonReceive");
        mLobby.AssertSent(MSG_ONLINE_BONUS_RECEIVE);
    }

    [Fact]
    public void TheRankingTakesOnlyItsOwnBoard()
    {
        Open(4);
        mLobby.AssertSent(MSG_LEADERBOARD_GET, (ushort)0, (ushort)13, (ushort)0);
        Answer(type: 0);
        mLobby.Click("RankGroup/ButtonLeaderboard");
        Assert.Equal(("", false), (mLobby.Text("Reward_0/Name"), mLobby.Shows("EventRechargeLeaderboard")));

        Answer(type: 13);
        mLobby.Click("RankGroup/ButtonLeaderboard");
        Assert.Equal((Text.Escape("<b>Wren"), Utility.GetText(TextDefines.TEXT_NAN)), (mLobby.Text("Reward_0/Name"), mLobby.Text("Reward_1/Name")));
        Assert.Equal(["12,800", "", "Unranked"], new[] { "Item_1/Recharge", "Item_2/Rank", "Item_Local/Rank" }.Select(mLobby.Text));
        GUISystem.Instance.RemoveEntity<GUIEntityEvent>();
        Assert.False(mLobby.Shows("EventRechargeLeaderboard"));

        void Answer(ushort type)
            => mLobby.Hear(MSG_LEADERBOARD_GET, (ushort)0, type, (ushort)0, (ushort)1, 7, AccountLink.Card("<b>Wren"), 12800, 0, 0, (ushort)0);
    }

    [Fact]
    public void ADrawIsPaidForAndShowsItsPrize()
    {
        Info.mRaffleFreeTimes = 0;
        LocalPlayer.Instance.ModifyMoney(CurrencyType.CRT_GOLD, 14 - LocalPlayer.Instance.GetMoney(CurrencyType.CRT_GOLD));
        Open(5);
        mLobby.Click("ButtonRaffleFree");
        mLobby.Click("ButtonRaffle");
        Assert.Empty(mLobby.Sent());
        LocalPlayer.Instance.ModifyMoney(CurrencyType.CRT_GOLD, 1);
        mLobby.Wait(0.5f);      // two clicks in a moment would count once
        mLobby.Click("ButtonRaffle");
        mLobby.AssertSent(MSG_RAFFLE, (byte[])[0]);

        mLobby.Hear(MSG_RAFFLE, (byte[])[0], (ushort)1, 0u, 2000u, 998u, 10u, 1u, 0L);
        Assert.Equal(("998 / 999 points", true), (mLobby.Text("RafflePoint/Title"), mLobby.Shows("EventRaffleReward")));
        mLobby.Wait(1.5f);
        Assert.False(mLobby.Shows("EventRaffleReward"));

        mLobby.Click("ButtonRaffleFree");
        mLobby.AssertSent(MSG_RAFFLE, (byte[])[1]);
        mLobby.Hear(MSG_RAFFLE, (byte[])[1], (ushort)8, 0u, 0u, 0u, 11u, 0u, Wire.Noon);
        Assert.Equal(5, mLobby.Get("RewardNotify/Panel/Group").Children.Length);
        Assert.Empty(Log.Problems);
    }
}
