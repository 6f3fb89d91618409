using System.Numerics;

namespace Vorrelund.Forge;

// Shotguns, rifles and sniper rifles.
internal static partial class Weapons
{
    /// <summary>A pump-action shotgun.</summary>
    public static Model Gatekeeper() => Gun(new Vector3(0, 0.15f, 1.32f), new Vector3(0, 0.06f, 0.2f), new Shape().Add(
        Shape.Profile(0.115f, 0.02f, (-0.16f, 0.02f), (0.42f, 0.03f), (0.42f, 0.20f), (0.36f, 0.215f), (-0.12f, 0.20f)).Paint(Dark),
        Shape.Profile(0.10f, 0.02f, (-0.13f, 0.17f), (-0.62f, 0.13f), (-0.64f, -0.13f), (-0.30f, -0.02f), (-0.13f, 0)).Paint(Dark),
        Shape.Box(0.10f, 0.27f, 0.04f, 0.012f).Move(0, 0, -0.65f).Paint("8E3B2C"),
        Grip(0).Paint(Dark), Guard(0.02f, 0.17f, 0.03f),
        Tube(0.042f, 0.40f, 1.31f, 0.155f).Paint(Steel), Tube(0.036f, 0.40f, 1.16f, 0.065f).Paint(Bright),
        Shape.Profile(0.14f, 0.03f, (0.46f, 0), (0.84f, 0), (0.84f, 0.12f), (0.46f, 0.12f)).Paint(Wood),
        Slots(6, 0.144f, 0.05f, 0.022f, 0.06f, 0.50f, 0.058f),
        Shape.Box(0.02f, 0.05f, 0.03f, 0).Move(0, 0.21f, 1.27f).Paint(Brass),
        Slots(4, 0.122f, 0.045f, 0.035f, 0.12f, 0.06f, 0.075f)));

    /// <summary>A shotgun with a drum magazine.</summary>
    public static Model Bellows() => Gun(new Vector3(0, 0.14f, 1.14f), new Vector3(0, 0.06f, 0.15f), new Shape().Add(
        Shape.Profile(0.13f, 0.025f, (-0.20f, 0.03f), (0.46f, 0.03f), (0.46f, 0.21f), (-0.20f, 0.21f)).Paint(Steel),
        PlasticStock(0.60f), Grip(0).Paint(Dark), Guard(0.04f, 0.17f, 0.04f),
        Drum(0.32f, -0.12f, 0.17f, 0.14f),
        Shape.Profile(0.14f, 0.025f, (0.46f, 0.04f), (0.86f, 0.06f), (0.86f, 0.17f), (0.46f, 0.20f)).Paint(Dark),
        Slots(5, 0.144f, 0.03f, 0.04f, 0.15f, 0.52f, 0.07f),
        Tube(0.045f, 0.84f, 1.13f, 0.14f).Paint(Steel), Tube(0.06f, 1.02f, 1.13f, 0.14f).Paint(Dark), Sights(0.21f, -0.10f, 0.80f)));

    /// <summary>A long rifle with a wooden stock.</summary>
    public static Model Drover() => Gun(new Vector3(0, 0.13f, 1.38f), new Vector3(0, 0.08f, 0.2f), new Shape().Add(
        Shape.Profile(0.105f, 0.02f, (-0.68f, -0.12f), (-0.70f, 0.11f), (-0.24f, 0.14f), (0, 0.10f), (0.92f, 0.10f), (0.92f, 0.03f), (0.40f, 0),
            (0.06f, 0), (-0.02f, -0.10f), (-0.14f, -0.11f), (-0.16f, 0), (-0.34f, -0.02f)).Paint(Wood),
        Shape.Box(0.11f, 0.25f, 0.035f, 0.01f).Move(0, 0, -0.70f).Paint(Dark),
        Shape.Profile(0.10f, 0.018f, (-0.14f, 0.10f), (0.40f, 0.10f), (0.38f, 0.20f), (-0.10f, 0.20f)).Paint(Steel),
        Magazine(0.24f, 0.01f, 0.20f, 0.04f).Paint(Dark), Guard(0.03f, 0.17f, 0.01f),
        Tube(0.032f, 0.38f, 1.30f, 0.14f).Paint(Steel), Tube(0.045f, 1.24f, 1.37f, 0.13f).Paint(Dark),
        Shape.Box(0.115f, 0.10f, 0.04f, 0.008f).Move(0, 0.08f, 0.72f).Paint(Steel), Sights(0.2f, -0.05f, 1.18f),
        Shape.Stick(new(0.05f, 0.16f, 0.12f), new(0.12f, 0.16f, 0.12f), 0.016f).Paint(Brass)));

    /// <summary>A short rifle with the magazine behind the grip and a lamp under the barrel.</summary>
    public static Model Lamplighter() => Gun(new Vector3(0, 0.13f, 0.94f), new Vector3(0, 0.08f, 0.05f), new Shape().Add(
        Shape.Profile(0.125f, 0.025f, (-0.64f, -0.08f), (-0.66f, 0.16f), (-0.20f, 0.21f), (0.38f, 0.21f), (0.66f, 0.17f), (0.66f, 0.04f),
            (0.10f, 0.03f), (-0.18f, 0.03f), (-0.50f, -0.10f)).Paint("6E7352"),
        Shape.Box(0.13f, 0.24f, 0.035f, 0.012f).Move(0, 0.04f, -0.66f).Paint(Dark),
        Grip(0).Paint(Dark), Guard(0.05f, 0.20f, 0.04f),
        Magazine(-0.33f, 0, 0.30f, 0.06f).Paint(Dark),
        Tube(0.03f, 0.64f, 0.93f, 0.13f).Paint(Dark), Tube(0.045f, 0.82f, 0.92f, 0.13f).Paint(Steel),
        Shape.Box(0.05f, 0.03f, 0.48f, 0.006f).Move(0, 0.235f, 0.14f).Paint(Dark),
        Tube(0.035f, 0.58f, 0.76f, 0.02f).Paint(Dark), Tube(0.03f, 0.755f, 0.77f, 0.02f).Paint("FFE9A8"),
        Sights(0.24f, -0.02f, 0.34f)));

