/*
 * Builds the models of the chests, and of the platform under them, from simple shapes. A chest's
 * method shapes a body and one or two lids in the closed position, y up and z forward, and hands
 * them to Opens, which scales them, hangs each lid on a joint and adds the opening clip. Tub,
 * Arched, Corners and other helpers make pieces that chests share. Shapes are changed in place by
 * calls such as Add and Size, and a Paint or Glow reaches only what was added before it, so the
 * order of calls counts.
 */
using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>The chests of the lobby. They stand closed, their fronts forward, and open by themselves as soon as they wake.</summary>
internal static class Treasures
{
    private const string Gold = "D9A83C", Iron = "3A3E44", Steel = "AEB6BD", Wood = "6B4528", Cream = "F3E6C4";

    /// <summary>A part of a chest that opens: it is made closed, and turns about its hinge by these angles.</summary>
    private readonly record struct Lid(Shape Shape, Vector3 Hinge, Vector3 Angles);

    /// <summary>
    /// Holds the methods and not finished models, so each call builds a new one.
    /// </summary>
    public static readonly Dictionary<string, Func<Model>> All = new()
    {
        ["Tin"] = Tin, ["Toolbox"] = Toolbox, ["Footlocker"] = Footlocker, ["Mailbag"] = Mailbag,
        ["Treasure"] = Treasure, ["Lantern"] = Lantern, ["Wardrobe"] = Wardrobe, ["Casket"] = Casket,
    };

    private static Model Tin()
    {
        const string paint = "2F7F7B";
        // The outline runs up the outside and back down the inside, from radius 1.36 to 1.26,
        // which gives the rim a thickness of 0.1.
        var tin = Shape.Lathe(20, (1.3f, 0), (1.36f, 0.05f), (1.36f, 1.15f), (1.26f, 1.15f), (1.26f, 0.75f)).Paint(paint)
            .Add(Shape.Lathe(20, (1.37f, 0.3f), (1.39f, 0.34f), (1.39f, 0.78f), (1.37f, 0.82f)).Paint(Cream),
                Shape.Lathe(20, (1.2f, 0), (1.24f, 0.9f)).Paint("FFD98A").Glow(2));
        // Each knob is first moved out to the wall and then turned about the middle; 10 steps of
        // 36 degrees close the circle.
        for (int i = 0; i < 10; i++) tin.Add(Shape.Ball(0.13f, 0.13f, 0.05f, 8, 4).Move(0, 0.56f, 1.39f).Turn(0, i * 36, 0).Paint("C8523A"));
        var lid = Shape.Lathe(20, (1.4f, 1.05f), (1.43f, 1.08f), (1.43f, 1.3f), (1.3f, 1.42f), (0.5f, 1.5f), (0.48f, 1.46f)).Paint(paint)
            .Add(Shape.Lathe(20, (1.435f, 1.1f), (1.45f, 1.13f), (1.435f, 1.17f)).Paint(Gold),
                Shape.Lathe(10, (0.08f, 1.45f), (0.08f, 1.55f), (0.2f, 1.62f), (0.2f, 1.7f), (0.1f, 1.76f)).Paint(Gold));
        // The hinge lies at the back edge, where a negative turn about x lifts the front of the
        // lid.
        return Opens(tin, new Lid(lid, new(0, 1.15f, -1.38f), new(-105, 0, 0)));
    }

