/*
 * Builds the models of things that lie about to be picked up, from simple solids that are painted,
 * turned and moved into place. Each public method makes a new model on each call and shares
 * nothing but the colour constants, so they can be called in any order. The private helpers give
 * the forms that several things have in common; most return a bare shape that the caller paints
 * and adds to, while Ammo and Magazine return a finished model. Every path ends in Gear.Item,
 * which adds the two joints that a hand and a body hold a thing by, both at the origin here.
 */
namespace Vorrelund.Forge;

/// <summary>Things to pick up: ammunition, parts of guns, bandages, and the crates that hold more than one thing.</summary>
internal static class Finds
{
    private const string Black = "25282D", Steel = "4A515B", Brass = "C9A24B", Wood = "84502C", Red = "C8412E", White = "ECE6DA";

    // ---------- ammunition: a box in the colour of its kind, some rounds on top

    public static Model Ammo_Short() => Ammo("8A7A4E", 0.028f, 0.09f, 5);
    public static Model Ammo_Long() => Ammo("55663C", 0.026f, 0.17f, 5);
    public static Model Ammo_Shells() => Ammo("A03A2A", 0.04f, 0.15f, 4, "C8412E");
    public static Model Ammo_Heavy() => Ammo("3E4A5C", 0.036f, 0.24f, 4);

    /// <summary>
    /// The box stands on y = 0 and its size is fixed; the kinds differ in colour, in the measures
    /// and number of rounds, and in the colour of the shells. Length runs from the base of a round
    /// to its tip.
    /// </summary>
    private static Model Ammo(string color, float radius, float length, int rounds, string shell = Brass)
    {
        // The lid is 0.01 wider and deeper than the box, so that their sides do not share a plane.
        // Its colour is the box's own with a quarter of black, which keeps the two matched for any
        // colour passed in.
        var box = new Shape().Add(
            Shape.Box(0.46f, 0.22f, 0.32f, 0.025f).Move(0, 0.11f, 0).Paint(color),
            Shape.Box(0.47f, 0.05f, 0.33f, 0.015f).Move(0, 0.20f, 0).Paint(color).Blend("000000", 0.25f),
            Shape.Box(0.20f, 0.09f, 0.01f, 0).Move(0, 0.10f, 0.162f).Paint(White));
        // Dividing by 2f keeps the row centred for even numbers too: four rounds stand at -0.135,
        // -0.045, 0.045 and 0.135. Each lies down and is turned 12 degrees further than the last,
        // about its own base, so the turn has to come before the move. At a height of 0.25 even
        // the thinnest round, of radius 0.026, reaches down to the lid's top at 0.225.
        for (int i = 0; i < rounds; i++)
            box.Add(Shape.Lathe(8, (radius, 0), (radius, length * 0.65f), (radius * 0.35f, length)).Turn(90, 12 * i - 20, 0)
                .Move((i - (rounds - 1) / 2f) * 0.09f, 0.25f, -0.07f).Paint(shell));
        return Gear.Item(box);
    }

    /// <summary>A rocket. It points forward, since it also shows in the muzzle of its launcher.</summary>
    public static Model Ammo_Rocket() => Gear.Item(new Shape().Add(
        Shape.Lathe(12, (0.03f, -0.34f), (0.035f, -0.10f), (0.06f, -0.06f), (0.085f, 0.06f), (0.085f, 0.20f), (0.02f, 0.36f))
            .Turn(90, 0, 0).Paint("55663C"),
        Shape.Lathe(12, (0.088f, 0.10f), (0.088f, 0.14f)).Turn(90, 0, 0).Paint("E3B42C"),
        Shape.Box(0.012f, 0.16f, 0.10f, 0).Move(0, 0, -0.29f).Paint(Black), Shape.Box(0.16f, 0.012f, 0.10f, 0).Move(0, 0, -0.29f).Paint(Black)));

    // ---------- parts of guns

