using System.Numerics;

namespace Vorrelund.Forge;

/// What grows and lies around outside.
internal static class Woods
{
    public static Model Pine()
    {
        var pine = Shape.Loft(8, new Ring(0, 0.5f, 0.5f), new Ring(0.5f, 0.32f, 0.32f), new Ring(3, 0.24f, 0.24f)).Paint("5C4330");
        float y = 1.7f, radius = 2.5f;
        for (int i = 0; i < 6; i++)
        {
            var tier = Shape.Loft(11, new Ring(0, radius * 0.2f, radius * 0.2f), new Ring(-0.25f, radius, radius), new Ring(0.25f, radius * 0.74f, radius * 0.74f), new Ring(2.3f - i * 0.12f, 0.06f, 0.06f));
            tier.Warp(point =>
            {
                float ragged = 1 + 0.16f * MathF.Sin(MathF.Atan2(point.Z, point.X) * 5 + i * 2), droop = (point.X * point.X + point.Z * point.Z) * 0.035f;
                return new Vector3(point.X * ragged, point.Y - droop, point.Z * ragged);
            });
            pine.Add(tier.Turn(0, i * 37, 0).Move(0, y, 0).Paint(i % 2 == 0 ? "4C6B3C" : "557442").Blend("7E9A55", point => 0.45f * (point.Y - y) / 2.2f));
            y += 1.42f - i * 0.04f;
            radius *= 0.8f;
        }
        return new Model { Stands = true, ShadeReach = 1.8f, Shade = 0.85f, Crease = 30 }.Part("Model", pine);
    }
}
