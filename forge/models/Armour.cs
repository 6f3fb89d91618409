/*
 * Makes the models of vests, helmets and backpacks out of a few shared builders, which the public
 * methods call with colours, a quality or size, and extra shapes. Vests are built from nothing, at
 * the heights of the body. Helmets and backpacks start from the plain models in Gear, whose first
 * part is repainted by matching exact colour codes, so a colour changed there must be changed here
 * too.
 */
namespace Vorrelund.Forge;

/// <summary>Vests, helmets and the larger backpacks.</summary>
internal static class Armour
{
    /// <summary>
    /// Black has to stay a constant, because Helmet uses it as a pattern in a switch.
    /// </summary>
    private const string Black = "25282D", Strap = "2F3220", Brass = "C9A24B";

    /// <summary>The height at which a vest hangs on the body.</summary>
    private const float Middle = 2.22f;

    public static Model Vest_1() => Vest("7A7048", "5E5636", 0);
    public static Model Vest_2() => Vest("55663C", "3F4C2C", 1);
    public static Model Vest_3() => Vest("454B55", "2E323A", 2);
    public static Model Vest_3_Lantern() => Vest("24397A", "E3B42C", 2);

    /// <summary>A plate in front and one behind; the better ones have pockets, then shoulders and a collar.</summary>
    private static Model Vest(string cloth, string dark, int quality)
    {
        // Gives 0, 0.02 or 0.04. It is added to the depth of the plates and to the place of what
        // lies on them, so that pockets and badge don't sink into a thicker vest. The top ring
        // leaves it out and stays the same for each quality.
        float thick = 0.02f * quality;
        var vest = new Shape().Add(
            Shape.Loft(12, new(1.96f, 0.385f, 0.275f + thick, 0, 0.01f, 0.45f), new(2.0f, 0.405f, 0.295f + thick, 0, 0.012f, 0.45f),
                new(2.36f, 0.44f, 0.325f + thick, 0, 0.02f, 0.45f), new(2.50f, 0.40f, 0.295f + thick, 0, 0.01f, 0.4f),
                new(2.585f, 0.33f, 0.24f, 0, 0, 0.35f)).Paint(cloth),
            Shape.Loft(12, new(2.06f, 0.428f, 0.318f + thick, 0, 0.014f, 0.45f), new(2.12f, 0.434f, 0.322f + thick, 0, 0.015f, 0.45f)).Paint(dark),
            Shape.Box(0.44f, 0.36f, 0.05f, 0.02f).Turn(-3, 0, 0).Move(0, 2.30f, 0.335f + thick).Paint(dark),
            Shape.Box(0.12f, 0.05f, 0.02f, 0).Move(0.10f, 2.40f, 0.368f + thick).Paint(quality > 1 ? Brass : cloth));
        // Pockets 0.13 wide stand 0.15 apart, which leaves gaps of 0.02.
        if (quality > 0)
            foreach (float x in new[] { -0.15f, 0, 0.15f })
                vest.Add(Shape.Box(0.13f, 0.19f, 0.09f, 0.02f).Move(x, 2.08f, 0.35f + thick).Paint(cloth),
                    Shape.Box(0.135f, 0.06f, 0.095f, 0.01f).Move(x, 2.16f, 0.352f + thick).Paint(dark));
        if (quality > 1)
            vest.Add(Shape.Loft(8, new(0, 0.13f, 0.17f, Square: 0.4f), new(0.10f, 0.12f, 0.16f, Square: 0.4f), new(0.14f, 0.07f, 0.11f, Square: 0.3f))
                    .Turn(0, 0, -24).Move(0.43f, 2.46f, 0).Paint(dark).Both(),
                Shape.Loft(14, new(2.57f, 0.27f, 0.235f, 0, 0.01f), new(2.70f, 0.245f, 0.225f, 0, 0.02f), new(2.69f, 0.20f, 0.18f, 0, 0.02f))
                    .Paint(cloth));
        // The shapes above use heights on the body; this puts the origin where the vest hangs. The
        // front panel at 2.30 ends up at 0.08.
        return Gear.Item(vest.Move(0, -Middle, 0));
    }

