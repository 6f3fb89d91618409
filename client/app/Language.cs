using System.Globalization;

namespace Vorrelund;

/// <summary>The languages that the game speaks.</summary>
public enum Language { English, ChineseSimplified, ChineseTraditional }

public static class Languages
{
    public static bool IsChinese(this Language language) => language != Language.English;

    /// <summary>The game's language for a name such as "zh-HK" or "de"; English serves all that it does not speak.</summary>
    public static Language Find(string culture)
    {
        var parts = culture.ToLowerInvariant().Split('-');
        if (parts[0] != "zh") return Language.English;
        return parts.Any(part => part is "hant" or "tw" or "hk" or "mo") ? Language.ChineseTraditional : Language.ChineseSimplified;
    }

    internal static Language OfSystem => Find(CultureInfo.CurrentUICulture.Name);
}
