/*
 * Builds blades, clubs and grenades around a fist at the origin, with y up along the handle and +z
 * forward. The swung weapons go straight to Gear.Item with a point further up the weapon. The
 * thrown ones pass through Grenade, which calls Gear.Item without such a point and adds a
 * Dummy_Muzzle joint. Handle, Can and Lever are shared pieces that return painted or unpainted
 * shapes for the weapons to combine.
 */
using System.Numerics;

namespace Vorrelund.Forge;

// Weapons that are swung or thrown. A handle stands upright in the fist, its edge forward.
internal static partial class Weapons
{
    /// <summary>
    /// The outlines are (z, y) pairs. The bright one is 0.034 thick against 0.03, so it shows on
    /// both sides of the blade, and it stops at z = 0.02, which leaves the forward part in the
    /// duller colour.
    /// </summary>
    public static Model Machete() => Gear.Item(new Shape().Add(
        Handle(0.15f).Paint(Dark), Shape.Box(0.07f, 0.035f, 0.16f, 0.01f).Move(0, 0.16f, 0.01f).Paint(Steel),
        Shape.Profile(0.03f, 0.012f, (-0.05f, 0.17f), (0.05f, 0.17f), (0.09f, 0.55f), (0.13f, 0.90f), (0.08f, 1.08f),
            (-0.04f, 1.12f), (-0.05f, 0.60f))
            .Paint("AEB6BD"),
        Shape.Profile(0.034f, 0.004f, (-0.055f, 0.17f), (0.01f, 0.17f), (0.02f, 0.60f), (0, 1.08f), (-0.045f, 1.12f), (-0.055f, 0.60f))
            .Paint(Bright)),
        new Vector3(0, 0.4f, 0));

    /// <summary>A hook for cutting hedges.</summary>
    public static Model Billhook() => Gear.Item(new Shape().Add(
        Handle(0.22f).Paint(Wood), Shape.Stick(new(0, 0.18f, 0), new(0, 0.48f, 0), 0.04f, 0.035f, 8).Paint(Wood),
        Shape.Lathe(8, (0.052f, 0), (0.052f, 0.07f)).Move(0, 0.44f, 0).Paint(Brass),
        Shape.Profile(0.035f, 0.013f, (-0.06f, 0.50f), (0.07f, 0.50f), (0.14f, 0.72f), (0.17f, 0.92f), (0.30f, 1.04f), (0.34f, 1.00f), (0.33f, 1.14f),
            (0.16f, 1.20f), (-0.02f, 1.12f), (-0.07f, 0.80f)).Paint("9AA3AB"),
        Shape.Profile(0.03f, 0.01f, (-0.06f, 0.78f), (-0.15f, 0.80f), (-0.17f, 0.96f), (-0.04f, 0.98f)).Paint(Bright)),
        new Vector3(0, 0.5f, 0));

    /// <summary>A post torn out of a fence, with its nails and a rest of wire.</summary>
    public static Model Fencepost()
    {
        var nails = new Shape();
        // A nail is turned about the post's axis while still at height 0 and then lifted to y. It
        // starts at 0.06, inside the wood, and ends at 0.17, well outside it.
        foreach (var (y, turn) in new[] { (0.86f, 20f), (1.02f, 130f), (1.14f, 260f), (0.96f, 200f), (1.22f, 60f) })
            nails.Add(Shape.Stick(new(0, 0, 0.06f), new(0, 0.02f, 0.17f), 0.012f, 0.006f).Turn(0, turn, 0).Move(0, y, 0));
        // A Loft entry is a height and two half widths. The lighter paint takes faces whose normal
        // has a y above 0.5: the flat top does, while the taper below it reaches only about 0.48
        // and stays dark.
        return Gear.Item(new Shape().Add(
            Shape.Loft(6, new(-0.30f, 0.045f, 0.045f), new(0.15f, 0.05f, 0.05f), new(0.30f, 0.08f, 0.08f),
                new(1.24f, 0.095f, 0.09f), new(1.36f, 0.03f, 0.03f))
                .Paint(Wood).Paint("B98A56", (_, normal) => normal.Y > 0.5f),
            Shape.Lathe(8, (0.056f, -0.10f), (0.056f, 0.10f)).Paint(Dark),
            Shape.Lathe(8, (0.098f, 0), (0.098f, 0.03f)).Turn(8, 0, 4).Move(0, 0.74f, 0).Paint(Steel),
            Shape.Lathe(8, (0.098f, 0), (0.098f, 0.025f)).Turn(-6, 0, 8).Move(0, 0.80f, 0).Paint(Steel),
            nails.Paint(Bright)), new Vector3(0, 0.6f, 0));
    }

