using System.Numerics;
using Vorrelund.Engine;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>
/// The land around the camp: a clearing of trodden earth, woods that fall away into a valley, and mountains behind.
/// It is made to be seen from the south, looking forward.
/// </summary>
internal static class Valley
{
    private static readonly Vector2 sEye = new(0, -24);

    public static Model Make()
    {
        var random = new Random(11);
        return new Model { Shade = 0, Crease = 12 }
            .Part("Ground", Ground())
            .Part("Mountains", Mountains())
            .Part("Woods", Trees(random))
            .Part("Grass", Grass(random))
            .Part("Stones", Stones(random));
    }

    private static float Noise(float x, float z) =>
        MathF.Sin(x * 1.3f + MathF.Sin(z * 0.9f) * 1.6f) * MathF.Cos(z * 1.1f + MathF.Sin(x * 0.7f) * 1.3f);

    /// <summary>How bare the ground is: 1 on the trodden earth of the clearing and its track, 0 in the grass.</summary>
    private static float Earth(float x, float z)
    {
        float clearing = 12.5f - new Vector2(x * 0.72f, z - 1).Length(), track = 2.4f - MathF.Abs(z - 9 - x * 0.12f - MathF.Sin(x * 0.2f));
        return Math.Clamp((MathF.Max(clearing, x > 4 ? track : -9) + Noise(x * 0.6f, z * 0.6f) * 1.6f) * 0.35f, 0, 1);
    }

    /// <summary>The height of the land: flat in the camp, then down into the valley in the middle and up on both sides.</summary>
    private static float Height(float x, float z)
    {
        float outside = Rise(new Vector2(x * 0.8f, z - 2).Length(), 17, 60);
        float slope = -9 * Rise(z, 26, 90) + 30 * Rise(MathF.Abs(x) - 0.14f * z, 16, 110) + 16 * Rise(z, 120, 260);
        return outside * (slope + 1.6f * Noise(x * 0.07f, z * 0.07f)) + 0.05f * Noise(x * 0.5f, z * 0.5f) - 0.04f;
    }

    /// <summary>The ground as a fan around the camera: small faces near by, large ones far away.</summary>
    private static Shape Ground()
    {
        const int rays = 72, steps = 46;
        var ground = Shape.Sheet(rays, steps, (ray, step) =>
        {
            float angle = (ray / (float)rays - 0.5f) * 2.9f, distance = 3.5f + 300 * MathF.Pow(step / (float)steps, 2.6f) + step * 0.55f;
            var (sine, cosine) = MathF.SinCos(angle);
            // Noise moves neighbours apart a little, or the fan would show.
            float x = sEye.X + sine * distance * (1 + 0.02f * Noise(ray * 3, step * 5)),
                z = sEye.Y + cosine * distance * (1 + 0.02f * Noise(step * 4, ray * 3));
            return new Vector3(x, Height(x, z), z);
        });
        return ground.Paint("5F6B3B").Blend("8A7F4B", point => 0.5f + 0.5f * Noise(point.X * 0.35f, point.Z * 0.4f))
            .Blend("3F5230", point => Rise(point.Z, 24, 60))
            .Blend("85664A", point => Earth(point.X, point.Z))
                .Blend("5E4632", point => Earth(point.X, point.Z) * (0.35f + 0.35f * Noise(point.X * 0.9f, point.Z * 1.1f)));
    }

    private static Shape Mountains()
    {
        var all = new Shape();
        foreach (var (distance, height, color) in new[] { (520f, 120f, "565A70"), (400f, 74f, "4A4F60"), (300f, 38f, "3E4A48") })
            all.Add(Shape.Sheet(90, 3, (i, row) =>
            {
                // Sharp ridges with a second, lower row of shoulders in front.
                var (sine, cosine) = MathF.SinCos((i / 90f - 0.5f) * 3);
                float peak = 0.42f + 0.36f * Noise(i * 0.35f, distance) + 0.16f * Noise(i * 1.1f, distance * 0.3f) + 0.14f * MathF.Abs(i / 45f - 1),
                    up = row switch { 0 => -0.25f, 1 => 0.45f + 0.16f * Noise(i * 0.9f, row), 2 => 1, _ => 0.2f };
                float away = distance + row * 26;
                return new Vector3(sEye.X + sine * away, height * peak * up, sEye.Y + cosine * away);
            }).Paint(color).Blend("C9CBD6", point => Rise(point.Y, height * 0.62f, height * 0.75f) * (distance > 450 ? 0.8f : 0)));
        return all;
    }

