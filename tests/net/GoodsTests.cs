using static Vorrelund.Tests.AccountLink;

namespace Vorrelund.Tests;

/// <summary>What the player owns, spends and wears, as the world server tells of it.</summary>
public class GoodsTests
{
    private const ushort Gold = 100;

    private static LocalPlayer Player => LocalPlayer.Instance;
    private static PlayerInfo Info => Player.GetPlayerInfo();
    private static Depot Depot => Player.GetDepot();

    private static object[] Skin(uint id, uint kind, long expires = 0)
        => [id, expires, kind, (ushort)4, 0.05f, (ushort)0, 1f, (ushort)5, 20f, (ushort)99, 1f];
    private static object[] Badge(uint id, ushort rank, ushort level, long experience, uint ability)
        => [id, 1u, rank, level, experience, (ushort)1, (ushort)2, (ushort)3, ability];
    private static object[] Character(uint kind, params uint[] badges)
        => [kind, 0u, .. badges.Cast<object>(), 1u, 1u, 2u, 2u];

    [Fact]
    public void MoneyAndProgressChangeOnlyAsTheServerSays()
    {
        using var account = new AccountLink();
        account.Hear(NetMessage.MSG_MONEY_MODIFY, (ushort)3, 500L);
        account.Hear(NetMessage.MSG_MONEY_MODIFY, (ushort)3, -200L);
        account.Hear(NetMessage.MSG_MONEY_MODIFY, Gold, 7L);
        account.Hear(NetMessage.MSG_MONEY_MODIFY, (ushort)14, 7L);
        Assert.Equal([300, 7, 0, 0], new[] { 3, 100, 14, 99 }.Select(currency => Player.GetMoney((CurrencyType)currency)));

        Assert.Equal([(RewardType.RT_MOENY, 0, 120000)], Rewards(account.Hear(NetMessage.MSG_CURRENCY_EXCHANGE, (ushort)3)));
        Assert.Empty(account.Hear(NetMessage.MSG_CURRENCY_EXCHANGE, (ushort)5));
        account.Hear(NetMessage.MSG_TALENT_UPDATE, (ushort)3, (ushort)1, 11u, (ushort)6, 12u, (ushort)5, 13u);
        Assert.Equal([0, 11, 0, 0, 0, 13], Info.mTalents);
        account.Hear(NetMessage.MSG_EXPERIENCE_UPDATE, (ushort)9, 900L, 90L, 1234L);
        account.Hear(NetMessage.MSG_LADDER_UPDATE, (ushort)6, (ushort)4, 1100L, (ushort)5);
        account.Hear(NetMessage.MSG_LADDER_UPDATE, (ushort)4);
        Assert.Equal((9, 900L), (Info.mLevel, Info.mExperience));
        Assert.Equal((4, 1100L, 0), (Info.mLadderRankSquad, Info.mLadderPointSquad, Info.mLadderRankSolo));
        Assert.False(IsLost);

        account.Hear(NetMessage.MSG_BATTLE_ZOMBIE_PARTICIPATE, Wire.Noon - 60, 5u);
        Assert.Equal(5u, Player.GetBattleZombieTimesDaily());
        account.Hear(NetMessage.MSG_BATTLE_ZOMBIE_PARTICIPATE, Wire.Noon - 86400, 5u);
        Assert.Equal(0u, Player.GetBattleZombieTimesDaily());
        ServerProxyManager.Instance.DisconnectAll();
        Assert.Equal(0u, Player.GetBattleZombieTimesDaily());
    }

    [Theory]
    [InlineData(0, 16_659_999, false, false, false)]
    [InlineData(10, 16_660_000, true, true, true)]
    [InlineData(11, 0, false, true, false)]
    [InlineData(101, 0, false, false, false)]
    public void NameplatesAreForTheRich(ushort rank, uint wealth, bool ten, bool hundred, bool fortune)
    {
        using var account = new AccountLink();
        account.Hear(NetMessage.MSG_WEALTH_UPDATE, wealth);
        Info.mLeaderboardInfo.mRankPrev[(int)LeaderboardType.LT_WEALTH] = rank;
        Assert.Equal([ten, hundred, fortune, true], new[] { Nameplate.NP_WEALTH_RANK_10, Nameplate.NP_WEALTH_RANK_100, Nameplate.NP_WEALTH_16M,
            Nameplate.NP_DEFAULT }.Select(Player.IsNameplateValid));
    }

