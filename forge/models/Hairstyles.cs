using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Hair for heads as PersonHead makes them.</summary>
internal static class Hairstyles
{
    public static Shape Cropped() => Cap(0);

    public static Shape Short()
    {
        var hair = Cap(0);
        for (int i = 0; i < 5; i++)      // a fringe, combed to one side
            hair.Add(Lock(new(0.19f - 0.076f * i, 3.50f, 0.17f), new(0.15f - 0.07f * i, 3.345f + 0.014f * i, 0.285f - 0.01f * MathF.Abs(i - 2.5f)),
                0.07f));
        return hair;
    }

    public static Shape Tail()
    {
        var hair = Cap(0.04f);
        foreach (int side in new[] { -1, 1 })
            hair.Add(Lock(new(0.05f * side, 3.52f, 0.20f), new(0.235f * side, 3.22f, 0.185f), 0.10f),
                Lock(new(0.235f * side, 3.36f, 0.12f), new(0.235f * side, 2.93f, 0.10f), 0.055f));
        return hair.Add(Shape.Tube(6, (new(0, 3.44f, -0.22f), 0.06f), (new(0, 3.42f, -0.36f), 0.10f), (new(0, 3.22f, -0.46f), 0.115f),
            (new(0, 2.98f, -0.45f), 0.085f), (new(0, 2.78f, -0.40f), 0.01f)));
    }

    public static Shape PressedUnderHat(Shape hair) =>
        hair.Warp(point => point.Y < 3.32f || point.Z < -0.3f ? point : new Vector3(point.X * 0.93f, MathF.Min(point.Y, 3.5f), point.Z * 0.93f));

    /// <summary>
    /// The hair that shows below a helmet or a hat, which hide all other hair. It fits under any of them, and under the hair itself.
    /// </summary>
    public static Shape BelowHat() => AboveFace(Shape.Loft(8,
        new(2.97f, 0.19f, 0.13f, 0, -0.10f, 0.1f), new(3.08f, 0.250f, 0.21f, 0, -0.062f, 0.1f), new(3.36f, 0.262f, 0.266f, 0, -0.012f, 0.1f)));

    /// <summary>A cap of hair with the hairline high in front and low in the neck.</summary>
    private static Shape Cap(float longer)
    {
        var cap = Shape.Loft(14,
            new(2.96f - longer, 0.19f, 0.13f, 0, -0.11f, 0.1f), new(3.05f - longer, 0.25f, 0.20f, 0, -0.08f, 0.1f),
            new(3.20f, 0.275f, 0.265f, 0, -0.03f, 0.1f), new(3.36f, 0.277f, 0.285f, 0, -0.012f, 0.1f),
            new(3.46f, 0.25f, 0.262f, 0, -0.01f, 0.1f), new(3.55f, 0.17f, 0.185f, 0, -0.015f), new(3.59f, 0.06f, 0.07f, 0, -0.02f));
        return AboveFace(cap);
    }

    private static Shape AboveFace(Shape hair) => hair.Warp(point => point with { Y = MathF.Max(point.Y, 3.08f + 1.15f * (point.Z - 0.02f)) });

    /// <summary>A flat strand that ends in a point.</summary>
    private static Shape Lock(Vector3 from, Vector3 to, float wide)
    {
        float length = (to - from).Length();
        return Shape.Loft(4, new(0, wide, wide * 0.6f), new(length * 0.5f, wide * 0.9f, wide * 0.55f), new(length, wide * 0.15f, wide * 0.12f))
            .Along(from, to);
    }
}
