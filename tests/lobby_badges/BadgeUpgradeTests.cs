namespace Vorrelund.Tests;

/// <summary>Levels, ranks and the popups after them. Levels 1 to 9 take 200, 290, 380, 490, 620, 750, 900, 1,050 and 1,220 experience.</summary>
public sealed class BadgeUpgradeTests : BadgeTestBase
{
    private const string Level = "BadgeLevelUpgrade/Panel/", Rank = "BadgeRankUpgrade/Panel/", Upgrade = Level + "ButtonLevelUpgrade";
    private const string Result = "BadgeLevelUpgradeResult/Panel/ExperienceGroup/";

    private string Counts => string.Join(' ', Enumerable.Range(0, 3).Select(i => mLobby.Text($"Material_{i}/CountGroup/Count")));

    private void OpenLevelWindow(object[] badge, params long[] materials)
    {
        foreach (var (i, count) in materials.Index()) SetMoney(6 + i, count);
        Give(badge);
        OpenUpperSlot();
        mLobby.Click(Action + "LevelUpgrade");
        mLobby.Wait(0.2f);
    }

    [Theory]
    [InlineData(1, 0, new long[] { 5, 10, 10 }, "5/5 1/10 0/10", "15,000", 10, 1)]
    [InlineData(8, 100, new long[] { 10, 10, 10 }, "3/10 0/10 0/10", "7,500", 10, 1)]
    [InlineData(9, 98, new long[] { 1, 0, 0 }, "1/1 0/0 0/0", "2,500", 9, 0.9f)]
    [InlineData(2, 160, new long[] { 1, 0, 0 }, "1/1 0/0 0/0", "2,500", 5, 1)]
    public void MaterialsAreProposed(ushort level, long experience, long[] owned, string counts, string cost, int reached, float bar)
    {
        OpenLevelWindow(Record(7, Otter, 1, level, experience), owned);
        Assert.Equal((counts, cost), (Counts, mLobby.Text("MaterialGroup/CostGroup/Cost")));
        Assert.Equal($"Level <color=#FEF105FF>{reached}</color>", mLobby.Text("ExperienceGroup/NextLevel"));
        Assert.Equal(reached == 10, mLobby.Get("ExperienceGroup/Overflow").Get<Text>().Enabled);
        Assert.Equal(bar, mLobby.Get("ExperienceBarGroup/NextBar").Get<Image>().Amount);
    }

    [Fact]
    public void MaterialsThatAreGoneAreNotProposed()
    {
        OpenLevelWindow(Record(7, Otter, 1, 1, 0), 5, 10, 10);
        SetMoney(6, 2);
        new PlayerChanged().Raise();
        Assert.Equal("2/2 1/10 0/10", Counts);
    }

    [Theory]
    [InlineData(1, 10, 15321)]
    [InlineData(3, 30, 15322)]
    [InlineData(1, 1, 15320)]
    public void AnUpgradeThatBringsNothingIsRefused(ushort rank, ushort level, uint reason)
    {
        OpenLevelWindow(Record(7, Otter, rank, level), 0, 0, 0);
        AssertRefused(Upgrade, reason);
    }

    [Fact]
    public void HisOwnChoiceIsSentOnceAndAgainOnlyIfNoAnswerComes()
    {
        OpenLevelWindow(Record(7, Otter, level: 6), 2, 4, 1);
        AssertRefused("Material_2/CountGroup/ButtonAdd", 15231);
        foreach (var (material, button) in new[] { (1, "Minus"), (1, "Minus"), (0, "Add"), (2, "Add") })
            mLobby.Click($"Material_{material}/CountGroup/Button{button}");
        Assert.Equal("2/2 0/4 1/1", Counts);

        SetMoney(0, 7499);
        mLobby.Click(Upgrade);
        Assert.Equal("Not enough Silver.", mLobby.Question);
        mLobby.Click("Messagebox/Panel/ButtonOK");
        SetMoney(0, 7500);
        mLobby.Click(Upgrade);
        mLobby.Click(Upgrade);
        mLobby.AssertSent(NetMessage.MSG_BADGE_LEVEL_UPGRADE, 7u, (ushort)2, (ushort)6, 2L, (ushort)8, 1L);
        mLobby.Wait(3.1f);
        mLobby.Click(Upgrade);
        Assert.Single(mLobby.Sent());
    }

