using System.Collections;
using System.IO.Compression;

namespace Vorrelund.Tests;

/// <summary>The tables that the game is delivered with, checked against each other.</summary>
public class DesignTableTests
{
    /// <summary>One value of a record: "GunData.mFireMode", 2, "GunData 7".</summary>
    private record Value(string Field, object Content, string Where);

    [Theory]
    [InlineData(Language.English)]
    [InlineData(Language.ChineseSimplified)]
    [InlineData(Language.ChineseTraditional)]
    public void AllThingsHaveTheirTextsAndWhatTheyNameExists(Language language)
    {
        using var game = Load(language);
        Assert.Empty(Log.Problems);      // the tables tell there what is twice, and chances that do not add up

        var values = Values();
        var names = Names;
        Assert.Empty(Where(value => IsText(value.Field) && uint.TryParse((string)value.Content, out _)));
        Assert.Empty(Where(value => names.TryGetValue(value.Field, out var exists) && !exists(Convert.ToUInt32(value.Content))));
        Assert.Empty(Where(value => Choices.TryGetValue(value.Field, out var type) && !IsOneOf(type, value.Content)));
        Assert.Empty(names.Keys.Concat(Choices.Keys).Except(values.Select(value => value.Field)));

        IEnumerable<string> Where(Predicate<Value> isWrong)
            => values.FindAll(isWrong).Select(value => $"{value.Where}: {value.Field} is {value.Content}");
    }

    [Fact]
    public void WhatIsStillToBeMadeStandsInOneList()
    {
        using var game = Load(Language.English);
        var strings = Values().Where(value => value.Content is string && !IsText(value.Field)).ToArray();
        Assert.Empty(strings.Select(value => value.Field).Except(Assets.Keys));

        var wanted = strings.SelectMany(value => Assets[value.Field]((string)value.Content))
            .Concat(SkinDataManager.Instance.GetDataList().Values.SelectMany(skin => skin.mModel.SelectMany(BundleOf(skin))))
            .Concat(CharacterSkinDataManager.Instance.GetDataList().Values.SelectMany(Eyes));
        var missing = wanted.Except(Made()).Select(asset => $"{asset.Bundle}/{asset.Name}").Distinct().Order(StringComparer.Ordinal).ToArray();
        var listed = File.ReadAllLines("missing.txt").Where(line => line != "" && line[0] != '#').ToArray();
        Assert.True(missing.SequenceEqual(listed), $"""
            content/missing.txt has to tell what the tables name and nobody has made.
            Add: {string.Join(' ', missing.Except(listed))}
            Take off: {string.Join(' ', listed.Except(missing))}
            """);

        static IEnumerable<Asset> Eyes(CharacterSkinData look)
            => (look.mVersion == (int)CharacterSkinVersion.CSV_0 ? Of<Node>("unit") : Of<Texture>("unit", "", "_2", "_3"))(look.mEye);

        static Func<string, IEnumerable<Asset>> BundleOf(SkinData skin)
            => Of<Node>((SkinApplicableType)skin.mApplicableType == SkinApplicableType.SAT_VEHICLE ? "vehicle" : "item");
    }

    /// <summary>The gamepad shows a pip for each level.</summary>
    [Fact]
    public void GearComesInThreeLevels()
    {
        using var game = Load(Language.English);
        var gear = EquipmentDataManager.Instance.GetDataList().Values.Where(data => data.mSubType <= (ushort)EquipmentSlot.ES_VEST).ToArray();
        Assert.NotEmpty(gear);
        Assert.All(gear.GroupBy(data => data.mSubType), type => Assert.Equal([0, 1, 2], type.Select(data => (int)data.mQuality).Order()));
    }

