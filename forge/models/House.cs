using System.Numerics;

namespace Vorrelund.Forge;

/// A cottage of two rooms, 14 by 10, its door in front. The roof is a part of its own, so that the game can take it off.
internal static class House
{
    private const float Width = 14, Depth = 10, High = 4.4f, Thick = 0.35f, Floor = 0.25f, Ridge = 3, Eaves = 0.8f;
    private const string Plaster = "E8D9B8", Trim = "7A4B2C", Stone = "8C8478", Lattice = "F4EEDF";

    private record struct Opening(float At, float Wide, float Low, float Top)
    {
        public readonly bool IsWindow => Low > 0.5f;
        public static Opening Window(float at) => new(at, 2, 1.5f, 3.3f);
        public static Opening Door(float at) => new(at, 1.9f, Floor, 3.6f);
    }

    public static Model Make()
    {
        var model = new Model { ShadeReach = 2.2f, Stands = true, Crease = 30 };
        return model.Part("House", Ground().Add(Walls(), Furniture())).Part("Roof", Roof());
    }

    private static Shape Ground()
    {
        var ground = Shape.Box(Width + 0.7f, 0.3f, Depth + 0.7f, 0.08f).Move(0, 0.1f, 0).Paint(Stone);
        string[] planks = ["A87B4C", "B58757", "9E7245"];
        for (int i = 0; i < 20; i++)
            ground.Add(Shape.Box(Width / 20 - 0.03f, 0.08f, Depth - 0.4f, 0.015f).Move(-Width / 2 + (i + 0.5f) * Width / 20, 0.27f, 0).Paint(planks[i % 3]));
        return ground.Add(Shape.Box(2.6f, 0.22f, 1.2f, 0.05f).Move(0, 0.05f, Depth / 2 + 0.75f).Paint(Stone));
    }

    private static Shape Walls()
    {
        float x = Width / 2 - Thick / 2, z = Depth / 2 - Thick / 2;
        var walls = new Shape().Add(
            Wall(Width, Plaster, Opening.Window(3), Opening.Door(7), Opening.Window(11)).Move(-Width / 2, 0, z),
            Wall(Width, Plaster, Opening.Window(4), Opening.Window(10)).Move(-Width / 2, 0, -z),
            Across(-x, Plaster, Opening.Window(4.6f)), Across(x, Plaster, Opening.Window(4.6f)), Across(1.8f, "D6C4A0", Opening.Door(6.4f)));
        foreach (int right in new[] { -1, 1 })
            foreach (int front in new[] { -1, 1 })
                walls.Add(Shape.Box(0.55f, High + 0.1f, 0.55f, 0.06f).Move(right * x, High / 2 + 0.1f, front * z).Paint(Trim));
        return walls;

        static Shape Across(float x, string color, Opening opening) => Wall(Depth - 2 * Thick, color, opening).Turn(0, -90, 0).Move(x, 0, Thick - Depth / 2);
    }

    /// From the origin to the right, with frames round its openings.
    private static Shape Wall(float length, string color, params Opening[] openings)
    {
        var wall = new Shape();
        float from = 0;
        foreach (var opening in openings)
        {
            float left = opening.At - opening.Wide / 2, right = opening.At + opening.Wide / 2, middle = (opening.Low + opening.Top) / 2;
            Masonry(from, left, Floor, High);
            Masonry(left, right, Floor, opening.Low);
            Masonry(left, right, opening.Top, High);
            Beam(left - 0.12f, left + 0.08f, opening.Low, opening.Top, Trim, 0.14f);
            Beam(right - 0.08f, right + 0.12f, opening.Low, opening.Top, Trim, 0.14f);
            Beam(left - 0.16f, right + 0.16f, opening.Top - 0.06f, opening.Top + 0.16f, Trim, 0.18f);
            if (opening.IsWindow)
            {
                Beam(left - 0.16f, right + 0.16f, opening.Low - 0.14f, opening.Low + 0.06f, Trim, 0.3f);
                Beam(opening.At - 0.04f, opening.At + 0.04f, opening.Low, opening.Top, Lattice, 0.1f - Thick);
                Beam(left, right, middle - 0.04f, middle + 0.04f, Lattice, 0.1f - Thick);
            }
            from = right;
        }
        Masonry(from, length, Floor, High);
        Beam(0, length, High - 0.02f, High + 0.12f, "B99A6B", 0.1f);
        return wall;

        void Masonry(float left, float right, float low, float top)
        {
            if (right - left > 0.01f && top - low > 0.01f) wall.Add(Piece(left, right, low, top, Thick, 0).Split(1.8f).Paint(color));
        }

        void Beam(float left, float right, float low, float top, string paint, float thicker)
            => wall.Add(Piece(left, right, low, top, Thick + thicker, 0.02f).Paint(paint));

        static Shape Piece(float left, float right, float low, float top, float thick, float bevel)
            => Shape.Box(right - left, top - low, thick, bevel).Move((left + right) / 2, (low + top) / 2, 0);
    }

