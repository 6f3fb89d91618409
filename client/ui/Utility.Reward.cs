/*
 * Shows a reward as words, as an amount or as a picture under a given node. A reward carries a
 * type and an array of numbers whose meaning depends on that type, so the private Find methods
 * come first: they resolve the numbers to table data, or to null when the type does not fit.
 * Names, colours and pictures are built on them, and a shard is followed to the badge or character
 * it belongs to. For pictures, a template is added to the parent, filled with its sprites and, on
 * request, scaled. The last method stands apart and chooses signs for items of the depot.
 */
namespace Vorrelund;

/// <summary>How a reward is shown: its name, its amount, its picture.</summary>
public static partial class Utility
{
    /// <summary>
    /// Money, skins and chests fill 85% of the parent's height; badges, characters and shards fill
    /// all of it.
    /// </summary>
    private const float ThingSize = 0.85f;
    private const string RandomBadge = "VL_UI_Badge_Icon_Random", RandomPortrait = "VL_UI_Character_Portrait_Random";

    // ---------- what it is; a shard shows the badge or character that it belongs to

    private static ChipData? FindChip(Reward reward)
        => reward.mType == (int)RewardType.RT_CHIP ? ChipDataManager.Instance.GetData(reward.mData[0]) : null;

    /// <summary>
    /// The type is tested before the number is used, because the same number would name something
    /// else in another table. This lets callers ask for any reward and take null as the answer "not
    /// a skin".
    /// </summary>
    private static SkinData? FindSkin(Reward reward)
        => reward.mType == (int)RewardType.RT_SKIN ? SkinDataManager.Instance.GetData(reward.mData[0]) : null;

    private static BadgeData? FindBadge(Reward reward)
    {
        if (reward.mType == (int)RewardType.RT_BADGE) return BadgeDataManager.Instance.GetData(reward.mData[0]);
        // For a shard the number names the shard itself, and mPrototypeKind then leads to its
        // badge. A shard of a character gives null here and is found by FindCharacter.
        return FindChip(reward) is { mType: (int)ChipType.CPT_BADGE } chip ? BadgeDataManager.Instance.GetData(chip.mPrototypeKind) : null;
    }

    private static UnitData? FindCharacter(Reward reward)
    {
        if (reward.mType == (int)RewardType.RT_CHARACTER) return UnitDataManager.Instance.GetData(reward.mData[0]);
        return FindChip(reward) is { mType: (int)ChipType.CPT_CHARACTER } chip ? UnitDataManager.Instance.GetData(chip.mPrototypeKind) : null;
    }

    private static Quality? FindQuality(Reward reward)
    {
        // Skins carry their own quality, while that of a badge, or of a badge's shard, is
        // translated from BadgeQuality. Money, chests and characters have none and end in null.
        if (FindSkin(reward) is { } skin) return (Quality)skin.mQuality;
        return FindBadge(reward) is { } badge ? GetBadgeQuality((BadgeQuality)badge.mQuality) : null;
    }

    // ---------- in words

    public static string GetRewardName(Reward reward)
    {
        // For a reward that is not random the first number is the kind and the second the amount.
        uint kind = reward.mData[0];
        switch ((RewardType)reward.mType)
        {
            // Only forge materials get a colour; names of other currencies come back plain.
            case RewardType.RT_MOENY: return GetCurrencyColoredText((CurrencyType)kind, GetText(GetCurrencyName((CurrencyType)kind)));
            case RewardType.RT_SKIN: return FindSkin(reward) is { } skin ? GetQulityText((Quality)skin.mQuality, skin.mName) : "";
            case RewardType.RT_CHEST: return ChestDataManager.Instance.GetData(kind)?.mName ?? "";
            case RewardType.RT_CHARACTER or RewardType.RT_BADGE: return GetPrototypeName(reward);
            // The shard itself is checked first, since GetPrototypeName gives "" for an unknown
            // one and the word for a shard would be left standing alone.
            case RewardType.RT_CHIP: return FindChip(reward) == null ? "" : GetPrototypeName(reward) + GetText(TextDefines.TEXT_CHIP);
            case RewardType.RT_CHARACTER_SKIN:
                // Two lookups are needed, as the name tells both the skin and who wears it: the
                // skin's data lead to the character. If either is missing the whole name is "",
                // not half of one.
                if (CharacterSkinDataManager.Instance.GetData(kind) is not { } look) return "";
                if (UnitDataManager.Instance.GetData(look.mApplicable) is not { } wearer) return "";
                return wearer.mName + GetText(TextDefines.TEXT_SPACE) + GetText(TextDefines.TEXT_CHARACTER_SKIN_NAME, look.mName);
            default: return "";
        }
    }