    /// <summary>A helmet with goggles on it.</summary>
    public static Model Helmet_2() => Helmet("6B6248", "4F4936", new Shape().Add(
        Shape.Box(0.40f, 0.12f, 0.09f, 0.03f).Move(0, 0.10f, 0.325f).Paint(Black),
        Shape.Box(0.15f, 0.08f, 0.02f, 0.008f).Move(0.09f, 0.10f, 0.375f).Paint("6FC6E8").Both()));

    public static Model Helmet_3() => Helmet("454B55", "2E323A", Visor("6FC6E8"));
    public static Model Helmet_3_Lantern() => Helmet("24397A", "E3B42C", Visor("FFE9A8"));

    private static Model Helmet(string shell, string dark, Shape more)
    {
        var model = Gear.Helmet();
        // The main colour becomes the shell, black stays, and any other colour turns dark. The
        // extra shape must be added after this, or its glass would turn dark as well.
        model.Parts[0].Shape.Paint(color => color switch { "5F6E45" => shell, Black => Black, _ => dark }).Add(PersonHead.Grown(more));
        return model;
    }

    /// <summary>A visor that is pushed up, so that the face shows. The cheeks are covered.</summary>
    private static Shape Visor(string glass) => new Shape().Add(
        Shape.Loft(14, new(0.10f, 0.335f, 0.36f, 0, -0.005f, 0.15f), new(0.19f, 0.285f, 0.33f, 0, 0.02f, 0.15f),
            new(0.20f, 0.26f, 0.29f, 0, 0.02f, 0.15f))
            .Paint(Black).Paint(glass, (_, normal) => normal.Z > 0.3f && normal.Y < 0.75f),
        Shape.Box(0.06f, 0.24f, 0.22f, 0.03f).Move(0.295f, -0.13f, 0.02f).Paint(Black).Both());

    public static Model Backpack_2() => Backpack("8A6A3E", "6B5130", 1.14f, new Shape());
    public static Model Backpack_3() => Backpack("4F5B66", "363F48", 1.28f, Frame());
    /// <summary>
    /// The lamp's top and the underside of its cap both lie at -0.235, so move the two together.
    /// </summary>
    public static Model Backpack_3_Lantern() => Backpack("24397A", "E3B42C", 1.28f, Frame().Add(
        Shape.Box(0.09f, 0.13f, 0.09f, 0.015f).Move(0.38f, -0.30f, -0.36f).Paint("FFE9A8"),
            Shape.Box(0.11f, 0.03f, 0.11f, 0.01f).Move(0.38f, -0.22f, -0.36f).Paint(Black)));

    private static Model Backpack(string cloth, string dark, float size, Shape more)
    {
        var model = Gear.Backpack();
        // Unlike on helmets, unknown colours stay as they are. Size comes before Add, so the extra
        // shape is given in final measures and doesn't grow with the pack.
        model.Parts[0].Shape.Paint(color => color switch { "6D7A43" => cloth, "56622F" or "4A5528" => dark, _ => color }).Size(size).Add(more);
        return model;
    }

    /// <summary>
    /// A new shape for each call, so that the lantern can be added to one without changing the
    /// other. The crossbar reaches 0.31, just past the tube ends at 0.30. The roll is 0.72 long,
    /// and the move by 0.36 centres it after it is laid on its side.
    /// </summary>
    private static Shape Frame() => new Shape().Add(
        Shape.Tube(6, (new(0.40f, -0.60f, -0.10f), 0.022f), (new(0.40f, 0.66f, -0.10f), 0.022f), (new(0.30f, 0.74f, -0.10f), 0.022f))
            .Paint(Strap).Both(),
        Shape.Stick(new(-0.31f, 0.74f, -0.10f), new(0.31f, 0.74f, -0.10f), 0.022f).Paint(Strap),
        Shape.Lathe(10, (0.09f, 0), (0.11f, 0.02f), (0.11f, 0.70f), (0.09f, 0.72f)).Turn(0, 0, 90).Move(0.36f, -0.62f, -0.24f).Paint("B58A52"));
}
