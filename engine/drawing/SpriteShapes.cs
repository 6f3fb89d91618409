/*
 * Paints the shapes of SpriteShape into one 512 by 512 picture and uploads it. Texture asks At for
 * the light and density of each pixel, and keeps light as grey and density as alpha. A shape's
 * enum number decides its tile, and Sprites finds tiles by the same arithmetic, so the enum's
 * order and the grid must change together.
 */
using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>The soft shapes of smoke and light, worked out once: four in a row.</summary>
internal static unsafe class SpriteShapes
{
    private const int Tile = 128, Side = Tile * 4;

    public static uint Texture()
    {
        var pixels = new Color[Side * Side];
        foreach (var shape in Enum.GetValues<SpriteShape>())
            for (int y = 0; y < Tile; y++)
                for (int x = 0; x < Tile; x++)
                {
                    // Taken at pixel centres, so x runs from -0.992 to 0.992. Sprites puts the
                    // first row at a sprite's lower edge, so Y = -1 is the bottom.
                    var at = new Vector2(x + 0.5f, y + 0.5f) / (Tile / 2) - Vector2.One;
                    var (light, cover) = At(shape, at);
                    byte grey = (byte)(light * 255);
                    // Flame, number 5, gets row 1 and column 1: its pixels start at (128, 128).
                    int row = (int)shape / 4 * Tile + y, column = (int)shape % 4 * Tile + x;
                    // Only cover is clamped here: shapes may return any density, but their light
                    // must stay within 0 to 1.
                    pixels[row * Side + column] = new Color(grey, grey, grey, (byte)(Math.Clamp(cover, 0, 1) * 255));
                }
        fixed (Color* first = pixels)
        {
            uint texture = Rlgl.LoadTexture(first, Side, Side, PixelFormat.UncompressedR8G8B8A8, 1);
            Gl.Filter(texture, Gl.Linear, Gl.ClampToEdge);
            return texture;
        }
    }

    /// <summary>How light and how dense a shape is at a place between (-1, -1) and (1, 1).</summary>
    private static (float Light, float Cover) At(SpriteShape shape, Vector2 at)
    {
        float far = at.Length(), left = Math.Clamp(1 - far, 0, 1);
        switch (shape)
        {
            case SpriteShape.Puff:
                float lumps = Noise.At(at * 2.2f + new Vector2(5)), cover = Math.Clamp(left * 1.9f - (1 - lumps) * 0.75f, 0, 1);
                return (Math.Clamp(0.84f + 0.16f * (at.Y * 0.5f + 0.5f - at.X * 0.2f + lumps - 0.5f), 0, 1), cover * cover * (3 - 2 * cover));
            case SpriteShape.Glow:
                return (1, left * left * (3 - 2 * left));
            case SpriteShape.Streak:
                return (1, MathF.Exp(-at.X * at.X * 7) * (1 - MathF.Abs(at.X)));
            case SpriteShape.Ring:
                // Full within 0.025 of the radius 0.84 and gone 0.0875 from it; the inside keeps a
                // faint 0.16.
                return (1, Math.Clamp(1.4f - MathF.Abs(far - 0.84f) * 16, 0, 1) + (far < 0.84f ? 0.16f : 0));
            case SpriteShape.Flame:
                // The lower limit keeps the division by half from zero at the tip and foot.
                float up = (at.Y + 1) / 2, half = MathF.Max(0.01f, 1.5f * MathF.Sqrt(up) * MathF.Pow(1 - up, 0.8f));
                float edge = Math.Clamp(1 - MathF.Abs(at.X) / half, 0, 1);
                return (1, edge * edge * (3 - 2 * edge) * MathF.Min(1, (1 - up) * 3));
            case SpriteShape.Star:
                // The sine of three times the angle vanishes in six directions, which gives six
                // rays 0.98 long with notches at 0.36.
                float rays = 0.36f + 0.62f * MathF.Pow(1 - MathF.Abs(MathF.Sin(MathF.Atan2(at.Y, at.X) * 3)), 2);
                return (1, (rays - far) * 14);
            case SpriteShape.Cloud:
                // Round like a ball, lit from the upper left, with an edge as clear as that of the models.
                float rim = 0.78f + 0.2f * MathF.Abs(MathF.Sin(MathF.Atan2(at.Y, at.X) * 2.5f + 0.6f));
                return (Math.Clamp(1.06f - 0.26f * Vector2.Distance(at, new Vector2(-0.25f, 0.4f)), 0, 1), (rim - far) * 6);
            case SpriteShape.Tongue:
                float high = (at.Y + 1) / 2, wide = 1.75f * MathF.Sqrt(high) * MathF.Pow(1 - high, 1.35f);
                // The sideways sway grows with height, so the foot stays centred.
                return (1, (wide - MathF.Abs(at.X - 0.2f * high * MathF.Sin(high * 7))) * 12);
            case SpriteShape.Blot:
                return (1, (0.6f + 0.38f * Noise.At(at * 3.5f + new Vector2(9)) - far) * 4);
            default:
                return (1, 1);
        }
    }
}
