using System.Numerics;

namespace Vorrelund.Forge;

/// Cars. They drive forward.
internal static class Vehicles
{
    private const string Dark = "25272A", Metal = "3A3E42";

    /// A boxy car for bad roads, with luggage on its roof and the head lamps on.
    public static Model Jeep()
    {
        const string paint = "6E7A4E";
        const float radius = 0.86f, axle = 0.9f, rear = -2.5f, front = 2.55f;
        List<(float, float)> side = [(-4.0f, 0.95f)];
        foreach (float z in new[] { rear, front })      // the arches over the wheels
            for (int i = 0; i <= 8; i++)
            {
                var (sine, cosine) = MathF.SinCos(MathF.PI * (1 - i / 8f));
                side.Add((z + 1.05f * cosine, axle + sine - (i is 0 or 8 ? 0.1f : 0)));
            }
        side.AddRange([(4.0f, 0.85f), (4.05f, 1.1f), (4.0f, 2.1f), (3.8f, 2.25f), (1.55f, 2.4f), (-3.9f, 2.42f), (-4.05f, 2.3f), (-4.05f, 1.1f)]);

        var jeep = Shape.Profile(3.5f, 0.12f, [.. side]).Paint(paint).Add(
            Shape.Profile(3.3f, 0.08f, (-3.95f, 2.3f), (1.5f, 2.3f), (0.95f, 3.75f), (-3.85f, 3.8f)).Paint("2A3033")
                .Paint("454C4E", (_, normal) => normal.Z > 0.4f),
            Shape.Profile(3.42f, 0.08f, (-4.0f, 3.68f), (1.02f, 3.62f), (0.9f, 3.9f), (-3.95f, 3.94f)).Paint(paint));
        foreach (var (bottom, top, width) in new[] { (1.48f, 0.98f, 0.10f), (-0.7f, -0.7f, 0.10f), (-2.2f, -2.2f, 0.085f), (-3.92f, -3.85f, 0.18f) })
            jeep.Add(Shape.Stick(new Vector3(1.66f, 2.35f, bottom), new Vector3(1.66f, 3.75f, top), width, width, 4).Paint(paint).Both());

        jeep.Add(
            Shape.Box(3.5f, 0.42f, 0.4f, 0.06f).Move(0, 0.98f, 4.15f).Paint(Dark),
            Shape.Box(3.4f, 0.42f, 0.3f, 0.06f).Move(0, 1, -4.15f).Paint(Dark),
            Shape.Box(3.1f, 0.45f, 7.4f, 0).Move(0, 0.85f, 0).Paint("17181A"),
            Shape.Box(2, 0.7f, 0.12f, 0.04f).Move(0, 1.72f, 4.03f).Paint(Dark),
            Shape.Lathe(12, (0.36f, 0), (0.38f, 0.08f), (0.30f, 0.10f)).Turn(90, 0, 0).Move(1.38f, 1.75f, 3.98f).Paint(Metal).Both(),
            Shape.Lathe(12, (0.29f, 0), (0.28f, 0.12f), (0.16f, 0.15f)).Turn(90, 0, 0).Move(1.38f, 1.75f, 3.98f).Paint("FFE9B8").Glow(3.2f).Both(),
            Shape.Box(0.2f, 0.34f, 0.08f, 0.02f).Move(1.55f, 1.75f, -4.08f).Paint("C8281E").Glow(1.2f).Both(),
            Shape.Box(0.32f, 0.26f, 0.16f, 0.05f).Move(1.92f, 2.6f, 1.25f).Paint(Dark).Both(),
            Shape.Box(0.05f, 0.06f, 0.26f, 0).Move(1.76f, 2.1f, 0.1f).Paint(Dark).Both(),
            Shape.Box(0.04f, 1.2f, 0.04f, 0).Move(1.745f, 1.7f, -0.7f).Paint(Dark).Both(),
            Shape.Box(0.04f, 1.2f, 0.04f, 0).Move(1.745f, 1.75f, 1.35f).Paint(Dark).Both());
        for (int i = 0; i < 6; i++) jeep.Add(Shape.Box(0.1f, 0.6f, 0.06f, 0).Move(-0.8f + i * 0.32f, 1.72f, 4.1f).Paint(paint));
        jeep.Add(Luggage(), Wheel(radius, 0.5f).Turn(0, -90, 0).Move(0, 2.05f, -4.35f));

        var model = new Model { Stands = true, ShadeReach = 1.4f, Crease = 36 }.Part("Body", jeep);
        foreach (var (x, z) in new[] { (1, front), (-1, front), (1, rear), (-1, rear) })
            model.Part("Tyre", Wheel(radius, 0.62f).Turn(0, x > 0 ? 0 : 180, 0),
                model.Joint($"Wheel_{(z > 0 ? "Front" : "Rear")}_{(x > 0 ? "Right" : "Left")}", null, new(1.5f * x, radius, z)));
        return model;
    }

    private static Shape Luggage()
    {
        var rack = Shape.Stick(new Vector3(1.45f, 4.2f, -3.7f), new Vector3(1.45f, 4.2f, 0.7f), 0.05f, 0.05f, 5).Both();
        for (int i = 0; i < 5; i++)
        {
            float z = -3.7f + i * 1.1f;
            rack.Add(Shape.Stick(new(-1.45f, 4.2f, z), new(1.45f, 4.2f, z), 0.04f, 0.04f, 4),
                Shape.Stick(new(1.45f, 3.9f, z), new(1.45f, 4.2f, z), 0.04f, 0.04f, 4).Both());
        }
        return rack.Paint(Metal).Add(
            Shape.Box(1.5f, 0.75f, 1.5f, 0.08f).Move(0.6f, 4.62f, -2.7f).Paint("8A6C42"),
            Shape.Box(1.55f, 0.08f, 1.55f, 0).Move(0.6f, 4.75f, -2.7f).Paint("5B4632"),
            Shape.Lathe(10, (0.3f, 0), (0.36f, 0.05f), (0.36f, 2.2f), (0.3f, 2.25f)).Turn(0, 0, 90).Move(1.15f, 4.6f, -1).Paint("B0603A"),
            Shape.Lathe(10, (0.37f, 0), (0.37f, 0.1f)).Turn(0, 0, 90).Move(0.6f, 4.6f, -1).Paint("5B4632"),
            Shape.Lathe(10, (0.37f, 0), (0.37f, 0.1f)).Turn(0, 0, 90).Move(-0.5f, 4.6f, -1).Paint("5B4632"),
            Shape.Box(0.85f, 0.6f, 1.1f, 0.06f).Move(-0.85f, 4.52f, -2.9f).Paint("4F6B6E"));
    }

    /// Its outer side towards +x.
    private static Shape Wheel(float radius, float width)
    {
        float half = width / 2;
        var wheel = Shape.Lathe(16, (radius * 0.55f, -half), (radius * 0.9f, -half), (radius, 0.08f - half), (radius, half - 0.08f),
            (radius * 0.9f, half), (radius * 0.6f, half), (radius * 0.56f, half - 0.08f)).Paint("1D1E20")
            .Add(Shape.Lathe(12, (radius * 0.56f, half - 0.16f), (radius * 0.56f, half - 0.08f), (radius * 0.2f, half - 0.04f), (radius * 0.1f, half))
                .Paint("8F9285"));
        for (int i = 0; i < 14; i++) wheel.Add(Shape.Box(radius * 0.22f, width * 0.96f, 0.07f, 0).Move(0, 0, radius).Turn(0, i * 360f / 14, 0)
            .Paint("232427"));
        return wheel.Turn(0, 0, -90);
    }
}
