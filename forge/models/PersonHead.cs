using System.Numerics;

namespace Vorrelund.Forge;

/// Head, face and hair.
internal static class PersonHead
{
    public static Shape Build(Person person, Skeleton skeleton)
    {
        float female = person.Female ? 1 : 0, jaw = 1 - 0.1f * female;
        var head = Shape.Loft(14,
                new Ring(2.86f, 0.09f * jaw, 0.08f, 0, 0.10f, 0.3f), new Ring(2.89f, 0.15f * jaw, 0.145f, 0, 0.075f, 0.35f), new Ring(2.98f, 0.205f * jaw, 0.215f, 0, 0.035f, 0.35f),
                new Ring(3.10f, 0.235f, 0.25f, 0, 0.015f, 0.3f), new Ring(3.24f, 0.245f, 0.262f, 0, 0, 0.25f), new Ring(3.38f, 0.235f, 0.25f, 0, -0.01f, 0.2f),
                new Ring(3.49f, 0.18f, 0.195f, 0, -0.015f, 0.1f), new Ring(3.54f, 0.09f, 0.10f, 0, -0.02f))
            .Add(Shape.Loft(6, new Ring(3.085f, 0.038f, 0.035f, 0, 0.272f), new Ring(3.11f, 0.036f, 0.04f, 0, 0.272f), new Ring(3.21f, 0.018f, 0.015f, 0, 0.255f)))
            .Add(Shape.Box(0.045f, 0.11f, 0.08f, 0.02f).Turn(0, 12, 0).Move(0.245f, 3.15f, -0.01f).Both())
            .Paint(person.Skin);
        head.Add(Shape.Ball(0.056f, 0.055f, 0.03f, 10, 5).Turn(0, 14, 0).Move(0.098f, 3.185f, 0.236f).Paint("F6F1EA").Both(),
            Shape.Ball(0.031f, 0.044f, 0.016f, 8, 4).Turn(0, 10, 0).Move(0.092f, 3.185f, 0.261f).Paint("4A3426").Both(),
            Shape.Box(0.125f, 0.027f, 0.04f, 0.01f).Turn(0, 12, 4).Move(0.103f, 3.275f, 0.245f).Paint(person.Hair).Both(),
            Shape.Box(0.105f, 0.024f, 0.03f, 0.008f).Move(0, 3.005f, 0.248f).Paint("A8664E"));
        return head.Follow(skeleton.Head);
    }

    public static Shape Hair(Person person) => Shape.Loft(14,
            new Ring(3.00f, 0.20f, 0.16f, 0, -0.10f, 0.2f), new Ring(3.10f, 0.258f, 0.21f, 0, -0.075f, 0.25f), new Ring(3.24f, 0.275f, 0.25f, 0, -0.04f, 0.25f),
            new Ring(3.36f, 0.278f, 0.292f, 0, -0.008f, 0.25f), new Ring(3.45f, 0.262f, 0.285f, 0, 0, 0.25f), new Ring(3.54f, 0.20f, 0.22f, 0, -0.01f, 0.15f), new Ring(3.59f, 0.10f, 0.11f, 0, -0.02f))
        .Paint(person.Hair);
}
