using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Functions for how things change over a clip or along a shape.</summary>
internal static class Curve
{
    /// <summary>One whole wave from 0 to 1.</summary>
    public static float Wave(float time) => MathF.Sin(time * MathF.Tau);

    /// <summary>Irregular bumps between -1 and 1, for rocks and foliage.</summary>
    public static float Lumps(Vector3 point)
        => MathF.Sin(point.X * 3.1f + MathF.Sin(point.Z * 2.3f) * 1.7f) * MathF.Sin(point.Y * 2.7f + point.Z * 1.9f);

    /// <summary>A smooth step: 0 before the first value, 1 after the second.</summary>
    public static float Rise(float value, float from, float to)
    {
        float share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>Rises from 0 to 1 between the first two values, and falls again between the last two.</summary>
    public static float Bump(float value, float from, float top, float leave, float end) => Rise(value, from, top) - Rise(value, leave, end);
}
