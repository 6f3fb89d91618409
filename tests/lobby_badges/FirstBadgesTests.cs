namespace Vorrelund.Tests;

/// <summary>The whole game at the real servers, steered by clicks.</summary>
public sealed class FirstBadgesTests : AtTheServers
{
    [Fact]
    public void ANewPlayerCanTryEverythingAndFindsItSoAtHisNextLogin()
    {
        var folder = Directory.CreateDirectory(Path.Combine(mFolder, "player")).FullName;
        using (var first = new Visit(mServers, folder))
        {
            first.ChooseName("Marlow");
            OpenBadges(first);
            Click(first, "Panel_Badges/Badge_0", "ButtonSalvage", "Messagebox/Panel/ButtonOK", "RewardNotify/Panel/ButtonOK");
            Click(first, "BadgeSelect/Panel/Background/ButtonClose");
            foreach (int slot in new[] { 0, 1, 2 })
                Click(first, $"Panel_Badges/Badge_{slot}", "ButtonsGroup/ButtonEquip", "BadgeSelect/Panel/Background/ButtonClose");

            Click(first, "Panel_Badges/Badge_1", "ButtonsGroup/ButtonLevelUpgrade", "BadgeLevelUpgrade/Panel/ButtonLevelUpgrade");
            Click(first, "BadgeLevelUpgradeResult", "BadgeLevelUpgrade/Panel/ButtonCancel");
            Click(first, "ButtonRankUpgrade", "BadgeRankUpgrade/Panel/ButtonOK", "BadgeRankUpgradeResult");
            string ability = Playing.TextOf("Panel_Stat/Ability_1/Ability");
            Click(first, "ButtonReforge", "Messagebox/Panel/ButtonOK", "BadgeReforge/Panel/ButtonApply");
            Assert.NotEqual(ability, Playing.TextOf("Panel_Stat/Ability_1/Ability"));
            AssertOutcome();
        }
        using var second = new Visit(mServers, folder);
        OpenBadges(second);
        AssertOutcome();
    }

    /// <summary>Of 15,000 silver, three materials took 7,500 and the rank 4,000; of 60 gold the reforging took 20.</summary>
    private static void AssertOutcome()
    {
        Assert.Equal(("3,500", "240"), (Playing.TextOf("MoneyBar/Money_0/Text"), Playing.TextOf("MoneyBar/Money_Premium/Text")));
        Assert.Equal([(1, 1), (2, 10), (1, 1)],
            LocalPlayer.Instance.GetDepot().GetBadges().Select(badge => ((int)badge.Stats.mRank, (int)badge.Stats.mLevel)));
        Assert.Contains("You take 10% less damage", Playing.TextOf("Panel_Set/Text"));
    }

    private static void OpenBadges(Visit visit)
    {
        visit.AwaitHall();
        Click(visit, "SystemBar/GroupButton/ButtonCustomize", "Profile/Button_Badge");
    }

    /// <summary>Clicks on one widget after the other. After each click the server has said all that it has to say.</summary>
    private static void Click(Visit visit, params string[] paths)
    {
        foreach (var path in paths)
        {
            Game.Current.Click(path);
            visit.Ask(new NetPacket(NetMessage.MSG_PING).Push((float)Game.Time));
        }
    }
}
