/*
 * Makes the models of worn and carried things, and gives Item, the last step that turns a shape
 * into something to hold or wear. Item puts the shape into one part and adds two joints without a
 * parent, one at the origin for the hand and one at a given place for the body. Backpack, Helmet
 * and OwnClothes go through it, while BlobShadow builds its model directly and has no joints. No
 * state is kept between calls.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Things that people carry and wear, each a model of its own.</summary>
internal static class Gear
{
    private const string Brass = "C9A24B";

    /// <summary>Makes a thing that hands hold by its origin, and that hangs on the body by another place.</summary>
    public static Model Item(Shape shape, Vector3 carried = default)
    {
        var model = new Model { ShadeReach = 0.25f, Shade = 0.7f }.Part("Model", shape);
        model.Joint("Dummy_ArmPoint");
        // Without a place of its own this joint lies at the origin, together with the one for the
        // hand.
        model.Joint("Dummy_EquipPoint", null, carried);
        return model;
    }

    /// <summary>An empty piece of clothing: the clothes that a person was made with show.</summary>
    public static Model OwnClothes() => Item(new Shape());

    /// <summary>A soft spot on the ground under people and things, one unit wide to each side.</summary>
    public static Model BlobShadow()
    {
        // Ring 0 puts all its points in the middle and ring 4 lies at a radius of 1. The sheet
        // floats 0.03 above the ground, so that it does not share a plane with it.
        var spot = Shape.Sheet(16, 4, (side, ring) =>
        {
            var (sine, cosine) = MathF.SinCos(side * MathF.Tau / 16);
            return new Vector3(sine, 0, cosine) * (ring / 4f) + new Vector3(0, 0.03f, 0);
        });
        // The value is 0.75 up to 0.2 from the middle, 0.375 at 0.6 and 0 at the rim, so no edge
        // shows. The material's name matters: GlbWriter turns on blending for "Shadow" and "Clear"
        // alone.
        spot.Paint("0A0808").Clear(point => 0.75f * Curve.Rise(1 - new Vector2(point.X, point.Z).Length(), 0, 0.8f)).Material("Shadow");
        return new Model { Shade = 0 }.Part("Model", spot);
    }

    public static Model Backpack()
    {
        const string cloth = "6D7A43", dark = "56622F", strap = "2F3220";
        // Pocket, strap and buckle are made for one side, and Both gives the other side its copy
        // at the end. The buckle's depth is set to rest on the outer face of the small flap.
        var side = Shape.Box(0.10f, 0.26f, 0.17f, 0.03f).Move(0.33f, -0.18f, 0).Paint(dark)
            .Add(Shape.Box(0.045f, 0.42f, 0.02f, 0).Move(0.12f, 0.02f, -0.205f).Paint(strap),
                Shape.Box(0.05f, 0.04f, 0.02f, 0).Move(0.12f, -0.06f, -0.262f).Paint(Brass));
        // The roll is 0.62 long from its base, so after it is laid across the pack a move by 0.31
        // centres it. It stays out of the doubled side shape, since it spans both sides already.
        var roll = Shape.Lathe(10, (0.07f, 0), (0.095f, 0.02f), (0.095f, 0.60f), (0.07f, 0.62f)).Paint("B58A52")
            .Add(Shape.Lathe(10, (0.102f, 0.14f), (0.102f, 0.18f)).Paint(strap), Shape.Lathe(10, (0.102f, 0.44f), (0.102f, 0.48f)).Paint(strap))
                .Turn(0, 0, 90).Move(0.31f, 0.47f, -0.02f);
        // The last move sets the whole pack back by about half its depth, which leaves the origin
        // at the side that touches the wearer's back.
        return Item(new Shape().Add(
            Shape.Loft(12, new(-0.42f, 0.25f, 0.12f, Square: 0.7f), new(-0.38f, 0.29f, 0.15f, Square: 0.7f), new(-0.1f, 0.30f, 0.17f, Square: 0.6f),
                new(0.2f, 0.28f, 0.155f, Square: 0.6f), new(0.34f, 0.23f, 0.12f, Square: 0.5f)).Paint(cloth),
            Shape.Loft(12, new(0.16f, 0.30f, 0.175f, Square: 0.6f), new(0.22f, 0.305f, 0.18f, Square: 0.6f), new(0.36f, 0.25f, 0.14f, Square: 0.5f),
                new(0.41f, 0.16f, 0.08f, Square: 0.4f)).Paint(dark),
            Shape.Box(0.36f, 0.30f, 0.11f, 0.035f).Move(0, -0.18f, -0.19f).Paint(dark),
            Shape.Box(0.37f, 0.09f, 0.12f, 0.02f).Move(0, -0.045f, -0.192f).Paint("4A5528"),
            side.Both(), roll).Move(0, 0, -0.17f));
    }

    public static Model Helmet()
    {
        // The rim is bent before the peak, band and fittings are added, so those keep their form
        // and place.
        var shell = Shape.Loft(16,
                new(-0.16f, 0.30f, 0.30f, 0, -0.05f, 0.1f), new(-0.14f, 0.325f, 0.335f, 0, -0.04f, 0.1f),
                new(-0.02f, 0.315f, 0.335f, 0, -0.02f, 0.1f),
                new(0.12f, 0.285f, 0.305f, 0, -0.01f, 0.1f), new(0.22f, 0.20f, 0.22f, 0, -0.01f), new(0.265f, 0.09f, 0.10f, 0, -0.01f))
                    .Paint("5F6E45")
            .Warp(ShapeRim);
        return Item(PersonHead.Grown(shell.Add(
            Shape.Box(0.24f, 0.035f, 0.12f, 0.015f).Turn(14, 0, 0).Move(0, -0.055f, 0.33f).Paint("4B5834"),
            Shape.Loft(16, new(0, 0.323f, 0.343f, 0, -0.018f, 0.1f), new(0.045f, 0.313f, 0.335f, 0, -0.014f, 0.1f)).Paint("39422A"),
            Shape.Box(0.14f, 0.10f, 0.05f, 0.012f).Move(0, 0.07f, 0.32f).Paint("25282D"),
            Shape.Box(0.05f, 0.14f, 0.16f, 0.02f).Move(0.325f, -0.10f, 0.02f).Paint("25282D").Both())));

        // The rim is higher over the face and lower in the neck.
        static Vector3 ShapeRim(Vector3 point)
        {
            if (point.Y >= 0) return point;
            // A rim point at z = 0.30 rises by 0.07. Behind the middle the drop grows to 0.04 at z
            // = -0.2 and then stays there, and between 0 and 0.05 nothing moves.
            return point with { Y = point.Y + (point.Z > 0.05f ? 0.28f * (point.Z - 0.05f) : -0.2f * Math.Clamp(-point.Z, 0, 0.2f)) };
        }
    }
}
