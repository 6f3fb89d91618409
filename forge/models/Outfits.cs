/*
 * Holds recipes for whole sets of clothes, looked up by name. A recipe carries colours, lengths
 * and functions that build the extra shapes, so no shape is made until such a function is called.
 * Outfit.Make hands the recipe to a Tailor, which cuts the piece asked for. The functions for the
 * coat place buttons, bands and seams by asking Front and Side how far the cloth stands out at a
 * height, and both read the one table sCoat. A change to that table therefore moves the trimmings
 * of several outfits at once. Heights run along y, and the front of the body looks towards +z.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Outfits to wear in place of the clothes that people come with. Each is known from far away by its hat and one strong colour.</summary>
internal static class Outfits
{
    /// <summary>
    /// Colours that several outfits share. A change here recolours all places that use the name,
    /// while colours written out as text in a recipe stay as they are.
    /// </summary>
    private const string Brass = "E0AE3E", Black = "26282B", Leather = "6B4226", Honey = "F2A71B";

    /// <summary>The outfits, by their names in the tables.</summary>
    public static readonly Dictionary<string, Outfit> All = new()
    {
        ["Ferryman"] = new()
        {
            Coat = "2456A8", Trim = "F6F3EA", Trousers = "ECE4D0", Boots = "22252B", Gloves = "F2EEE2", Tails = 0.16f, BootTop = 0.56f,
            Hat = Hats.Ferryman, OnCoat = Ferryman,
        },
        ["Beekeeper"] = new()
        {
            Coat = "F1E6C6", Trim = Honey, Trousers = "B98B4E", Boots = "C9782E", Gloves = Honey, Tails = 0.42f, Swing = 0.05f, Cuff = 0.26f,
            Hat = Hats.Beekeeper, OnCoat = Beekeeper, OnBoots = Clog,
        },
        ["Harvester"] = new()
        {
            Coat = "EFE3C4", Trim = "3F9238", Trousers = "4E7F3A", Boots = "6B4226", Gloves = "A8743C",
            Hat = Hats.Harvester, OnCoat = Harvester, OnTrousers = Patches,
        },
        ["Stormcoat"] = new()
        {
            Coat = "F6C211", Trim = "D99C0A", Trousers = "D9A60E", Boots = "1F4E5F", Gloves = "E8632A",
            Tails = 0.62f, Swing = 0.05f, BootTop = 0.74f, Cuff = 0.14f,
            Hat = Hats.Stormcoat, OnCoat = Stormcoat,
        },
        ["Postrider"] = new()
        {
            Coat = "C4262E", Trim = Brass, Trousers = "F1EADA", Boots = "2B1D17", Gloves = "5A3520",
            Tails = 0.54f, Swing = 0.04f, BootTop = 0.92f, Cuff = 0.20f,
            Hat = Hats.Postrider, OnCoat = Postrider, OnBoots = Spur,
        },
        ["Foxfire"] = new()
        {
            Coat = "33275A", Trim = "E8692A", Trousers = "241C3E", Boots = "E8692A", Gloves = "241C3E",
            Tails = 0.46f, Swing = 0.05f, BootTop = 0.60f, Cuff = 0.16f,
            Hat = Hats.Foxfire, OnCoat = Foxfire,
        },

        // Only for the icons of the clothes that people come with.
        ["Plain"] = new() { Coat = "6E7B52", Trim = "4B5638", Trousers = "6B5B45", Boots = "5A3B26", Gloves = "4A4A4D" },
    };

    /// <summary>A double row of buttons, a sailor's collar and a red scarf.</summary>
    private static Shape Ferryman()
    {
        // The buttons are built on one side at x = 0.115, and Both gives the second row. It comes
        // before the collar and scarf are added, so those are not doubled with it; the loose end
        // of the scarf has a Both of its own.
        var coat = Buttons(0.115f, 4, 1.88f, 0.17f, Brass).Both();
        return coat.Add(
            Shape.Loft(16, new(2.60f, 0.315f, 0.215f), new(2.665f, 0.25f, 0.205f), new(2.72f, 0.18f, 0.17f)).Paint("F6F3EA"),
            Shape.Box(0.54f, 0.32f, 0.05f, 0.01f).Turn(11, 0, 0).Move(0, 2.48f, -0.275f).Paint("F6F3EA"),
            Shape.Box(0.46f, 0.025f, 0.06f, 0).Turn(11, 0, 0).Move(0, 2.365f, -0.298f).Paint("2456A8"),
            Shape.Box(0.08f, 0.08f, 0.06f, 0.02f).Move(0, 2.56f, 0.27f).Paint("D3372F"),
            Shape.Loft(5, new(0, 0.03f, 0.02f), new(0.22f, 0.06f, 0.012f)).Along(new(0, 2.54f, 0.27f), new(0.10f, 2.32f, 0.315f))
                .Paint("D3372F").Both());
    }

    /// <summary>Stripes like those of bees, and a smoker at the belt.</summary>
    private static Shape Beekeeper() => Band(1.80f, 0.07f, Honey).Add(
        Band(1.87f, 0.045f, Black),
        Shape.Loft(14, new(2.62f, 0.26f, 0.20f), new(2.70f, 0.24f, 0.21f, 0, 0.01f), new(2.78f, 0.20f, 0.19f, 0, 0.015f)).Paint(Honey),
        Comb(-0.06f, 2.43f).Add(Comb(0.06f, 2.43f), Comb(0, 2.325f)),
        Shape.Lathe(10, (0.075f, 0), (0.085f, 0.02f), (0.085f, 0.18f), (0.03f, 0.27f)).Turn(0, 0, -8).Move(0.46f, 1.52f, 0.10f).Paint("AEB6BD"),
        Shape.Box(0.06f, 0.17f, 0.13f, 0.02f).Turn(0, 0, -8).Move(0.49f, 1.62f, -0.03f).Paint(Leather));

    /// <summary>
    /// One cell with six sides. The turn of -90 lays its axis along z, so that it looks out of the
    /// back, at z = -0.27. The three cells of the beekeeper have their centres about 0.12 apart:
    /// 0.12 between the upper two, and the root of 0.06² + 0.105² down to the lower one. Move all
    /// three together to keep the pattern even.
    /// </summary>
    private static Shape Comb(float x, float y) => Shape.Lathe(6, (0.064f, 0), (0.052f, 0.03f)).Turn(-90, 0, 0).Move(x, y, -0.27f).Paint(Honey);

    /// <summary>Braces, a waistcoat and a kerchief.</summary>
    private static Shape Harvester() => Shape.Loft(12,
            new(1.84f, 0.36f, 0.255f, Square: 0.3f), new(1.92f, 0.365f, 0.262f, Square: 0.3f), new(2.16f, 0.405f, 0.275f, 0, 0.012f, 0.3f),
            new(2.36f, 0.452f, 0.292f, 0, 0.02f, 0.3f), new(2.52f, 0.42f, 0.262f, 0, 0.005f, 0.3f), new(2.63f, 0.33f, 0.22f, 0, -0.005f, 0.25f))
        .Paint("3F9238").Add(
            Shape.Box(0.12f, 0.62f, 0.03f, 0).Turn(-2, 0, 0).Move(0, 2.20f, 0.292f).Paint("EFE3C4"),
            Buttons(0.10f, 4, 1.94f, 0.14f, Brass).Move(0, 0, 0.022f),
            Shape.Loft(12, new(2.60f, 0.27f, 0.205f), new(2.68f, 0.245f, 0.215f, 0, 0.015f), new(2.76f, 0.195f, 0.185f, 0, 0.02f)).Paint("D8402E"),
            Shape.Loft(5, new(0, 0.09f, 0.03f), new(0.20f, 0.02f, 0.012f)).Along(new(0, 2.66f, 0.235f), new(0, 2.44f, 0.325f)).Paint("D8402E"));

    /// <summary>Toggles, a high collar and stripes that shine in the lamps of a harbour.</summary>
    private static Shape Stormcoat()
    {
        // The strip under the toggles leans back by 2.5 degrees to go with the chest.
        var coat = Shape.Box(0.13f, 0.80f, 0.03f, 0.01f).Turn(-2.5f, 0, 0).Move(0, 2.20f, 0.272f).Paint("D99C0A");
        // Toggles sit at 1.92, 2.09, 2.26 and 2.43. The extra 0.03 on top of Front lifts them out
        // of the strip: at 1.92 Front gives about 0.249, so the toggle lies at 0.279. Add changes
        // the shape it is called on, which is why its result can be dropped here.
        for (int i = 0; i < 4; i++)
            coat.Add(Shape.Stick(new(-0.075f, 1.92f + 0.17f * i, Front(1.92f + 0.17f * i) + 0.03f),
                new(0.075f, 1.92f + 0.17f * i, Front(1.92f + 0.17f * i) + 0.03f), 0.018f)
                .Paint("4A2E1B"));
        return coat.Add(
            Band(2.06f, 0.075f, "EDF3F2"),
            Shape.Loft(14, new(2.58f, 0.30f, 0.225f), new(2.70f, 0.255f, 0.235f, 0, 0.005f), new(2.84f, 0.265f, 0.25f, 0, 0),
                new(2.83f, 0.22f, 0.21f, 0, 0)).Paint("F6C211"));
    }

    /// <summary>A short cape, and the bag with the letters.</summary>
    private static Shape Postrider()
    {
        // The two lowest rings are equally wide and form an upright hem from 2.26 to 2.29. The
        // second Paint colours only what has its middle below 2.29, so the hem turns to brass and
        // the rest stays red. The order matters: red painted last would cover the hem. If the
        // second ring moves, the limit must move with it.
        var cape = Shape.Loft(18, new(2.26f, 0.60f, 0.385f, 0, -0.02f, 0.1f), new(2.29f, 0.60f, 0.385f, 0, -0.02f, 0.1f),
            new(2.50f, 0.52f, 0.33f, 0, -0.01f, 0.1f),
                new(2.63f, 0.37f, 0.255f, 0, 0, 0.1f), new(2.70f, 0.22f, 0.20f)).Paint("C4262E").Paint(Brass, (middle, _) => middle.Y < 2.29f);
        // The last three boxes are the bag, the letters and the flap. They share a turn of 5
        // degrees so that they lean as one. The flap is a little larger than the bag, 0.145 by
        // 0.37 against 0.13 by 0.36, so their sides don't fall into one plane. The letters are
        // narrower and placed higher, to look out at the top.
        return cape.Add(
            Shape.Loft(14, new(2.66f, 0.235f, 0.205f), new(2.80f, 0.235f, 0.225f, 0, 0.005f), new(2.79f, 0.19f, 0.18f)).Paint("F1EADA"),
            Shape.Lathe(8, (0.05f, 0), (0.04f, 0.03f)).Turn(80, 0, 0).Move(0, 2.62f, 0.265f).Paint(Brass),
            Band(1.82f, 0.08f, "2B1D17"),
            Shape.Box(0.10f, 0.085f, 0.03f, 0.01f).Move(0, 1.82f, 0.275f).Paint(Brass),
            Shape.Box(0.13f, 0.30f, 0.36f, 0.03f).Turn(0, 0, 5).Move(-0.50f, 1.60f, -0.02f).Paint("9A5F2C"),
            Shape.Box(0.05f, 0.16f, 0.30f, 0.01f).Turn(0, 0, 5).Move(-0.515f, 1.75f, -0.02f).Paint("F7F2E6"),
            Shape.Box(0.145f, 0.14f, 0.37f, 0.02f).Turn(0, 0, 5).Move(-0.505f, 1.68f, -0.02f).Paint(Leather));
    }

    /// <summary>A tail, and seams that glow.</summary>
    private static Shape Foxfire()
    {
        const string light = "48F0C8", fur = "E8692A";
        // The seams take their depth from Front up to 2.40; the last point, at the shoulder, has a
        // fixed one. The tail is made of two tubes because only its tip glows. The tip starts at z
        // = -0.81 with a radius of 0.151, just before the fur ends at -0.82 with 0.15, so no gap
        // shows between them.
        return Band(1.80f, 0.06f, fur).Add(
            Shape.Tube(5, (new(0.02f, 1.86f, Front(1.86f)), 0.016f), (new(0.05f, 2.16f, Front(2.16f) + 0.005f), 0.016f),
                (new(0.09f, 2.40f, Front(2.40f)), 0.016f),
                (new(0.17f, 2.60f, 0.20f), 0.016f)).Paint(light).Glow(0.9f).Both(),
            Shape.Loft(14, new(2.52f, 0.43f, 0.27f, 0, -0.01f), new(2.60f, 0.41f, 0.27f, 0, -0.01f), new(2.72f, 0.28f, 0.24f, 0, 0),
                new(2.80f, 0.20f, 0.19f)).Paint(fur),
            Shape.Tube(9, (new(0, 1.76f, -0.24f), 0.05f), (new(0.02f, 1.68f, -0.42f), 0.11f), (new(0.05f, 1.58f, -0.62f), 0.155f),
                (new(0.08f, 1.58f, -0.82f), 0.15f)).Paint(fur),
            Shape.Tube(9, (new(0.08f, 1.58f, -0.81f), 0.151f), (new(0.10f, 1.66f, -0.98f), 0.10f), (new(0.11f, 1.78f, -1.08f), 0.01f))
                .Paint(light).Glow(0.6f));
    }

    /// <summary>
    /// Made for the right leg only, hence the offset by Skeleton.Leg; the left one gets the same.
    /// The second patch sits behind the leg, so it is turned by 180 degrees to face backwards.
    /// </summary>
    private static Shape Patches() => Shape.Box(0.15f, 0.17f, 0.03f, 0).Turn(4, 0, 8).Move(Skeleton.Leg + 0.01f, 0.90f, 0.20f).Paint("D8402E")
        .Add(Shape.Box(0.12f, 0.12f, 0.03f, 0).Turn(-4, 180, -9).Move(Skeleton.Leg + 0.03f, 1.30f, -0.205f).Paint("E8B84A"));

    /// <summary>
    /// Warp must come after Move: its limit is then a height above the ground, and what lies below
    /// 0.02 is raised to it, which makes a flat sole. Before the move the same limit would cut the
    /// ball near its middle.
    /// </summary>
    private static Shape Clog() => Shape.Ball(0.16f, 0.13f, 0.19f, 10, 6)
        .Move(Skeleton.Leg, 0.13f, 0.14f).Warp(point => point with { Y = MathF.Max(point.Y, 0.02f) }).Paint("C9782E");

    /// <summary>
    /// The wheel is turned by 90 degrees about z, so its axis points sideways. The rod behind the
    /// heel ends at about z = -0.28, inside the wheel around -0.29, and so holds it.
    /// </summary>
    private static Shape Spur() => Shape.Lathe(8, (0.055f, 0), (0.055f, 0.015f)).Turn(0, 0, 90).Move(Skeleton.Leg, 0.22f, -0.29f).Paint(Brass)
        .Add(Shape.Box(0.30f, 0.035f, 0.05f, 0.01f).Move(Skeleton.Leg, 0.22f, -0.10f).Paint(Brass), Shape.Box(0.03f, 0.035f, 0.12f, 0)
        .Move(Skeleton.Leg, 0.22f, -0.22f).Paint(Brass));

    /// <summary>
    /// One upright row, counted from the lowest button: 4 from 1.88 with 0.17 between them gives
    /// 1.88, 2.05, 2.22 and 2.39. Each is laid on the cloth by Front at its own height. Front knows
    /// nothing of x, so this suits rows near the middle of the chest.
    /// </summary>
    private static Shape Buttons(float x, int count, float lowest, float apart, string color)
    {
        var buttons = new Shape();
        for (int i = 0; i < count; i++)
            buttons.Add(Shape.Lathe(8, (0.030f, 0), (0.022f, 0.02f)).Turn(90, 0, 0).Move(x, lowest + apart * i, Front(lowest + apart * i))
                .Paint(color));
        return buttons;
    }

    /// <summary>A band around the whole trunk.</summary>
    private static Shape Band(float y, float high, string color)
    {
        // The 0.012 keeps the band outside the cloth instead of in the same plane. The coat is
        // measured only at the middle of the band and both rings use that size, so a high band
        // could sink in where the coat widens quickly.
        float wide = Side(y) + 0.012f, deep = Front(y) + 0.012f;
        return Shape.Loft(16, new(y - high / 2, wide, deep, 0, 0, 0.33f), new(y + high / 2, wide, deep, 0, 0, 0.33f)).Paint(color);
    }

    /// <summary>How far the front and the side of a coat are from the middle at some height.</summary>
    private static float Front(float y) => At(y, 1);
    private static float Side(float y) => At(y, 0);

    /// <summary>
    /// Rings of the coat: X is half the width, Y half the depth, Z the height. Keep them in rising
    /// height without repeats, since At searches upwards and divides by the difference of two
    /// heights. The field may stand below All only because All stores the functions without calling
    /// them; static fields are set from top to bottom.
    /// </summary>
    private static readonly Vector3[] sCoat = [new(0.38f, 0.275f, 1.76f), new(0.345f, 0.245f, 1.87f), new(0.395f, 0.27f, 2.16f),
        new(0.45f, 0.293f, 2.36f), new(0.46f, 0.25f, 2.52f), new(0.40f, 0.21f, 2.62f)];
    private static float At(float y, int side)
    {
        // Finds the first ring at or above y and pairs it with the one below. The lower limit of 1
        // makes sure that there is one below: at y = 1.76 the search gives 0, and the first two
        // rings are used.
        int next = Math.Clamp(Array.FindIndex(sCoat, position => position.Z >= y), 1, sCoat.Length - 1);
        var (low, high) = (sCoat[next - 1], sCoat[next]);
        // Halfway between two rings gives the mean: y = 2.26 lies between 2.16 and 2.36, so the
        // front is (0.27 + 0.293) / 2 = 0.2815.
        return float.Lerp(low[side], high[side], Math.Clamp((y - low.Z) / (high.Z - low.Z), 0, 1));
    }
}