    private static Shape Furniture() => new Shape().Add(
        Shape.Box(1.7f, 3.2f, 0.12f, 0.03f).Move(0.85f, 0, 0).Turn(0, 70, 0).Move(-0.9f, 1.9f, Depth / 2 - Thick / 2).Paint("4F7A8C"),     // the open door
        Shape.Box(2.6f, 0.16f, 1.4f, 0.04f).Move(-4.4f, 1.5f, -1.5f).Paint("8E5E34"),
        Shape.Box(0.14f, 1.3f, 0.14f, 0.02f).Move(-5.5f, 0.85f, -2).Paint(Trim),
        Shape.Box(0.14f, 1.3f, 0.14f, 0.02f).Move(-3.3f, 0.85f, -1).Paint(Trim),
        Shape.Box(2.2f, 0.6f, 3.8f, 0.12f).Move(5.3f, 0.62f, -2.6f).Paint("7C4A2B"),
        Shape.Box(2, 0.35f, 2.7f, 0.14f).Move(5.3f, 1, -2.1f).Paint("B5463A"),
        Shape.Box(1.5f, 0.3f, 0.7f, 0.12f).Move(5.3f, 1.05f, -3.95f).Paint("F3EEE0"),
        Shape.Box(4.6f, 0.04f, 3, 0.01f).Move(-3.4f, 0.33f, 1.6f).Paint("8C3F3A"),
        Shape.Box(4.1f, 0.04f, 2.5f, 0.01f).Move(-3.4f, 0.345f, 1.6f).Paint("C98B5A"));

    private static Shape Roof()
    {
        float half = Depth / 2 + Eaves, run = MathF.Sqrt(Ridge * Ridge + half * half), slope = MathF.Atan2(Ridge, half) * 180 / MathF.PI;
        var side = new Shape();
        for (int row = 0; row < 7; row++)       // they overlap like steps
            side.Add(Shape.Box(Width + 2 * Eaves, 0.16f, run / 7 + 0.16f, 0.05f).Turn(5, 0, 0).Move(0, 0.1f, run * (row + 0.5f) / 7).Paint(row % 2 == 0 ? "A8452F" : "B6513A"));
        side.Turn(slope, 0, 0).Move(0, High + Ridge, 0);

        float top = High + Ridge, end = Width / 2 + Eaves + 0.1f;
        return side.Copy().Add(side.Turn(0, 180, 0),
            Shape.Stick(new Vector3(-end, top + 0.12f, 0), new Vector3(end, top + 0.12f, 0), 0.24f).Paint("8A3524"),
            Shape.Profile(0.3f, 0.04f, (-Depth / 2 - 0.1f, High), (Depth / 2 + 0.1f, High), (0, top - 0.12f)).Move(-Width / 2 + 0.2f, 0, 0).Paint(Plaster).Both(),
            Shape.Box(1.2f, 2.6f, 1.2f, 0.08f).Move(4.2f, High + 2.6f, -1.8f).Paint("9A6350"),
            Shape.Box(1.5f, 0.3f, 1.5f, 0.06f).Move(4.2f, High + 3.95f, -1.8f).Paint(Stone),
            Shape.Box(0.8f, 0.1f, 0.8f, 0.02f).Move(4.2f, High + 4.1f, -1.8f).Paint("1E1A18"));
    }
}
