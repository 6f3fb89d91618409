using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>The poison around the safe zone. The game scales it to the zone's size, so everything far out is large.</summary>
internal static class Poison
{
    private const int Sides = 144;
    private const float Radius = 100, Height = 14, Drift = 2.8f;

    /// <summary>
    /// The distances of the rings, in radii of the zone. A little light falls inwards; the last rings cover the ground
    /// as far as anybody can see, even when the zone is only a few steps wide.
    /// </summary>
    private static readonly float[] sRings = [0.8f, 0.96f, 1, 1.04f, 1.2f, 2, 6, 40, 400, 10_000];

    /// <summary>The wall that rises from the zone's edge.</summary>
    public static Model Wall()
        => Make(Shape.Sheet(Sides, 3, (side, row) => Around(side, 1, Height * row / 3)).Clear(point => 1 - point.Y / Height).Material("PoisonWall"));

    /// <summary>The haze that creeps over the ground, and the mist above it.</summary>
    public static Model Haze() => Make(Cover(0).Material("Poison").Add(Cover(Drift).Material("PoisonMist")));

    private static Shape Cover(float height)
        => Shape.Sheet(Sides, sRings.Length - 1, (side, ring) => Around(side, sRings[ring], height)).Clear(point => point.Y / Drift);

    private static Vector3 Around(int side, float distance, float height)
    {
        var (sine, cosine) = MathF.SinCos(side * MathF.Tau / Sides);
        return new Vector3(sine * Radius * distance, height, cosine * Radius * distance);
    }

    private static Model Make(Shape shape) => new Model { Shade = 0 }.Part("Model", shape);
}
