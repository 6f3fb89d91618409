using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Marks on the ground that only the player sees.</summary>
internal static class Marks
{
    private const string Target = "EA4A2C", Throw = "F3F1EC", Guide = "18B4F0";

    /// <summary>The field that a weapon reaches: 10 units to each side, of which the material shows what lies within an angle.</summary>
    public static Model AttackState() => Flat(Square(10).Clear(_ => 0.6f).Material("Sector"));

    /// <summary>The shade over all that the player cannot see. It is wider than the picture, even through a scope.</summary>
    public static Model VisionRangeNotice() => Flat(Square(240).Clear(_ => 1).Material("Vision"));

    /// <summary>The path of a throw, 5 units long: arrowheads that grow brighter towards its end.</summary>
    public static Model ThrowIndicator()
    {
        var heads = new Shape();
        for (float z = 0.7f; z < 5; z += 0.7f) heads.Add(Arrowhead().Move(0, 0, z));
        return Flat(heads.Paint(Throw).Clear(point => 0.15f + 0.14f * point.Z).Material("Shadow"));
    }

    /// <summary>A ring in four pieces around somebody whom a shot would hit.</summary>
    public static Model TargetNotice()
    {
        var ring = new Shape();
        for (int piece = 0; piece < 4; piece++) ring.Add(Arc(1.25f, 1.5f, 50).Turn(0, piece * 90, 0));
        return Flat(ring.Paint(Target).Clear(_ => 0.9f).Material("Shadow"));
    }

    /// <summary>The collider of a person, for developers: 2 high and 1 wide, around its middle.</summary>
    public static Model DummyCapsule() => new Model { Shade = 0 }.Part("Capsule",
        Shape.Lathe(12, (0, -1), (0.3f, -0.9f), (0.5f, -0.5f), (0.5f, 0.5f), (0.3f, 0.9f), (0, 1)).Paint(Target).Clear(_ => 0.4f));

    /// <summary>Marks the place where something comes down from the sky.</summary>
    public static Model AirDropMark()
    {
        var quarter = Arc(3, 3.4f, 66).Add(Arrowhead().Size(1.6f).Turn(0, 180, 0).Move(0, 0, 1.7f));
        var mark = new Shape();
        for (int piece = 0; piece < 4; piece++) mark.Add(quarter.Copy().Turn(0, piece * 90, 0));
        return Flat(mark.Paint(Target).Clear(_ => 0.85f).Material("Shadow"));
    }

    /// <summary>A pale disc in a ring under things that can be picked up, so that dark ones stand out. The game tints both.</summary>
    public static Model LootSpot()
        => Flat(Ring(0, 1.05f).Paint("B4B4B4").Clear(_ => 0.68f).Add(Ring(1.05f, 1.22f).Paint("B4B4B4").Clear(_ => 0.95f)).Material("Shadow"));

    /// <summary>The place where a beginner is to stand, as large as the game wants him to meet it, and the arrow that leads there.</summary>
    public static Model TutorialTarget() => Flat(Ring(0.6f, 0.85f).Add(Ring(0, 0.3f)).Paint(Guide).Material("Glow"));
    public static Model TutorialArrow() => Flat(Arrowhead().Size(1.7f, 1, 2).Paint(Guide).Material("Glow"));

    private static Model Flat(Shape shape) => new Model { Shade = 0 }.Part("Effect", shape);

    private static Shape Square(float half)
        => Shape.Sheet(1, 1, (column, row) => new Vector3(column == 0 ? -half : half, 0, row == 0 ? -half : half)).Paint("FFFFFF");

    private static Shape Arrowhead()
        => Shape.Sheet(2, 1, (column, row) => new Vector3((column - 1) * 0.45f, 0, (column == 1 ? 0.3f : 0) - (row == 0 ? 0.25f : 0)));

    private static Shape Ring(float inside, float outside) => Arc(inside, outside, 360, 24);

    private static Shape Arc(float inside, float outside, float angle, int steps = 6) => Shape.Sheet(steps, 1, (column, row) =>
    {
        var (sine, cosine) = MathF.SinCos(((float)column / steps - 0.5f) * angle * MathF.PI / 180);
        return new Vector3(sine, 0, cosine) * (row == 0 ? inside : outside);
    });
}