    [Fact]
    public void NumbersAreInTheirRangesAndWaysUpRise()
    {
        using var game = Load(Language.English);
        string[] below0 = ["StatData.mValue", "MeleeData.mStartAngle", "MapData.mCenter", "MapData.mMinimapCenter"];
        Assert.DoesNotContain(Values(), value => value.Content is float and < 0 && !below0.Contains(value.Field));
        Assert.DoesNotContain(Values(), value => value.Field.EndsWith("Chance") && value.Content is float and > 1);

        foreach (var steps in new IEnumerable<long>[]
        {
            LevelDataManager.Instance.GetDataList().Values.Select(level => level.mExperience),
            LadderDataManager.Instance.GetDataList().Values.Select(rank => rank.mPoint),
            BattleRatingDataManager.Instance.GetDataList().Values.Select(rank => (long)rank.mPoint),
            BadgeLevelUpgradeDataManager.Instance.GetDataList().Values.Select(level => level.mExperience),
        }) Assert.All(steps.Zip(steps.Skip(1)), pair => Assert.True(pair.First < pair.Second));

        Assert.All(GunDataManager.Instance.GetDataList().Values, gun =>
        {
            Assert.True(gun.mRange >= gun.mEffectiveRange && gun.mDriftMax >= gun.mDriftMin, gun.mName);
            Assert.True(gun is { mMagazineSize: > 0, mDamage: > 0, mFireRecoveryTime: > 0 }, gun.mName);
            Assert.True(GunModifyDataManager.Instance.GetData(gun.mKind)!.mDamage > gun.mDamage);
        });
        Assert.All(ChestDataManager.Instance.GetDataList().Values, chest => Assert.InRange(chest.mLoots.Length, 1, Defines.CHEST_LOOTS));
        Assert.All(AttachmentDataManager.Instance.GetDataList().Values, part => Assert.All(part.mCompatibles, gun
            => Assert.Contains(part.mSubType, GunDataManager.Instance.GetData(gun)!.mAttachments)));
        Assert.Equal(Defines.TalentLevelRequired.SelectMany(level => Enumerable.Repeat(level, Defines.NUM_AVAILABLE_TALENT_PER_LEVEL)),
            TalentDataManager.Instance.GetDataList().Values.Select(talent => talent.mLevelRequired));
    }

    [Fact]
    public void PrizesAreWhatTheyClaimToBe()
    {
        using var game = Load(Language.English);
        var loot = ChestDataManager.Instance.GetDataList().Values.SelectMany(chest => chest.mLoots).Select(loot => loot.mReward);
        Assert.DoesNotContain(loot, reward => reward.mType == (int)RewardType.RT_SKIN && Defines.RaffleFinalSkins.Contains(reward.mData[0]));
        Assert.All(SignDataManager.Instance.GetDataList().Values, day =>
        {
            if (Utility.GetRewardQuality(day.mRewards[0]) is (true, var quality)) Assert.Equal(quality, (Quality)day.mQuality);
        });
    }

    [Fact]
    public void WhatTheCodeKnowsByNumberExists()
    {
        using var game = Load(Language.English);
        Assert.NotNull(UnitDataManager.Instance.GetData(Defines.DEFAULT_CHARACTER_KIND_1));
        Assert.NotNull(UnitDataManager.Instance.GetData(Defines.DEFAULT_CHARACTER_KIND_2));
        Assert.NotNull(UnitDataManager.Instance.GetData(Defines.FirstRechargeRewardData0[^1]));
        Assert.Equal((ushort)MeleeType.MT_FIST, MeleeDataManager.Instance.GetData(Defines.MELEE_PUNCH_KIND)!.mSubType);
        uint[] rented = [10006, 10206, 10406, 10606, 10806, 11006, 11207, 11406, 11607, 11806, 12006];
        Assert.Equal(rented.Length, rented.Select(kind => SkinDataManager.Instance.GetData(kind)!.mApplicableKind).Distinct().Count());
        Assert.All([20001u, 40001u, 40002u], kind => Assert.Equal((ushort)ChestType.CT_PREMIUM, ChestDataManager.Instance.GetData(kind)!.mType));
        Assert.NotNull(OnlineBonusDataManager.Instance.GetData(Defines.ONLINE_BONUS_DEFAULT_KIND));
        Assert.NotNull(RechargeDailyBonusDataManager.Instance.GetData(Defines.RECHARGE_DAILY_BONUS_DEFAULT_KIND));
        Assert.NotNull(RechargeLeaderboardBonusDataManager.Instance.GetData(Defines.RECHARGE_LEADERBOARD_BONUS_DEFAULT_KIND));
        Assert.NotNull(RaffleDataManager.Instance.GetData(Defines.RAFFLE_DEFAULT_KIND));
        Assert.NotNull(GiftPackDataManager.Instance.GetData(Defines.GIFT_PACK_AVAILABLE_KIND));
        Assert.Equal(Enumerable.Range(1, Defines.MAX_SIGN_DAYS).Select(day => (ushort)day), SignDataManager.Instance.GetDataList().Keys);
        Assert.All(["battle01", "battle02", "cash01", "cash02"], code => Assert.NotNull(AdRewardDataManager.Instance.GetData(code)));
        var events = EventDataManager.Instance.GetDataList().Keys.Select(type => (EventType)type);
        Assert.Equal(Enum.GetValues<EventType>().Except([EventType.ET_NONE]), events);
        Assert.All(Enum.GetValues<EquipmentSlot>(), slot => Assert.NotNull(EquipmentDataManager.Instance.GetDataByEquipmentSlot(slot)));
        Assert.True(VehicleDataManager.Instance.IsCollisionDataLoaded());
    }

