using System.Globalization;

namespace Vorrelund;

/// The languages that the game speaks.
public enum Language { English, ChineseSimplified, ChineseTraditional }

public static class Languages
{
    public static bool IsChinese(this Language language) => language != Language.English;

    /// The game's language for a name such as "zh-HK" or "de"; English serves all that it does not speak.
    public static Language Find(string culture)
    {
        if (!culture.Equals("zh", StringComparison.OrdinalIgnoreCase) && !culture.StartsWith("zh-", StringComparison.OrdinalIgnoreCase)) return Language.English;
        string[] traditional = ["Hant", "TW", "HK", "MO"];
        bool isTraditional = culture.Split('-').Any(part => traditional.Contains(part, StringComparer.OrdinalIgnoreCase));
        return isTraditional ? Language.ChineseTraditional : Language.ChineseSimplified;
    }

    internal static Language OfSystem => Find(CultureInfo.CurrentUICulture.Name);
}
