/*
 * Builds the hats of outfits as painted shapes in the coordinates of the head, with +z to the
 * front and the crowns at heights of about 3.3 to 3.7. Each public method returns a new shape, put
 * together from lofts, lathes, tubes and boxes. Beekeeper, Harvester and Stormcoat start from
 * Brim, which adds its droop to the height, so that a negative droop lowers the edge. The order of
 * calls matters: paint that picks faces by their place comes before the shape is bent or turned,
 * and a brim is bent before the crown joins it.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>The hats of outfits. They fit heads as PersonHead makes them, over hair as a helmet leaves it.</summary>
internal static class Hats
{
    private const string Black = "26282B", Brass = "E0AE3E", Straw = "E8B84A";

    /// <summary>A flat white cap, a little to one side.</summary>
    public static Shape Ferryman() => Shape.Loft(16, new(3.33f, 0.275f, 0.288f, 0, -0.012f), new(3.42f, 0.288f, 0.300f, 0, -0.014f)).Paint("1B3566")
        .Add(Shape.Loft(18, new(-0.02f, 0.292f, 0.304f), new(0.08f, 0.385f, 0.395f), new(0.12f, 0.385f, 0.395f), new(0.165f, 0.31f, 0.32f),
        new(0.18f, 0.06f, 0.06f))
                .Turn(5, 0, 5).Move(0, 3.42f, -0.02f).Paint("F6F3EA"),
            Shape.Loft(12, new(0, 0.245f, 0.20f, Square: 0.15f), new(0.028f, 0.235f, 0.19f, Square: 0.15f)).Turn(16, 0, 0).Move(0, 3.325f, 0.255f)
                .Paint(Black),
            Shape.Lathe(8, (0.055f, 0), (0.045f, 0.025f)).Turn(80, 0, 0).Move(0, 3.385f, 0.285f).Paint(Brass));

    /// <summary>A hat with a net against the bees.</summary>
    public static Shape Beekeeper() => Brim(0.50f, -0.035f, "F4EBD2")
        .Add(Shape.Loft(16, new(3.34f, 0.305f, 0.315f, 0, -0.01f), new(3.50f, 0.285f, 0.295f, 0, -0.012f), new(3.585f, 0.20f, 0.21f, 0, -0.012f),
                new(3.60f, 0.05f, 0.05f, 0, -0.012f)).Paint("F4EBD2"),
            Shape.Loft(16, new(3.36f, 0.316f, 0.326f, 0, -0.01f), new(3.43f, 0.308f, 0.318f, 0, -0.01f)).Paint("F2A71B"),
            Shape.Sheet(20, 3, (side, row) =>
            {
                // The columns run from 0 to 20 inclusive, so the last one falls on the first and
                // closes the net around the head.
                var (sine, cosine) = MathF.SinCos(side * MathF.Tau / 20);
                // Row 0 is the narrow end at the neck. Row 3 ends at 3.31, the height of this
                // brim's edge (3.345 - 0.035), and a little inside its radius of 0.50.
                var (radius, y) = row switch { 0 => (0.27f, 2.72f), 1 => (0.37f, 2.80f), 2 => (0.42f, 3.05f), _ => (0.43f, 3.31f) };
                return new Vector3(cosine * radius, y, sine * radius);
            }).Paint("1C1A18").Clear(point => point.Z > 0.1f ? 0.42f : 0.75f));

    /// <summary>A straw hat with some ears of wheat.</summary>
    public static Shape Harvester()
    {
        // The sine of the distance from the middle makes rings about 0.105 apart, and Max drops
        // its negative half. At the edge, 0.54 gives sin(32.4) = 0.83 and a weight of 0.29; at
        // 0.52 the weight is 0.
        var hat = Brim(0.54f, -0.06f, Straw).Blend("A8742A", point => 0.35f * MathF.Max(0, MathF.Sin(new Vector2(point.X, point.Z).Length() * 60)))
            .Add(Shape.Loft(16, new(3.34f, 0.30f, 0.31f, 0, -0.01f), new(3.45f, 0.295f, 0.305f, 0, -0.012f), new(3.58f, 0.235f, 0.245f, 0, -0.012f),
                    new(3.635f, 0.12f, 0.13f, 0, -0.012f), new(3.61f, 0.03f, 0.03f, 0, -0.012f)).Paint(Straw),
                Shape.Loft(16, new(3.355f, 0.312f, 0.322f, 0, -0.01f), new(3.435f, 0.307f, 0.317f, 0, -0.011f)).Paint("2F7A32"));
        // Each ear is turned while its root is still at the origin, so the three fan out from one
        // point, leaning back by 44, 22 and 0 degrees. Add changes the hat itself, so its result
        // can be dropped.
        foreach (var (turn, length) in new[] { (-18f, 0.24f), (4f, 0.30f), (26f, 0.22f) })
            hat.Add(Shape.Tube(4, (new(0, 0, 0), 0.010f), (new(0, length * 0.6f, 0), 0.010f)).Paint("B58A2E")
                .Add(Shape.Ball(0.032f, 0.075f, 0.032f, 6, 5).Move(0, length * 0.6f + 0.06f, 0).Paint("F6CF5A"))
                .Turn(turn - 26, 0, 0).Turn(0, 0, -14).Move(0.315f, 3.37f, -0.02f));
        return hat;
    }

    /// <summary>A sou'wester: short in front, long over the neck.</summary>
    public static Shape Stormcoat()
    {
        const string oilskin = "F6C211", dark = "D99C0A";
        static Vector3 Longer(Vector3 point)
        {
            // Outside grows from 0 at a radius of 0.30 to 1 at 0.46, so the brim stays put where
            // it meets the head. Back is 1 from 0.3 behind the middle, and goes down to -0.4 in
            // front.
            float outside = Math.Clamp((new Vector2(point.X, point.Z).Length() - 0.30f) / 0.16f, 0, 1), back = Math.Clamp(-point.Z / 0.3f, -0.4f, 1);
            // At the rear edge, 0.45 from the middle, outside is 0.94: the brim drops by 0.15 and
            // reaches 0.13 further back. At the front edge the negative back lifts it by 0.06, and
            // Max keeps its length.
            return new Vector3(point.X, point.Y - 0.16f * outside * back, point.Z - 0.14f * outside * MathF.Max(back, 0));
        }
        // Only the brim is warped; the crown, bands and ear flaps are added afterwards and keep
        // their form.
        return Brim(0.45f, -0.07f, oilskin).Warp(Longer).Add(
            Shape.Loft(14, new(3.31f, 0.305f, 0.32f, 0, -0.012f), new(3.44f, 0.292f, 0.305f, 0, -0.015f), new(3.56f, 0.21f, 0.225f, 0, -0.02f),
                new(3.62f, 0.07f, 0.08f, 0, -0.02f)).Paint(oilskin),
            Shape.Loft(14, new(3.335f, 0.314f, 0.330f, 0, -0.012f), new(3.375f, 0.311f, 0.326f, 0, -0.012f)).Paint(dark),
            Shape.Tube(5, (new(0, 3.61f, 0), 0.018f), (new(0, 3.46f, -0.325f), 0.018f), (new(0, 3.36f, -0.345f), 0.018f)).Paint(dark),
            Shape.Box(0.03f, 0.40f, 0.17f, 0.01f).Turn(0, 0, -5).Move(0.268f, 3.14f, -0.01f).Paint(dark).Both());
    }

    /// <summary>A hat with three corners and a feather.</summary>
    public static Shape Postrider()
    {
        const string felt = "2B2430";
        // Only the narrow faces between the radii 0.49 and 0.50 have their middle beyond 0.487 and
        // turn to brass. This has to happen before the warp, which pulls the whole edge further in
        // than that.
        var brim = Shape.Lathe(24, (0.28f, 3.33f), (0.49f, 3.33f), (0.50f, 3.35f), (0.49f, 3.365f), (0.28f, 3.37f)).Paint(felt)
            .Paint(Brass, (middle, _) => new Vector2(middle.X, middle.Z).Length() > 0.487f).Warp(point =>
            {
                float outside = Math.Clamp((new Vector2(point.X, point.Z).Length() - 0.28f) / 0.21f, 0, 1);
                // The angle counts from the front, so the cosine is 1 at 0 and ±120 degrees, the
                // three corners, and -1 halfway between them.
                float corner = MathF.Cos(3 * MathF.Atan2(point.X, point.Z));
                // At the edge a corner keeps 0.96 of its radius and stays level, while the middle
                // of a side shrinks to 0.72 and rises by 0.22.
                float wide = 1 + outside * (0.12f * corner - 0.16f);
                return new Vector3(point.X * wide, point.Y + outside * 0.11f * (1 - corner), point.Z * wide);
            });
        return brim.Add(
            Shape.Loft(14, new(3.33f, 0.295f, 0.305f, 0, -0.012f), new(3.48f, 0.27f, 0.28f, 0, -0.012f), new(3.56f, 0.17f, 0.18f, 0, -0.012f),
                new(3.575f, 0.04f, 0.04f, 0, -0.012f)).Paint(felt),
            Shape.Tube(6, (new(-0.31f, 3.42f, 0.10f), 0.03f), (new(-0.36f, 3.60f, 0.02f), 0.075f), (new(-0.37f, 3.72f, -0.16f), 0.095f),
                (new(-0.33f, 3.70f, -0.36f), 0.08f), (new(-0.28f, 3.58f, -0.50f), 0.015f)).Paint("F7F2E6"),
            Shape.Lathe(8, (0.06f, 0), (0.05f, 0.03f)).Turn(0, 0, 80).Move(-0.30f, 3.43f, 0.10f).Paint(Brass));
    }

    /// <summary>A hood with the ears of a fox. Its seams glow like old wood at night.</summary>
    public static Shape Foxfire()
    {
        // The dark paint finds the opening of the hood by its normal and height while the loft
        // still stands upright; Turn then lays it down with the opening to the front.
        const string fur = "E8692A", night = "2A2146", light = "48F0C8";
        // The loft leads from the face backwards.
        var hood = Shape.Loft(18, new(-0.15f, 0.232f, 0.315f), new(-0.17f, 0.27f, 0.355f), new(-0.12f, 0.31f, 0.40f), new(0.04f, 0.335f, 0.43f),
                new(0.20f, 0.315f, 0.41f), new(0.32f, 0.22f, 0.30f), new(0.385f, 0.07f, 0.10f))
            .Paint(fur).Paint("140F22", (middle, normal) => normal.Y < -0.9f && middle.Y < -0.1f).Turn(-90, 0, 0).Move(0, 3.16f, 0);
        // Sixteen steps need 17 points: the last repeats the first, under the chin, and so closes
        // the rim.
        var rim = new (Vector3, float)[17];
        for (int i = 0; i < rim.Length; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 16);
            rim[i] = (new Vector3(0.262f * sine, 3.16f - 0.347f * cosine, 0.168f), 0.022f);
        }
        // The ear is made upright at the origin, where a height above 0.15 picks the faces of its
        // upper section for the dark tip. Only then is it tilted and moved to one side of the
        // head.
        var ear = Shape.Loft(8, new(0, 0.115f, 0.055f), new(0.13f, 0.085f, 0.045f), new(0.29f, 0.008f, 0.01f)).Paint(fur)
            .Paint(night, (middle, _) => middle.Y > 0.15f)
            .Add(Shape.Loft(6, new(0.02f, 0.07f, 0.02f, 0, 0.045f), new(0.20f, 0.012f, 0.01f, 0, 0.035f)).Paint(light).Glow(0.9f))
            .Turn(-8, 14, -20).Move(0.185f, 3.50f, -0.02f);
        return hood.Add(Shape.Tube(6, rim).Paint(light).Glow(0.9f), ear.Both());
    }

    /// <summary>A brim around the head. Its edge hangs by the droop, or rises if that is negative.</summary>
    private static Shape Brim(float radius, float droop, string color) => Shape.Lathe(20,
            (0.27f, 3.335f), (radius - 0.02f, 3.335f + droop), (radius, 3.345f + droop), (radius - 0.02f, 3.36f + droop), (0.27f, 3.375f))
                .Paint(color);
}