    private static string GetPrototypeName(Reward reward)
    {
        // Works for whole things and shards alike, because both Find methods see through the
        // shard. Only badges have a quality to colour the name with.
        if (FindBadge(reward) is { } badge) return GetQulityText(GetBadgeQuality((BadgeQuality)badge.mQuality), badge.mName);
        return FindCharacter(reward)?.mName ?? "";
    }

    public static Color GetRewardNameColor(Reward reward) => GetQualityColor(GetRewardQuality(reward).Quality);

    /// <summary>The amount: always for money, for things only if there are several or forceCounted is set. "" for all else.</summary>
    public static string GetRewardCount(Reward reward, bool forceCounted) => (RewardType)reward.mType switch
    {
        RewardType.RT_MOENY => reward.mData[1].ToText("N0"),
        RewardType.RT_SKIN or RewardType.RT_CHEST or RewardType.RT_BADGE or RewardType.RT_CHIP when forceCounted || reward.mData[1] > 1
            => reward.mData[1].ToText("N0"),
        _ => "",
    };

    public static string GetRewardCountedName(Reward reward)
    {
        // An amount of "" means that it is not worth showing, so one chest is just its name and
        // three are name and number. Money has its amount even when it is 1.
        var name = GetRewardName(reward);
        var count = GetRewardCount(reward, forceCounted: false);
        return count == "" ? name : GetText(TextDefines.TEXT_NAME_X_COUNT, name, count);
    }

    /// <summary>
    /// The flag separates a reward of common quality from one without a quality, as both report
    /// QT_COMMON.
    /// </summary>
    public static (bool HasQuality, Quality Quality) GetRewardQuality(Reward reward)
        => FindQuality(reward) is { } quality ? (true, quality) : (false, Quality.QT_COMMON);

    // ---------- in pictures

    /// <summary>Adds the reward's picture to the parent. With adjust it fills the parent's height.</summary>
    public static void ApplyRewardIcon(Node parent, Reward reward, bool adjust)
    {
        uint kind = reward.mData[0];
        // Each arm adds its own node to the parent and returns it. Null means that nothing was
        // added: the type has no picture, or the shard is unknown. If only the data of a skin,
        // chest, badge or character are missing, the node is still there and looks as its template
        // does.
        var icon = (RewardType)reward.mType switch
        {
            RewardType.RT_MOENY => ThingIcon(parent, AssetBundleNames.GUI, GetCurrencyIcon((CurrencyType)kind)),
            RewardType.RT_SKIN => ThingIcon(parent, AssetBundleNames.Icon, FindSkin(reward)?.mIcon),
            RewardType.RT_CHEST => ThingIcon(parent, AssetBundleNames.GUI, ChestDataManager.Instance.GetData(kind)?.mIcon),
            RewardType.RT_CHARACTER => CharacterIcon(parent, GetPortrait(FindCharacter(reward)?.mDefaultSkin), isChip: false),
            RewardType.RT_CHARACTER_SKIN => CharacterIcon(parent, GetPortrait(kind), isChip: false),
            RewardType.RT_BADGE => BadgeIcon(parent, FindBadge(reward), isChip: false),
            RewardType.RT_CHIP => (ChipType?)FindChip(reward)?.mType switch
            {
                ChipType.CPT_BADGE => BadgeIcon(parent, FindBadge(reward), isChip: true),
                ChipType.CPT_CHARACTER => CharacterIcon(parent, GetPortrait(FindCharacter(reward)?.mDefaultSkin), isChip: true),
                _ => null,
            },
            _ => null,
        };
        bool isThing = (RewardType)reward.mType is RewardType.RT_MOENY or RewardType.RT_SKIN or RewardType.RT_CHEST;
        if (adjust && icon != null) AdjustRewardIcon(icon, isThing ? ThingSize : 1);
    }

    /// <summary>Adds the picture of a random reward, whose data do not name a kind, but what it can be.</summary>
    public static void ApplyRewardRandomIcon(Node parent, Reward reward, bool adjust)
    {
        // The numbers have another meaning here: a shard has its ChipType first and the index of
        // slot and quality second, a badge has that index first. The cast to ChipType is therefore
        // meaningful only for shards, and the other arms ignore it.
        var icon = ((RewardType)reward.mType, (ChipType)reward.mData[0]) switch
        {
            (RewardType.RT_CHIP, ChipType.CPT_BADGE) => RandomBadgeIcon(parent, reward.mData[1], isChip: true),
            (RewardType.RT_CHIP, ChipType.CPT_CHARACTER) => CharacterIcon(parent, RandomPortrait, isChip: true),
            (RewardType.RT_BADGE, _) => RandomBadgeIcon(parent, reward.mData[0], isChip: false),
            (RewardType.RT_CHARACTER, _) => CharacterIcon(parent, RandomPortrait, isChip: false),
            _ => null,
        };
        if (adjust && icon != null) AdjustRewardIcon(icon, 1);
    }

