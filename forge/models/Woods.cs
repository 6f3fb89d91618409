/*
 * Builds scenery from lofts, balls and blades that are bent by Warp and coloured by Paint and
 * Blend, with the ground at y 0. Most models finish in Plant, which sets their shading; Grass sets
 * its own. PineShape and Tuft return bare shapes, so other code can build with them. Warp, Paint
 * and Blend see points as they are at that moment, so their order against Turn, Move and Add
 * matters.
 */
using System.Numerics;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>Trees, bushes, stones and logs.</summary>
internal static class Woods
{
    public static Model Pine() => Plant(PineShape(6, 16), 1.8f, 30);

    /// <summary>Six tiers of ragged skirts, each smaller than the one below.</summary>
    public static Shape PineShape(int tiers, int sides)
    {
        var pine = Shape.Loft(7, new(0, 0.48f, 0.48f), new(0.5f, 0.3f, 0.3f), new(2.6f, 0.22f, 0.22f)).Paint("5C4330");
        // The tiers share a height of 8.4, so six of them start with steps of 1.4. Up to 14 tiers
        // keep the topmost skirt's height above zero.
        float y = 1.6f, radius = 2.5f, step = 8.4f / tiers;
        for (int tier = 0; tier < tiers; tier++)
        {
            // A skirt is about 1.75 steps high, so it overlaps the next one and hides the trunk.
            // own and bottom are copies for the lambdas, which capture variables, not values,
            // while radius and y change at the end of each round.
            float height = step * 1.75f - tier * 0.08f, own = radius, turn = tier * 1.9f;
            var skirt = Shape.Loft(sides, new(0.15f, radius * 0.25f, radius * 0.25f), new(0, radius, radius),
                new(height * 0.42f, radius * 0.52f, radius * 0.52f), new(height, 0.05f, 0.05f)).Warp(point =>
            {
                // Every second corner reaches out and hangs down.
                float outside = MathF.Sqrt(point.X * point.X + point.Z * point.Z) / own,
                    tip = MathF.Cos(MathF.Atan2(point.Z, point.X) * sides / 2 + MathF.PI / 2);
                // tip swings between -1 and 1, sides / 2 times around; sides must be even, or the
                // wave does not close where Atan2 jumps from pi to -pi. The second wave differs
                // from tier to tier through turn.
                float ragged = 1 + 0.13f * tip * outside + 0.07f * MathF.Sin(MathF.Atan2(point.Z, point.X) * 3 + turn);
                // The droop grows with the square of the distance: at the rim it is 0.38 where tip
                // is 1 and 0.06 where it is -1, and nothing at the trunk.
                return new Vector3(point.X * ragged, point.Y - outside * outside * (0.22f + 0.16f * tip), point.Z * ragged);
            });
            float bottom = y;
            pine.Add(skirt.Turn(0, tier * 37, 0).Move(0.06f * MathF.Sin(turn), y, 0.06f * MathF.Cos(turn)).Paint(tier % 2 == 0 ? "3E5E3A" : "466640")
                .Blend("7C9A52", point => 0.55f * MathF.Pow(new Vector2(point.X, point.Z).Length() / own, 3))
                    .Blend("6F8F50", point => 0.3f * (point.Y - bottom) / 2));
            y += step * (1 - tier * 0.02f);
            radius *= 0.80f;
        }
        return pine;
    }

    public static Model Tree()
    {
        const string bark = "6E4A2D";
        var trunk = Shape.Loft(8, new(0, 0.55f, 0.50f), new(0.35f, 0.36f, 0.34f), new(1.6f, 0.28f, 0.27f, 0.08f),
            new(3.2f, 0.22f, 0.22f, 0.02f, 0.1f), new(4.6f, 0.14f, 0.14f, 0.1f, 0.1f))
            .Add(Shape.Stick(new(0.05f, 2.5f, 0), new(1.2f, 3.9f, 0.3f), 0.15f, 0.08f),
                Shape.Stick(new(0.05f, 2.8f, 0), new(-1.1f, 4, -0.4f), 0.14f, 0.07f)).Paint(bark);
        // The two side branches end inside the second and third ball, so move them together.
        var crown = Foliage(0.1f, 5.3f, 0, 1.75f, "6F9A40").Add(
            Foliage(1.35f, 4.35f, 0.45f, 1.25f, "5F8A38"),
            Foliage(-1.25f, 4.45f, -0.4f, 1.3f, "64903A"),
            Foliage(0.25f, 4.2f, -1.35f, 1.15f, "578235"),
            Foliage(-0.2f, 4.15f, 1.3f, 1.2f, "5F8A38"),
            Foliage(-0.35f, 6.3f, 0.3f, 1.05f, "7BA548"));
        // Tinted before it joins the trunk, or the bark would turn green as well. The tints part
        // at y 4.6: the pale one reaches 0.45 at 7.2, the dark one 0.55 at 3.2.
        crown.Blend("B4C75E", point => 0.45f * (point.Y - 4.6f) / 2.6f).Blend("2F5A2C", point => 0.55f * (4.6f - point.Y) / 1.4f);
        return Plant(trunk.Add(crown), 2.6f, 30);
    }

