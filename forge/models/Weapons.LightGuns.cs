using System.Numerics;

namespace Vorrelund.Forge;

// Pistols and submachine guns.
internal static partial class Weapons
{
    /// <summary>A long and heavy pistol, black and white like the bird.</summary>
    public static Model Magpie() => Gun(new Vector3(0, 0.165f, 0.62f), new Vector3(0, 0.05f, 0.1f), new Shape().Add(
        Shape.Profile(0.125f, 0.018f, (-0.12f, 0.10f), (0.58f, 0.10f), (0.58f, 0.20f), (0.53f, 0.245f), (-0.12f, 0.245f), (-0.16f, 0.18f))
            .Paint("C9CDD2"),
        Shape.Profile(0.11f, 0.014f, (-0.06f, 0.11f), (0.52f, 0.11f), (0.52f, 0.05f), (0.18f, 0.03f), (0.08f, -0.02f), (0.03f, -0.23f),
            (-0.15f, -0.21f), (-0.08f, 0.02f)).Paint(Dark),
        Shape.Profile(0.118f, 0.012f, (0.05f, -0.01f), (0.02f, -0.18f), (-0.12f, -0.165f), (-0.06f, 0)).Paint(Wood),
        Guard(0.08f, 0.24f, 0.04f),
        Tube(0.038f, 0.55f, 0.61f, 0.165f).Paint(Dark),
        Shape.Box(0.05f, 0.03f, 0.50f, 0.006f).Move(0, 0.25f, 0.24f).Paint(Steel),
        Shape.Box(0.02f, 0.04f, 0.05f, 0).Move(0, 0.272f, 0.50f).Paint("E05A3A"),
        Slots(5, 0.128f, 0.10f, 0.012f, 0.175f, -0.09f, 0.027f)));

    /// <summary>A small pistol with an extended magazine.</summary>
    public static Model Linnet() => Gun(new Vector3(0, 0.15f, 0.49f), new Vector3(0, 0.05f, 0.08f), new Shape().Add(
        Shape.Profile(0.11f, 0.016f, (-0.10f, 0.09f), (0.36f, 0.09f), (0.36f, 0.20f), (0.32f, 0.215f), (-0.11f, 0.215f), (-0.13f, 0.16f))
            .Paint(Steel),
        Shape.Profile(0.095f, 0.012f, (-0.05f, 0.10f), (0.34f, 0.10f), (0.34f, 0.045f), (0.15f, 0.03f), (0.07f, -0.02f), (0.03f, -0.20f),
            (-0.12f, -0.18f), (-0.07f, 0.02f)).Paint(Dark),
        Shape.Profile(0.07f, 0.01f, (0.02f, -0.17f), (0, -0.36f), (-0.11f, -0.34f), (-0.10f, -0.16f)).Paint(Bright),
        Shape.Profile(0.12f, 0.014f, (0.37f, 0.08f), (0.47f, 0.08f), (0.47f, 0.21f), (0.37f, 0.21f)).Paint("8E3B2C"),
        Slots(2, 0.124f, 0.02f, 0.02f, 0.185f, 0.395f, 0.045f),
        Guard(0.07f, 0.21f, 0.04f),
        Slots(3, 0.113f, 0.08f, 0.012f, 0.16f, -0.07f, 0.027f)));

    /// <summary>A submachine gun pressed out of sheet metal.</summary>
    public static Model Gadfly() => Gun(new Vector3(0, 0.12f, 0.86f), new Vector3(0, 0.08f, 0.12f), new Shape().Add(
        Shape.Profile(0.12f, 0.02f, (-0.22f, 0.05f), (0.50f, 0.05f), (0.50f, 0.19f), (-0.22f, 0.20f)).Paint(Steel),
        Shape.Profile(0.13f, 0.02f, (0.46f, 0.02f), (0.70f, 0.04f), (0.70f, 0.17f), (0.46f, 0.18f)).Paint(Dark),
        Grip(0).Paint(Dark), Guard(0.04f, 0.18f, 0.05f),
        Magazine(0.30f, 0.05f, 0.40f, 0.02f).Paint(Bright),
        Tube(0.03f, 0.68f, 0.86f, 0.12f).Paint(Dark), Tube(0.045f, 0.76f, 0.85f, 0.12f).Paint(Steel),
        WireStock(-0.22f, -0.60f),
        Sights(0.2f, -0.12f, 0.64f), Slots(5, 0.134f, 0.02f, 0.022f, 0.12f, 0.50f, 0.04f)));

    /// <summary>A light submachine gun with a jacket full of holes around the barrel.</summary>
    public static Model Lacewing() => Gun(new Vector3(0, 0.13f, 1.0f), new Vector3(0, 0.08f, 0.15f), new Shape().Add(
        Shape.Profile(0.11f, 0.02f, (-0.18f, 0.04f), (0.40f, 0.05f), (0.40f, 0.19f), (-0.18f, 0.19f)).Paint(Bright),
        WoodStock(0.62f), Grip(0).Paint(Wood), Guard(0.03f, 0.17f, 0.04f),
        Magazine(0.27f, 0.05f, 0.34f, 0.14f).Paint(Dark),
        Tube(0.058f, 0.38f, 0.88f, 0.13f).Paint(Steel), Slots(8, 0.122f, 0.035f, 0.03f, 0.13f, 0.43f, 0.056f),
        Slots(8, 0.035f, 0.122f, 0.03f, 0.13f, 0.43f, 0.056f),
        Shape.Profile(0.11f, 0.02f, (0.42f, 0.02f), (0.68f, 0.03f), (0.68f, 0.10f), (0.42f, 0.10f)).Paint(Wood),
        Tube(0.03f, 0.86f, 0.99f, 0.13f).Paint(Dark), Sights(0.19f, -0.10f, 0.84f)));

    /// <summary>A submachine gun no longer than a forearm. The magazine stands in the grip.</summary>
    public static Model Midge() => Gun(new Vector3(0, 0.13f, 0.70f), new Vector3(0, 0.05f, 0.15f), new Shape().Add(
        Shape.Profile(0.14f, 0.025f, (-0.16f, 0.05f), (0.58f, 0.05f), (0.58f, 0.17f), (0.52f, 0.21f), (-0.16f, 0.21f)).Paint(Steel),
        Shape.Profile(0.10f, 0.014f, (-0.05f, 0.06f), (0.09f, 0.06f), (0.07f, -0.20f), (-0.07f, -0.20f)).Paint(Dark),
        Shape.Profile(0.07f, 0.01f, (0.05f, -0.18f), (0.04f, -0.46f), (-0.06f, -0.46f), (-0.05f, -0.18f)).Paint(Bright),
        Guard(0.08f, 0.22f, 0.06f),
        Shape.Profile(0.075f, 0.014f, (0.50f, 0.06f), (0.59f, 0.06f), (0.57f, -0.14f), (0.50f, -0.14f)).Paint(Dark),
        Tube(0.035f, 0.56f, 0.69f, 0.13f).Paint(Dark),
        Shape.Box(0.06f, 0.03f, 0.52f, 0.006f).Move(0, 0.215f, 0.20f).Paint(Dark),
        WireStock(-0.16f, -0.44f), Sights(0.23f, -0.06f, 0.46f)));
}
