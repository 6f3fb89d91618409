/*
 * Describes two skins as data, an outfit with its colours and measures, together with functions
 * that build the shapes which clothes alone don't give. Costume.AddTo calls these functions when a
 * model is made: the outfit's pieces and the optional gear join the body, while the eyes become a
 * part of their own, named after the costume. Both heads start from the same Mask and add their
 * own ornaments. Shapes are mostly modelled at their final height on the person, and those that
 * come in pairs are built on one side and mirrored with Both.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Character skins that cover the whole body and the face.</summary>
internal static class Costumes
{
    private const string Iron = "4A505A", Dark = "23252B", Blood = "B3202A", Gold = "E0AE3E";
    private const string Scale = "B8301C", Belly = "F2A23A", Horn = "F3E3BE", Night = "2A1414";

    /// <summary>An iron knight who has crowned himself.</summary>
    public static readonly Costume Tyrant = new("Gunner_Tyrant", new()
    {
        Coat = Iron, Trim = Gold, Trousers = Dark, Boots = Iron, Gloves = Dark, Tails = 0.40f, Swing = 0.05f, BootTop = 0.86f, Cuff = 0.22f,
        Hat = Crown, OnCoat = Plates, OnTrousers = Knee,
    }, () => Slit(0.115f, 0.05f, -16).Paint("FF7A2A")) { Gear = ArmGun };

    /// <summary>A dragon with scales, horns and wings.</summary>
    public static readonly Costume FireDrake = new("Hunter_FireDrake", new()
    {
        Coat = Scale, Trim = Belly, Trousers = "8A2416", Boots = Night, Gloves = Night, Tails = 0.34f, Swing = 0.06f, BootTop = 0.78f, Cuff = 0.20f,
        Hat = DrakeHead, OnCoat = Wings,
    }, () => Slit(0.10f, 0.055f, -24).Paint("FFE066"));

    /// <summary>
    /// The box is slanted in its own plane first and then swung by 18 degrees to follow the curve
    /// of the mask. Its height of 3.17 is the middle of Bottom and Top in Costume, 3.09 and 3.25;
    /// move them together, or the picture of the eyes no longer fits.
    /// </summary>
    private static Shape Slit(float wide, float high, float slant) =>
        Shape.Box(wide, high, 0.03f, 0.01f).Turn(0, 0, -slant).Turn(0, 18, 0).Move(0.105f, 3.17f, 0.292f).Both();

    /// <summary>
    /// The second Paint covers the first, so their order matters. It darkens the faces that look
    /// ahead between the rings at 3.08 and 3.26: their middle is at 3.17, while that of the next
    /// row up, at 3.34, is outside. The band needs these two rings as its edges.
    /// </summary>
    private static Shape Mask(string color) => Shape.Loft(16,
            new(2.80f, 0.17f, 0.17f, 0, 0.03f), new(2.90f, 0.245f, 0.265f, 0, 0.02f), new(3.08f, 0.285f, 0.305f, 0, 0),
            new(3.26f, 0.295f, 0.312f, 0, -0.005f),
            new(3.42f, 0.282f, 0.30f, 0, -0.01f), new(3.55f, 0.20f, 0.22f, 0, -0.015f), new(3.62f, 0.06f, 0.07f, 0, -0.02f))
        .Paint(color).Paint("0E0D10", (middle, normal) => middle.Y is > 3.08f and < 3.26f && normal.Z > 0.45f);

    /// <summary>A gun on the right forearm, which fires when the arms are spread. The game finds its muzzle by the joint's name.</summary>
    private static Shape ArmGun(Model model, Skeleton skeleton)
    {
        var arm = skeleton.RightArm.Lower;
        var along = Skeleton.ArmDirection;
        // At right angles to the arm and to the forward axis: an arm pointing straight down, (0,
        // -1, 0), gives (1, 0, 0), away from the body on the right side.
        var outwards = Vector3.Cross(Vector3.UnitZ, along);
        // The joint's place is relative to the arm. Its 0.72 along the arm is also where the last
        // barrel ends, so the two have to change together.
        model.Joint("VL_Weapon_MachineGun_M249", arm, outwards * 0.19f + along * 0.72f, Pose.Axes(outwards, Vector3.UnitZ, along));
        // The pieces overlap a little, such as 0.38 to 0.44 over 0.06 to 0.42, so no gap shows.
        // They are painted before they are added, which lets them keep their own colours.
        return Barrel(0.06f, 0.42f, 0.085f).Paint(Dark)
            .Add(Barrel(0.38f, 0.44f, 0.095f).Paint(Gold), Barrel(0.42f, 0.68f, 0.045f).Paint(Iron), Barrel(0.65f, 0.72f, 0.06f).Paint(Gold))
            .Follow(arm);

        // Unlike the joint, the shape is built in the model's space, so the arm's position is
        // added here before Follow ties it to the arm.
        Shape Barrel(float from, float to, float radius)
            => Shape.Stick(along * from, along * to, radius, radius, 8).Move(arm.ModelPosition + outwards * 0.19f);
    }

    private static Shape Crown()
    {
        var helm = Mask(Iron).Add(
            Shape.Loft(16, new(3.37f, 0.302f, 0.32f, 0, -0.01f), new(3.45f, 0.298f, 0.316f, 0, -0.01f)).Paint(Gold),
            Shape.Box(0.05f, 0.30f, 0.05f, 0.015f).Move(0, 2.97f, 0.30f).Paint(Gold),
            Shape.Tube(6, (new(0, 3.56f, 0.20f), 0.05f), (new(0, 3.74f, 0.08f), 0.085f), (new(0, 3.76f, -0.14f), 0.10f),
                (new(0, 3.60f, -0.36f), 0.10f),
                (new(0, 3.30f, -0.46f), 0.08f), (new(0, 3.02f, -0.44f), 0.01f)).Size(0.7f, 1, 1).Paint(Blood));
        // Nine spikes at 40 degrees make the full circle. Move comes before Turn, so that a spike
        // travels round the head and does not just spin on the spot. Its foot at 3.42 lies within
        // the gold band from 3.37 to 3.45.
        for (int spike = 0; spike < 9; spike++)
            helm.Add(Shape.Stick(new(0, 0, 0), new(0, 0.20f, 0.045f), 0.048f, 0.004f, 4).Move(0, 3.42f, 0.305f).Turn(0, spike * 40, 0).Paint(Gold));
        return helm;
    }

    /// <summary>A breastplate, shoulders with spikes, and a short red cape.</summary>
    private static Shape Plates()
    {
        var shoulder = Shape.Ball(0.22f, 0.16f, 0.22f, 10, 6).Turn(0, 0, -20).Move(0.50f, 2.60f, 0).Paint(Iron);
        // The feet of the spikes are 0.10 apart and the tips 0.17, so they fan out. They join the
        // shoulder before it is mirrored.
        for (int spike = -1; spike <= 1; spike++)
            shoulder.Add(Shape.Stick(new(0.52f, 2.68f, 0.10f * spike), new(0.66f, 2.92f, 0.17f * spike), 0.045f, 0.004f, 5).Paint(Gold));
        // Both comes before Add, because the breastplate, the cape and the collar lie in the
        // middle and must not be doubled.
        return shoulder.Both().Add(
            Shape.Loft(12, new(2.02f, 0.385f, 0.28f, Square: 0.4f), new(2.30f, 0.44f, 0.33f, 0, 0.02f, 0.4f),
                new(2.50f, 0.42f, 0.30f, 0, 0.01f, 0.4f),
                new(2.62f, 0.32f, 0.23f, Square: 0.3f)).Paint("6A727E"),
            Shape.Lathe(4, (0.11f, 0), (0.05f, 0.05f)).Turn(90, 0, 0).Size(0.8f, 1.3f, 1).Move(0, 2.34f, 0.335f).Paint(Blood),
            Shape.Loft(12, new(1.64f, 0.44f, 0.05f, 0, -0.46f, 0.3f), new(2.10f, 0.42f, 0.06f, 0, -0.37f, 0.3f),
                new(2.60f, 0.36f, 0.08f, 0, -0.24f, 0.3f)).Paint(Blood),
            Shape.Loft(14, new(2.58f, 0.33f, 0.25f), new(2.72f, 0.26f, 0.24f, 0, 0.01f), new(2.82f, 0.24f, 0.23f, 0, 0.01f)).Paint(Dark));
    }

    private static Shape Knee() => Shape.Ball(0.11f, 0.14f, 0.08f, 8, 5).Move(Skeleton.Leg, 0.96f, 0.17f).Paint(Gold);

    /// <summary>The head of the dragon: its upper jaw is a visor over the mask.</summary>
    private static Shape DrakeHead()
    {
        // The loft is built upright and tipped forwards, so its heights become depths: -0.06 to
        // 0.37 ends up at 0.07 to 0.50. At the back it reaches down to 3.44 - 0.13 = 3.31, just
        // above the dark band of the mask.
        var jaw = Shape.Loft(10, new(-0.06f, 0.27f, 0.13f, Square: 0.2f), new(0.14f, 0.235f, 0.115f, Square: 0.2f),
            new(0.30f, 0.155f, 0.075f, 0, 0.02f, 0.2f),
            new(0.37f, 0.10f, 0.04f, 0, 0.03f)).Turn(90, 0, 0).Move(0, 3.44f, 0.13f).Paint(Scale);
        var horn = Shape.Tube(6, (new(0.19f, 3.50f, -0.02f), 0.065f), (new(0.30f, 3.66f, -0.16f), 0.052f), (new(0.35f, 3.74f, -0.38f), 0.036f),
            (new(0.33f, 3.86f, -0.56f), 0.004f)).Paint(Horn);
        var tooth = Shape.Stick(new(0.20f, 3.35f, 0.36f), new(0.20f, 3.25f, 0.375f), 0.022f, 0.002f, 4).Paint(Horn);
        var head = Mask(Scale).Add(jaw, horn.Both(), tooth.Both(), Shape.Ball(0.045f, 0.03f, 0.05f, 6, 4).Move(0.07f, 3.52f, 0.43f)
            .Paint(Night).Both());
        for (int spine = 0; spine < 5; spine++)
        {
            // The angles run from -8 to 96 degrees in steps of 26, from just before the top of the
            // head down to its back. The centre is at height 3.28; the feet lie 0.33 from it and
            // the tips 0.52, drawn back by another 0.06.
            var (sine, cosine) = MathF.SinCos((spine * 26 - 8) * MathF.PI / 180);
            head.Add(Shape.Stick(new(0, 3.28f + 0.33f * cosine, -0.33f * sine),
                new(0, 3.28f + 0.52f * cosine, -0.52f * sine - 0.06f), 0.05f, 0.004f, 4).Paint(Belly));
        }
        return head;
    }

    /// <summary>
    /// The skin is a flat outline whose first number matches the z of the fingers: its corner
    /// (0.52, 0.56) belongs to the finger's point (0, 0.57, 0.52). Change both together, or the
    /// fingers leave the skin.
    /// </summary>
    private static Shape Wings()
    {
        // Three fingers with skin between them.
        var wing = Shape.Profile(0.035f, 0.012f, (0, 0), (0.16f, 0.30f), (0.52f, 0.56f), (0.92f, 0.46f), (0.72f, 0.20f),
                (0.74f, -0.06f), (0.46f, -0.04f), (0.34f, -0.30f), (0.14f, -0.16f))
            .Paint(Belly)
            .Add(Shape.Tube(5, (new(0, 0, 0), 0.045f), (new(0, 0.30f, 0.16f), 0.042f), (new(0, 0.57f, 0.52f), 0.034f),
            (new(0, 0.47f, 0.94f), 0.008f)).Paint(Scale),
                Shape.Stick(new(0, 0.54f, 0.50f), new(0, -0.08f, 0.75f), 0.026f, 0.008f, 5).Paint(Scale),
                Shape.Stick(new(0, 0.42f, 0.32f), new(0, -0.32f, 0.345f), 0.026f, 0.008f, 5).Paint(Scale))
            .Turn(0, 118, 0).Move(0.12f, 2.42f, -0.28f);
        var tail = Shape.Tube(8, (new(0, 1.76f, -0.22f), 0.12f), (new(0.02f, 1.56f, -0.46f), 0.11f), (new(0.06f, 1.30f, -0.70f), 0.08f),
            (new(0.14f, 1.20f, -0.98f), 0.045f),
            (new(0.24f, 1.30f, -1.18f), 0.01f)).Paint(Scale);
        var belly = new Shape();
        // The plates get narrower downwards, from 0.34 to 0.26. Rows 1 and 2 stand 0.025 further
        // out, where the chest is deepest.
        for (int row = 0; row < 5; row++)
            belly.Add(Shape.Box(0.34f - 0.02f * row, 0.115f, 0.05f, 0.02f).Turn(-14, 0, 0)
                .Move(0, 2.50f - 0.125f * row, 0.255f + (row is 1 or 2 ? 0.035f : 0.01f)).Paint(Belly));
        // The wing alone is mirrored; the tail bends to one side and would otherwise appear twice.
        return wing.Both().Add(tail, belly, Shape.Loft(14, new(2.58f, 0.33f, 0.24f), new(2.72f, 0.26f, 0.24f, 0, 0.01f),
            new(2.83f, 0.23f, 0.22f, 0, 0.01f)).Paint("8A2416"));
    }
}