    [Fact]
    public void ThingsAreCountedAndUsedUp()
    {
        using var account = new AccountLink();
        account.Hear(NetMessage.MSG_CHIPS_GET, 3u, 2u, 1u, 50u, 4u, 2u, 50u, 6u);
        var chip = Depot.GetChip(2)!;
        account.Hear(NetMessage.MSG_CHIP_UPDATE, 2u, 50u, 9u);
        account.Hear(NetMessage.MSG_CHIP_UPDATE, 3u, 50u, 9u);
        Assert.Equal((9u, 2), (chip.GetInstance().mCount, Depot.GetNumChips(50)));

        account.Hear(NetMessage.MSG_WAREHOUSE_ITEM_GET, 3u, 1u, 1u, 70u, 5u);
        account.Hear(NetMessage.MSG_WAREHOUSE_ITEM_USE, 1u, 71u, 5u);
        Assert.Contains(new WarehouseItemsChanged(), account.Hear(NetMessage.MSG_WAREHOUSE_ITEM_USE, 1u, 70u, 3u));
        Assert.Equal(2u, Depot.GetWarehouseItem(1)!.GetInstance().mCount);
        account.Hear(NetMessage.MSG_WAREHOUSE_ITEM_USE, 1u, 70u, 3u);
        Assert.Empty(Depot.GetWarehouseItems());
        account.Hear(NetMessage.MSG_WAREHOUSE_ITEM_USE_EFFECT, 10L, 11u, 12L, 13u);
        Assert.Equal((10L, 11u, 12L, 13u), (Info.mMoneyTime, Info.mMoneyCount, Info.mExpTime, Info.mExpCount));
    }

    [Fact]
    public void ChestsBecomeDearerByTheDayAndGiveWhatIsInThem()
    {
        using var account = new AccountLink();
        ChestDataManager.Instance.Load("1 1 1 1 0 0 1 100 2 3 0 A A\n0\n20001 1 1 1 101 0 1 300 0 0 0 A A\n0\n3 1 1 1 0 0 1 100 1.15 5 0 A A\n0");
        var chests = ChestDataManager.Instance;
        var normal = chests.GetData(1)!;
        var premium = chests.GetData(20001)!;
        var slow = chests.GetData(3)!;
        var prices = new List<long>();
        for (ushort times = 0; times < 5; times++)
        {
            account.Hear(NetMessage.MSG_CHEST_PURCHASE, 1u, (ushort)1, 0L, Wire.Noon, times);
            prices.Add(Player.GetChestPrice(normal).Item2);
            if (times == 2) Assert.Equal(132, Player.GetChestPrice(slow).Item2);
        }
        Assert.Equal([100, 200, 400, 800, 800], prices);
        account.Hear(NetMessage.MSG_CHEST_PURCHASE, 1u, (ushort)1, 0L, Wire.Noon - 86400, (ushort)4);
        Assert.Equal((CurrencyType.CRT_SILVER, 100), Player.GetChestPrice(normal));
        Assert.Equal((CurrencyType.CRT_GOLD, 300), Player.GetChestPrice(premium));
        account.Hear(NetMessage.MSG_CHEST_PURCHASE, 20001u, (ushort)1, 0L, 55L, (ushort)6, (ushort)2, 7u);
        account.Hear(NetMessage.MSG_CHEST_PURCHASE, 20001u, (ushort)1, 0L, 55L, (ushort)6, (ushort)3, 8u);
        Assert.Equal((55L, (ushort)6), (Info.mChestPurchaseTime1, Info.mChestPurchaseTimesDaily1));
        Assert.Equal([0, 0, 7], Info.mChestPremiumPurchaseTimes);

        account.Hear(NetMessage.MSG_CHEST_ADD, 9u, 20001u);
        account.Hear(NetMessage.MSG_CHEST_ADD, 10u, 1u);
        var opened = account.Hear(NetMessage.MSG_CHEST_OPEN, 9u, (ushort)2, 10006u, 1u, (ushort)1, 77u, 4u).OfType<ChestOpened>().Single();
        Assert.Equal((9u, 10006u, 77u), (opened.Chest.GetInstance().mID, opened.Reward.mData[0], opened.Goods.Single()));
        Assert.Equal(4u, Info.mChestPremiumOpenTimes[0]);
        account.Hear(NetMessage.MSG_CHEST_OPEN, 10u, (ushort)2, 10006u, 1u, (ushort)0);
        Assert.Empty(account.Hear(NetMessage.MSG_CHEST_OPEN, 10u, (ushort)2, 10006u, 1u, (ushort)0));
        Assert.Empty(Depot.GetChests());
        Assert.False(IsLost);
    }

