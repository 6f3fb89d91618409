namespace Vorrelund.Tests;

/// <summary>How the game calls and colours what it has.</summary>
public class VocabularyTests
{
    /// <summary>Starts a game with all tables, in English.</summary>
    private static Game Start()
    {
        var game = Game.Start();
        Settings.Instance.Language = Language.English;
        var texts = new Bundle("Data/database");
        TextDataManager.Instance.Load(texts.Get<string>(TextDataManager.Instance.Asset));
        foreach (var table in DesignTables.All) table.Load(texts.Get<string>(table.Asset));
        return game;
    }

    [Fact]
    public void EveryNameHasAText()
    {
        using var game = Start();
        uint[] ids =
        [
            .. All<ItemStat>(Utility.GetStatName), .. All<CharacterClass>(Utility.GetCharacterClassName),
            .. All<SkinAttribute>(Utility.GetSkinAttributeName), .. All<CurrencyType>(Utility.GetCurrencyName),
            .. All<CurrencyType>(Utility.GetCurrencyDescription), .. All<Quality>(Utility.GetQualityName),
            .. All<BadgeQuality>(Utility.GetBadgeQualityName), .. All<BadgeSlot>(Utility.GetBadgeSlotName),
            .. All<BattleMode>(Utility.GetBattleModeName), .. All<BattleMode>(Utility.GetBattleModeDescription),
            .. All<PartyMemberStatus>(Utility.GetPartyMemberStatusName), .. All<Nameplate>(Utility.GetNameplateName),
            .. All<Nameplate>(Utility.GetNameplateDesc), .. All<EventType>(Utility.GetEventName),
        ];
        Assert.All(ids, id => Assert.NotNull(TextDataManager.Instance.GetData(id, false)));

        static IEnumerable<uint> All<T>(Func<T, uint> name) where T : struct, Enum
            => Enum.GetValues<T>().Distinct().Select(name).Where(id => id != 0);
    }

    [Theory]
    [InlineData(ItemType.IT_GUN, GunType.GT_PISTOL, "WS_3")]
    [InlineData(ItemType.IT_GUN, GunType.GT_RPG, "WS_1, WS_2")]
    [InlineData(ItemType.IT_MELEE, MeleeType.MT_MACHETE, "WS_4")]
    [InlineData(ItemType.IT_THROWABLE, ThrowableType.TT_FRAG_GRENADE, "")]
    [InlineData(ItemType.IT_EQUIPMENT, EquipmentType.ET_HAT, "ES 3")]
    [InlineData(ItemType.IT_EQUIPMENT, 8, "")]
    public void ThingsFitIntoTheirSlots(ItemType type, object subType, string slots)
    {
        ushort sub = Convert.ToUInt16(subType);
        var weapons = Enumerable.Range(0, 4).Where(slot => Utility.IsSuitable(type, sub, (WeaponSlot)slot)).Select(slot => $"WS_{slot + 1}");
        var clothes = Enumerable.Range(0, 12).Where(slot => Utility.IsSuitable(type, sub, (EquipmentSlot)slot)).Select(slot => $"ES {slot}");
        Assert.Equal(slots, string.Join(", ", weapons.Concat(clothes)));
    }

    [Fact]
    public void AttachmentsFitTheirGuns()
    {
        using var game = Start();
        var attachment = AttachmentDataManager.Instance.GetDataList().Values.First();
        var gun = GunDataManager.Instance.GetData(attachment.mCompatibles[0])!;
        int slot = Array.IndexOf(gun.mAttachments, attachment.mSubType);
        Assert.True(Utility.IsSuitable(attachment, gun) && Utility.IsSuitable(attachment, gun, (ushort)slot));
        Assert.False(Utility.IsSuitable(attachment, gun, (ushort)gun.mAttachments.Length));
        var stranger = GunDataManager.Instance.GetDataList().Values.First(other => !attachment.mCompatibles.Contains(other.mKind));
        Assert.False(Utility.IsSuitable(attachment, stranger));
    }

    [Fact]
    public void SkinsNameWhatTheyAreFor()
    {
        using var game = Start();
        var gun = GunDataManager.Instance.GetDataList().Values.First();
        var skins = SkinDataManager.Instance.GetDataList(SkinApplicableType.SAT_GUN, gun.mKind);
        var own = skins.Find(skin => skin.mKind == gun.mDefaultSkin)!;
        var painted = skins.Find(skin => skin != own)!;
        Assert.Equal((Quality.QT_COMMON, gun.mName), Utility.GetSkinAppliedName(SkinApplicableType.SAT_GUN, gun.mKind, own));
        Assert.Equal((Quality.QT_COMMON, gun.mName), Utility.GetSkinAppliedName(SkinApplicableType.SAT_GUN, gun.mKind, null));
        Assert.Equal(((Quality)painted.mQuality, painted.mName), Utility.GetSkinAppliedName(SkinApplicableType.SAT_GUN, gun.mKind, painted));
        Assert.Equal((ItemType.IT_GUN, gun.mSubType), Utility.GetSkinApplicableType(SkinApplicableType.SAT_GUN, gun.mKind));
        Assert.Equal((ItemType.IT_NONE, (ushort)0), Utility.GetSkinApplicableType(SkinApplicableType.SAT_VEHICLE, 1));

        var coat = EquipmentDataManager.Instance.GetDataList().Values.First(item => item.mDefaultSkin[0] != item.mDefaultSkin[1]);
        Assert.Equal([false, true], new[] { BodyType.BT_MALE, BodyType.BT_FEMALE }
            .Select(body => Utility.IsUnmatchedDefaultSkin(SkinApplicableType.SAT_EQUIPMENT, coat.mKind, body, coat.mDefaultSkin[0])));
    }