    private static Model Toolbox()
    {
        const string paint = "C0392B";
        var box = Tub(3, 1.2f, 1.5f, paint).Add(
            Shape.Box(3.06f, 0.12f, 1.56f, 0.03f).Move(0, 0.16f, 0).Paint("7E2219"),
            Latch().Move(-0.85f, 1.16f, 0.78f), Latch().Move(0.85f, 1.16f, 0.78f));
        // The pairs are depth and height, drawn out along x. With 0.77 the lid stands 0.02 over
        // the tub, whose half depth is 0.75.
        var lid = Shape.Profile(3.04f, 0.05f, (-0.77f, 1.2f), (0.77f, 1.2f), (0.77f, 1.36f), (0.35f, 1.72f), (-0.35f, 1.72f), (-0.77f, 1.36f))
            .Paint(paint).Add(Shape.Tube(6, (new(-0.75f, 1.7f, 0), 0.05f), (new(-0.7f, 2.0f, 0), 0.05f), (new(0.7f, 2.0f, 0), 0.05f),
                (new(0.75f, 1.7f, 0), 0.05f)).Paint(Iron),
                Shape.Stick(new(-0.5f, 2.0f, 0), new(0.5f, 2.0f, 0), 0.1f).Paint("25282D"));
        return Opens(box, new Lid(lid, new(0, 1.22f, -0.77f), new(-112, 0, 0)));
    }

    private static Model Footlocker()
    {
        const string paint = "5C6B42";
        var box = Tub(3.3f, 1.35f, 1.9f, paint).Add(Corners(3.3f, 1.35f, 1.9f, Steel), Latch().Move(0, 1.3f, 0.98f),
            Star(0.36f).Move(-0.95f, 0.7f, 0.965f),
            Shape.Tube(6, (new(1.66f, 0.95f, -0.3f), 0.045f), (new(1.8f, 0.8f, -0.28f), 0.05f), (new(1.8f, 0.8f, 0.28f), 0.05f),
                (new(1.66f, 0.95f, 0.3f), 0.045f)).Paint("4A3222").Both());
        var lid = Shape.Box(3.36f, 0.42f, 1.96f, 0.06f).Move(0, 1.57f, 0).Paint(paint)
            .Add(Shape.Box(0.2f, 0.46f, 2.0f, 0.04f).Move(1.1f, 1.57f, 0).Paint(Steel).Both());
        return Opens(box, new Lid(lid, new(0, 1.38f, -0.96f), new(-110, 0, 0)));
    }

    private static Model Mailbag()
    {
        const string leather = "9A6438", dark = "5B3A20";
        // The last two rings go down again inside the mouth, so that the leather has an inner side
        // when the flap is open.
        var bag = Shape.Loft(14, new(0, 1.25f, 0.62f, Square: 0.5f), new(0.08f, 1.45f, 0.78f, Square: 0.5f), new(0.8f, 1.5f, 0.82f, Square: 0.45f),
                new(1.5f, 1.32f, 0.6f, Square: 0.45f), new(1.72f, 1.26f, 0.52f, Square: 0.45f), new(1.7f, 1.18f, 0.44f, Square: 0.45f),
                new(1.45f, 1.16f, 0.42f, Square: 0.45f)).Paint(leather)
            .Add(Shape.Loft(12, new(1.3f, 1.1f, 0.38f, Square: 0.45f), new(1.5f, 1.12f, 0.4f, Square: 0.45f)).Paint("FFD98A").Glow(1.6f),
                Shape.Tube(6, (new(1.3f, 1.5f, -0.3f), 0.07f), (new(1.05f, 2.35f, -0.7f), 0.06f), (new(0, 2.65f, -0.85f), 0.06f),
                    (new(-1.05f, 2.35f, -0.7f), 0.06f), (new(-1.3f, 1.5f, -0.3f), 0.07f)).Paint(dark));
        // Half of the listed angle is used. Since a letter is turned about the origin while it is
        // at height 1.58, it also shifts sideways: 14 gives 7 degrees and a shift of about 0.19,
        // before x is added.
        foreach (var (x, z, turn) in new[] { (-0.6f, 0.1f, 14f), (0.15f, -0.12f, -6f), (0.65f, 0.08f, -18f) })
            bag.Add(Shape.Box(0.75f, 0.5f, 0.03f, 0).Move(0, 1.58f, 0).Turn(0, 0, turn * 0.5f).Move(x, 0, z).Paint(Cream));
        // The outline goes over the top and down the front, then returns underneath, so the flap
        // is a bent sheet and not a solid block.
        var flap = Shape.Profile(2.5f, 0.04f, (-0.5f, 1.7f), (0, 1.86f), (0.55f, 1.74f), (0.9f, 1.2f), (0.93f, 0.62f), (0.86f, 0.62f),
            (0.82f, 1.16f), (0.48f, 1.64f), (0, 1.74f), (-0.5f, 1.6f)).Paint("B8794A")
            .Add(Shape.Box(0.3f, 0.62f, 0.08f, 0.02f).Move(0.7f, 0.72f, 0.95f).Paint(dark).Both(),
                Shape.Box(0.34f, 0.18f, 0.12f, 0.03f).Move(0.7f, 0.62f, 0.96f).Paint(Gold).Both());
        return Opens(bag, new Lid(flap, new(0, 1.7f, -0.48f), new(-125, 0, 0)));
    }