    public static Model Brake() => Gear.Item(Pipe(0.05f, 0.16f)
        .Add(Shape.Box(0.11f, 0.03f, 0.03f, 0).Move(0, 0, 0.05f), Shape.Box(0.11f, 0.03f, 0.03f, 0).Move(0, 0, 0.11f)).Paint(Steel));
    /// <summary>
    /// Paint colours all that a shape holds so far, so the tube is painted before the ring joins
    /// it. The ring is 0.002 wider in radius, or it would vanish inside the tube.
    /// </summary>
    public static Model Suppressor() => Gear.Item(Pipe(0.058f, 0.42f).Paint(Black).Add(Pipe(0.06f, 0.04f).Move(0, 0, 0.02f).Paint(Steel)));
    public static Model Choke() => Gear.Item(Pipe(0.055f, 0.20f).Paint(Steel).Add(Pipe(0.06f, 0.05f).Paint(Brass)));
    public static Model Foregrip() => Gear.Item(
        Shape.Loft(8, new(0, 0.035f, 0.04f), new(0.05f, 0.045f, 0.05f), new(0.24f, 0.04f, 0.045f), new(0.26f, 0.05f, 0.08f)).Paint(Black));
    public static Model AngledGrip()
        => Gear.Item(Shape.Profile(0.08f, 0.02f, (-0.14f, 0.12f), (0.16f, 0.12f), (0.13f, 0.06f), (-0.06f, 0), (-0.14f, 0.03f)).Paint("6B5B3E"));
    public static Model RedDot() => Gear.Item(Sight(0.16f, 0.055f, "E05A3A"));
    public static Model FieldScope() => Gear.Item(Sight(0.34f, 0.06f, "6FC6E8"));
    public static Model LongScope() => Gear.Item(Sight(0.52f, 0.07f, "6FC6E8"));
    /// <summary>
    /// The magazines made by Magazine are finished models already and must not go through Gear.Item
    /// again.
    /// </summary>
    public static Model ShortMagazine() => Magazine(0.24f, 0, Steel);
    public static Model QuickMagazine() => Magazine(0.30f, 0.04f, Steel, Red);
    public static Model LongMagazine() => Magazine(0.44f, 0.10f, Black);
    public static Model SniperMagazine() => Magazine(0.26f, 0.01f, "5F6B3C", Black);
    /// <summary>
    /// The drum is not turned, so its axis stays upright. The block in front starts at z = 0.13,
    /// inside the drum's radius of 0.16, which leaves no gap between them.
    /// </summary>
    public static Model DrumMagazine() => Gear.Item(new Shape().Add(
        Shape.Lathe(16, (0.14f, 0), (0.16f, 0.02f), (0.16f, 0.12f), (0.14f, 0.14f)).Paint(Black),
        Shape.Lathe(16, (0.09f, 0.13f), (0.09f, 0.15f)).Paint(Steel),
        Shape.Box(0.13f, 0.12f, 0.12f, 0.01f).Move(0, 0.07f, 0.19f).Paint(Steel)));
    /// <summary>
    /// The pad is centred on the stock's rear edge at z = -0.24, so half of its depth sinks into
    /// the stock.
    /// </summary>
    public static Model PaddedStock()
        => Gear.Item(Stock().Paint(Black).Add(Shape.Box(0.10f, 0.24f, 0.06f, 0.02f).Move(0, 0.12f, -0.24f).Paint(Wood)));
    /// <summary>
    /// The rest is 0.06 high and centred at 0.25, so its underside meets the stock's top edge at
    /// 0.22.
    /// </summary>
    public static Model CheekRest()
        => Gear.Item(Stock().Paint("5F6B3C").Add(Shape.Box(0.11f, 0.06f, 0.24f, 0.025f).Move(0, 0.25f, -0.06f).Paint(Black)));

    /// <summary>
    /// A tube that starts at the origin and runs forward along z, since the turn lays the upright
    /// lathe down. Both ends are bevelled over 0.01, so the length must exceed 0.02 for the outline
    /// to keep its order.
    /// </summary>
    private static Shape Pipe(float radius, float length)
        => Shape.Lathe(12, (radius * 0.75f, 0), (radius, 0.01f), (radius, length - 0.01f), (radius * 0.75f, length)).Turn(90, 0, 0);

    /// <summary>
    /// The tube is centred over the origin along z. Glass goes where the normal points nearly along
    /// z, a test that works only after the turn; the slope where the tube narrows is too shallow to
    /// pass it and stays black. The mount is 0.6 of the length but at most 0.2: 0.096 for a sight
    /// of 0.16, and 0.2 for one of 0.52.
    /// </summary>
    private static Shape Sight(float length, float radius, string glass) => new Shape().Add(
        Shape.Lathe(12, (radius, 0), (radius, length * 0.3f), (radius * 0.7f, length * 0.42f), (radius * 0.7f, length * 0.7f),
            (radius * 1.15f, length))
            .Turn(90, 0, 0).Move(0, 0.13f, -length / 2).Paint(Black).Paint(glass, (_, normal) => MathF.Abs(normal.Z) > 0.9f),
        Shape.Box(0.06f, 0.08f, MathF.Min(0.2f, length * 0.6f), 0.01f).Move(0, 0.04f, 0).Paint(Steel));

