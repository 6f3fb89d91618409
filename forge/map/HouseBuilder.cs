/*
 * Turns the plan line of a house into shapes, barriers, doors, rooms and places for loot, and adds
 * them to the lists of the Thing it is given. The constructor reads the sizes and the style; Build
 * then runs the steps, each of which writes straight into the house. Positions are the house's
 * own, with the origin at the middle of its ground plan. The outer walls come first, then the
 * floor, the inner walls with their rooms, the furniture and the roof. Furniture has to follow all
 * walls of the ground floor, because it keeps away from the doors that AddWall has listed by then.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Builds houses that can be entered, from their size, rooms and style. The front looks along +z.</summary>
internal sealed class HouseBuilder
{
    /// <summary>
    /// AddWall fills the wall below WindowFrom and above WindowTo or DoorHeight, so these must stay
    /// between 0 and Height. A window with shutters takes 1.8 + 2 * 0.95 = 3.7 of a wall, which
    /// fits into a Bay.
    /// </summary>
    private const float Thick = 0.5f, Height = 5, StoreyHeight = 4.3f, WindowWidth = 1.8f, WindowFrom = 1.7f, WindowTo = 3.6f, DoorHeight = 4;

    /// <summary>The length of a piece of wall. Each holds a window or a door.</summary>
    private const float Bay = 4.8f;

    /// <summary>
    /// The width of inner doors. Ways bend some distance away from one side of a frame: in a narrower door, walkers would get stuck
    /// at the other side.
    /// </summary>
    private const float DoorWidth = 4.3f;

    private const string Stone = "7F786B", Glass = "4B5B63", White = "D9D0BC";

    private readonly Thing mHouse;
    /// <summary>
    /// Full sizes, not halves: the width goes along x and the depth along z, both up to the outer
    /// faces of the walls.
    /// </summary>
    private readonly float mWidth, mDepth, mEntrance;
    /// <summary>
    /// The number of boards from the ground up to Height; 0 gives plain walls. It also decides how
    /// many courses of tiles the roof gets.
    /// </summary>
    private readonly int mBoards;
    private readonly bool mIsStore;
    private readonly string mTrim, mShutters;

    /// <summary>The numbers of pieces that the long and the short walls have.</summary>
    private readonly int mAcross, mAlong;

    private HouseBuilder(Thing house)
    {
        mHouse = house;
        var line = house.Line;
        mWidth = line.At.X;
        mDepth = line.At.Y;
        // Two leaves, each Half.X * 2 wide, fill the opening: a Half.X of 1 gives an entrance of
        // 4. The house must have its Leaf before it is built.
        mEntrance = house.Leaf!.Half.X * 4;
        mBoards = line.Count("boards", 0);
        mIsStore = line.Is("store");
        mTrim = line.Text("trim", "6E4C33");
        mShutters = line.Text("shutters");
        // Rounds down, so a width of 14 gives 2 pieces. The lower limit of 1 gives even a tiny
        // house a piece for its door, and keeps later divisions by this number from dividing by 0.
        mAcross = Math.Max(1, (int)(mWidth / Bay));
        mAlong = Math.Max(1, (int)(mDepth / Bay));
    }

    public static void Build(Thing house) => new HouseBuilder(house).Build();

    private void Build()
    {
        // The middles of the walls lie half a Thick inside the house's edge, so that the outer
        // faces end exactly at mWidth / 2 and mDepth / 2.
        float x = (mWidth - Thick) / 2, z = (mDepth - Thick) / 2;
        // Counted from the left, at low x. With 3 pieces both doors are in piece 1 and face each
        // other; with 2 the front door is in piece 1 and the back door in piece 0.
        int front = mAcross / 2, back = mAcross - 1 - front;
        // The piece of the wall at high x that is left open, counted from the back. An arch takes
        // the place of a back door.
        int? arch = mHouse.Line.Has("arch") ? mHouse.Line.Count("arch", 0) : null;
        bool hasBackDoor = arch == null && (mWidth > 13 || mIsStore);
        AddWall(new(new(-x, z), new(x, z)), mAcross, front);
        AddWall(new(new(-x, -z), new(x, -z)), mAcross, hasBackDoor ? back : null);
        AddWall(new(new(-x, -z), new(-x, z)), mAlong, null);
        AddWall(new(new(x, -z), new(x, z)), mAlong, arch);
        foreach (int side in new[] { -1, 1 })
            foreach (int end in new[] { -1, 1 }) mHouse.Body.Add(Block(mTrim, 0.7f, Height - 0.15f, 0.7f, side * x, 0, end * z));

        AddFloor();
        AddRooms(front, z);
        // The room's index varies its furniture, its free corners and its rug, so the order in
        // which AddRooms adds the rooms shows in the result.
        for (int i = 0; i < mHouse.Rooms.Count; i++) Furnish(mHouse.Rooms[i], i);
        AddRoof();
    }

    // ---------- walls

    /// <summary>A wall between the middles of two corners; inner ones stand in the house.</summary>
    private readonly record struct Wall(Vector2 From, Vector2 To, bool Inner = false)
    {
        public float Length => (To - From).Length();
        private Vector2 Along => (To - From) / Length;
        /// <summary>
        /// True only if To lies at higher x than From. A wall across must therefore be given from
        /// left to right, or Piece and Plot would take it for one along z.
        /// </summary>
        public bool IsAcross => Along.X > 0.5f;

        /// <summary>A piece of the wall between two lengths and two heights.</summary>
        public Shape Piece(float from, float to, float low, float high, float thicker = 0)
        {
            // Callers may ask for pieces without any size, such as the wall below a door, from 0
            // to 0. They get an empty shape and need no check of their own.
            if (to - from < 0.01f || high - low < 0.01f) return new Shape();
            var at = From + Along * (from + to) / 2;
            // A negative value makes the piece thinner than the wall, so that it lies sunken:
            // -0.35 leaves glass of 0.15.
            float thick = Thick + thicker;
            return Shape.Box(IsAcross ? to - from : thick, high - low, IsAcross ? thick : to - from, 0).Move(at.X, (low + high) / 2, at.Y);
        }

        /// <summary>
        /// The plot's own x runs along the wall, hence the turn by 90 for walls along z. It is as
        /// high as the ground floor, whatever opening it stands for.
        /// </summary>
        public Plot Plot(float from, float to, Barrier barrier) =>
            new(From + Along * (from + to) / 2, new((to - from) / 2, Thick / 2), IsAcross ? 0 : 90, Height, barrier);
    }

    /// <summary>Adds a wall in pieces around its windows and its door.</summary>
    private void AddWall(Wall wall, int bays, int? doorBay)
    {
        var into = wall.Inner ? mHouse.Inside : mHouse.Body;
        // The wall reaches half a Thick beyond both ends, which closes the corners between outer
        // walls. The shapes are complete up to done, the barriers up to solidFrom.
        float end = wall.Length + Thick / 2, done = -Thick / 2, solidFrom = done;
        float doorWidth = wall.Inner ? DoorWidth : mEntrance;
        for (int bay = 0; bay < bays; bay++)
        {
            // If there is no door, doorBay is null and equals no piece. Stores have windows only
            // in pieces with odd numbers, inner walls have none.
            bool isDoor = bay == doorBay, isWindow = !isDoor && !wall.Inner && !(mIsStore && bay % 2 == 0);
            if (!isDoor && !isWindow) continue;
            // Openings sit in the middle of their piece. A wall of 13.5 with 2 pieces has the
            // middle of the first at 0.5 * 13.5 / 2 = 3.375, so a window there goes from 2.475 to
            // 4.275.
            float middle = (bay + 0.5f) * wall.Length / bays, half = (isWindow ? WindowWidth : doorWidth) / 2;
            float left = middle - half, right = middle + half, low = isDoor ? 0 : WindowFrom, high = isDoor ? DoorHeight : WindowTo;
            into.Add(Boarded(wall, done, left, 0, Height), Boarded(wall, left, right, 0, low), Boarded(wall, left, right, high, Height));
            into.Add(
                wall.Piece(left - 0.2f, left + 0.05f, low, high, 0.25f).Paint(mTrim).Tint(0),
                wall.Piece(right - 0.05f, right + 0.2f, low, high, 0.25f).Paint(mTrim).Tint(0),
                wall.Piece(left - 0.2f, right + 0.2f, high, high + 0.25f, 0.3f).Paint(mTrim).Tint(0));
            // A window leaves solidFrom as it is: the barrier runs on behind the glass, and only
            // doors interrupt it.
            if (isWindow) AddWindow(wall, left, right);
            else
            {
                mHouse.Barriers.Add(wall.Plot(solidFrom, left, Barrier.Wall));
                // The opening is listed without a barrier. Furnish measures its distance from this
                // plot's middle.
                mHouse.Doors.Add(wall.Plot(left, right, Barrier.None));
                solidFrom = right;
                // An arch is in a wall along z, so it gets no leaves and stays open.
                if (!wall.Inner && wall.IsAcross) AddEntrance(wall, left, right);
            }
            done = right;
        }
        into.Add(Boarded(wall, done, end, 0, Height));
        mHouse.Barriers.Add(wall.Plot(solidFrom, end, Barrier.Wall));
        // Where there is a front or back door, AddEntrance adds this foot in two parts instead, so
        // that no stone lies across the doorway.
        if (!wall.Inner && doorBay == null) into.Add(wall.Piece(0, wall.Length, 0, 0.6f, 0.24f).Paint(Stone).Tint(0));
    }

    /// <summary>A piece of wall in the colour of the house. Wooden walls have boards, each second one a little darker.</summary>
    private Shape Boarded(Wall wall, float from, float to, float low, float high)
    {
        // Shares out the boards by height, at least one for each piece. With 10 boards, the 1.7
        // below a window get 3.4, rounded to 3, and each becomes 0.57 high.
        int boards = mBoards == 0 ? 1 : Math.Max(1, (int)MathF.Round((high - low) / Height * mBoards));
        float height = (high - low) / boards;
        var all = new Shape();
        for (int i = 0; i < boards; i++)
            all.Add(wall.Piece(from, to, low + i * height, low + (i + 1) * height).Paint(i % 2 == 0 ? "FFFFFF" : "E2DDD6"));
        return all;
    }

    private void AddWindow(Wall wall, float left, float right)
    {
        float middle = (left + right) / 2;
        mHouse.Body.Add(
            wall.Piece(left - 0.25f, right + 0.25f, WindowFrom - 0.2f, WindowFrom + 0.05f, 0.5f).Paint(mTrim).Tint(0),
            wall.Piece(left, right, WindowFrom, WindowTo, -0.35f).Paint(Glass).Tint(0),
            wall.Piece(middle - 0.06f, middle + 0.06f, WindowFrom, WindowTo, -0.2f).Paint(White).Tint(0));
        if (mShutters == "") return;
        mHouse.Body.Add(wall.Piece(left - 0.95f, left - 0.15f, WindowFrom, WindowTo, 0.16f).Paint(mShutters).Tint(0),
            wall.Piece(right + 0.15f, right + 0.95f, WindowFrom, WindowTo, 0.16f).Paint(mShutters).Tint(0));
    }

    /// <summary>Adds an outer door: its leaves, a stone before it, and the foot of the wall beside it.</summary>
    private void AddEntrance(Wall wall, float left, float right)
    {
        // 1 for the front wall and -1 for the back wall. It turns the stone and the leaves to the
        // outside of either.
        float outward = MathF.Sign(wall.From.Y);
        var middle = wall.From + new Vector2((left + right) / 2, 0);
        mHouse.Entrances.Add(new Entrance(middle, HangLeaf(middle, -1), HangLeaf(middle, 1)));
        mHouse.Body.Add(
            wall.Piece(0, left - 0.2f, 0, 0.6f, 0.24f).Paint(Stone).Tint(0),
            wall.Piece(right + 0.2f, wall.Length, 0, 0.6f, 0.24f).Paint(Stone).Tint(0),
            Block("8D8678", mEntrance + 0.6f, 0.12f, 1.3f, wall.From.X + (left + right) / 2, 0, outward * (mDepth / 2 + 0.7f)));
    }

    /// <summary>
    /// Finds the places of a door leaf. An open one lies flat against a wall, where no way leads: outside, or inside if a corner is too near.
    /// </summary>
    private LeafPlaces HangLeaf(Vector2 entrance, int side)
    {
        const float ajar = 5;
        var leaf = mHouse.Leaf!.Barriers[0];
        float outward = MathF.Sign(entrance.Y), half = leaf.Half.X;
        // The hinge is at the edge of the opening, one whole leaf away from its middle.
        var hinge = entrance + new Vector2(side * half * 2, 0);
        // An open leaf needs its whole width beyond the hinge. With leaves 2 wide, a house of 14
        // and the entrance at 3.375, the right hinge is at 5.375 and the leaf would end at 7.375,
        // beyond the corner at 7. So it turns inwards by 90, while the left one lies outside,
        // turned by 185.
        var open = MathF.Abs(hinge.X) + half * 2 < mWidth / 2
            ? leaf with { At = hinge + new Vector2(side * half, outward * Thick), Yaw = -side * outward * (180 + ajar) }
            : leaf with { At = hinge - new Vector2(0, outward * half), Yaw = -side * outward * 90 };
        return new LeafPlaces(leaf with { At = entrance + new Vector2(side * half, 0) }, open);
    }

    // ---------- inside

    private void AddFloor()
    {
        int planks = (int)(mDepth / 1.3f);
        // A depth of 10 gives 7 planks of about 1.43, so that they fill the depth exactly. The
        // shares 0.04 and 0.96 below leave a narrow gap between neighbours.
        float half = mWidth / 2 - Thick, wide = mDepth / planks;
        for (int i = 0; i < planks; i++)
        {
            float near = mDepth / 2 - (i + 0.96f) * wide, far = mDepth / 2 - (i + 0.04f) * wide;
            var plank = Shape.Plate(Vector3.UnitY, new(-half, 0.05f, near), new(half, 0.05f, near), new(half, 0.05f, far), new(-half, 0.05f, far));
            mHouse.Body.Add(plank.Paint((i % 3) switch { 0 => "A67B4E", 1 => "B48757", _ => "9C7146" }).Tint(0));
        }
    }

    /// <summary>Adds one to three rooms. Inner walls stand between two pieces of the outer ones, so they never meet a window.</summary>
    private void AddRooms(int front, float z)
    {
        int rooms = mHouse.Line.Count("rooms", 1);
        float left = -mWidth / 2, right = mWidth / 2, low = -mDepth / 2;
        if (rooms > 1)
        {
            bool doorIsLeft = front < mAcross - front - 1;
            // The wall stands at a border of the piece with the front door. With 3 pieces and a
            // width of 15, the door is in piece 1 and the split at 1 * 15 / 3 - 7.5 = -2.5.
            float split = (front + (doorIsLeft ? 1 : 0)) * mWidth / mAcross + left;
            // With two rooms the doorway is in the middle. With three, the wall has two pieces and
            // the doorway is in the one nearer the front, so it leads to the front room and does
            // not meet the wall that cuts off the back room.
            AddWall(new(new(split, -z), new(split, z), Inner: true), rooms - 1, rooms - 2);
            if (split > 0)
            {
                AddRoom(split, low, right, mDepth / 2);
                right = split;
            }
            else
            {
                AddRoom(left, low, split, mDepth / 2);
                left = split;
            }
        }
        if (rooms > 2)
        {
            // mAlong / 2 is a whole number, which puts the wall on a border between pieces: 3
            // pieces and a depth of 15 give 1 * 15 / 3 - 7.5 = -2.5.
            float half = mAlong / 2 * mDepth / mAlong - mDepth / 2;
            AddWall(new(new(left, half), new(right, half), Inner: true), 1, 0);
            AddRoom(left, low, right, half);
            low = half;
        }
        AddRoom(left, low, right, mDepth / 2);
    }

    /// <summary>
    /// Takes the borders of a room and leaves out one Thick in each direction for the walls: 5
    /// between the borders becomes a half size of 2.25.
    /// </summary>
    private void AddRoom(float left, float low, float right, float high) =>
        mHouse.Rooms.Add(new Plot(new Vector2(left + right, low + high) / 2, new Vector2(right - left - Thick, high - low - Thick) / 2));

    /// <summary>
    /// Size holds width, height and depth; Top is the colour of the slab that lies on the piece.
    /// Furnish goes round the list, so entries can be added freely.
    /// </summary>
    private static readonly (string Colour, Vector3 Size, string Top)[] sFurniture =
    [
        ("7C4F32", new(2.2f, 0.9f, 4), "B9534A"),
        ("86603E", new(2.8f, 3.2f, 1), "9A7148"),
        ("9A7148", new(2.8f, 1.5f, 1.7f), "B48A5A"),
        ("5C6064", new(1.8f, 1.9f, 1.6f), "44474B"),
    ];
    private static readonly (string Colour, Vector3 Size, string Top)[] sGoods =
    [
        ("A87B4A", new(2.4f, 2.2f, 2.4f), "C29458"),
        ("8C6A42", new(3.6f, 2.8f, 1.4f), "A9834F"),
        ("6F7B6A", new(2, 2, 2), "87947F"),
    ];

    /// <summary>Puts things into the corners, away from the doors. In the free corners there may be loot.</summary>
    private void Furnish(Plot room, int number)
    {
        var kinds = mIsStore ? sGoods : sFurniture;
        // Rooms start with different kinds. It moves on only when a piece is placed, so a free
        // corner skips no kind.
        int next = number;
        foreach (int x in new[] { -1, 1 })
            foreach (int z in new[] { -1, 1 })
            {
                var (colour, size, top) = kinds[next % kinds.Length];
                var corner = new Vector2(x, z);
                var half = new Vector2(size.X, size.Z) / 2;
                var place = new Plot(room.At + corner * (room.Half - half - new Vector2(0.15f)), half, 0, size.Y, Barrier.Furniture);
                // A piece must stay more than 2.6 away from the middle of each door and leave more
                // than 3 of the room's width and 2.4 of its depth.
                bool fits = mHouse.Doors.TrueForAll(door => place.Distance(door.At) > 2.6f)
                    && size.X + 3 < room.Half.X * 2 && size.Z + 2.4f < room.Half.Y * 2;
                // Where pieces fit, the number still frees corners: none in room 0, the two at low
                // x in room 1, the two at high x in room 2.
                if (!fits || (x + z * 3 + number) % 3 == 0)
                {
                    mHouse.Loot.Add(room.At + corner * (room.Half - new Vector2(1.3f)));
                    continue;
                }
                mHouse.Inside.Add(Block(colour, size.X, size.Y, size.Z, place.At.X, 0, place.At.Y),
                    Block(top, size.X * 0.9f, 0.2f, size.Z * 0.92f, place.At.X, size.Y, place.At.Y));
                mHouse.Barriers.Add(place);
                next++;
            }
        if (!mIsStore)
            mHouse.Inside.Add(Block(number % 2 == 0 ? "94483F" : "4F6B78", room.Half.X * 0.9f, 0.03f, room.Half.Y * 0.8f,
                room.At.X, 0.06f, room.At.Y));
    }

    // ---------- above

    private void AddRoof()
    {
        int floors = mHouse.Line.Count("floors", 1);
        // Upper storeys stand out by 0.25 on each side. The roof rises with the depth: 10 * 0.42
        // gives 4.2.
        float rise = mDepth * mHouse.Line.Number("rise", 0.42f), eaves = Height + 0.05f, wider = floors > 1 ? 0.5f : 0;
        // The ground floor is counted too, so the loop starts at 1: two floors add one storey and
        // lift the eaves from 5.05 to 9.35.
        for (int floor = 1; floor < floors; floor++)
        {
            AddStorey(mWidth + wider, mDepth + wider, eaves);
            eaves += StoreyHeight;
        }
        AddTiles(mWidth + wider, mDepth + wider, eaves, rise);
        mHouse.Hides = eaves + rise * 0.7f;
        if (mIsStore) return;
        // This point is 0.1 above the cap, whose top is at eaves + rise * 0.9 + 2.3. It has to
        // move along with the two blocks below.
        mHouse.Chimney = new Vector3(mWidth * 0.27f, eaves + rise * 0.9f + 2.4f, -mDepth * 0.13f);
        mHouse.Roof.Add(Block("96705C", 1.3f, rise * 0.6f + 2, 1.3f, mWidth * 0.27f, eaves + rise * 0.3f, -mDepth * 0.13f),
            Block("6F6259", 1.6f, 0.3f, 1.6f, mWidth * 0.27f, eaves + rise * 0.9f + 2, -mDepth * 0.13f));
    }

    /// <summary>Adds an upper storey. Nobody can go there, so it is one block with windows.</summary>
    private void AddStorey(float width, float depth, float y)
    {
        mHouse.Upper.Add(Shape.Box(width, StoreyHeight, depth, 0).Move(0, y + StoreyHeight / 2, 0),
            Block(mTrim, width + 0.3f, 0.35f, depth + 0.3f, 0, y - 0.1f, 0));
        foreach (int side in new[] { -1, 1 })
        {
            for (int i = 0; i < mAcross; i++) AddBlindWindow((i + 0.5f) * width / mAcross - width / 2, side * depth / 2, WindowWidth - 0.1f, 0.2f);
            for (int i = 0; i < mAlong; i++) AddBlindWindow(side * width / 2, (i + 0.5f) * depth / mAlong - depth / 2, 0.2f, WindowWidth - 0.1f);
            foreach (int end in new[] { -1, 1 }) mHouse.Upper.Add(Block(mTrim, 0.5f, 3.9f, 0.5f, end * width / 2, y, side * depth / 2));
        }

        // The glass is 0.4 thicker than deep or wide, the frame 0.35. So the glass stands out by
        // 0.025 on each face and is not hidden in the frame.
        void AddBlindWindow(float x, float z, float wide, float deep) => mHouse.Upper.Add(
            Block(mTrim, wide + 0.35f, 2.2f, deep + 0.35f, x, y + 1.1f, z),
            Block(Glass, wide + (wide < deep ? 0.4f : 0), 1.8f, deep + (wide > deep ? 0.4f : 0), x, y + 1.3f, z));
    }

    /// <summary>Covers the roof with overlapping courses, each raised a little at its lower edge, on two sides or on four.</summary>
    private void AddTiles(float width, float depth, float eaves, float rise)
    {
        const float over = 1;
        bool isHipped = mHouse.Line.Is("hip");
        int courses = mBoards > 0 ? 4 : 6;
        // The roof's lower edge lies below the eaves, so that the slope passes the wall exactly at
        // their height. With z = 6 and a rise of 4.2, that is 0.7 lower.
        float x = width / 2 + over, z = depth / 2 + over, y = eaves - over * rise / z;
        for (int i = 0; i < courses; i++)
        {
            float from = (float)i / courses, to = (i + 1f) / courses;
            string colour = (i % 3) switch { 0 => "FFFFFF", 1 => "E9E4DE", _ => "F5F1EC" };
            foreach (int side in new[] { -1, 1 })
            {
                // The function takes a place along the course from -1 to 1, a share of the roof's
                // height from 0 to 1, and a lift above the slope.
                AddCourse(new(0, 1, side), (along, up, raised) => new(along * HalfRidge(up), y + rise * up + raised, side * z * (1 - up)));
                if (isHipped)
                    AddCourse(new(side, 1, 0), (along, up, raised) => new(side * HalfRidge(up), y + rise * up + raised, along * z * (1 - up)));
            }

            void AddCourse(Vector3 towards, Func<float, float, float, Vector3> at) => mHouse.Roof.Add(
                Shape.Plate(towards, at(-1, from, 0.26f), at(1, from, 0.26f), at(1, to, 0.06f), at(-1, to, 0.06f)).Paint(colour),
                Shape.Plate(towards with { Y = 0 }, at(-1, from, 0), at(1, from, 0), at(1, from, 0.26f), at(-1, from, 0.26f)).Paint("8C8781"));
        }
        // Covers the line where the two long sides meet. On a hipped roof with x = 8 and z = 6 it
        // is 2 * (8 - 5.4) = 5.2 long.
        mHouse.Roof.Add(Block("C9C2BA", HalfRidge(1) * 2, 0.34f, 0.6f, 0, y + rise - 0.02f, 0).Tint(1));
        if (isHipped) return;

        // The boards along the gables follow the slope: a rise of 4.2 over 6 gives about 35
        // degrees and a length of 7.3.
        float slope = MathF.Atan2(rise, z) * 180 / MathF.PI, run = MathF.Sqrt(rise * rise + z * z);
        foreach (int end in new[] { -1, 1 })
        {
            mHouse.Upper.Add(Shape.Plate(new(end, 0, 0), new(end * width / 2, eaves - 0.1f, -depth / 2),
                new(end * width / 2, eaves - 0.1f, depth / 2),
                new(end * width / 2, y + rise, 0)));
            foreach (int side in new[] { -1, 1 })
                mHouse.Roof.Add(Shape.Box(0.25f, 0.4f, run, 0).Turn(side * slope, 0, 0).Move(end * x, y + rise / 2, side * z / 2)
                    .Paint(mTrim).Tint(0));
        }

        // Half the roof's length at a share of its height.
        float HalfRidge(float up) => isHipped ? x - up * z * 0.9f : x;
    }

    /// <summary>A block, placed by the middle of its lower side.</summary>
    private static Shape Block(string colour, float width, float height, float depth, float x, float y, float z) =>
        Shape.Box(width, height, depth, 0).Move(x, y + height / 2, z).Paint(colour).Tint(0);
}
