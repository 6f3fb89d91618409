using System.Numerics;

namespace Vorrelund.Engine;

/// The way back from a screen's colour to the light that is shown as it; the way there is in tone.glsl.
internal static class Tone
{
    /// At the bold level colours are drawn as they are.
    public static Vector4 Before(Color color)
    {
        var shown = new Vector4(color.R, color.G, color.B, color.A) / 255;
        return Quality.Now.Fine ? new Vector4(Light(shown.X), Light(shown.Y), Light(shown.Z), shown.W) : shown;

        float Light(float value)
        {
            float y = MathF.Min(value * value, 0.99f), a = 2.51f - 2.43f * y, b = 0.03f - 0.59f * y;
            return (MathF.Sqrt(b * b + 0.56f * a * y) - b) / (2 * a);
        }
    }
}
