/*
 * Builds machine guns and rocket launchers from shared pieces, with the barrel along +z, y up and
 * the grip near the origin. Every weapon here is a single call to Gun, whose first vector lies at
 * the front end of the barrel and has to be changed along with the barrel's length. The
 * four-barrelled launcher has one such point for all its barrels. Pipe, Muzzles, Legs and Belt
 * return shapes already in the weapon's own coordinates, so they are added without a further move,
 * and only Pipe leaves the paint to its caller.
 */
using System.Numerics;

namespace Vorrelund.Forge;

// Machine guns and rocket launchers.
internal static partial class Weapons
{
    /// <summary>A machine gun with a flat drum that turns on top of it.</summary>
    public static Model Millwheel() => Gun(new Vector3(0, 0.13f, 1.42f), new Vector3(0, 0.08f, 0.2f), new Shape().Add(
        Shape.Profile(0.13f, 0.02f, (-0.20f, 0.02f), (0.52f, 0.03f), (0.52f, 0.20f), (-0.20f, 0.20f)).Paint(Steel),
        WoodStock(0.68f), Grip(0).Paint(Wood), Guard(0.03f, 0.17f, 0.03f),
        Shape.Lathe(18, (0.06f, 0), (0.25f, 0.01f), (0.27f, 0.03f), (0.27f, 0.08f), (0.25f, 0.10f), (0.07f, 0.11f), (0.06f, 0.13f))
            .Move(0, 0.20f, 0.22f).Paint(Dark),
        Shape.Lathe(18, (0.274f, 0), (0.274f, 0.02f)).Move(0, 0.245f, 0.22f).Paint(Brass),
        Tube(0.055f, 0.50f, 1.18f, 0.13f).Paint(Bright), Slots(9, 0.116f, 0.03f, 0.03f, 0.13f, 0.56f, 0.066f),
        Shape.Profile(0.12f, 0.02f, (0.46f, 0), (0.74f, 0.01f), (0.74f, 0.09f), (0.46f, 0.10f)).Paint(Wood),
        Shape.Lathe(10, (0.03f, 0), (0.06f, 0.14f), (0.055f, 0.145f)).Turn(90, 0, 0).Move(0, 0.13f, 1.27f).Paint(Dark),
        Tube(0.03f, 1.16f, 1.30f, 0.13f).Paint(Steel), Legs(1.08f)));

    /// <summary>A machine gun with a belt that comes out of a box.</summary>
    public static Model Hailstorm() => Gun(new Vector3(0, 0.14f, 1.50f), new Vector3(0, 0.08f, 0.2f), new Shape().Add(
        Shape.Profile(0.15f, 0.025f, (-0.22f, 0.02f), (0.56f, 0.02f), (0.56f, 0.19f), (0.44f, 0.25f), (-0.04f, 0.25f), (-0.22f, 0.18f)).Paint(Steel),
        PlasticStock(0.66f), Grip(0).Paint(Dark), Guard(0.03f, 0.17f, 0.03f),
        Shape.Box(0.22f, 0.26f, 0.24f, 0.025f).Move(-0.03f, -0.10f, 0.31f).Paint("6E7352"),
        Belt(new(-0.10f, 0, 0.31f), new(-0.11f, 0.17f, 0.31f)),
        Shape.Profile(0.14f, 0.025f, (0.54f, 0.03f), (0.88f, 0.05f), (0.88f, 0.18f), (0.54f, 0.20f)).Paint(Dark),
        Slots(4, 0.144f, 0.03f, 0.04f, 0.14f, 0.60f, 0.075f),
        Tube(0.045f, 0.86f, 1.40f, 0.14f).Paint(Steel), Tube(0.058f, 1.36f, 1.49f, 0.14f).Paint(Dark),
        Shape.Tube(6, (new(0, 0.24f, 0.50f), 0.016f), (new(0, 0.36f, 0.56f), 0.02f), (new(0, 0.36f, 0.76f), 0.02f), (new(0, 0.18f, 0.82f), 0.016f))
            .Paint(Dark),
        Legs(1.2f)));

    /// <summary>A short machine gun with a drum below it.</summary>
    public static Model Stampede() => Gun(new Vector3(0, 0.13f, 1.30f), new Vector3(0, 0.08f, 0.2f), new Shape().Add(
        Shape.Profile(0.14f, 0.022f, (-0.20f, 0.02f), (0.50f, 0.02f), (0.50f, 0.21f), (-0.20f, 0.21f)).Paint("7B6A4A"),
        PlasticStock(0.64f), Grip(0).Paint(Dark), Guard(0.03f, 0.17f, 0.03f),
        Drum(0.30f, -0.15f, 0.19f, 0.17f),
        Shape.Profile(0.15f, 0.03f, (0.48f, 0.02f), (0.90f, 0.04f), (0.90f, 0.19f), (0.48f, 0.21f)).Paint(Steel),
        Slots(6, 0.154f, 0.06f, 0.028f, 0.12f, 0.54f, 0.062f),
        Tube(0.042f, 0.88f, 1.22f, 0.13f).Paint(Dark), Shape.Box(0.12f, 0.09f, 0.13f, 0.02f).Move(0, 0.13f, 1.23f).Paint(Dark),
        Sights(0.21f, -0.10f, 0.84f), Legs(1.0f)));