    [Theory]
    [InlineData(0, Quality.QT_UNCOMMON)]
    [InlineData(0.25f, Quality.QT_RARE)]
    [InlineData(0.5f, Quality.QT_EPIC)]
    [InlineData(1, Quality.QT_LEGENDARY)]
    public void AttributesAreColouredByLuck(float share, Quality quality)
        => Assert.Equal(Utility.GetQualityColor(quality), Utility.GetSkinAttributeDataColor(10 + share * 8, 10, 18));

    [Theory]
    [InlineData(RewardType.RT_MOENY, 0, 1, "Silver ×1")]
    [InlineData(RewardType.RT_MOENY, 4, 1200, "<color=#FF8000FF>Amber</color> ×1,200")]
    [InlineData(RewardType.RT_CHARACTER, 1, 5, "Hale")]
    [InlineData(RewardType.RT_SKIN, 999999, 1, "")]
    [InlineData(RewardType.RT_NONE, 1, 1, "")]
    public void RewardsTellNameAndAmount(RewardType type, uint kind, uint count, string expected)
    {
        using var game = Start();
        Assert.Equal(expected, Utility.GetRewardCountedName(new Reward(type, kind, count)));
    }

    [Fact]
    public void OneThingNeedsNoNumberUnlessForced()
    {
        var one = new Reward(RewardType.RT_CHEST, 10001, 1);
        Assert.Equal(("", "1"), (Utility.GetRewardCount(one, false), Utility.GetRewardCount(one, true)));
        Assert.Equal("3", Utility.GetRewardCount(new Reward(RewardType.RT_CHEST, 10001, 3), false));
        Assert.Equal("", Utility.GetRewardCount(new Reward(RewardType.RT_CHARACTER, 1, 3), true));
    }

    [Fact]
    public void APieceOfABadgeIsAsGoodAsTheBadge()
    {
        using var game = Start();
        var chip = ChipDataManager.Instance.GetDataList().Values.First(chip => chip.mType == (int)ChipType.CPT_BADGE);
        var piece = new Reward(RewardType.RT_CHIP, chip.mKind, 1);
        var whole = new Reward(RewardType.RT_BADGE, chip.mPrototypeKind, 1);
        Assert.Equal(Utility.GetRewardNameColor(whole), Utility.GetRewardNameColor(piece));
        Assert.Equal(Utility.GetRewardQuality(whole), Utility.GetRewardQuality(piece));
        Assert.Equal(Utility.GetRewardName(whole) + " shard", Utility.GetRewardName(piece));
    }

    [Theory]
    [InlineData(0, "0 s", "00:00:00", "1 min")]
    [InlineData(5, "5 s", "00:00:05", "1 min")]
    [InlineData(3661, "1 h 1 min 1 s", "01:01:01", "1 h")]
    [InlineData(86399, "23 h 59 min 59 s", "23:59:59", "23 h")]
    [InlineData(86400, "1 d", "1 d", "1 d")]
    [InlineData(90000, "1 d 1 h", "2 d", "1 d")]
    [InlineData(2591999, "29 d 23 h 59 min 59 s", "30 d", "29 d")]
    [InlineData(31536000, "365 d", "365 d", "1 y")]
    public void TimeIsWrittenInThreeWays(long time, string full, string countdown, string rough)
    {
        using var game = Start();
        string[] texts = [Utility.GetTimeString(time), Utility.GetTimeShortString(time), Utility.GetRoughTimeString(time)];
        Assert.Equal([full, countdown, rough], texts.Select(text => text.Replace('\u00A0', ' ')));
    }

    [Fact]
    public void MembersHaveTheSignOfTheirLevel()
    {
        var blue = new PellBlueVipInfo(NetReader.Nothing) { mVip = true, mYear = true, mSuper = true, mLevel = 9 };
        Assert.Equal("VL_UI_BlueVip_Icon_Super_Year_8", Utility.GetPellBlueVipIcon(blue));
        Assert.Equal("VL_UI_YellowVip_Icon_1", Utility.GetPellYellowVipIcon(new PellYellowVipInfo(NetReader.Nothing) { mVip = true }));
        Assert.Equal("", Utility.GetPellBlueVipIcon(new PellBlueVipInfo(NetReader.Nothing)));
    }
}