    /// <summary>A rifle with a carrying handle over the receiver, which also holds the sight.</summary>
    public static Model Surveyor() => Gun(new Vector3(0, 0.12f, 1.26f), new Vector3(0, 0.08f, 0.15f), new Shape().Add(
        Shape.Profile(0.115f, 0.02f, (-0.18f, 0.03f), (0.40f, 0.03f), (0.40f, 0.18f), (-0.18f, 0.18f)).Paint(Bright),
        PlasticStock(0.68f), Grip(0).Paint(Dark), Guard(0.04f, 0.17f, 0.04f),
        Magazine(0.26f, 0.04f, 0.30f, 0.06f).Paint(Steel),
        Shape.Profile(0.13f, 0.03f, (0.40f, 0.04f), (0.86f, 0.06f), (0.86f, 0.17f), (0.40f, 0.18f)).Paint(Dark),
        Slots(6, 0.134f, 0.02f, 0.03f, 0.15f, 0.46f, 0.065f),
        Shape.Profile(0.035f, 0.008f, (-0.08f, 0.17f), (-0.04f, 0.28f), (0.28f, 0.28f), (0.34f, 0.17f), (0.28f, 0.17f), (0.24f, 0.24f),
            (0, 0.24f), (-0.02f, 0.17f)).Paint(Dark),
        Shape.Profile(0.03f, 0.006f, (0.86f, 0.10f), (0.94f, 0.10f), (0.90f, 0.27f), (0.87f, 0.27f)).Paint(Dark),
        Tube(0.028f, 0.84f, 1.20f, 0.12f).Paint(Dark), Tube(0.042f, 1.14f, 1.25f, 0.12f).Paint(Steel)));

    /// <summary>A silenced, dark sniper rifle with a skeleton stock.</summary>
    public static Model Nightjar() => Gun(new Vector3(0, 0.15f, 1.50f), new Vector3(0, 0.08f, 0.2f), new Shape().Add(
        Shape.Profile(0.11f, 0.02f, (-0.20f, 0.03f), (0.44f, 0.03f), (0.44f, 0.20f), (-0.20f, 0.20f)).Paint(Dark),
        Shape.Profile(0.085f, 0.016f, (-0.18f, 0.18f), (-0.66f, 0.16f), (-0.68f, -0.12f), (-0.58f, -0.12f), (-0.56f, 0.06f), (-0.30f, 0.08f),
            (-0.18f, 0.05f)).Paint("4A3A2E"),
        Grip(0).Paint("4A3A2E"), Guard(0.04f, 0.17f, 0.04f),
        Magazine(0.25f, 0.04f, 0.22f, 0.02f).Paint(Steel),
        Shape.Profile(0.11f, 0.025f, (0.44f, 0.05f), (0.84f, 0.07f), (0.84f, 0.17f), (0.44f, 0.19f)).Paint("4A3A2E"),
        Tube(0.03f, 0.82f, 1.12f, 0.15f).Paint(Steel), Tube(0.055f, 1.08f, 1.49f, 0.15f).Paint(Dark),
        Scope().Move(0, 0.34f, -0.20f)));

    /// <summary>A heavy sniper rifle on a bipod.</summary>
    public static Model Vigil() => Gun(new Vector3(0, 0.16f, 1.80f), new Vector3(0, 0.08f, 0.3f), new Shape().Add(
        Shape.Profile(0.14f, 0.025f, (-0.24f, 0.02f), (0.60f, 0.02f), (0.60f, 0.22f), (-0.24f, 0.22f)).Paint(Steel),
        Shape.Profile(0.12f, 0.022f, (-0.22f, 0.20f), (-0.68f, 0.18f), (-0.70f, -0.12f), (-0.50f, -0.12f), (-0.40f, 0.02f), (-0.22f, 0.04f))
            .Paint("7A7248"),
        Shape.Box(0.13f, 0.31f, 0.05f, 0.015f).Move(0, 0.03f, -0.71f).Paint(Dark),
        Grip(0).Paint(Dark), Guard(0.04f, 0.18f, 0.03f),
        Magazine(0.28f, 0.03f, 0.20f, 0).Paint(Dark),
        Shape.Profile(0.13f, 0.025f, (0.58f, 0.04f), (0.92f, 0.06f), (0.92f, 0.19f), (0.58f, 0.20f)).Paint("7A7248"),
        Tube(0.045f, 0.90f, 1.64f, 0.16f).Paint(Steel), Shape.Box(0.15f, 0.11f, 0.17f, 0.02f).Move(0, 0.16f, 1.71f).Paint(Dark),
        Slots(2, 0.154f, 0.05f, 0.03f, 0.16f, 1.67f, 0.07f),
        Shape.Stick(new(0.04f, 0.06f, 0.90f), new(0.14f, -0.12f, 0.62f), 0.016f).Paint(Dark).Both(),
        Scope().Size(1.12f).Move(0, 0.36f, -0.24f)));
}