    /// <summary>A launcher for one rocket, which shows in its tube.</summary>
    public static Model Haymaker() => Gun(new Vector3(0, 0.24f, 0.96f), new Vector3(0, 0.16f, 0.1f), new Shape().Add(
        Pipe(0.085f, -0.78f, 0.95f, 0.24f).Paint("6E7352"), Pipe(0.105f, -0.14f, 0.42f, 0.24f).Paint(Wood),
        Shape.Lathe(14, (0.085f, 0), (0.15f, -0.16f), (0.13f, -0.15f), (0.07f, 0)).Turn(90, 0, 0).Move(0, 0.24f, -0.76f).Paint(Steel),
        Pipe(0.1f, 0.88f, 0.96f, 0.24f).Paint(Dark),
        Grip(0.01f).Move(0, 0.08f, 0).Paint(Dark), Guard(0.06f, 0.2f, 0.13f),
        Shape.Profile(0.08f, 0.014f, (0.52f, 0.16f), (0.61f, 0.16f), (0.58f, -0.04f), (0.50f, -0.04f)).Paint(Dark),
        Shape.Box(0.05f, 0.12f, 0.12f, 0.012f).Move(0.09f, 0.36f, 0.22f).Paint(Dark),
        Shape.Box(0.012f, 0.07f, 0.07f, 0).Move(0.118f, 0.37f, 0.22f).Paint(Glass)));

    /// <summary>A launcher with four barrels that fire one after the other.</summary>
    public static Model Bonfire() => Gun(new Vector3(0, 0.26f, 0.84f), new Vector3(0, 0.16f, 0.1f), new Shape().Add(
        Shape.Box(0.34f, 0.34f, 1.20f, 0.05f).Move(0, 0.28f, 0.20f).Paint("7A4A32"),
        Shape.Box(0.36f, 0.36f, 0.08f, 0.05f).Move(0, 0.28f, 0.76f).Paint(Dark),
        Shape.Box(0.36f, 0.36f, 0.08f, 0.05f).Move(0, 0.28f, -0.36f).Paint(Dark),
        Muzzles(),
        Grip(0.01f).Move(0, 0.06f, 0).Paint(Dark), Guard(0.06f, 0.2f, 0.12f),
        Shape.Profile(0.08f, 0.014f, (0.52f, 0.13f), (0.61f, 0.13f), (0.58f, -0.06f), (0.50f, -0.06f)).Paint(Dark),
        Shape.Box(0.08f, 0.10f, 0.22f, 0.02f).Move(0.1f, 0.50f, 0.30f).Paint(Dark),
        Shape.Box(0.05f, 0.06f, 0.01f, 0).Move(0.1f, 0.51f, 0.415f).Paint(Glass),
        Shape.Box(0.345f, 0.06f, 0.30f, 0.01f).Move(0, 0.30f, 0.24f).Paint("E8C15A")));

    /// <summary>A pipe that is open at both ends and dark inside.</summary>
    private static Shape Pipe(float radius, float from, float to, float y) => new Shape().Add(
        Shape.Lathe(14, (radius * 0.8f, 0), (radius, 0.01f), (radius, to - from - 0.01f), (radius * 0.8f, to - from))
            .Turn(90, 0, 0).Move(0, y, from));

    /// <summary>
    /// The barrels are set around (0, 0.28), the middle of the launcher's box, so a change to the
    /// box's height or size must be followed here.
    /// </summary>
    private static Shape Muzzles()
    {
        var muzzles = new Shape();
        // Tube takes a height but no sideways place, so Move brings in x. The black tube is
        // thinner, 0.05 against 0.065, and ends 0.005 further forward, so it shows as a dark hole
        // inside a steel rim; at equal length the two ends would lie in one plane. Neighbours are
        // 0.16 apart and 0.13 thick, which leaves 0.03 between them.
        foreach (var (x, y) in new[] { (0.08f, 0.36f), (-0.08f, 0.36f), (0.08f, 0.20f), (-0.08f, 0.20f) })
            muzzles.Add(Tube(0.065f, 0.70f, 0.83f, y).Move(x, 0, 0).Paint(Steel), Tube(0.05f, 0.74f, 0.835f, y).Move(x, 0, 0).Paint("121316"));
        return muzzles;
    }

    /// <summary>
    /// The z given is where the legs meet the barrel. They run back and down from there, so with
    /// 1.08 the feet are at z = 0.76, 0.06 below the origin and 0.26 apart. One leg is made at +x
    /// and Both supplies the other.
    /// </summary>
    private static Shape Legs(float z) => Shape.Stick(new(0.03f, 0.09f, z), new(0.13f, -0.06f, z - 0.32f), 0.015f).Paint(Dark).Both();

    /// <summary>
    /// Both ends are centres of cartridges. In its one use the lower end is at height 0, under the
    /// rim of the ammunition box at 0.03, so the belt seems to rise out of the box.
    /// </summary>
    private static Shape Belt(Vector3 from, Vector3 to)
    {
        var belt = new Shape();
        // Dividing by 5, one less than the count, puts the first cartridge on one end and the last
        // on the other; the two numbers must change together. A rise of 0.17 gives steps of 0.034,
        // and a cartridge is 0.026 thick, so they do not touch. They point along z whatever way
        // the belt runs, with the thin end forward.
        for (int i = 0; i < 6; i++)
            belt.Add(Shape.Stick(new(0, 0, -0.06f), new(0, 0, 0.07f), 0.013f, 0.006f).Move(Vector3.Lerp(from, to, i / 5f)).Paint(Brass));
        return belt;
    }
}