    private static Model Treasure()
    {
        var box = Tub(3.2f, 1.4f, 2, Wood).Add(Corners(3.2f, 1.4f, 2, Iron), Bands(0.7f, 1.4f, 1.98f), Lock().Move(0, 1.25f, 1.02f), Coins());
        // The slabs go right through the box and show as seams, 0.01 out of the walls. The upper
        // one, at 0.92, stays hidden below the shining plate of the Tub, whose underside is at 1.4
        // * 0.72 - 0.05 = 0.958.
        for (int board = 1; board < 3; board++) box.Add(Shape.Box(3.22f, 0.03f, 2.02f, 0).Move(0, board * 0.46f, 0).Paint("3F2A1A"));
        return Opens(box, Arched(3.2f, 1.4f, 2, 0.85f, "7A5030", Iron));
    }

    private static Model Lantern()
    {
        // Six panes between a foot and a roof; the roof lifts off.
        const float side = 1.02f;
        // Foot, panes and roof are all six-sided and take the same turn of 30 degrees, which keeps
        // their corners in line.
        var lantern = Shape.Lathe(6, (1.45f, 0), (1.5f, 0.08f), (1.5f, 0.28f), (1.25f, 0.46f), (1.1f, 0.46f)).Turn(0, 30, 0).Paint("2B3A55")
            .Add(Shape.Lathe(6, (side, 0.46f), (side, 2.3f)).Turn(0, 30, 0).Paint("FFB84A").Glow(1.5f),
                Shape.Lathe(6, (1.2f, 2.25f), (1.22f, 2.3f), (1.22f, 2.42f), (1.05f, 2.42f), (1.05f, 2.2f)).Turn(0, 30, 0).Paint(Gold),
                Shape.Lathe(6, (1.27f, 0.42f), (1.27f, 0.54f), (1.15f, 0.56f)).Turn(0, 30, 0).Paint(Gold));
        // Posts stand at every 60 degrees, and the thin gold bars halfway between them.
        for (int i = 0; i < 6; i++)
            lantern.Add(Shape.Stick(new(0, 0.45f, 1.14f), new(0, 2.35f, 1.14f), 0.085f).Turn(0, i * 60, 0).Paint("2B3A55"),
                Shape.Box(0.05f, 1.8f, 0.05f, 0).Move(0, 1.4f, 1.02f).Turn(0, i * 60 + 30, 0).Paint(Gold));
        lantern.Add(Shape.Loft(6, new(0.7f, 0.05f, 0.05f), new(1.05f, 0.3f, 0.3f), new(1.5f, 0.2f, 0.2f), new(2.1f, 0.01f, 0.01f))
            .Paint("FFF3C4").Glow(4));
        var roof = Shape.Lathe(6, (1.42f, 2.42f), (1.45f, 2.5f), (0.75f, 3.05f), (0.42f, 3.1f), (0.42f, 3.3f), (0.1f, 3.42f))
            .Turn(0, 30, 0).Paint("34486B")
            .Add(Shape.Lathe(6, (1.46f, 2.44f), (1.5f, 2.48f), (1.46f, 2.54f)).Turn(0, 30, 0).Paint(Gold));
        roof.Add(Ring(0.3f, 0.05f).Move(0, 3.68f, 0).Paint(Gold));
        // The hinge is at the back, so the roof tips over backwards by 95 degrees.
        return Opens(lantern, new Lid(roof, new(0, 2.44f, -1.25f), new(-95, 0, 0)));
    }

