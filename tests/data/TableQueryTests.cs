/*
 * Feeds short hand-written tables to the data managers and checks the answers that go beyond
 * fetching a record by its key: ranks, sums, limits, groupings and warnings. Tests start their own
 * game first, then load text into the shared Instance of a manager and question it. Where one
 * table draws on another, the one it draws on is loaded before it. Bad content is expected as a
 * line in Log.Problems, while text that breaks off or has a gap in the wrong place is expected as
 * a FormatException.
 */
namespace Vorrelund.Tests;

/// <summary>What tables answer beside the record of a key, and tables whose text is not one row a line.</summary>
public class TableQueryTests
{
    [Fact]
    public void ProgressIsReadFromTheSteps()
    {
        using var game = Game.Start();
        var levels = LevelDataManager.Instance;
        // Each row gives a level and the total experience at which it begins. 99 is still level 1
        // and 100 is level 2; totals below zero stay at the first level and totals past the table
        // at the last. With 150 in all, level 2 has 150 - 100 = 50, level 3 is not reached and
        // gives 0, and the unknown level 9 subtracts nothing. From level 2 to 3 it takes 300 - 100
        // = 200; the last level and unknown ones give 0.
        levels.Load("1 0\n2 100\n3 300");
        Assert.Equal([1, 1, 2, 3], new long[] { -5, 99, 100, 5000 }.Select(levels.GetLevel).Select(level => (int)level));
        Assert.Equal([50, 0, 150], new ushort[] { 2, 3, 9 }.Select(level => levels.GetLevelExperience(level, 150)));
        Assert.Equal([200, 0, 0], new ushort[] { 2, 3, 0 }.Select(levels.GetLevelUpgradeExperience));

        LadderDataManager.Instance.Load("1 10 1 50\n2 11 7 80");
        LadderGroupDataManager.Instance.Load("1 12 Icon");
        Assert.Equal(1, LadderDataManager.Instance.GetRank(10));
        Assert.Equal([(ushort)1], LadderGroupDataManager.Instance.GetData(1)!.mLadders.Select(ladder => ladder.mRank));

        // A rating counts once its limit is reached: 10 is below the first limit of 50 and gives
        // rank 0, 99 is still short of 100 and gives rank 1.
        BattleRatingDataManager.Instance.Load("1 50 A\n2 100 B");
        Assert.Equal((0, 1), (BattleRatingDataManager.Instance.GetRank(10), BattleRatingDataManager.Instance.GetRank(99)));
    }

    [Fact]
    public void EmptyLinesAndCommentsEndScoreCurves()
    {
        using var game = Game.Start();
        var levels = LevelDataManager.Instance;
        // Loading twice must replace the curves: if the second pass were appended, curve 3 would
        // exist and the last check would not give 0. The empty line at the start uses up no
        // number, and the empty line with the comment after it ends curve 1 only once.
        for (int i = 0; i < 2; i++) levels.LoadScoreData("\n0 10\n5 20\n\n// the next\n0 1 unread");
        var scores = levels.GetScoreDataManager();
        // A curve is a staircase, not a slope: 4.9 still scores the 10 of step 0, and values
        // before the first step score 0.
        Assert.Equal([0, 10, 20], new[] { -1, 4.9f, 5 }.Select(stats => scores.GetScore(1, stats)));
        Assert.Equal((1, 0), (scores.GetScore(2, 3), scores.GetScore(3, 1)));

        // The last row has no score, so the load fails. Curve 1 was complete by then and stays
        // usable, curve 2 is dropped as a whole, and the data does not count as loaded.
        Assert.Throws<FormatException>(() => LadderDataManager.Instance.LoadScoreData("0 1\n\n0 2\n5"));
        Assert.False(LadderDataManager.Instance.IsScoreDataLoaded());
        scores = LadderDataManager.Instance.GetScoreDataManager();
        Assert.Equal((1, 0), (scores.GetScore(1, 0), scores.GetScore(2, 0)));
    }