    [Fact]
    public void ThePopupRunsThroughEveryLevelAndAClickBringsThePageBack()
    {
        OpenLevelWindow(Record(7, Otter, level: 3, experience: 150), 1, 1, 0);
        SetMoney(7, 0);
        mLobby.Hear(NetMessage.MSG_BADGE_LEVEL_UPGRADE, Record(7, Otter, level: 5, experience: 500));
        Assert.False(mLobby.Shows("Profile") || mLobby.Shows("Panel_Badges"));

        var shown = new List<(string Level, string Experience)>();
        for (int frame = 0; frame < 150; frame++)
        {
            string level = mLobby.Text(Result + "Level");
            string experience = mLobby.Text(Result + "Experience");
            if (level != "") shown.Add((level, experience));
            mLobby.Frames(1);
        }
        Assert.Equal([("Level 3", "150/380", "380/380"), ("Level 4", "0/490", "490/490"), ("Level 5", "0/620", "500/620")],
            shown.GroupBy(frame => frame.Level, frame => frame.Experience).Select(level => (level.Key, level.First(), level.Last())));
        Assert.InRange(shown.Count(frame => frame.Level == "Level 4"), 12, 15);

        mLobby.Click("BadgeLevelUpgradeResult");
        Assert.True(mLobby.Shows("Profile") && mLobby.Shows("Panel_Badges"));
        Assert.Equal(("1/1 0/0 0/0", "Level 5"), (Counts, mLobby.Text(Select + "BadgeGroup/Level")));
    }

    [Fact]
    public void ALateAnswerPlaysAlsoThroughLevelsThatTheTableLacks()
    {
        Assert.Equal((true, false), (BadgeLevels.GetNeed(30) > 0, BadgeLevels.GetNeed(31) > 0));
        Give(Record(7, Otter, rank: 3, level: 29));
        mLobby.Hear(NetMessage.MSG_BADGE_LEVEL_UPGRADE, Record(7, Otter, rank: 3, level: 32));
        mLobby.Wait(2);
        Assert.Equal(("Level 32", 1), (mLobby.Text(Result + "Level"), mLobby.Get(Result + "ExperienceBarGroup/Bar").Get<Image>().Amount));
    }

    [Theory]
    [InlineData(3, 30, 15228)]
    [InlineData(2, 19, 15229)]
    public void ARankNeedsTheLastLevelOfTheOneBefore(ushort rank, ushort level, uint reason)
    {
        Give(Record(7, Otter, rank, level));
        OpenUpperSlot();
        AssertRefused(Action + "RankUpgrade", reason);
    }

    [Fact]
    public void ARankIsPaidAndItsStarLightsUp()
    {
        SetMoney(10, 3);
        Give(Record(7, Otter, level: 10));
        OpenUpperSlot();
        mLobby.Click(Action + "RankUpgrade");
        var costs = mLobby.Get(Rank + "CostGroup").Children.Select(row => (row.Y, Text: row.Get<Text>("Cost")));
        Assert.Equal([(-235, "4,000", true), (-270, "8", true), (-305, "4", false)],
            costs.Select(cost => ((int)cost.Y, cost.Text.Content, cost.Text.Color == Color.White)));
        Assert.Equal("Health: 4/<color=#FEF105FF>9</color>", mLobby.Text(Rank + "BadgeGroup_Next/StatGroup/Stat_0"));
        mLobby.Click(Rank + "ButtonOK");
        Assert.Equal("Not enough Feather.", mLobby.Question);
        mLobby.Click("Messagebox/Panel/ButtonOK");
        SetMoney(10, 4);
        mLobby.Click(Rank + "ButtonOK");
        mLobby.AssertSent(NetMessage.MSG_BADGE_RANK_UPGRADE, 7u);

        mLobby.Hear(NetMessage.MSG_BADGE_RANK_UPGRADE, Record(7, Otter, rank: 2, level: 10));
        Assert.False(mLobby.Shows("BadgeRankUpgrade"));
        mLobby.Wait(1.5f);
        Assert.Equal(1, CountStars("BadgeRankUpgradeResult/Panel/RankGroup"));
        mLobby.Wait(0.7f);
        Assert.Equal((2, 2), (CountStars("BadgeRankUpgradeResult/Panel/RankGroup"), CountStars(Select + "BadgeGroup/RankGroup")));
    }
}