    public static Model Bush()
    {
        var bush = Foliage(0, 0.55f, 0, 0.85f, "5D7F3E")
            .Add(Foliage(0.75f, 0.4f, 0.2f, 0.6f, "54743A"), Foliage(-0.6f, 0.42f, 0.35f, 0.62f, "668A44"));
        return Plant(bush.Blend("9DB05C", point => 0.4f * (point.Y - 0.4f)).Blend("2F4A28", point => 0.6f * (0.4f - point.Y) / 0.5f), 1, 30);
    }

    /// <summary>
    /// Warps before moving, so the ball swells around its own centre. The position goes into Lumps
    /// to give each ball different bumps.
    /// </summary>
    private static Shape Foliage(float x, float y, float z, float radius, string color) =>
        Shape.Ball(radius, radius * 0.82f, radius, 10, 6).Warp(point => point * (1 + 0.14f * Curve.Lumps(point * 1.6f + new Vector3(x, y, z))))
            .Move(x, y, z).Paint(color);

    /// <summary>
    /// Moved before it is tinted, so the heights in the blends count from the ground.
    /// </summary>
    public static Model Rock() =>
        Plant(Shape.Ball(1.3f, 0.85f, 1.1f, 9, 6, 0.4f).Warp(point => point * (1 + 0.18f * Curve.Lumps(point * 1.3f))).Move(0, 0.5f, 0)
        .Paint("87827A").Blend("A7A597", point => point.Y - 0.5f)
            .Blend("5E6B48", point => 0.5f * MathF.Sin(point.X * 3 + point.Z * 2) * (point.Y - 0.6f)), 1, 24);

    /// <summary>
    /// The fixed seed gives the same tuft on every run.
    /// </summary>
    public static Model Grass() => new Model { Shade = 0 }.Part("Model", Tuft(new Random(5), 9));

    public static Shape Tuft(Random random, int blades)
    {
        var tuft = new Shape();
        for (int i = 0; i < blades; i++)
        {
            // 2.4 radians is close to the golden angle, so blades spread without lining up. Each
            // blade draws its height and then its lean; another order changes the tuft.
            float angle = i * 2.4f, high = random.Between(0.35f, 0.75f), lean = random.Between(0.08f, 0.26f);
            var foot = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * (0.05f + 0.025f * i);
            // At right angles to the foot's direction, so the blade's flat side faces outwards.
            var across = new Vector3(MathF.Sin(angle), 0, -MathF.Cos(angle)) * 0.035f;
            tuft.Add(Shape.Blade(foot - across, foot + across, foot * 1.6f + new Vector3(MathF.Cos(angle) * lean, high, MathF.Sin(angle) * lean)));
        }
        return tuft.Paint("4C5C30").Blend("94945A", point => point.Y * 1.3f).Face(Vector3.UnitY);
    }

    /// <summary>A chopping block. The axe still stands in it.</summary>
    public static Model Stump()
    {
        var stump = Shape.Loft(9, new(-0.05f, 0.72f, 0.68f), new(0.16f, 0.53f, 0.51f), new(0.85f, 0.47f, 0.46f), new(0.88f, 0.42f, 0.41f))
            .Paint("6B4A30").Paint("B98E5E", (point, normal) => normal.Y > 0.8f && point.Y > 0.8f);
        // The edge is painted while the axe stands upright, because the test on z uses its
        // untilted position.
        var axe = Shape.Tube(5, (new(0, 0, 0), 0.045f), (new(0, 0.75f, 0.04f), 0.04f), (new(0, 1.45f, -0.03f), 0.05f)).Paint("9A7146")
            .Add(Shape.Profile(0.09f, 0.03f, (-0.16f, 1.26f), (0.10f, 1.25f), (0.34f, 1.16f), (0.36f, 1.50f), (0.10f, 1.44f), (-0.16f, 1.43f))
                .Paint("3B4048").Paint("AEB6BC", (point, _) => point.Z > 0.28f));
        // The handle's end is at the origin and the turns leave it there, so Move says where it
        // ends up.
        stump.Add(axe.Turn(0, 0, 180).Turn(-38, 0, 0).Move(0.05f, 1.95f, -0.95f));
        // Each log is laid flat, then swung around y. Bark goes on last, because its test needs
        // the final normals.
        foreach (var (x, z, turn) in new[] { (1.0f, 0.35f, 20f), (0.85f, -0.45f, 75f), (-0.75f, 0.75f, -35f) })      // split logs
            stump.Add(Shape.Loft(3, new(-0.5f, 0.2f, 0.2f), new(0.5f, 0.2f, 0.2f)).Turn(90, 0, 0).Turn(0, turn, 0).Move(x, 0.09f, z).Paint("B98E5E")
                .Paint("6B4A30", (_, normal) => normal.Y > 0.3f));
        return Plant(stump, 0.7f, 40);
    }

    /// <summary>
    /// reach and crease differ by plant; the rest is common to all callers.
    /// </summary>
    private static Model Plant(Shape shape, float reach, float crease) =>
        new Model { Stands = true, ShadeReach = reach, Shade = 0.85f, Crease = crease }.Part("Model", shape);
}