    private static Shape Trees(Random random)
    {
        Shape[] kinds = [Pine(5, 9, 0.3f), Pine(5, 9, 2), Pine(4, 8, 4)];
        var woods = new Shape();
        var positions = new List<Vector2>();
        for (int i = 0; i < 1500 && positions.Count < 330; i++)
        {
            float angle = random.Between(-1.35f, 1.35f), distance = random.Between(44, 62) + 190 * MathF.Pow(random.NextSingle(), 1.7f),
                aside = MathF.Abs(angle);
            var position = sEye + new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * distance;
            // The view down the valley stays open.
            if (aside < 0.13f && distance < 105 || aside < 0.20f && distance < 66
                || positions.Exists(other => Vector2.Distance(other, position) < 2.2f + distance * 0.02f)) continue;
            positions.Add(position);
            float size = random.Between(0.8f, 1.35f);
            woods.Add(kinds[i % kinds.Length].Copy().Size(size * random.Between(0.85f, 1.1f), size, size).Turn(0, random.Between(0, 360), 0)
                .Move(position.X, Height(position.X, position.Y) - 0.3f, position.Y));
        }
        return woods;
    }

    /// <summary>A tree of plain cones, for places that nobody comes near.</summary>
    private static Shape Pine(int tiers, int sides, float turn)
    {
        var pine = Shape.Stick(Vector3.Zero, new Vector3(0, 2.4f, 0), 0.32f, 0.24f, 4).Paint("4A3A2C");
        for (int tier = 0; tier < tiers; tier++)
        {
            float share = tier / (float)tiers, radius = 2.5f * (1 - 0.82f * share), y = 1.6f + 8.2f * share;
            pine.Add(Shape.Cone(sides, radius, 4.1f - 1.4f * share, 0.16f).Turn(0, tier * 50 + turn * 40, 0).Move(0, y, 0)
                .Paint(tier % 2 == 0 ? "3B5838" : "43613E").Blend("67844A", point => 0.5f * new Vector2(point.X, point.Z).Length() / 2.5f));
        }
        return pine;
    }

    /// <summary>Grass that is thick at the edge of the clearing and thin on the earth.</summary>
    private static Shape Grass(Random random)
    {
        var tufts = Enumerable.Range(0, 6).Select(_ => Woods.Tuft(random, 8)).ToArray();
        var grass = new Shape();
        for (int i = 0; i < 900; i++)
        {
            float x = random.Between(-27, 27), z = random.Between(-17, 26);
            if (Earth(x, z) > 0.22f + 0.2f * random.NextSingle() || Noise(x * 0.28f, z * 0.31f) < -0.35f) continue;
            grass.Add(tufts[i % tufts.Length].Copy().Size(random.Between(0.9f, 1.6f)).Turn(0, random.Between(0, 360), 0).Move(x, Height(x, z), z));
        }
        return grass;
    }

    private static Shape Stones(Random random)
    {
        var stones = new Shape();
        for (int i = 0; i < 60; i++)
        {
            float x = random.Between(-20, 20), z = random.Between(-14, 14), size = 0.05f + 0.12f * MathF.Pow(random.NextSingle(), 3);
            stones.Add(Shape.Ball(size * 1.3f, size * 0.7f, size, 5, 3, 0.3f).Turn(0, random.Between(0, 360), 0)
                .Move(x, Height(x, z) + size * 0.2f, z).Paint(i % 2 == 0 ? "A0805E" : "86664A"));
        }
        return stones;
    }
}