    [Fact]
    public void CharactersWearWhatThePlayerChose()
    {
        using var account = new AccountLink().WithTables();
        var own = UnitDataManager.Instance.GetData(1)!;
        var other = UnitDataManager.Instance.GetData(2)!;
        account.Hear(NetMessage.MSG_CHARACTERS_GET, [2u, .. Character(1, 7, 8, 9), .. Character(3, 9, 0, 0)]);
        Assert.Equal([own.mDefaultSkin, other.mDefaultSkin, 0], new uint[] { 1, 2, 999 }.Select(Player.GetCharacterManager().GetCharacterSkin));
        account.Hear(NetMessage.MSG_CHARACTER_SKIN_APPLY, 1u, 4711u);
        account.Hear(NetMessage.MSG_CHARACTER_SKIN_APPLY, 2u, 4711u);
        Assert.Equal([4711, other.mDefaultSkin], new uint[] { 1, 2 }.Select(Player.GetCharacterManager().GetCharacterSkin));
        Assert.Equal([(RewardType.RT_CHARACTER, 2, 0)], Rewards(account.Hear(NetMessage.MSG_CHARACTER_UNLOCK, 2u)));
        Assert.Equal([(RewardType.RT_CHARACTER_SKIN, 5, 0)], Rewards(account.Hear(NetMessage.MSG_CHARACTER_SKIN_UNLOCK, 5u)));

        var (wearer, slot) = Player.GetCharacterManager().IsBadgeEquipped(9);
        Assert.Equal((1u, 2), (wearer!.mKind, slot));
        account.Hear(NetMessage.MSG_BADGE_SELECT, 1u, (ushort)3, (ushort)0, 17u, (ushort)3, 18u, (ushort)2, uint.MaxValue);
        Assert.Equal([17, 8, uint.MaxValue], wearer.mBadges);
        Assert.False(IsLost);
    }