    [Fact]
    public void StartsComeInBlocksWithoutEmptyLines()
    {
        using var game = Game.Start();
        var starts = SpawnDataManager.Instance;
        // A block is a name, a count, and three lines for each start: position, size and weight. A
        // count of 0 gives an empty list, whereas an unknown name gives null.
        starts.Load("Harbour\n1\n1 2 3\n4 5\n0.5\nEmpty\n0\n");
        var old = starts.GetData("Harbour")!;
        Assert.Equal((new Vector3(1, 2, 3), new Vector2(4, 5), 0.5f), (old[0].mPosition, old[0].mSize, old[0].mWeight));
        Assert.Empty(starts.GetData("Empty")!);
        Assert.Null(starts.GetData("Nowhere"));

        // The list fetched earlier is emptied by the second load, so whoever holds on to one sees
        // later loads in it.
        starts.Load("Harbour\n0");
        Assert.Empty(old);
        Assert.Single(Log.Problems);
        Assert.Equal("UnitNodes, line 4 is missing", Assert.Throws<FormatException>(() => starts.Load("Harbour\n0\n\n")).Message);
    }

    [Fact]
    public void GunsSkipTheEmptyCellsOfTheirSlots()
    {
        using var game = Game.Start();
        const string stats = "0 1 2 3 4 5 6 7 8 9 {0} 11 12 13 14 1 16 17 1 18 19 20 5 equip fire reload icon flat";
        // The fifth number is the ammunition, then come the count of attachments and the
        // attachments themselves. The launcher has two, 0 and 3, and blank cells before its
        // magazine of 30; if blanks were read as values, everything behind them would shift. Both
        // rows share the other stats, so the one cell filled in by Format decides alone between
        // explosive (0.5) and predicted bullets (0).
        GunDataManager.Instance.Load($"""
            1 10 3 0.5 2 2 0 3   30 1.5 {string.Format(stats, "0.5")}
            2 10 3 0.5 2 0 30 1.5 {string.Format(stats, "0")}
            """);
        var launcher = GunDataManager.Instance.GetData(1)!;
        var rifle = GunDataManager.Instance.GetData(2)!;
        Assert.Equal([0, 3], launcher.mAttachments);
        Assert.Equal((30u, true, false), (launcher.mMagazineSize, launcher.mExplosive, launcher.mBulletPredict));
        Assert.Equal((false, true, "flat"), (rifle.mExplosive, rifle.mBulletPredict, rifle.mFlatIcon));
        Assert.Equal([launcher, rifle], GunDataManager.Instance.GetDataListByAmmunition(2));
    }

    [Fact]
    public void VehiclesCountAsLoadedOnceAllHaveTheirShape()
    {
        using var game = Game.Start();
        var vehicles = VehicleDataManager.Instance;
        Assert.False(vehicles.IsCollisionDataLoaded());
        const string rest = "10 0 1 1 1 1 1 1 1 1 1 1 1 1 1 Shape 2 4 0 icon";
        vehicles.Load($"1 {rest}\n2 {rest}");

        // The order is a count of boxes with position, angles and size for each, the engine, then
        // a count of seats with three lines for each: where to mount, the seat, where to get off.
        // Lines after that are not read.
        vehicles.LoadCollisionData(1, "1\n0 1 0\n0 90 0\n2 2 4\n0 1 2\n1\n-2 0 0\n-1 1 0\n-3 0 0\nunread");
        // This seat lacks its third line. The failed load must not count for vehicle 2, so the
        // whole set remains unloaded until the next call brings a complete shape, even one without
        // boxes or seats.
        Assert.Throws<FormatException>(() => vehicles.LoadCollisionData(2, "0\n0 1 2\n1\n-2 0 0\n-1 1 0"));
        Assert.False(vehicles.IsCollisionDataLoaded());
        vehicles.LoadCollisionData(2, "0\n0 1 2\n0");
        Assert.True(vehicles.IsCollisionDataLoaded());

        var shape = vehicles.GetCollisionData(1)!;
        Assert.Equal((new Vector3(2, 2, 4), new Vector3(0, 1, 2)), (shape.mCollisions[0].mSize, shape.mEngine));
        Assert.Equal((-2, -1, -3), (shape.mMountPoints[0].X, shape.mSeats[0].X, shape.mUnmountPoints[0].X));
    }