    /// <summary>
    /// Scales both directions alike, so the picture keeps its proportions: in a parent 100 high, an
    /// icon 200 high with scalar 0.85 gets 100 * 0.85 / 200 = 0.425. The icon must already have its
    /// parent, and a height other than 0.
    /// </summary>
    public static void AdjustRewardIcon(Node go, float scalar) => go.Scale = new Vector3(new Vector2(go.Parent!.Height * scalar / go.Height), 1);

    private static Node ThingIcon(Node parent, string bundle, string? sprite)
    {
        var icon = GetTemplate(AssetBundleNames.GUI, "RewardIcon_Default", parent);
        SetSprite(icon, "", bundle, sprite);
        return icon;
    }

    private static Node CharacterIcon(Node parent, string? portrait, bool isChip)
    {
        // The two templates keep the portrait in different places, so template and path must be
        // chosen together.
        var icon = GetTemplate(AssetBundleNames.GUI, isChip ? "RewardIcon_Chip_Character" : "RewardIcon_Character", parent);
        SetSprite(icon, isChip ? "IconGroup/Icon" : "", AssetBundleNames.GUI, portrait);
        return icon;
    }

    /// <summary>
    /// A missing badge makes slot, quality and sprite null together, which the last overload
    /// accepts.
    /// </summary>
    private static Node BadgeIcon(Node parent, BadgeData? badge, bool isChip)
        => BadgeIcon(parent, isChip, (BadgeSlot?)badge?.mSlot, (BadgeQuality?)badge?.mQuality, badge?.mIcon);

    private static Node RandomBadgeIcon(Node parent, uint index, bool isChip)
    {
        // Reverses GetRewardBadgeRandomIndex, so the two must change together. If BQ_COUNT were 4,
        // index 6 would be slot 1 and quality 2, as 1 * 4 + 2 = 6.
        var (slot, quality) = Math.DivRem(index, (uint)BadgeQuality.BQ_COUNT);
        return BadgeIcon(parent, isChip, (BadgeSlot)slot, (BadgeQuality)quality, RandomBadge);
    }

    private static Node BadgeIcon(Node parent, bool isChip, BadgeSlot? slot, BadgeQuality? quality, string? sprite)
    {
        var icon = GetTemplate(AssetBundleNames.GUI, isChip ? "RewardIcon_Chip_Badge" : "RewardIcon_Badge", parent);
        // Without both values neither border nor colour can be chosen, so the template is returned
        // as it is.
        if (slot == null || quality == null) return icon;
        if (isChip) icon.Get<Image>("IconGroup/Background").Color = GetBadgeBackgroundColor(quality.Value);
        var border = isChip ? "IconGroup/Border" : "";
        // A reward does not tell a rank, so the border is that of the default rank.
        SetSprite(icon, border, AssetBundleNames.GUI, GetBadgeBorder(slot.Value, quality.Value, Defines.BADGE_DEFAULT_RANK));
        // The icon is a child of the border's node, hence the search starts there and not at the
        // root.
        SetSprite(icon.Get(border), "Icon", AssetBundleNames.GUI, sprite);
        return icon;
    }

    /// <summary>
    /// A missing skin is looked up as INVALID_KIND, and no data found means null, which SetSprite
    /// passes over.
    /// </summary>
    private static string? GetPortrait(uint? characterSkin)
        => CharacterSkinDataManager.Instance.GetData(characterSkin ?? Defines.INVALID_KIND)?.mPortrait;

    /// <summary>Sets the picture of an image. Without a name it stays as its template has it.</summary>
    private static void SetSprite(Node node, string path, string bundle, string? sprite)
    {
        if (!string.IsNullOrEmpty(sprite)) node.Get<Image>(path).Sprite = GetAsset<Texture>(bundle, sprite);
    }

    // ---------- the depot

    private static readonly int[] sDaySprites = [1, 3, 7, 15, 30], sCountSprites = [1, 3, 5];

    /// <summary>The small sign of how long an item of the depot lasts; "" for other lengths.</summary>
    public static string GetSpriteByWarehouseItemData(WarehouseItemData? warehouseData)
    {
        if (warehouseData == null) return "";
        var suffix = Settings.Instance.Language.IsChinese() ? "" : "_EN";
        // The count is tested first, so an item with a count of 1, 3 or 5 shows that sign whatever
        // its time is.
        if (sCountSprites.Contains((int)warehouseData.mCount)) return $"VL_UI_{warehouseData.mCount}_COUNT{suffix}";
        // The division drops the remainder: a time of 80 gives 3 days, just as 72 does.
        ulong days = warehouseData.mTime / 24;
        // The limit is tested before the cast, because a huge time could otherwise wrap to an int
        // that is in the list.
        return days <= 30 && sDaySprites.Contains((int)days) ? $"VL_UI_{days}_DAY{suffix}" : "";
    }
}
