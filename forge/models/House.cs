/*
 * Builds the house in two parts, with its middle at the origin and the front at +z. Walls lays the
 * base and the floor boards, has Wall make each wall around its openings, and adds the posts, the
 * step and the furniture. Wall works along +x from the origin, and its caller turns and moves the
 * result into place. Roof makes one slope, copies it for the other side, and closes the ends with
 * gables. Both share the measures below, so a change to one of them moves walls and roof together,
 * but not the furniture.
 */
namespace Vorrelund.Forge;

/// <summary>A house that can be entered. The door is in front, and the roof is a node of its own, so that it can fade.</summary>
internal static class House
{
    private const float Width = 15, Depth = 11, Height = 4.4f, Thick = 0.35f, Floor = 0.25f;
    private const string Plaster = "E8D9B8", Inside = "D6C4A0", Trim = "7A4B2C", Stone = "8C8478", White = "F4EEDF";

    /// <summary>A hole in a wall: where its middle is along the wall, how wide it is, and from where up to where.</summary>
    private readonly record struct Opening(float At, float Wide, float From, float To)
    {
        /// <summary>
        /// Windows start at 1.5 and doors at the floor, 0.25, so the lower edge alone tells them
        /// apart.
        /// </summary>
        public bool IsWindow => From > 1;
        public static Opening Window(float at) => new(at, 2, 1.5f, 3.3f);

        /// <summary>An opening for a door, wide enough for people who run.</summary>
        public static Opening Door(float at) => new(at, 3.8f, Floor, 3.6f);
    }

    public static Model Make() => new Model { Stands = true, ShadeReach = 2.2f, Crease = 30 }.Part("House", Walls()).Part("Roof", Roof());

    private static Shape Walls()
    {
        // Walls are centred on their own line, so these are half a thickness further in than the
        // outer faces.
        const float x = Width / 2 - Thick / 2, z = Depth / 2 - Thick / 2;
        var house = Shape.Box(Width + 0.7f, 0.3f, Depth + 0.7f, 0.08f).Move(0, 0.1f, 0).Paint(Stone);
        for (int i = 0; i < 18; i++)
            house.Add(Shape.Box(Width / 18 - 0.03f, 0.08f, Depth - 0.4f, 0).Move(-Width / 2 + (i + 0.5f) * Width / 18, Floor, 0)
                .Paint((i % 3) switch { 0 => "A87B4C", 1 => "B58757", _ => "9E7245" }));

        // Openings count from the wall's start: the door at 7.5 lands at x = 0 after the move. A
        // turn of -90 degrees makes a wall run from back to front. The walls overlap in the
        // corners, where the thicker posts cover them.
        house.Add(Wall(Width, Plaster, Opening.Window(3), Opening.Door(7.5f), Opening.Window(12)).Move(-Width / 2, 0, z),
            Wall(Width, Plaster, Opening.Window(4), Opening.Window(11)).Move(-Width / 2, 0, -z),
            Wall(Depth, Plaster, Opening.Window(5.5f)).Turn(0, -90, 0).Move(-x, 0, -Depth / 2),
            Wall(Depth, Plaster, Opening.Window(5.5f)).Turn(0, -90, 0).Move(x, 0, -Depth / 2),
            Wall(Depth - 2 * Thick, Inside, Opening.Door(5.6f)).Turn(0, -90, 0).Move(3, 0, Thick - Depth / 2),
            Shape.Box(0.55f, Height + 0.1f, 0.55f, 0.06f).Move(x, Height / 2 + 0.1f, z).Paint(Trim)
                .Add(Shape.Box(0.55f, Height + 0.1f, 0.55f, 0.06f).Move(x, Height / 2 + 0.1f, -z).Paint(Trim)).Both(),
            Shape.Box(4.4f, 0.22f, 1.2f, 0.05f).Move(0, 0.05f, Depth / 2 + 0.75f).Paint(Stone));
        return house.Add(Furniture());
    }

