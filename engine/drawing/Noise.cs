using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>Value noise in four octaves: lumps in smoke, grain on the ground.</summary>
internal static unsafe class Noise
{
    /// <summary>The noise at a point, from 0 to 1. With a period it repeats after so many units.</summary>
    public static float At(Vector2 at, int period = 1 << 20)
    {
        float sum = 0, share = 0.5f;
        for (int octave = 0; octave < 4; octave++)
        {
            int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y);
            var f = at - new Vector2(x, y);
            f = f * f * (new Vector2(3) - 2 * f);
            sum += share * float.Lerp(
                float.Lerp(Hash(x, y, octave, period), Hash(x + 1, y, octave, period), f.X),
                float.Lerp(Hash(x, y + 1, octave, period), Hash(x + 1, y + 1, octave, period), f.X), f.Y);
            share /= 2;
            at *= 2;
            period *= 2;
        }
        return sum / 0.9375f;
    }

    private static float Hash(int x, int y, int octave, int period)
    {
        uint hash = (uint)(x & period - 1) * 374761393 + (uint)(y & period - 1) * 668265263 + (uint)octave * 2246822519;
        hash = (hash ^ hash >> 13) * 1274126177;
        return ((hash ^ hash >> 16) & 0xffff) / 65535f;
    }

    /// <summary>A tiling texture with a different noise in each of its three channels.</summary>
    public static uint Grain()
    {
        const int Side = 256, Units = 16;
        var pixels = new Color[Side * Side];
        for (int i = 0; i < pixels.Length; i++)
        {
            var at = new Vector2(i % Side, i / Side) * Units / Side;
            pixels[i] = new Color(Byte(at * 2, Units * 2), Byte(at + new Vector2(0.5f, 0), Units), Byte(at + new Vector2(0, 0.5f), Units));
        }
        fixed (Color* first = pixels)
        {
            uint texture = Rlgl.LoadTexture(first, Side, Side, PixelFormat.UncompressedR8G8B8A8, 1);
            int levels;
            Rlgl.GenTextureMipmaps(texture, Side, Side, PixelFormat.UncompressedR8G8B8A8, &levels);
            Gl.Filter(texture, Gl.LinearMipmap, Gl.Repeat);
            return texture;
        }

        static byte Byte(Vector2 at, int period) => (byte)(At(at, period) * 255);
    }
}