    [Fact]
    public void SkinsKnowTheirSetTheirPriceAndWhatTheyCanRoll()
    {
        using var game = Game.Start();
        // A text may name the channels it is meant for, with a fallback after the bars. On channel
        // fenwy, text 10 gives its first part, text 11 has nothing for that channel and no
        // fallback and so is empty, and text 12 does not exist, so its number is shown.
        TextDataManager.Instance.Load("10\tcorvi,fenwy::for these||for others\n11\tcorvi::only there");
        LocalPlayer.Instance.GetCachedInfo().mLastLoginAccountChannel = "fenwy";
        SkinDataManager.Instance.Load("1 10 0 1 3 1 7 0 100 m f 0 0 i e\n2 11 0 1 3 1 7 100 100 m f 0 0 i e\n3 12 0 2 3 1 8 1 0 m f 0 0 i e");
        Assert.Equal(["for these", "", "12"], SkinDataManager.Instance.GetDataList().Values.Select(skin => skin.mName));
        Assert.Equal([1u, 2u], SkinDataManager.Instance.GetDataList(SkinApplicableType.SAT_GUN, 3).Select(skin => skin.mKind));
        Assert.Equal(["warning: Skin could be purchased by an unexpected currency: 1, CRT_SILVER."], Log.Problems);

        // Two rows with the same key make one set with two effects, for 2 and for 4 pieces. Its
        // skins are the two loaded above that carry the 7.
        SkinSetDataManager.Instance.Load("7 2 20 1 0.1 0 0\n7 4 20 2 0.2 0 0");
        var set = SkinSetDataManager.Instance.GetData(7)!;
        Assert.Equal((2, 4, 2), (set.mEffects[0].mCount, set.mEffects[1].mCount, set.mSkins.Count));

        var rolls = AttributeRandomDataManager.Instance;
        // After the third number, which counts them, come groups of four whose second and third
        // numbers are the limits. Row 1 spans 0.01 to 0.05 over its two groups; attribute 4
        // reaches 0.08 because row 2 is included. Unknown rows or attributes give 0.
        rolls.Load("1 4 2 0.5 0.01 0.03 0.01 0.5 0.02 0.05 0.01\n2 4 1 1 0.02 0.08 0.01");
        Assert.Equal((0.01f, 0.08f, 0f), (rolls.GetDataMin(4), rolls.GetDataMax(4), rolls.GetDataMin(5)));
        rolls.GetMinMax(1, 4, out float min, out float max);
        Assert.Equal((0.01f, 0.05f), (min, max));
        rolls.GetMinMax(3, 4, out min, out max);
        Assert.Equal((0, 0), (min, max));
    }

    [Fact]
    public void ChestsTellWhatDoesNotFitTogether()
    {
        using var game = Game.Start();
        const string chest = "10 11 12 {0} 1 1 100 1 0 0 model icon";
        // The chances of chest 1 add up to 0.5 + 0.25 + 0.2499 = 0.9999, which is already too far
        // from one. No skins are loaded, so skin 99 is unknown. An empty line may stand between
        // chests, but not between a chest's count and its loots, as the last check shows.
        ChestDataManager.Instance.Load($"""
            1 {string.Format(chest, 0)}
            3
            0 0.5 1 0 500
            0 0.25 4 2 1
            1 0.2499 2 99 1

            2 {string.Format(chest, 101)}
            1
            1 1 0 0 0
            """);
        Assert.Equal(
        [
            "warning: Chest data loots total chance is not equal to one: 1, 0.9999.",
            "warning: Chest data with invalid skin loot: 1, 99.",
            "warning: Chest data with invalid loot type: 2, 0.",
            "warning: Premium chest with invalid purchase index: 3.",
            "warning: Premium chest with invalid open index: 1.",
        ], Log.Problems);
        Assert.Throws<FormatException>(() => ChestDataManager.Instance.Load($"3 {string.Format(chest, 0)}\n1\n\n0 1 1 0 500"));
    }

