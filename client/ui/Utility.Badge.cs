/*
 * Turns a badge's slot, quality and rank into text numbers, colours, names of pictures and the
 * figures for levelling and salvage. What depends on the quality alone comes from one table, which
 * the getters read through Info, so a new quality needs just one more entry there. Names of slots
 * and borders are computed from the enum's own number instead, which ties them to the order of the
 * enum.
 */
namespace Vorrelund;

/// <summary>What badges are called, how they look, and what it costs to raise them.</summary>
public static partial class Utility
{
    /// <summary>
    /// The names of the slots follow each other from here in the order of BadgeSlot, so slot 0 is
    /// 15326 and a slot inserted in between would shift all later names.
    /// </summary>
    private const uint TextFirstBadgeSlot = 15326;

    private record BadgeQualityInfo(Quality Quality, uint Name, Color Background, long SalvageBaseMaterial, ushort NumStats);

    /// <summary>
    /// Info falls back to this entry for a quality that the table lacks, so callers get no name,
    /// white, and zero material and stats instead of an exception.
    /// </summary>
    private static readonly BadgeQualityInfo sNoBadgeQuality = new(Quality.QT_COMMON, TextDefines.TEXT_NONE, Color.White, 0, 0);

    private static readonly Dictionary<BadgeQuality, BadgeQualityInfo> sBadgeQualities = new()
    {
        [BadgeQuality.BQ_UNCOMMON] = new(Quality.QT_UNCOMMON, 15323, new Color(40, 240, 186), 5, 1),
        [BadgeQuality.BQ_RARE] = new(Quality.QT_RARE, 15324, new Color(40, 195, 240), 10, 2),
        [BadgeQuality.BQ_EPIC] = new(Quality.QT_EPIC, 15325, new Color(213, 106, 248), 20, 3),
    };

    private static BadgeQualityInfo Info(BadgeQuality quality) => sBadgeQualities.GetValueOrDefault(quality, sNoBadgeQuality);

    public static Quality GetBadgeQuality(BadgeQuality badgeQuality) => Info(badgeQuality).Quality;
    public static uint GetBadgeQualityName(BadgeQuality badgeQuality) => Info(badgeQuality).Name;
    public static Color GetBadgeBackgroundColor(BadgeQuality badgeQuality) => Info(badgeQuality).Background;
    public static long GetBadgeSalvageBaseMaterial(BadgeQuality badgeQuality) => Info(badgeQuality).SalvageBaseMaterial;
    public static ushort GetBadgeNumStats(BadgeQuality badgeQuality) => Info(badgeQuality).NumStats;

    public static uint GetBadgeSlotName(BadgeSlot badgeSlot)
        => badgeSlot is >= 0 and < BadgeSlot.BST_COUNT ? TextFirstBadgeSlot + (uint)badgeSlot : TextDefines.TEXT_NONE;

    /// <summary>
    /// The numbers of the enums are part of the picture's name: slot 1, quality 2 and rank 3 give
    /// VL_UI_Badge_Border_1_2_3.
    /// </summary>
    public static string GetBadgeBorder(BadgeSlot slot, BadgeQuality quality, ushort rank)
        => $"VL_UI_Badge_Border_{(int)slot}_{(int)quality}_{rank}";

    public static string GetBadgeBorder(BadgeData data, ushort rank) => GetBadgeBorder((BadgeSlot)data.mSlot, (BadgeQuality)data.mQuality, rank);

    /// <summary>
    /// Ten levels for each rank, so rank 3 ends at level 30. The product fits a ushort up to rank
    /// 6553.
    /// </summary>
    public static ushort GetBadgeMaxLevel(ushort rank) => (ushort)(rank * 10);

    /// <summary>
    /// The 0 for other currencies is also how GetBadgeMaterialCost recognises them, so a new
    /// material must be entered here before it has a price.
    /// </summary>
    public static long GetBadgeMaterialExperience(CurrencyType material) => material switch
    {
        CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_0 => 1000,
        CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_1 => 3000,
        CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_2 => 5000,
        _ => 0,
    };

    /// <summary>The price in silver of using one piece of the material.</summary>
    public static long GetBadgeMaterialCost(CurrencyType material) => GetBadgeMaterialExperience(material) > 0 ? 2500 : 0;

    public static string GetBadgeStatName(BadgeStat stat) => BadgeStatDataManager.Instance.GetData((ushort)stat)?.mName ?? "";

    /// <summary>
    /// The percent sign in the format multiplies by 100: a value of 0.125 is filled in as 12.5%.
    /// </summary>
    public static string GetBadgeAbilityDescription(BadgeAbilityData ability, ushort rank)
        => Fill(ability.mDescription, ability.GetValue(rank).ToText("0.#%"));

    /// <summary>The number by which a reward names a random badge of this slot and quality.</summary>
    public static int GetRewardBadgeRandomIndex(BadgeSlot slot, BadgeQuality quality) => (int)slot * (int)BadgeQuality.BQ_COUNT + (int)quality;
}