    private static Model Wardrobe()
    {
        const string wood = "8A5A34", dark = "5E3B22";
        var box = Shape.Box(2.7f, 0.3f, 1.5f, 0.05f).Move(0, 0.15f, 0).Paint(dark).Add(
            Shape.Box(2.8f, 0.22f, 1.6f, 0.06f).Move(0, 3.5f, 0).Paint(dark), Shape.Box(2.4f, 0.16f, 1.3f, 0.05f).Move(0, 3.68f, 0).Paint(wood),
            Shape.Box(0.12f, 3.1f, 1.4f, 0.02f).Move(1.22f, 1.85f, 0).Paint(wood).Both(),
            Shape.Box(2.4f, 3.1f, 0.1f, 0).Move(0, 1.85f, -0.64f).Paint("FFD98A").Glow(1.1f),
            Shape.Stick(new(-1.2f, 3.05f, 0), new(1.2f, 3.05f, 0), 0.045f).Paint(Steel));
        string[] clothes = ["C8523A", "E0A83C", "3F7F8C", "6E8A4A", "7A4E8C"];
        // The clothes hang from x = -0.86 to 0.86 in steps of 0.43. Their hems alternate between
        // 0.75 and 1.05, and their tops end at 2.98, just under the rail at 3.05.
        for (int i = 0; i < clothes.Length; i++)
            box.Add(Shape.Loft(8, new(0.75f + i % 2 * 0.3f, 0.15f, 0.46f, Square: 0.4f), new(2.5f, 0.12f, 0.4f, Square: 0.4f),
                new(2.85f, 0.09f, 0.34f, Square: 0.3f),
                new(2.98f, 0.05f, 0.08f)).Move(-0.86f + i * 0.43f, 0, 0).Paint(clothes[i]));

        // Made for the right side, from x = 0 to 1.24, with the knob near the middle. It is a
        // method because each door needs a shape of its own: Opens scales and moves them in place.
        Shape Door() => Shape.Box(1.24f, 3.12f, 0.12f, 0.03f).Move(0.62f, 1.84f, 0.72f).Paint(wood).Add(
            Shape.Box(0.86f, 1.2f, 0.06f, 0.04f).Move(0.62f, 2.6f, 0.78f).Paint("A87548"),
            Shape.Box(0.86f, 1.2f, 0.06f, 0.04f).Move(0.62f, 1.1f, 0.78f).Paint("A87548"),
            Shape.Ball(0.07f, 0.07f, 0.07f, 8, 5).Move(0.12f, 1.85f, 0.84f).Paint(Gold));
        // The left door is the right one mirrored, so its hinge and its angle change sign too.
        // Both swing out to the front.
        return Opens(box, new Lid(Door(), new(1.24f, 0, 0.7f), new(0, 118, 0)),
            new Lid(Door().Size(-1, 1, 1), new(-1.24f, 0, 0.7f), new(0, -118, 0)));
    }

    private static Model Casket()
    {
        const string velvet = "6B2F7E";
        var box = Tub(2.5f, 1.05f, 1.7f, velvet).Add(Corners(2.5f, 1.05f, 1.7f, Gold),
            Rim(2.58f, 1.78f, 1.01f).Add(Rim(2.58f, 1.78f, 0.12f)).Paint(Gold),
            Shape.Ball(0.16f, 0.16f, 0.16f, 8, 5).Move(1.1f, 0.02f, 0.7f).Paint(Gold).Both(), Gem("5BD0F0").Move(0, 0.56f, 0.86f));
        // A Gem faces forward; turning it back by 70 degrees leaves it looking up, leaning 20
        // degrees to the front. At 0.9 the gems lie above the shining plate, which is centred at
        // 1.05 * 0.72 = 0.756.
        foreach (var (x, z, color) in new[] { (-0.7f, 0.1f, "E0483C"), (0, -0.2f, "5BD0F0"), (0.65f, 0.15f, "6FD06A") })
            box.Add(Gem(color).Size(1.5f).Turn(-70, 0, 0).Move(x, 0.9f, z));
        return Opens(box, Arched(2.5f, 1.05f, 1.7f, 0.55f, "7F3A94", Gold));
    }