    [Fact]
    public void BadgesGrowWithTheirLevelAndCostWhatTheFirstRowSays()
    {
        using var game = Game.Start();
        TextDataManager.Instance.Load("5\t0.#%");
        var stats = BadgeStatDataManager.Instance;
        // The three growth rates hold for ten levels each: 2, then 3, then 5. Level 15 gives 10 *
        // 2 + 5 * 3 = 35, level 25 gives 20 + 30 + 25 = 75, and nothing is added after level 30.
        // The last number is the text with the format; a stat without a row is printed as a plain
        // number.
        stats.Load("1 10 2 3 5 5");
        ushort[] levels = [0, 7, 10, 15, 20, 25, 30, 40];
        Assert.Equal([0, 14, 20, 35, 50, 75, 100, 100], levels.Select(level => (int)stats.CalcStat(BadgeStat.BS_HEALTH, level)));
        Assert.Equal(("12.5%", "0.125"), (stats.FormatStat(BadgeStat.BS_HEALTH, 0.125f), stats.FormatStat(BadgeStat.BS_SPEED, 0.125f)));

        // Reaching level 4 sums the rows of the levels before it, 100 + 250; level 3 has no row
        // and adds nothing.
        BadgeLevelUpgradeDataManager.Instance.Load("1 100\n2 250");
        Assert.Equal([0, 350], new ushort[] { 1, 4 }.Select(BadgeLevelUpgradeDataManager.Instance.GetTotalExperience));

        var ranks = BadgeRankUpgradeDataManager.Instance;
        // The 9 stands before both 20 and 30, yet the cost is 20: the first match counts and they
        // are not added up. A currency that is not listed costs 0. The second row has the same key
        // and is dropped with a warning, so its 99 is never the price.
        ranks.Load("0 1 2 0 10 9 20 9 30 0 0 0 0\n0 1 2 0 99 0 0 0 0 0 0 0 0");
        var step = ranks.GetData(0, 1, 2)!;
        CurrencyType[] currencies = [CurrencyType.CRT_SILVER, CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_0, CurrencyType.CRT_GOLD];
        Assert.Equal([10, 20, 0], currencies.Select(currency => ranks.GetUpgradeCost(step, currency)));
        Assert.EndsWith("with the same quality, slot, rank 0, 1, 2 already exists, will ignore the new one.", Assert.Single(Log.Problems));
    }

    [Fact]
    public void RewardsAreReadFromTablesAndMessages()
    {
        using var game = Game.Start();
        // The third number counts the rewards, and each takes a type and two values; words after
        // them are ignored.
        SignDataManager.Instance.Load("3 1 2 1 0 500 2 1001 1 unread\n4 0 0");
        Assert.Equal([1, 2], SignDataManager.Instance.GetData(3)!.mRewards.Select(reward => (int)reward.mType));
        Assert.Empty(SignDataManager.Instance.GetData(4)!.mRewards);

        // The message holds the same reward as the second one of sign 3, and must come out with
        // the same type and values.
        var reward = new Reward(new NetReader([14, 0, 1, 0, 2, 0, 0xE9, 3, 0, 0, 1, 0, 0, 0]));
        Assert.Equal((2, 1001u, 1u), (reward.mType, reward.mData[0], reward.mData[1]));
        Assert.Equal([12u, 0u], new Reward(RewardType.RT_CHARACTER, 12).mData);

        // Fifteen chances of 0.0625 make 0.9375, one short of the sixteen that would fill up to
        // one.
        RaffleDataManager.Instance.Load("1 " + string.Join(' ', Enumerable.Repeat("0.0625 1 0 5", 15)));
        Assert.Equal(["warning: Raffle data rewards total chance is not equal to one: 1, 0.9375."], Log.Problems);
    }

    [Fact]
    public void AdvertsAreFoundInThreeWays()
    {
        using var game = Game.Start();
        var adverts = AdRewardDataManager.Instance;
        adverts.Load("1 cash unit1 x 1 60 5 1 10\n2 cash unit2 x 1 60 5 1 20\n3 banner unit3 x 0 0 0 0 0");
        // Two rows share the key "cash". The later one wins by key and in the list by type, but
        // the earlier one can still be found by its own ID.
        AdRewardData?[] found = [adverts.GetData("cash"), adverts.GetDataByID(1), adverts.GetDataByUnit("unit2")];
        Assert.Equal([20, 10, 20], found.Select(reward => reward!.mRewardNum));
        Assert.Equal([2], adverts.GetDatas(AdRewardDataManager.AdType.Rewarded).Select(reward => reward.mID));
        Assert.Equal(["warning: Duplicate AdRewardData with key 'cash', will overwrite with the new value."], Log.Problems);
    }
}
