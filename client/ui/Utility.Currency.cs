/*
 * Finds the texts, icons and colours that belong to currencies and qualities. The table of
 * currency texts is also the list of known currencies, as GetCurrencyIcon names a picture only for
 * those in it. Coloured text of both kinds ends in GetQulityText, which takes its colour from
 * GetQualityColor; forge materials are first translated to a quality.
 */
namespace Vorrelund;

/// <summary>What currencies and qualities are called, and their colours.</summary>
public static partial class Utility
{
    /// <summary>
    /// The names of the qualities follow each other from the first number in the order of Quality;
    /// the second is the single text for the unit of ten thousand.
    /// </summary>
    private const uint TextFirstQuality = 10060, TextTenThousand = 15028;

    /// <summary>
    /// Name and description of each currency. The forge materials use one text for both, so a
    /// change to it shows in both places.
    /// </summary>
    private static readonly Dictionary<CurrencyType, (uint Name, uint Description)> sCurrencyTexts = new()
    {
        [CurrencyType.CRT_SILVER] = (10093, 10239),
        [CurrencyType.CRT_REFORGE_MATERIAL_0] = (15035, 15035),
        [CurrencyType.CRT_REFORGE_MATERIAL_1] = (15036, 15036),
        [CurrencyType.CRT_REFORGE_MATERIAL_2] = (15037, 15037),
        [CurrencyType.CRT_REFORGE_MATERIAL_3] = (15038, 15038),
        [CurrencyType.CRT_NORMAL_5] = (15104, 15105),
        [CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_0] = (15191, 15308),
        [CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_1] = (15192, 15309),
        [CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_2] = (15193, 15310),
        [CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_0] = (15194, 15311),
        [CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_1] = (15195, 15312),
        [CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_2] = (15196, 15313),
        [CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_3] = (15197, 15314),
        [CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_4] = (15198, 15315),
        [CurrencyType.CRT_GOLD] = (10094, 10240),
    };

    /// <summary>
    /// A currency that is not in the table yields the default pair, so its name and its description
    /// are both 0.
    /// </summary>
    public static uint GetCurrencyName(CurrencyType currency) => sCurrencyTexts.GetValueOrDefault(currency).Name;
    public static uint GetCurrencyDescription(CurrencyType currency) => sCurrencyTexts.GetValueOrDefault(currency).Description;

    /// <summary>"" for an unknown currency.</summary>
    public static string GetCurrencyIcon(CurrencyType currency)
        => sCurrencyTexts.ContainsKey(currency) ? $"VL_UI_Common_Icon_Money_{(int)currency}" : "";

    /// <summary>The materials of the forge have the colours of the skins that they come from.</summary>
    public static string GetCurrencyColoredText(CurrencyType currency, string text)
    {
        // The comparison works only while the four forge materials have consecutive numbers in
        // CurrencyType. Text of other currencies comes back unchanged.
        if (currency is < CurrencyType.CRT_REFORGE_MATERIAL_0 or > CurrencyType.CRT_REFORGE_MATERIAL_3) return text;
        // The distance from the first material is added to QT_UNCOMMON: material 0 is shown as
        // uncommon, and material 2 takes the quality two steps above that.
        return GetQulityText(Quality.QT_UNCOMMON + (currency - CurrencyType.CRT_REFORGE_MATERIAL_0), text);
    }

    // ---------- qualities

    private static readonly Color[] sQualityColors =
        [Color.White, new(96, 204, 82), new(19, 144, 223), new(163, 53, 238), new(255, 128, 0), new(230, 204, 128)];

    /// <summary>
    /// The text number is 10060 plus the number of the quality; QT_COUNT and values outside the
    /// range have no name.
    /// </summary>
    public static uint GetQualityName(Quality quality)
        => quality is >= 0 and < Quality.QT_COUNT ? TextFirstQuality + (uint)quality : TextDefines.TEXT_NONE;

    /// <summary>
    /// The range check guards the array index, but it goes by QT_COUNT and not by the array's
    /// length. A quality added to the enum therefore needs a colour in sQualityColors too, or the
    /// index runs past the end.
    /// </summary>
    public static Color GetQualityColor(Quality quality) => quality is >= 0 and < Quality.QT_COUNT ? sQualityColors[(int)quality] : Color.White;
    public static string GetQulityText(Quality quality, string text) => GetColoredText(GetQualityColor(quality), text);
    public static string GetChestQualityBackground(Quality quality) => $"VL_UI_Chest_StoreItem_BG_{(int)quality}";

    /// <summary>
    /// The value in units of ten thousand, as Chinese counts.
    /// A language without a word for that unit leaves its text empty and gets the full number.
    /// </summary>
    public static string GetTenThousandText(float value)
        => GetText(TextTenThousand) is { Length: > 0 } unit ? (value / 10000).ToText("0.##") + unit : value.ToText("N0");
}