    /// <summary>A wall from the origin along +x, in pieces around its openings.</summary>
    private static Shape Wall(float length, string color, params ReadOnlySpan<Opening> openings)
    {
        var wall = new Shape();
        float done = 0;
        // The openings must come in order along the wall and must not overlap, because done only
        // moves on to the right edge of the last one. In the front wall they leave plain pieces at
        // 0 to 2, 4 to 5.6, 9.4 to 11 and 13 to 15.
        foreach (var hole in openings)
        {
            float left = hole.At - hole.Wide / 2, right = hole.At + hole.Wide / 2;
            Plain(done, left, Floor, Height);
            // Under a door this piece has no height, as the door starts at the floor, and Plain
            // leaves it out.
            Plain(left, right, Floor, hole.From);
            Plain(left, right, hole.To, Height);
            Beam(left - 0.02f, 0.2f, hole.From, hole.To, 0.14f, Trim);
            Beam(right + 0.02f, 0.2f, hole.From, hole.To, 0.14f, Trim);
            // The lintel reaches 0.16 past the opening on each side, and so 0.04 past the outer
            // edges of the upright beams.
            Beam(hole.At, hole.Wide + 0.32f, hole.To - 0.06f, hole.To + 0.16f, 0.18f, Trim);
            if (hole.IsWindow)
            {
                Beam(hole.At, hole.Wide + 0.32f, hole.From - 0.14f, hole.From + 0.06f, 0.3f, Trim);
                // The negative value makes the bars only 0.1 thick, so they sit inside the wall's
                // 0.35.
                Beam(hole.At, 0.08f, hole.From, hole.To, -0.25f, White);
                Beam(hole.At, hole.Wide, (hole.From + hole.To) / 2 - 0.04f, (hole.From + hole.To) / 2 + 0.04f, -0.25f, White);
            }
            done = right;
        }
        Plain(done, length, Floor, Height);
        Beam(length / 2, length, Height - 0.02f, Height + 0.12f, 0.1f, "B99A6B");
        return wall;

        // Large faces are split, or they could not carry the shade of the corners.
        void Plain(float from, float to, float low, float high)
        {
            if (to - from > 0.01f && high - low > 0.01f) wall.Add(Shape.Box(to - from, high - low, Thick, 0).Split(1.6f)
                .Move((from + to) / 2, (low + high) / 2, 0).Paint(color));
        }
        // Thicker is added to the wall's own thickness and split between both faces: 0.14 stands
        // out by 0.07 on each.
        void Beam(float at, float wide, float low, float high, float thicker, string paint) =>
            wall.Add(Shape.Box(wide, high - low, Thick + thicker, 0).Move(at, (low + high) / 2, 0).Paint(paint));
    }

    /// <summary>
    /// These heights are written out for a floor at 0.25 with boards up to 0.29. The table legs
    /// start at 0.25, and the inner rug lies 0.015 higher than the outer one, so that their tops do
    /// not coincide.
    /// </summary>
    private static Shape Furniture() => Shape.Box(2.6f, 0.16f, 1.4f, 0.04f).Move(-4.4f, 1.5f, -2).Paint("8E5E34").Add(      // table, bed, rug
        Shape.Box(0.14f, 1.2f, 0.14f, 0).Move(-5.5f, 0.85f, -2.5f).Paint(Trim),
        Shape.Box(0.14f, 1.2f, 0.14f, 0).Move(-3.3f, 0.85f, -1.5f).Paint(Trim),
        Shape.Box(2.2f, 0.6f, 3.8f, 0.12f).Move(5.8f, 0.62f, -2.9f).Paint("7C4A2B"),
        Shape.Box(2, 0.35f, 2.7f, 0.14f).Move(5.8f, 1, -2.4f).Paint("B5463A"),
        Shape.Box(1.5f, 0.3f, 0.7f, 0.12f).Move(5.8f, 1.05f, -4.25f).Paint("F3EEE0"),
        Shape.Box(4.6f, 0.04f, 3, 0).Move(-3, 0.31f, 1.6f).Paint("8C3F3A"), Shape.Box(4.1f, 0.04f, 2.5f, 0).Move(-3, 0.325f, 1.6f).Paint("C98B5A"));

    private static Shape Roof()
    {
        const float ridge = 3, over = 0.8f, run = Depth / 2 + over;
        const int courses = 7;
        // With a rise of 3 over a run of 6.3 the slope is about 25 degrees and 6.98 long. Each of
        // the 7 courses is 0.16 longer than its share, so neighbours overlap.
        float slope = MathF.Atan2(ridge, run) * 180 / MathF.PI, length = MathF.Sqrt(ridge * ridge + run * run);
        var side = new Shape();
        for (int i = 0; i < courses; i++)      // rows of shingles, each over the next like steps
            side.Add(Shape.Box(Width + 1.6f, 0.16f, length / courses + 0.16f, 0.05f).Turn(5, 0, 0).Move(0, 0.1f, length * (i + 0.5f) / courses)
                .Paint(i % 2 == 0 ? "A8452F" : "B6513A"));
        // The courses start at z = 0, so this turns the slope about the ridge line before it is
        // lifted to its height.
        side.Turn(slope, 0, 0).Move(0, Height + ridge, 0);
        // Turn changes the shape it is called on, so the rear side needs a copy. The gables end
        // 0.12 below the ridge, and the chimney starts below the roof's surface and passes through
        // it.
        return side.Add(side.Copy().Turn(0, 180, 0)).Add(
            Shape.Stick(new(-Width / 2 - 0.9f, Height + ridge + 0.12f, 0), new(Width / 2 + 0.9f, Height + ridge + 0.12f, 0), 0.24f).Paint("8A3524"),
            Shape.Profile(0.3f, 0.04f, (-Depth / 2 - 0.1f, Height), (Depth / 2 + 0.1f, Height), (0, Height + ridge - 0.12f))
                .Move(Width / 2 - 0.2f, 0, 0).Paint(Plaster).Both(),
            Shape.Box(1.2f, 2.6f, 1.2f, 0.08f).Move(4.2f, Height + 2.6f, -1.8f).Paint("9A6350"),
            Shape.Box(1.5f, 0.3f, 1.5f, 0.06f).Move(4.2f, Height + 3.95f, -1.8f).Paint(Stone),
            Shape.Box(0.8f, 0.1f, 0.8f, 0).Move(4.2f, Height + 4.1f, -1.8f).Paint("1E1A18"));
    }
}