    /// <summary>
    /// The length counts from the middle of the fist to either end, so 0.15 gives a handle 0.3
    /// long. It must be more than 0.03, or the heights would no longer rise.
    /// </summary>
    private static Shape Handle(float length) => Shape.Loft(8, new(-length, 0.035f, 0.05f), new(-length + 0.03f, 0.045f, 0.06f), new(0, 0.04f, 0.05f),
        new(length, 0.042f, 0.055f));

    /// <summary>A ribbed hand grenade.</summary>
    public static Model Frag() => Grenade(0.13f, new Shape().Add(
        Shape.Ball(0.115f, 0.14f, 0.115f, 8, 6, 0.25f).Paint("5E6B3A"),
        Shape.Lathe(8, (0.118f, 0), (0.118f, 0.02f)).Move(0, -0.06f, 0).Paint("46502C"),
        Shape.Lathe(8, (0.118f, 0), (0.118f, 0.02f)).Move(0, 0.04f, 0).Paint("46502C"),
        Lever(0.13f)));

    /// <summary>A bottle with a burning rag.</summary>
    public static Model Incendiary() => Grenade(0.36f, new Shape().Add(
        Shape.Lathe(10, (0.08f, -0.17f), (0.095f, -0.14f), (0.095f, 0.06f), (0.04f, 0.15f), (0.036f, 0.26f), (0.045f, 0.28f)).Paint("7A4A24"),
        Shape.Lathe(10, (0.098f, -0.10f), (0.098f, 0.02f)).Paint("E3D3AC"),
        Shape.Loft(6, new(0.25f, 0.03f, 0.03f), new(0.31f, 0.045f, 0.03f, 0.01f), new(0.37f, 0.02f, 0.03f, -0.01f)).Paint("D9CFC0")));

    public static Model Smoke() => Grenade(0.17f, Can("8C9398", "D9A32E"));

    /// <summary>
    /// The two calls swap 0.17 and 0.05 to go through the can both ways. The can is 0.16 across, so
    /// a smaller value than that would leave them hidden inside.
    /// </summary>
    public static Model Flash()
        => Grenade(0.17f, Can(Dark, "E8EEF2").Add(Slots(1, 0.17f, 0.05f, 0.05f, 0.02f, 0, 0), Slots(1, 0.05f, 0.05f, 0.17f, 0.02f, 0, 0)));

    private static Shape Can(string body, string ring) => new Shape().Add(
        Shape.Lathe(10, (0.07f, -0.16f), (0.08f, -0.15f), (0.08f, 0.12f), (0.06f, 0.14f)).Paint(body),
        Shape.Lathe(10, (0.083f, -0.09f), (0.083f, -0.04f)).Paint(ring), Lever(0.13f));

    /// <summary>
    /// All heights hang on top, the height of the neck. With 0.13 the neck starts at 0.12, inside a
    /// can that ends at 0.14, and the lever comes down in front to -0.04.
    /// </summary>
    private static Shape Lever(float top) => new Shape().Add(
        Shape.Lathe(8, (0.035f, 0), (0.035f, 0.05f)).Move(0, top - 0.01f, 0).Paint(Steel),
        Shape.Profile(0.035f, 0.006f, (-0.03f, top + 0.055f), (0.05f, top + 0.055f), (0.13f, top - 0.06f),
            (0.13f, top - 0.17f), (0.115f, top - 0.17f),
            (0.11f, top - 0.06f), (0.04f, top + 0.03f), (-0.03f, top + 0.03f)).Paint(Bright),
        Shape.Tube(5, (new(0.04f, top + 0.03f, 0), 0.007f), (new(0.09f, top + 0.06f, 0.03f), 0.007f), (new(0.10f, top, 0.02f), 0.007f),
            (new(0.05f, top + 0.01f, -0.01f), 0.007f)).Paint(Brass));

    private static Model Grenade(float muzzle, Shape shape)
    {
        var model = Gear.Item(shape);
        // Joint returns the joint and not the model, so the model is kept in a variable. The
        // height differs by kind: 0.36 on the bottle is just under the tip of its rag at 0.37.
        model.Joint("Dummy_Muzzle", null, new Vector3(0, muzzle, 0));
        return model;
    }
}