    /// <summary>The platform under a chest that opens. Its top lies at 0.</summary>
    public static Model Dais()
    {
        var dais = Shape.Lathe(32, (2.62f, -0.42f), (2.62f, -0.26f), (2.56f, -0.2f), (2.36f, -0.2f), (2.36f, -0.05f), (2.3f, 0), (1.2f, 0))
            .Paint("262C38")
            .Add(Shape.Lathe(32, (2.37f, -0.17f), (2.39f, -0.15f), (2.39f, -0.11f), (2.37f, -0.09f)).Paint("FFB84A").Glow(1.6f));
        // The studs are centred on the top at 0, so half of their height, 0.015, stands out of it.
        for (int i = 0; i < 16; i++) dais.Add(Shape.Box(0.09f, 0.03f, 0.2f, 0.01f).Move(0, 0, 2.12f).Turn(0, i * 22.5f, 0).Paint(Gold));
        return new Model().Part("Dais", dais);
    }

    // ---------- what they are made of

    /// <summary>An open box that shines from inside.</summary>
    private static Shape Tub(float width, float height, float depth, string paint)
    {
        // Things put into a Tub show only above the shining plate at 72 percent of the height,
        // which hides the floor. The side walls are shorter than the depth by one wall and end
        // inside the front and back walls, so no ends show outside.
        const float wall = 0.14f;
        return Shape.Box(width, 0.2f, depth, 0.05f).Move(0, 0.1f, 0).Add(
                Shape.Box(width, height, wall, 0.03f).Move(0, height / 2, (depth - wall) / 2),
                Shape.Box(width, height, wall, 0.03f).Move(0, height / 2, (wall - depth) / 2),
                Shape.Box(wall, height, depth - wall, 0.02f).Move((width - wall) / 2, height / 2, 0).Both()).Paint(paint)
            .Add(Shape.Box(width - 2 * wall, 0.1f, depth - 2 * wall, 0).Move(0, height * 0.72f, 0).Paint("FFD98A").Glow(2));
    }

    /// <summary>A lid like half a barrel.</summary>
    private static Lid Arched(float width, float height, float depth, float rise, string paint, string metal)
    {
        // Makes a slice of the lid, wide along x; larger lets the metal bands stand out over the
        // wood.
        Shape Arch(float wide, float larger)
        {
            // Nine points run over the arch from front to back. They follow the bottom edge, which
            // runs from back to front, so the outline goes round once without crossing itself.
            // With height 1.4 and rise 0.85 the top, at i = 4, is 1.4 + 0.14 + 0.85 = 2.39.
            List<(float, float)> side = [];
            for (int i = 0; i <= 8; i++)
            {
                var (sine, cosine) = MathF.SinCos(MathF.PI * i / 8);
                side.Add(((depth / 2 + larger) * cosine, height + 0.14f + (rise + larger) * sine));
            }
            float bottom = height + 0.02f + larger / 2;
            return Shape.Profile(wide, 0.03f, [(-depth / 2 - larger, bottom), (depth / 2 + larger, bottom), .. side]);
        }
        // At width 3.2 the inner bands sit at 3.2 * 0.22 = 0.704, in line with the Bands at 0.7 on
        // the body of Treasure.
        var lid = Arch(width, 0).Paint(paint).Add(Arch(0.2f, 0.05f).Move(width / 2 - 0.08f, 0, 0).Paint(metal).Both(),
            Arch(0.2f, 0.05f).Move(width * 0.22f, 0, 0).Paint(metal).Both());
        return new Lid(lid, new(0, height + 0.02f, -depth / 2), new(-100, 0, 0));
    }