    [Fact]
    public void VehiclesHaveTheirWheelsAndAreAsLargeAsTheyCollide()
    {
        using var game = Load(Language.English);
        foreach (var skin in SkinDataManager.Instance.GetDataList().Values.Where(skin =>
            (SkinApplicableType)skin.mApplicableType == SkinApplicableType.SAT_VEHICLE))
        {
            var vehicle = VehicleDataManager.Instance.GetData(skin.mApplicableKind)!;
            var model = new Bundle("Data/vehicle").Get<Node>(skin.mModel[0]);
            Assert.All(Enumerable.Range(0, vehicle.mWheels), wheel => Assert.NotNull(model.Search($"Wheel_{wheel}")));
            var larger = model.Bounds.Size - VehicleDataManager.Instance.GetCollisionData(vehicle.mKind)!.mCollisions[0].mSize;
            Assert.True(larger is { X: > -0.3f and < 1, Z: > -0.3f and < 1 }, $"{skin.mModel[0]}: {larger}");      // mirrors and bumpers stand out
        }
    }

    // ---------- what the columns mean

    private static Func<uint, bool> In<TTable, TKey, TData>(DataTable<TTable, TKey, TData> table)
        where TTable : DataTable, new()
        where TKey : notnull
        where TData : class
        => kind => table.GetDataList().ContainsKey((TKey)Convert.ChangeType(kind, typeof(TKey)));

    private static Func<uint, bool> NoneOr(Func<uint, bool> exists) => kind => kind == 0 || exists(kind);

    /// <summary>Columns that name a record of another table.</summary>
    private static Dictionary<string, Func<uint, bool>> Names => new()
    {
        ["UnitData.mAbility"] = In(AbilityDataManager.Instance),
        ["UnitData.mDefaultSkin"] = In(CharacterSkinDataManager.Instance),
        ["CharacterSkinData.mApplicable"] = In(UnitDataManager.Instance),
        ["GunData.mAmmunition"] = In(AmmunitionDataManager.Instance),
        ["GunData.mDefaultSkin"] = In(SkinDataManager.Instance),
        ["GunModifyData.mKind"] = In(GunDataManager.Instance),
        ["MeleeData.mDefaultSkin"] = NoneOr(In(SkinDataManager.Instance)),
        ["EquipmentData.mDefaultSkin"] = NoneOr(In(SkinDataManager.Instance)),
        ["ThrowableData.mDefaultSkin"] = In(SkinDataManager.Instance),
        ["ConsumableData.mDefaultSkin"] = In(SkinDataManager.Instance),
        ["VehicleData.mDefaultSkin"] = In(SkinDataManager.Instance),
        ["AttachmentData.mCompatibles"] = In(GunDataManager.Instance),
        ["LadderData.mRankGroup"] = In(LadderGroupDataManager.Instance),
        ["SkinData.mSet"] = NoneOr(In(SkinSetDataManager.Instance)),
        ["SkinData.mAttributeRandomGroup"] = NoneOr(group => AttributeRandomDataManager.Instance.GetDataList().Keys.Any(key => key.Group == group)),
        ["BadgeData.mSet"] = In(BadgeSetDataManager.Instance),
        ["WarehouseItemData.mLinkGunSkin"] = NoneOr(In(SkinDataManager.Instance)),
        ["WarehouseItemData.mLinkAvatarSkin"] = NoneOr(In(SkinDataManager.Instance)),
    };

