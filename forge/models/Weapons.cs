/*
 * Builds each gun in code as a single Shape of overlapping solids, with x across, y up and z
 * forward along the barrel. A gun passes its muzzle point, a carrying vector and its parts to Gun,
 * which makes the model and adds the muzzle joint. The private helpers make parts that several
 * guns need; Grip, Tube and Magazine come back unpainted, so their callers paint them. The numbers
 * of one gun share one space, so moving a part does not take its neighbours along.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Guns. They point forward, and the hand's grip is the origin.</summary>
internal static partial class Weapons
{
    /// <summary>
    /// Colours as RRGGBB hex, shared by the whole partial class: a change here recolours the guns
    /// in it together. Other colours are written at the part that uses them.
    /// </summary>
    private const string Steel = "3B4048", Bright = "4A515B", Dark = "25282D", Wood = "84502C", Brass = "C9A24B", Glass = "6FC6E8";

    /// <summary>
    /// Profile takes a width across x and then an outline of (z, y) points. Parts that lie over
    /// others are a little wider, or they would vanish inside: the wooden grip is 0.108 over a
    /// frame of 0.10, so it stands out 0.004 on each side. The muzzle has the barrel's height,
    /// 0.155, and lies 0.015 in front of its end at 0.485; change them together.
    /// </summary>
    public static Model Pistol() => Gun(new Vector3(0, 0.155f, 0.50f), new Vector3(0, 0.05f, 0.1f), new Shape().Add(
        Shape.Profile(0.115f, 0.018f, (-0.10f, 0.09f), (0.46f, 0.09f), (0.46f, 0.20f), (0.42f, 0.225f), (-0.11f, 0.225f), (-0.14f, 0.17f))
            .Paint(Bright),
        Shape.Profile(0.10f, 0.014f, (-0.05f, 0.10f), (0.40f, 0.10f), (0.40f, 0.045f), (0.16f, 0.03f), (0.07f, -0.02f), (0.03f, -0.21f),
            (-0.13f, -0.19f), (-0.07f, 0.02f)).Paint(Dark),
        Shape.Profile(0.108f, 0.012f, (0.045f, -0.01f), (0.02f, -0.16f), (-0.10f, -0.145f), (-0.05f, 0)).Paint(Wood),
        Guard(0.07f, 0.22f, 0.04f),
        Tube(0.032f, 0.44f, 0.485f, 0.155f).Paint(Dark),
        Shape.Box(0.02f, 0.035f, 0.04f, 0).Move(0, 0.238f, 0.41f).Paint("E05A3A"),
        Shape.Box(0.06f, 0.03f, 0.03f, 0).Move(0, 0.238f, -0.09f).Paint(Dark),
        Slots(4, 0.118f, 0.09f, 0.012f, 0.165f, -0.07f, 0.027f)));

    /// <summary>
    /// The curved magazine is an outline of its own, since Magazine bends less freely. The brass
    /// handle is on one side only: it starts at x 0.05, inside the receiver's half width of 0.06,
    /// so no gap shows, and ends at 0.11. The front sight starts at y 0.12 for the same reason,
    /// below the barrel's top at 0.145.
    /// </summary>
    public static Model Rifle() => Gun(new Vector3(0, 0.115f, 1.16f), new Vector3(0, 0.08f, 0.15f), new Shape().Add(
        Shape.Profile(0.12f, 0.016f, (-0.16f, 0.03f), (0.42f, 0.04f), (0.42f, 0.17f), (0.36f, 0.20f), (-0.16f, 0.19f)).Paint(Steel),
        Shape.Profile(0.10f, 0.016f, (-0.14f, 0.06f), (-0.14f, 0.175f), (-0.62f, 0.15f), (-0.66f, 0.12f), (-0.66f, -0.10f), (-0.60f, -0.11f),
            (-0.30f, 0.02f)).Paint(Wood),
        Shape.Box(0.11f, 0.235f, 0.035f, 0.01f).Move(0, 0.015f, -0.67f).Paint(Dark),
        Grip(0).Paint(Wood),
        Shape.Profile(0.08f, 0.012f, (0.17f, 0.05f), (0.32f, 0.05f), (0.345f, -0.10f), (0.42f, -0.25f), (0.47f, -0.34f), (0.335f, -0.385f),
            (0.27f, -0.27f), (0.20f, -0.10f)).Paint("5B4632"),
        Shape.Profile(0.13f, 0.022f, (0.42f, 0.05f), (0.82f, 0.07f), (0.82f, 0.15f), (0.42f, 0.165f)).Paint(Wood),
        Shape.Profile(0.09f, 0.014f, (0.42f, 0.165f), (0.80f, 0.155f), (0.78f, 0.21f), (0.44f, 0.215f)).Paint(Dark),
        Guard(0.03f, 0.17f, 0.04f),
        Tube(0.03f, 0.8f, 1.08f, 0.115f).Paint(Dark), Tube(0.045f, 1.04f, 1.15f, 0.115f).Paint(Steel),
        Shape.Profile(0.03f, 0.006f, (0.94f, 0.12f), (1.02f, 0.12f), (1.0f, 0.27f), (0.97f, 0.27f)).Paint(Dark),
        Shape.Box(0.06f, 0.05f, 0.07f, 0).Move(0, 0.22f, 0.32f).Paint(Dark),
        Shape.Stick(new Vector3(0.05f, 0.13f, 0.18f), new Vector3(0.11f, 0.13f, 0.18f), 0.018f).Paint(Brass)));

    /// <summary>
    /// Two tubes lie one above the other, and the muzzle follows the upper one at y 0.155. The
    /// wooden pump spans y 0.03 to 0.12 and so encloses the lower tube, which reaches from 0.041 to
    /// 0.109. Its five slots run from z 0.62 to 0.884, within the pump's 0.56 to 0.94.
    /// </summary>
    public static Model Shotgun() => Gun(new Vector3(0, 0.155f, 1.43f), new Vector3(0, 0.06f, 0.2f), new Shape().Add(
        Shape.Profile(0.10f, 0.018f, (-0.14f, 0.03f), (0.40f, 0.04f), (0.40f, 0.19f), (-0.14f, 0.19f)).Paint(Steel),
        Shape.Profile(0.09f, 0.02f, (-0.10f, 0.17f), (-0.68f, 0.14f), (-0.74f, 0.10f), (-0.74f, -0.14f), (-0.68f, -0.15f), (-0.30f, -0.02f),
            (-0.10f, -0.10f), (-0.02f, 0.03f)).Paint(Wood),
        Shape.Box(0.09f, 0.25f, 0.035f, 0.01f).Move(0, -0.02f, -0.75f).Paint(Dark),
        Guard(0, 0.15f, 0.04f),
        Tube(0.036f, 0.38f, 1.42f, 0.155f).Paint(Bright), Tube(0.034f, 0.38f, 1.26f, 0.075f).Paint(Bright),
        Shape.Profile(0.12f, 0.025f, (0.56f, 0.03f), (0.94f, 0.03f), (0.94f, 0.12f), (0.56f, 0.12f)).Paint(Wood),
        Slots(5, 0.124f, 0.05f, 0.026f, 0.075f, 0.62f, 0.066f),
        Shape.Ball(0.02f, 0.02f, 0.02f, 5, 3).Move(0, 0.2f, 1.38f).Paint(Brass)));

    /// <summary>
    /// One outline holds stock, grip and fore-end, so Grip and the stock helpers are not used. The
    /// bolt is a stick with a ball at its outer end, and the two must move together. The bipod leg
    /// is written for one side, and Both adds its mirror image; the bolt goes without it because it
    /// belongs on one side.
    /// </summary>
    public static Model Sniper() => Gun(new Vector3(0, 0.155f, 1.56f), new Vector3(0, 0.08f, 0.2f), new Shape().Add(
        Shape.Profile(0.115f, 0.02f, (-0.66f, -0.10f), (-0.70f, -0.08f), (-0.70f, 0.12f), (-0.62f, 0.15f), (-0.30f, 0.155f), (-0.20f, 0.10f),
            (0, 0.12f), (0.95f, 0.12f), (1.0f, 0.09f), (0.96f, 0.03f),
            (0.55f, -0.01f), (0.14f, 0), (0.07f, 0), (0, -0.17f), (-0.12f, -0.15f), (-0.08f, 0.01f), (-0.17f, 0.02f), (-0.34f, -0.02f))
                .Paint("5F6B3C"),
        Shape.Box(0.12f, 0.24f, 0.04f, 0.012f).Move(0, 0.02f, -0.71f).Paint(Dark),
        Shape.Box(0.09f, 0.05f, 0.26f, 0.02f).Move(0, 0.175f, -0.47f).Paint(Dark),
        Tube(0.048f, -0.12f, 0.55f, 0.155f).Paint(Steel), Tube(0.034f, 0.5f, 1.42f, 0.155f).Paint(Steel),
        Tube(0.055f, 1.38f, 1.55f, 0.155f).Paint(Dark),
        Scope().Move(0, 0.31f, -0.20f),
        Shape.Stick(new(0.03f, 0.16f, -0.03f), new(0.14f, 0.11f, -0.06f), 0.014f).Paint(Steel),
        Shape.Ball(0.03f, 0.03f, 0.03f, 5, 3).Move(0.15f, 0.105f, -0.062f).Paint(Dark),
        Guard(0.06f, 0.2f, 0.01f),
        Shape.Box(0.08f, 0.12f, 0.17f, 0.015f).Move(0, -0.03f, 0.30f).Paint(Dark),
        Shape.Stick(new(0.03f, 0.02f, 0.88f), new(0.11f, -0.10f, 0.62f), 0.014f).Paint(Dark).Both()));

    /// <summary>
    /// The public gun methods end here, so what holds for guns in general belongs in this method.
    /// The muzzle is given in the shape's own space, measured from the grip.
    /// </summary>
    private static Model Gun(Vector3 muzzle, Vector3 carried, Shape shape)
    {
        var model = Gear.Item(shape, carried);
        // The joint is known by this name, so renaming it also concerns whatever looks it up.
        model.Joint("Dummy_Muzzle", null, muzzle);
        return model;
    }

    /// <summary>
    /// A straight round bar along z at x 0. The radius is passed twice because Stick can taper from
    /// one end to the other.
    /// </summary>
    private static Shape Tube(float radius, float from, float to, float y) => Shape.Stick(new(0, y, from), new(0, y, to), radius, radius, 8);
    private static Shape Grip(float z) =>
        Shape.Profile(0.085f, 0.014f, (z - 0.02f, 0.05f), (z + 0.09f, 0.05f), (z + 0.03f, -0.19f), (z - 0.09f, -0.17f));

    /// <summary>A magazine by its middle, its top, its length and how far it bends forward.</summary>
    private static Shape Magazine(float z, float top, float length, float bend) => Shape.Profile(0.075f, 0.012f,
        (z - 0.06f, top), (z + 0.07f, top), (z + 0.07f + bend * 0.35f, top - length * 0.5f), (z + 0.07f + bend, top - length),
        (z - 0.06f + bend, top - length - 0.03f), (z - 0.06f + bend * 0.35f, top - length * 0.5f));

    /// <summary>
    /// Lathe spins its outline around y, so the quarter turn lays the axis across the gun, and the
    /// move by half the width centres it. With a width of 0.14 the drum spans x -0.07 to 0.07, and
    /// the hub, 0.02 longer, shows 0.01 on each side. The box on the rim joins the drum to the gun
    /// above.
    /// </summary>
    private static Shape Drum(float z, float y, float radius, float width) => new Shape().Add(
        Shape.Lathe(16, (radius * 0.86f, 0), (radius, 0.02f), (radius, width - 0.02f), (radius * 0.86f, width))
            .Turn(0, 0, 90).Move(width / 2, y, z).Paint(Dark),
        Shape.Lathe(16, (radius * 0.5f, 0), (radius * 0.5f, width + 0.02f)).Turn(0, 0, 90).Move(width / 2 + 0.01f, y, z).Paint(Steel),
        Shape.Box(0.08f, 0.16f, 0.14f, 0.01f).Move(0, y + radius, z).Paint(Dark));

    /// <summary>
    /// Here back is a positive distance behind the grip, unlike in WireStock. Keep it above 0.36,
    /// or the lower corner at -back + 0.06 passes the fixed point at -0.30 and the outline folds
    /// over.
    /// </summary>
    private static Shape WoodStock(float back) => new Shape().Add(
        Shape.Profile(0.10f, 0.018f, (-0.14f, 0.06f), (-0.14f, 0.17f), (-back + 0.02f, 0.14f), (-back, 0.11f),
            (-back, -0.11f), (-back + 0.06f, -0.12f),
            (-0.30f, 0.01f)).Paint(Wood),
        Shape.Box(0.11f, 0.24f, 0.035f, 0.01f).Move(0, 0.01f, -back - 0.01f).Paint(Dark));

    /// <summary>
    /// Also takes back as a positive distance. It must exceed 0.42, where the tube ends and the
    /// corner at -back + 0.14 meets the front edge at -0.28; 0.60 puts that corner at -0.46.
    /// </summary>
    private static Shape PlasticStock(float back) => new Shape().Add(
        Tube(0.04f, -0.42f, -0.16f, 0.14f).Paint(Steel),
        Shape.Profile(0.085f, 0.016f, (-0.28f, 0.09f), (-0.28f, 0.18f), (-back, 0.18f), (-back, -0.10f),
            (-back + 0.06f, -0.10f), (-back + 0.14f, 0.07f))
            .Paint(Dark),
        Shape.Box(0.095f, 0.29f, 0.03f, 0.01f).Move(0, 0.04f, -back - 0.01f).Paint(Bright));

    /// <summary>
    /// Both arguments are z positions, so back is negative, as in -0.60. Give from the z of the
    /// receiver's rear end, where the two bent wires begin; they end at the shoulder pad.
    /// </summary>
    private static Shape WireStock(float from, float back) => new Shape().Add(
        Shape.Tube(6, (new(0, 0.16f, from), 0.016f), (new(0, 0.15f, back), 0.016f), (new(0, -0.06f, back - 0.03f), 0.016f)).Paint(Dark),
        Shape.Tube(6, (new(0, 0.07f, from), 0.014f), (new(0, 0.05f, back + 0.04f), 0.014f), (new(0, -0.04f, back), 0.014f)).Paint(Dark),
        Shape.Box(0.07f, 0.22f, 0.03f, 0.01f).Move(0, 0.04f, back - 0.02f).Paint(Dark));

    /// <summary>A notch behind and a bead in front.</summary>
    private static Shape Sights(float top, float back, float front) => new Shape().Add(
        Shape.Box(0.06f, 0.04f, 0.05f, 0).Move(0, top + 0.015f, back).Paint(Dark),
        Shape.Profile(0.025f, 0.005f, (front - 0.04f, top - 0.06f), (front + 0.03f, top - 0.06f), (front + 0.01f, top + 0.05f),
            (front - 0.02f, top + 0.05f))
            .Paint(Dark));

    /// <summary>The guard around the trigger.</summary>
    private static Shape Guard(float from, float to, float top) => Shape.Profile(0.03f, 0,
        (from, top), (from + 0.02f, top - 0.095f), (to - 0.02f, top - 0.095f), (to, top), (to - 0.025f, top), (to - 0.04f, top - 0.07f),
        (from + 0.035f, top - 0.07f), (from + 0.025f, top)).Paint(Steel);

    /// <summary>
    /// Imitates openings with dark boxes instead of cutting any. The width must be slightly more
    /// than that of the part beneath, as 0.118 over 0.115 on the pistol, or the boxes stay hidden.
    /// </summary>
    private static Shape Slots(int count, float width, float height, float depth, float y, float z, float apart)
    {
        var slots = new Shape();
        // z is the middle of the first box, and the rest follow forward: -0.07 with 0.027 apart
        // gives -0.07, -0.043, -0.016 and 0.011.
        for (int i = 0; i < count; i++) slots.Add(Shape.Box(width, height, depth, 0).Move(0, y, z + i * apart));
        return slots.Paint(Dark);
    }

    /// <summary>
    /// The turn lays the lathed tube along z, so its ends face along z and the normal test picks
    /// them for glass. The mounts are added after that, because their front and back faces would
    /// pass the same test. Their feet lie 0.14 below the axis, so the caller must place the scope
    /// low enough: the sniper's axis at 0.31 puts them at 0.17, inside a tube whose top is at
    /// 0.203.
    /// </summary>
    private static Shape Scope() =>
        Shape.Lathe(10, (0.05f, 0), (0.062f, 0.02f), (0.058f, 0.15f), (0.036f, 0.22f), (0.036f, 0.44f), (0.06f, 0.54f), (0.075f, 0.62f),
        (0.075f, 0.74f), (0.06f, 0.745f)).Turn(90, 0, 0).Paint(Dark)
        .Paint(Glass, (_, normal) => MathF.Abs(normal.Z) > 0.9f)
        .Add(Shape.Stick(new Vector3(0, 0, 0.33f), new Vector3(0, 0.09f, 0.33f), 0.03f).Paint(Steel))
        .Add(Shape.Box(0.05f, 0.12f, 0.05f, 0).Move(0, -0.08f, 0.24f).Paint(Steel),
            Shape.Box(0.05f, 0.12f, 0.05f, 0).Move(0, -0.08f, 0.44f).Paint(Steel));
}
