/*
 * Keeps a colour as four bytes and mixes, tints and fades these as they stand; only Light squares
 * them into linear values.
 */
using System.Globalization;
using System.Numerics;

namespace Vorrelund.Engine;

public record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static Color White => new(255, 255, 255);
    public static Color Black => new(0, 0, 0);
    public static Color Clear => default;

    public static Color Mix(Color from, Color to, float share)
    {
        // Keeps the result between both ends, so the cast to a byte cannot overflow.
        share = Math.Clamp(share, 0, 1);
        byte Between(byte a, byte b) => (byte)MathF.Round(a + (b - a) * share);
        return new(Between(from.R, to.R), Between(from.G, to.G), Between(from.B, to.B), Between(from.A, to.A));
    }

    /// <summary>"#RRGGBB" or "#RRGGBBAA".</summary>
    internal static Color? Parse(ReadOnlySpan<char> text)
    {
        if (text.Length is not (7 or 9) || text[0] != '#') return null;
        if (!uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return null;
        // Moves six digits up and adds full opacity: "#FF8000" becomes FF8000FF, the same layout
        // as eight digits.
        if (text.Length == 7) value = value << 8 | 255;
        return new((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    /// <summary>The colour as linear light, which can be added up.</summary>
    internal readonly Vector3 Light => new Vector3(R, G, B) * new Vector3(R, G, B) / (255f * 255f);

    /// <summary>Multiplies channel by channel, as a tint does.</summary>
    public static Color operator *(Color a, Color b)
    {
        return new(Through(a.R, b.R), Through(a.G, b.G), Through(a.B, b.B), Through(a.A, b.A));

        // Rounds down, and 255 changes nothing: 200 * 128 / 255 is 100.
        static byte Through(byte a, byte b) => (byte)(a * b / 255);
    }

    /// <summary>
    /// The added half rounds to the nearest: 255 at opacity 0.5 gives 128.
    /// </summary>
    internal Color Fade(float opacity) => this with { A = (byte)(A * Math.Clamp(opacity, 0, 1) + 0.5f) };
}