    /// <summary>Columns that hold one of a few values.</summary>
    private static readonly Dictionary<string, Type> Choices = new()
    {
        ["UnitData.mClass"] = typeof(CharacterClass),
        ["UnitData.mUnlockType"] = typeof(CharacterUnlockType),
        ["CharacterSkinData.mUnlockType"] = typeof(CharacterUnlockType),
        ["CharacterSkinData.mVersion"] = typeof(CharacterSkinVersion),
        ["CharacterSkinData.mBodyType"] = typeof(BodyType),
        ["MeleeData.mSubType"] = typeof(MeleeType),
        ["GunData.mSubType"] = typeof(GunType),
        ["GunData.mAttachments"] = typeof(AttachmentType),
        ["GunData.mFireMode"] = typeof(FireMode),
        ["GunData.mSpecialFunction"] = typeof(WeaponSpecialFunction),
        ["EquipmentData.mSubType"] = typeof(EquipmentType),
        ["EquipmentData.mQuality"] = typeof(Quality),
        ["ThrowableData.mSubType"] = typeof(ThrowableType),
        ["ConsumableData.mSubType"] = typeof(ConsumableType),
        ["AttachmentData.mSubType"] = typeof(AttachmentType),
        ["AttachmentData.mQuality"] = typeof(Quality),
        ["AmmunitionData.mSubType"] = typeof(AmmunitionType),
        ["VehicleData.mSubType"] = typeof(VehicleType),
        ["StatData.mType"] = typeof(ItemStat),
        ["AbilityData.mKind"] = typeof(AbilityKind),
        ["TalentData.mKind"] = typeof(TalentKind),
        ["SkinData.mQuality"] = typeof(Quality),
        ["SkinData.mApplicableType"] = typeof(SkinApplicableType),
        ["SkinData.mCostType"] = typeof(CurrencyType),
        ["AttributeRandomData.mAttributeType"] = typeof(SkinAttribute),
        ["ChestData.mType"] = typeof(ChestType),
        ["ChestData.mQuality"] = typeof(Quality),
        ["BadgeData.mQuality"] = typeof(BadgeQuality),
        ["BadgeData.mSlot"] = typeof(BadgeSlot),
        ["BadgeStatData.mStat"] = typeof(BadgeStat),
        ["BadgeRankUpgradeData.mCostType"] = typeof(CurrencyType),
        ["ChipData.mType"] = typeof(ChipType),
        ["WarehouseItemData.mType"] = typeof(WarehouseItemType),
        ["WarehouseItemData.mPage"] = typeof(WarehouseItemPage),
        ["SignData.mQuality"] = typeof(Quality),
        ["EventData.mType"] = typeof(EventType),
        ["QuestData.mType"] = typeof(QuestType),
        ["QuestObjective.mType"] = typeof(QuestObjectiveType),
        ["Reward.mType"] = typeof(RewardType),
    };

    private record Asset(string Bundle, string Name, Type Type);

    private static Func<string, IEnumerable<Asset>> Of<T>(string bundle, params string[] endings)
        => name => endings.DefaultIfEmpty("").Select(ending => new Asset(bundle, name + ending, typeof(T)));

    /// <summary>Columns that name files of a bundle. Every column with a name has to stand here.</summary>
    private static readonly Dictionary<string, Func<string, IEnumerable<Asset>>> Assets = new()
    {
        ["MapData.mSceneName"] = name => [new Asset(name.ToLowerInvariant(), name, typeof(Node))],
        ["MapData.mMinimap"] = Of<Texture>("gui", "_Minimap", "_Minimap_en", "_Bigmap", "_Bigmap_en"),
        ["CharacterSkinData.mModel"] = Of<Node>("unit"),
        ["CharacterSkinData.mModelShow"] = Of<Node>("unit"),
        ["CharacterSkinData.mEye"] = _ => [],      // a model or pictures: that follows from the version
        ["CharacterSkinData.mAnimator"] = Of<AnimationGraph>("unit"),
        ["CharacterSkinData.mAnimatorShow"] = Of<AnimationGraph>("unit"),
        ["CharacterSkinData.mIcon"] = Of<Texture>("gui"),
        ["CharacterSkinData.mPortrait"] = Of<Texture>("gui"),
        ["TalentData.mIcon"] = Of<Texture>("gui"),
        ["CreatureData.mModel"] = Of<Node>("creature"),
        ["VehicleData.mCollisionFilename"] = Of<string>("database"),
        ["AttachmentData.mModel"] = Of<Node>("item"),
        ["AttachmentData.mIcon"] = Of<Texture>("icon"),
        ["AmmunitionData.mModel"] = Of<Node>("item"),
        ["AmmunitionData.mIcon"] = Of<Texture>("icon"),
        ["SkinData.mModel"] = _ => [],      // the bundle follows from the item
        ["AdRewardData.mProductCode"] = _ => [],
        ["AdRewardData.mAdUnitIDAndroid"] = _ => [],
        ["AdRewardData.mAdUnitIDIOS"] = _ => [],
        ["SkinData.mIcon"] = Of<Texture>("icon"),
        ["SkinData.mExhibitIcon"] = Of<Texture>("icon"),
        ["ChestData.mModel"] = Of<Node>("chest"),
        ["ChestData.mIcon"] = Of<Texture>("gui"),
        ["BadgeData.mIcon"] = Of<Texture>("gui"),
        ["LadderGroupData.mIcon"] = Of<Texture>("gui"),
        ["BattleRatingData.mIcon"] = Of<Texture>("gui"),
        ["WarehouseItemData.mIcon"] = name => (name.StartsWith("VL_Icon_") ? Of<Texture>("icon") : Of<Texture>("gui", "", "_Big"))(name),
        ["MeleeData.mEquipSound"] = Of<SoundClip>("sound"),
        ["MeleeData.mSlashSound"] = Of<SoundClip>("sound"),
        ["GunData.mEquipSound"] = Of<SoundClip>("sound"),
        ["GunData.mFireSound"] = Of<SoundClip>("sound"),
        ["GunData.mReloadSound"] = Of<SoundClip>("sound"),
        ["ThrowableData.mEquipSound"] = Of<SoundClip>("sound"),
        ["ThrowableData.mThrowPrepareSound"] = Of<SoundClip>("sound"),
        ["ThrowableData.mThrowTossSound"] = Of<SoundClip>("sound"),
        ["ThrowableData.mExplodeSound"] = Of<SoundClip>("sound"),
        ["ConsumableData.mEquipSound"] = Of<SoundClip>("sound"),
        ["MeleeData.mSkinApplicableIcon"] = Of<Texture>("gui"),
        ["GunData.mSkinApplicableIcon"] = Of<Texture>("gui"),
        ["EquipmentData.mSkinApplicableIcon"] = Of<Texture>("gui"),
        ["ThrowableData.mSkinApplicableIcon"] = Of<Texture>("gui"),
        ["ConsumableData.mSkinApplicableIcon"] = Of<Texture>("gui"),
        ["VehicleData.mSkinApplicableIcon"] = Of<Texture>("gui"),
        ["MeleeData.mFlatIcon"] = Of<Texture>("gui"),
        ["GunData.mFlatIcon"] = Of<Texture>("gui"),
        ["EquipmentData.mFlatIcon"] = Of<Texture>("gui"),
        ["ThrowableData.mFlatIcon"] = Of<Texture>("gui"),
        ["ConsumableData.mFlatIcon"] = Of<Texture>("gui"),
    };

