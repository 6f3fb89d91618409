/*
 * Converts colours to what the scene target holds: linear light when the quality is Fine,
 * otherwise finished colours, so each overload has real work in only one of the two cases.
 */
using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Tone mapping and its inverse, as in tone.glsl. At the low level the scene target holds finished colours.</summary>
internal static class Tone
{
    public static Vector4 ForTarget(Vector3 light)
    {
        if (RenderQuality.Now.Fine) return new Vector4(light, 1);
        var shown = light * (2.51f * light + new Vector3(0.03f)) / (light * (2.43f * light + new Vector3(0.59f)) + new Vector3(0.14f));
        return new Vector4(Vector3.SquareRoot(Vector3.Clamp(shown, Vector3.Zero, Vector3.One)), 1);
    }

    public static Vector4 ForTarget(Color color)
    {
        var shown = new Vector4(color.R, color.G, color.B, color.A) / 255;
        return RenderQuality.Now.Fine ? new Vector4(Light(shown.X), Light(shown.Y), Light(shown.Z), shown.W) : shown;

        float Light(float value)
        {
            // Squaring undoes the square root, then the curve is solved as a quadratic in light.
            // The cap at 0.99 keeps a above zero; white becomes about 5.55.
            float y = MathF.Min(value * value, 0.99f), a = 2.51f - 2.43f * y, b = 0.03f - 0.59f * y;
            return (MathF.Sqrt(b * b + 0.56f * a * y) - b) / (2 * a);
        }
    }
}