    /// <summary>
    /// Posts with feet for all four corners, standing 0.04 and 0.08 out of the walls. Both mirrors
    /// them from right to left.
    /// </summary>
    private static Shape Corners(float width, float height, float depth, string metal)
    {
        var corner = Shape.Box(0.22f, height - 0.04f, 0.22f, 0.03f).Move(width / 2 - 0.07f, height / 2, depth / 2 - 0.07f)
            .Add(Shape.Box(0.32f, 0.2f, 0.32f, 0.05f).Move(width / 2 - 0.08f, 0.1f, depth / 2 - 0.08f)).Both();
        // Size works on the shape itself, so the back pair has to come from a copy.
        return corner.Add(corner.Copy().Size(1, 1, -1)).Paint(metal);
    }

    private static Shape Bands(float x, float height, float depth) =>
        Shape.Box(0.2f, height - 0.02f, 0.1f, 0.02f).Move(x, height / 2, depth / 2).Both()
        .Add(Shape.Box(0.2f, height - 0.02f, 0.1f, 0.02f).Move(x, height / 2, -depth / 2).Both()).Paint(Iron);

    /// <summary>A rim around an open box.</summary>
    private static Shape Rim(float width, float depth, float y) => Shape.Box(width, 0.1f, 0.16f, 0.03f).Move(0, y, depth / 2 - 0.08f)
        .Add(Shape.Box(width, 0.1f, 0.16f, 0.03f).Move(0, y, 0.08f - depth / 2),
            Shape.Box(0.16f, 0.1f, depth - 0.1f, 0.03f).Move(width / 2 - 0.08f, y, 0).Both());

    private static Shape Latch() => Shape.Box(0.3f, 0.34f, 0.08f, 0.02f).Add(Shape.Box(0.18f, 0.42f, 0.1f, 0.03f).Move(0, 0.02f, 0.03f)).Paint(Steel);

    /// <summary>
    /// The dark keyhole is 0.02 deeper than the plate, and so shows by 0.01 in front.
    /// </summary>
    private static Shape Lock() => Shape.Box(0.5f, 0.56f, 0.12f, 0.04f).Paint(Gold)
        .Add(Shape.Box(0.12f, 0.22f, 0.14f, 0.02f).Paint("25282D"));