    private static bool IsText(string field) => field.Split('.')[1] is "mName" or "mDescription" or "mTip" or "mDisplayFormat";

    /// <summary>Most enumerations end with their length, which is no choice.</summary>
    private static bool IsOneOf(Type type, object number)
        => Enum.ToObject(type, number) is var choice && Enum.IsDefined(type, choice)
            && !(choice.ToString()!.EndsWith("_COUNT") && choice.Equals(Enum.GetValues(type).Cast<object>().Max()));

    // ---------- reading

    private static Game Load(Language language)
    {
        var game = Game.Start();
        Settings.Instance.Language = language;
        var bundle = new Bundle("Data/database");
        foreach (var table in DesignTables.All.Prepend(TextDataManager.Instance)) table.Load(bundle.Get<string>(table.Asset));
        foreach (var vehicle in VehicleDataManager.Instance.GetDataList().Values)
            VehicleDataManager.Instance.LoadCollisionData(vehicle.mKind, bundle.Get<string>(vehicle.mCollisionFilename));
        return game;
    }

    private static List<Value> Values()
    {
        var values = new List<Value>();
        foreach (var table in DesignTables.All)
        {
            if (table.GetType().GetMethod("GetDataList", []) is not { } list) continue;
            var records = (IEnumerable)list.Invoke(table, [])!;
            foreach (var record in records is IDictionary map ? map.Values : records) Collect(record, "");
        }
        return values;

        void Collect(object record, string where)
        {
            var type = record.GetType();
            if (where == "") where = $"{type.Name} {type.GetFields().FirstOrDefault(field => field.Name == "mKind")?.GetValue(record)}";
            foreach (var field in type.GetFields())
                foreach (var content in field.GetValue(record) is IEnumerable many and not string ? many.Cast<object>() : [field.GetValue(record)!])
                    if (content.GetType().Namespace != "Vorrelund") values.Add(new Value($"{type.Name}.{field.Name}", content, where));
                    else if (content is not (SkinData or LadderData)) Collect(content, where);      // these have tables of their own
        }
    }

    private static IEnumerable<Asset> Made()
        => from file in Directory.GetFiles("Data")
           from entry in Entries(file)
           let kind = AssetKind.Of(entry)
           where kind != null
           select new Asset(Path.GetFileName(file), entry[..^kind.Ending.Length], kind.Type);

    private static string[] Entries(string file)
    {
        using var zip = ZipFile.OpenRead(file);
        return [.. zip.Entries.Select(entry => entry.FullName)];
    }
}
