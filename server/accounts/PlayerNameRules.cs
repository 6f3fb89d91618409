using System.Globalization;
using System.Text;

namespace Vorrelund.Server;

/// <summary>Checks names for what players see of them: that is how they know one another.</summary>
internal static class PlayerNameRules
{
    /// <summary>Characters that draw nothing, though they count as letters, marks or symbols.</summary>
    private const string Blanks = "\u034f\u115f\u1160\u17b4\u17b5\u180b\u180c\u180d\u180f\u2800\u3164\uffa0";

    /// <summary>The length counts in UTF-8: a Chinese letter takes three.</summary>
    public static bool IsValid(string name)
        => Encoding.UTF8.GetByteCount(name) is >= Defines.MIN_PLAYER_NAME_STR and <= Defines.MAX_PLAYER_NAME_STR
            && name.Trim() == name && !name.EnumerateRunes().Any(IsInvisible) && !IsMark(name.EnumerateRunes().First())
            && BlockedTextDataManager.Instance.IsValid(name);

    /// <summary>A key for comparing names: names that look the same have the same one.</summary>
    public static string GetLook(string name)
        => string.Concat(name.EnumerateRunes().Where(rune => !IsInvisible(rune))).Normalize(NormalizationForm.FormKC).ToUpperInvariant();

    /// <summary>Whether a character draws nothing. Those that turn the direction of writing are invisible, too.</summary>
    private static bool IsInvisible(Rune letter) => Rune.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format
            or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.OtherNotAssigned
        || letter.Value is >= 0xfe00 and <= 0xfe0f or >= 0xe0100 and <= 0xe01ef         // they choose among the shapes of the letter before
        || Blanks.Contains((char)letter.Value) && letter.IsBmp;

    /// <summary>Whether a character is a mark that stands on the letter before it.</summary>
    private static bool IsMark(Rune letter)
        => Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.SpacingCombiningMark;
}