    /// <summary>
    /// The outline gives z and height, with the top at the full length and the foot at 0. The
    /// middle moves forward by 0.35 of the bend instead of half, which makes a curve and not a
    /// slant: a bend of 0.10 moves the middle by 0.035 and the foot by 0.10. The foot plate has to
    /// move by the same bend to stay under it.
    /// </summary>
    private static Model Magazine(float length, float bend, string color, string foot = Black) => Gear.Item(new Shape().Add(
        Shape.Profile(0.08f, 0.012f, (-0.07f, length), (0.07f, length), (0.07f + bend * 0.35f, length / 2), (0.07f + bend, 0), (-0.07f + bend, 0),
            (-0.07f + bend * 0.35f, length / 2)).Paint(color),
        Shape.Box(0.095f, 0.035f, 0.165f, 0.008f).Move(0, 0, bend).Paint(foot)));

    private static Shape Stock()
        => Shape.Profile(0.085f, 0.018f, (0.24f, 0.14f), (0.24f, 0.22f), (-0.24f, 0.22f), (-0.24f, 0), (-0.16f, 0), (-0.06f, 0.13f));

    // ---------- for the wounded: held in the left hand

    public static Model Bandage()
        => Gear.Item(Shape.Lathe(14, (0.04f, 0), (0.11f, 0.005f), (0.11f, 0.12f), (0.04f, 0.125f), (0.04f, 0.10f)).Paint(White)
        .Add(Shape.Box(0.12f, 0.11f, 0.012f, 0).Turn(0, 20, 0).Move(0.07f, 0.06f, 0.105f).Paint(White),
        Cross(0.05f).Turn(-90, 0, 0).Move(0, 0.128f, 0.07f)));

    public static Model Medkit() => Gear.Item(Case(0.44f, 0.30f, 0.16f, White, Red));
    /// <summary>
    /// The marks lie 0.004 outside the front and back, half their thickness, and so stand out
    /// further than the steel band that they cross. The one behind is turned to face backwards
    /// before it moves there. The handle's ends reach 0.01 into the top.
    /// </summary>
    private static Shape Case(float width, float height, float depth, string color, string mark) => new Shape().Add(
        Shape.Box(width, height, depth, 0.03f).Move(0, height / 2, 0).Paint(color),
        Shape.Box(width + 0.01f, 0.02f, depth + 0.01f, 0).Move(0, height * 0.62f, 0).Paint(Steel),
        Cross(height * 0.28f, mark).Move(0, height * 0.42f, depth / 2 + 0.004f),
        Cross(height * 0.28f, mark).Turn(0, 180, 0).Move(0, height * 0.42f, -depth / 2 - 0.004f),
        Shape.Tube(6, (new(-0.08f, height - 0.01f, 0), 0.014f), (new(-0.07f, height + 0.05f, 0), 0.014f), (new(0.07f, height + 0.05f, 0), 0.014f),
            (new(0.08f, height - 0.01f, 0), 0.014f)).Paint(Black));

    /// <summary>
    /// One bar is 0.001 thicker than the other, so that their faces do not share a plane where they
    /// cross.
    /// </summary>
    private static Shape Cross(float size, string color = Red) => new Shape().Add(
        Shape.Box(size * 2, size * 0.7f, 0.008f, 0), Shape.Box(size * 0.7f, size * 2, 0.009f, 0)).Paint(color);

    // ---------- more than one thing

    public static Model Crate() => Gear.Item(new Shape().Add(
        Shape.Box(1.05f, 0.62f, 0.72f, 0.03f).Move(0, 0.31f, 0).Paint("7A6A42"),
        Shape.Box(1.09f, 0.10f, 0.76f, 0.02f).Move(0, 0.58f, 0).Paint("5E5232"),
        Shape.Box(1.09f, 0.07f, 0.76f, 0.02f).Move(0, 0.035f, 0).Paint("5E5232"),
        Shape.Box(0.07f, 0.62f, 0.77f, 0.01f).Move(0.36f, 0.31f, 0).Paint("5E5232").Both(),
        Shape.Box(0.16f, 0.12f, 0.04f, 0.01f).Move(0, 0.50f, 0.385f).Paint(Brass)));
}
