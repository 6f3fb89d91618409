using System.Globalization;

namespace Vorrelund;

public static class Numbers
{
    /// <summary>
    /// The number by a pattern such as "N0", "0.##" or "0.0%", alike on every machine. "" is the shortest form, with up to seven digits.
    /// </summary>
    public static string ToText<T>(this T number, string pattern = "") where T : IFormattable
    {
        if (pattern == "" && number is float or double) pattern = "G7";
        var text = number.ToString(pattern, CultureInfo.InvariantCulture);
        bool isZero = text.StartsWith('-') && text.AsSpan().IndexOfAnyInRange('1', '9') < 0;
        return isZero ? text[1..] : text;
    }
}
