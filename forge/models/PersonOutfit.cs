/*
 * Makes what is worn over the body and on the head. Clothes gathers the vest and the scarf and
 * ties them to the skeleton, while Hat returns a shape that no joint holds yet. The colours in the
 * person also act as switches: where one is null, that piece is left out. The vest repeats the
 * shirt's widening by sex and Build with numbers of its own, so a change to the shirt in
 * PersonBody has to be checked here too.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Clothes that people wear over their shirt and hair.</summary>
internal static class PersonOutfit
{
    private const string Black = "26282B";

    public static Shape Clothes(Person person, Skeleton skeleton)
    {
        var clothes = new Shape();
        // The vest bends with the trunk exactly where the shirt does, while the scarf hangs on the
        // spine joint as one stiff piece.
        if (person.Vest != null) clothes.Add(Vest(person, person.Vest).Follow(point => PersonBody.TrunkHold(skeleton, point)));
        if (person.Scarf != null) clothes.Add(Scarf(person.Scarf).Follow(skeleton.Spine));
        return clothes;
    }

    public static Shape? Hat(Person person)
    {
        // A cap wins when a person has both, and with neither the result is null.
        if (person.Cap != null) return Cap(person.Cap);
        return person.Beanie != null ? Beanie(person.Beanie) : null;
    }

    /// <summary>A vest with pockets, the straps of a backpack and a radio.</summary>
    private static Shape Vest(Person person, string color)
    {
        // Only widths are scaled by wide: a woman with a Build of 1 gets 0.86 * 1.07, about 0.92.
        // The depth grows by bust alone.
        float female = person.Female ? 1 : 0, wide = (1 - 0.14f * female) * (1 + 0.07f * person.Build), bust = 0.03f * female;
        var vest = Shape.Loft(12,
                new(1.83f, 0.315f * wide, 0.22f, Square: 0.4f), new(1.87f, 0.338f * wide, 0.24f, Square: 0.4f),
                new(2.16f, 0.378f * wide, 0.262f, 0, 0.012f, 0.4f),
                new(2.38f, 0.405f * wide, 0.276f + bust, 0, 0.02f, 0.4f), new(2.54f, 0.375f * wide, 0.245f, 0, 0.005f, 0.35f),
                new(2.63f, 0.30f * wide, 0.20f, 0, -0.005f, 0.3f))
            .Paint(color).Add(Shape.Box(0.05f, 0.60f, 0.03f, 0).Turn(1.5f, 0, 0).Move(0, 2.16f, 0.282f + bust / 2).Paint(color)
                .Blend("000000", 0.35f));
        // Holds the pockets and the strap for +x, which Both mirrors at the end. The radio and its
        // aerial are added outside of it, so they appear on the -x side only.
        var side = new Shape();
        // The second box is the flap. At a size of 0.20 it is 0.064 high and ends 0.012 above the
        // pocket, and its greater depth keeps it in front.
        foreach (var (y, size, z) in new[] { (2.01f, 0.20f, 0.272f), (2.38f, 0.15f, 0.300f + bust) })
            side.Add(Shape.Box(size, size, 0.09f, y > 2.2f ? 0 : 0.025f).Turn(0, 14, 0).Move(0.185f * wide, y, z - 0.01f).Paint(color)
                .Blend("000000", 0.1f),
                Shape.Box(size + 0.01f, size * 0.32f, 0.10f, 0).Turn(0, 14, 0).Move(0.185f * wide, y + size * 0.4f, z - 0.007f).Paint(color)
                    .Blend("000000", 0.28f));
        side.Add(Shape.Tube(4, (new(0.23f * wide, 2.44f, 0.265f + bust), 0.035f), (new(0.23f * wide, 2.62f, 0.19f), 0.042f),
            (new(0.22f * wide, 2.68f, 0.0f), 0.042f), (new(0.22f * wide, 2.62f, -0.20f), 0.042f), (new(0.22f * wide, 2.40f, -0.27f), 0.03f))
            .Paint(person.Boots));
        return vest.Add(
            side.Both(),
            Shape.Box(0.07f, 0.13f, 0.05f, 0).Move(-0.22f * wide, 2.56f, 0.25f).Paint(Black),
            Shape.Stick(new(-0.24f * wide, 2.6f, 0.25f), new(-0.25f * wide, 2.82f, 0.24f), 0.011f, 0.007f, 4).Paint(Black));
    }

    /// <summary>
    /// The last ring sinks below the one before to fold the edge inwards. The loose end is made
    /// upright, then laid from the neck down the chest. Max drops the negative half of the sine,
    /// which leaves dark stripes about 0.11 apart, slanted by x.
    /// </summary>
    private static Shape Scarf(string color) => Shape.Loft(10,
            new(2.61f, 0.20f, 0.16f), new(2.65f, 0.245f, 0.215f, 0, 0.01f), new(2.71f, 0.25f, 0.23f, 0, 0.02f),
            new(2.745f, 0.215f, 0.205f, 0, 0.02f), new(2.76f, 0.225f, 0.215f, 0, 0.025f),
            new(2.81f, 0.20f, 0.20f, 0, 0.03f), new(2.80f, 0.13f, 0.13f, 0, 0.02f))
        .Add(Shape.Loft(6, new(0, 0.07f, 0.04f, Square: 0.3f), new(0.2f, 0.10f, 0.035f, Square: 0.3f), new(0.34f, 0.085f, 0.02f, Square: 0.3f))
            .Along(new(0.10f, 2.70f, 0.22f), new(0.17f, 2.38f, 0.32f)))
        .Paint(color).Blend("000000", point => 0.22f * MathF.Max(0, MathF.Sin(point.Y * 55 + point.X * 9)));

    private static Shape Cap(string color) => Shape.Loft(14,
            new(3.33f, 0.288f, 0.298f, 0, -0.012f, 0.1f), new(3.36f, 0.294f, 0.306f, 0, -0.01f, 0.1f),
            new(3.50f, 0.272f, 0.286f, 0, -0.012f, 0.1f), new(3.60f, 0.18f, 0.20f, 0, -0.02f), new(3.635f, 0.05f, 0.05f, 0, -0.02f)).Paint(color)
        .Add(Shape.Loft(8, new(0, 0.215f, 0.20f, Square: 0.2f), new(0.04f, 0.20f, 0.185f, Square: 0.2f)).Turn(10, 0, 0).Move(0, 3.335f, 0.31f)
            .Paint(color).Blend("000000", 0.25f),
            Shape.Box(0.14f, 0.09f, 0.03f, 0).Turn(-14, 0, 0).Move(0, 3.455f, 0.272f).Paint("E9DFC6"));

    /// <summary>A knitted cap with ribs and a turned-up rim.</summary>
    private static Shape Beanie(string color) => Shape.Loft(16,
            new(3.27f, 0.285f, 0.298f, 0, -0.02f, 0.1f), new(3.285f, 0.306f, 0.318f, 0, -0.02f, 0.1f),
            new(3.40f, 0.304f, 0.316f, 0, -0.02f, 0.1f), new(3.415f, 0.288f, 0.30f, 0, -0.02f, 0.1f)).Paint(color).Blend("000000", 0.3f)
        .Add(Shape.Loft(16, new(3.40f, 0.288f, 0.30f, 0, -0.02f, 0.1f), new(3.56f, 0.245f, 0.26f, 0, -0.03f), new(3.67f, 0.13f, 0.14f, 0, -0.045f),
            new(3.70f, 0.03f, 0.03f, 0, -0.05f)).Paint(color))
        .Warp(point =>
        {
            // Eight ribs go around, with two of the 16 sides to each. A radius of 0.30 varies
            // between 0.2946 and 0.3054.
            float rib = 1 + 0.018f * MathF.Cos(MathF.Atan2(point.Z, point.X) * 8);
            return new Vector3(point.X * rib, point.Y, point.Z * rib);
        });
}
