using System.Numerics;

namespace Vorrelund.Engine;

/// What templates say about things in the world.
internal static class WorldAttributes
{
    public static readonly Vocabulary Words = new()
    {
        { "camera", () => new Camera() },
        { "light", () => new Light() },
        { "particles", () => new Particles() },
        { "trail", () => new Trail() },
        { "line", () => new Line() },

        // What a figure does from the start.
        { "clip", (Animator figure, TemplateValue value) => figure.Clip = value.Text },

        // A collider, by its size and, if it stands beside its node, its center: box="4 3 0.2 0 1.5 0", capsule="0.4 1.8" (radius, height).
        { "box", (Node node, TemplateValue value) => node.Add(ReadBox(value.Numbers)) },
        { "capsule", (Node node, TemplateValue value) => node.Add(ReadCapsule(value.Numbers)) },
    };

    private static Collider ReadBox(float[] numbers) => numbers switch
    {
        [var x, var y, var z] => Collider.Box(new Vector3(x, y, z)),
        [var x, var y, var z, ..] and { Length: 6 } => Collider.Box(new Vector3(x, y, z), new Vector3(numbers.AsSpan(3))),
        _ => throw new FormatException("a box has three numbers for its size, and three more if it has a center of its own"),
    };

    private static Collider ReadCapsule(float[] numbers) => numbers switch
    {
        [var radius, var height] => Collider.Capsule(radius, height),
        [var radius, var height, ..] and { Length: 5 } => Collider.Capsule(radius, height, new Vector3(numbers.AsSpan(2))),
        _ => throw new FormatException("a capsule has a radius and a height, and three more numbers if it has a center of its own"),
    };
}