    [Fact]
    public void ASkinTakesThePlaceOfTheOneBefore()
    {
        using var account = new AccountLink().WithTables();
        var set = SkinSetDataManager.Instance.GetDataList().Values.First(set => set.mSkins.Count > 1
            && set.mSkins.Select(skin => (skin.mApplicableType, skin.mApplicableKind)).Distinct().Count() == set.mSkins.Count);
        var skin = set.mSkins.First(skin => Default(skin) != null);
        var type = (SkinApplicableType)skin.mApplicableType;
        uint kind = skin.mApplicableKind;
        uint plain = Default(skin)!.mKind;

        Assert.Equal([false, true, true], new[] { skin.mKind, plain, 999999u }.Select(Player.HasSkin));
        account.Hear(NetMessage.MSG_SKIN_ADD, Skin(1, skin.mKind));
        account.Hear(NetMessage.MSG_SKIN_ADD, Skin(2, skin.mKind, expires: Wire.Noon - 1));
        Assert.True(Player.HasSkin(skin.mKind));
        Assert.Equal(85000, Depot.GetSkin(1)!.GetValue());
        Assert.Equal([(RewardType.RT_SKIN, skin.mKind, 1)], Rewards(account.Hear(NetMessage.MSG_SKIN_PURCHASE, 1u)));

        Apply(1);
        Assert.Equal(1, Player.GetSkinSetAvailableSkins(1, set.mKind));
        Apply(2);
        Assert.Equal((null, 0), (Player.GetSkinApplying(1, type, kind), Player.GetSkinSetAvailableSkins(1, set.mKind)));     // its time is over
        Apply(0);
        Assert.Empty(Player.GetSkinApplyManager().GetSkins());
        Assert.Equal(plain, Player.GetSkinKindApplying(1, type, kind));

        uint id = 10;
        foreach (var member in set.mSkins)
        {
            Assert.False(Player.IsSkinSetAvailable(1, set.mKind));
            account.Hear(NetMessage.MSG_SKIN_ADD, Skin(++id, member.mKind));
            account.Hear(NetMessage.MSG_SKIN_APPLY, 1u, member.mApplicableType, member.mApplicableKind, id);
        }
        Assert.True(Player.IsSkinSetAvailable(1, set.mKind));
        Assert.Equal([(RewardType.RT_MOENY, 1, 30)], Rewards(account.Hear(NetMessage.MSG_SKIN_SALVAGE, (ushort)1, 11u, (ushort)1, (ushort)1, 30L)));
        Assert.Equal(set.mSkins.Skip(1).Select(member => member.mKind), Player.GetSkinKindsApplying(1));

        static SkinData? Default(SkinData skin)
            => Utility.GetDefaultSkin((SkinApplicableType)skin.mApplicableType, skin.mApplicableKind, BodyType.BT_MALE);
        void Apply(uint id) => account.Hear(NetMessage.MSG_SKIN_APPLY, 1u, skin.mApplicableType, skin.mApplicableKind, id);
    }

    [Fact]
    public void BadgesRiseAndChange()
    {
        using var account = new AccountLink();
        ChipDataManager.Instance.Load("50 2 9 10\n51 0 9 10");
        account.Hear(NetMessage.MSG_BADGE_ADD, Badge(1, rank: 1, level: 2, experience: 30, ability: 4));
        var badge = Depot.GetBadge(1)!;
        Assert.Contains(new BadgeLevelUpgraded(badge, 2, 30),
            account.Hear(NetMessage.MSG_BADGE_LEVEL_UPGRADE, Badge(1, rank: 1, level: 5, experience: 6, ability: 4)));
        Assert.Contains(
            new BadgeRankUpgraded(badge, 1), account.Hear(NetMessage.MSG_BADGE_RANK_UPGRADE, Badge(1, rank: 2, level: 5, experience: 6, ability: 4)));
        Assert.Equal([new BadgeReforged(badge, 8)], account.Hear(NetMessage.MSG_BADGE_REFORGE, 1u, 8u));
        Assert.Equal((5, 2, 4u), (badge.GetInstance().mStats.mLevel, badge.GetInstance().mStats.mRank, badge.GetInstance().mStats.mAbility));
        account.Hear(NetMessage.MSG_BADGE_REFORGE_CONFIRM, 1u, 8u);
        Assert.Equal(8u, badge.GetInstance().mStats.mAbility);

        Assert.Empty(account.Hear(NetMessage.MSG_BADGE_LEVEL_UPGRADE, Badge(2, rank: 1, level: 1, experience: 0, ability: 0)));
        Assert.Empty(account.Hear(NetMessage.MSG_BADGE_REFORGE, 2u, 8u));
        Assert.Equal([(RewardType.RT_MOENY, 6, 25)], Rewards(account.Hear(NetMessage.MSG_BADGE_SALVAGE, 1u, (ushort)6, 25L)));
        Assert.Empty(account.Hear(NetMessage.MSG_BADGE_SALVAGE, 1u, (ushort)6, 25L));
        Assert.Empty(Depot.GetBadges());

        account.Hear(NetMessage.MSG_CHIPS_GET, 3u, 2u, 1u, 50u, 4u, 2u, 51u, 6u);
        Assert.Equal([(RewardType.RT_BADGE, 9, 0)], Rewards(account.Hear(NetMessage.MSG_CHIP_EXCHANGE, 1u)));
        Assert.Equal([new ChipExchanged(Depot.GetChip(2)!)], account.Hear(NetMessage.MSG_CHIP_EXCHANGE, 2u));
    }
}