    /// <summary>
    /// Tips and notches alternate every 36 degrees, notches at 0.42 of the radius: a star of 0.36
    /// has them at about 0.15. The first tip points up. Profile draws out along x, so the turn
    /// brings the flat side to the front.
    /// </summary>
    private static Shape Star(float radius)
    {
        var star = new (float, float)[10];
        for (int i = 0; i < star.Length; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.PI / 5);
            star[i] = (sine * radius * (i % 2 == 0 ? 1 : 0.42f), cosine * radius * (i % 2 == 0 ? 1 : 0.42f));
        }
        return Shape.Profile(0.03f, 0.005f, star).Turn(0, -90, 0).Paint(Cream);
    }

    /// <summary>
    /// The lathe stands along y and is turned to face forward. The gold setting is added after Glow
    /// and so does not shine.
    /// </summary>
    private static Shape Gem(string color) => Shape.Lathe(8, (0.2f, 0), (0.22f, 0.05f), (0.12f, 0.14f)).Turn(90, 0, 0).Paint(color).Glow(1.4f)
        .Add(Shape.Lathe(8, (0.26f, -0.03f), (0.26f, 0.03f), (0.2f, 0.04f)).Turn(90, 0, 0).Paint(Gold));

    /// <summary>
    /// A flattened ball is the heap, and single coins lie on it.
    /// </summary>
    private static Shape Coins()
    {
        var coins = Shape.Ball(1.35f, 0.32f, 0.75f, 12, 5).Move(0, 1.08f, 0).Paint("E0A83C");
        for (int i = 0; i < 16; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 2.4f);
            // The coins wind outwards in a spiral, about 137.5 degrees from one to the next, and
            // far grows from 0.25 to 0.925. In depth they reach at most 0.72 * 0.925 + 0.17 =
            // 0.836, just inside the wall of Treasure at 0.86.
            float far = 0.25f + i * 0.045f;
            coins.Add(Shape.Lathe(9, (0.17f, 0), (0.17f, 0.05f)).Turn(24 * sine, 0, 24 * cosine)
                .Move(1.25f * far * cosine, 1.38f - 0.25f * far * far, 0.72f * far * sine)
                .Paint(i % 3 == 0 ? "FFE08A" : "F0C04A"));
        }
        return coins;
    }

    /// <summary>
    /// The thirteenth point falls on the first and closes the ring.
    /// </summary>
    private static Shape Ring(float radius, float thickness)
    {
        var path = new (Vector3, float)[13];
        for (int i = 0; i < path.Length; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 12);
            path[i] = (new Vector3(radius * sine, radius * cosine, 0), thickness);
        }
        return Shape.Tube(6, path);
    }

    // ---------- how they open

    private const float Length = 2.4f, SpringsOpen = 1.3f;

    /// <summary>Tall chests shrink further, so that the reward has room above all of them.</summary>
    private const float Size = 0.74f, TallSize = 0.54f, TallFrom = 2;

    /// <summary>Makes a chest with its clip: it trembles, ducks and springs open.</summary>
    private static Model Opens(Shape body, params Lid[] lids)
    {
        // Measured before scaling and on the body alone. The handle of the toolbox reaches above 2
        // but belongs to the lid, so that chest gets 0.74; the handle of the mailbag is part of
        // its body, at 2.65, and gives 0.54.
        float size = body.Points.Max(point => point.Y) > TallFrom ? TallSize : Size;
        body.Size(size);
        // Shape and hinge have to shrink alike, or the lids would turn about a point beside their
        // edge.
        lids = [.. lids.Select(lid => lid with { Shape = lid.Shape.Size(size), Hinge = lid.Hinge * size })];
        var model = new Model { Stands = true, ShadeReach = 0.9f * size, JointsShadeAlone = true };
        var chest = model.Joint("Chest");
        model.Part("Body", body, chest);
        var hinges = lids.Select((lid, i) => model.Joint($"Lid_{i}", chest, lid.Hinge)).ToArray();
        // Moving the hinge to the origin of the shape makes the lid turn about it. The joint puts
        // it back in place, and as a child of the chest it trembles and stretches along.
        for (int i = 0; i < lids.Length; i++) model.Part($"Lid_{i}", lids[i].Shape.Move(-lids[i].Hinge), hinges[i]);

        model.Clips.Add(Clip.Make("Start", Length, false, time =>
        {
            // since stays 0 until the chest springs open. Without that limit the exponential below
            // would be huge at first and throw the lids about.
            float seconds = time * Length, since = MathF.Max(0, seconds - SpringsOpen);
            float tremble = Bump(seconds, 0.25f, 0.9f, 1, 1.15f) * Wave(seconds * 9);
            float duck = Bump(seconds, 1, 1.22f, SpringsOpen, SpringsOpen + 0.12f);
            // The duck presses the chest down to 1 - 0.14 = 0.86 of its height; after the spring
            // it shoots up to 1.08 at most.
            float stretch = 0.08f * Bump(seconds, SpringsOpen, SpringsOpen + 0.1f, SpringsOpen + 0.14f, SpringsOpen + 0.4f) - 0.14f * duck;
            // A damped swing: 0 at the start, about 1.14 after 0.2 seconds, then settling at 1. A
            // lid made for -105 degrees so swings to about -120 first.
            float open = 1 - MathF.Exp(-9 * since) * MathF.Cos(13 * since);
            // The sides change by half as much the other way, which roughly keeps the volume: 0.86
            // * 1.07 * 1.07 is about 0.98.
            var pose = new Pose(model).Turn(chest, 0, 2 * tremble, 2.2f * tremble).Size(chest, 1 - stretch / 2, 1 + stretch, 1 - stretch / 2);
            for (int i = 0; i < lids.Length; i++) pose.Turn(hinges[i], lids[i].Angles.X * open, lids[i].Angles.Y * open, lids[i].Angles.Z * open);
            return pose;
        }, 30));
        return model;
    }
}
