using System.Numerics;
using Clipper2Lib;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>The places of everything on a map. The same plan always gives the same map.</summary>
internal sealed partial class MapLayout
{
    /// <summary>How far the land goes on beyond the map's edge: as far as players see from there.</summary>
    public const float Beyond = 60;

    /// <summary>The width of the free ground around each start.</summary>
    public const float StartSize = 6;

    private static readonly string[] sKinds =
        ["map", "start", "sea", "lake", "river", "quay", "pier", "road", "street", "town", "hamlet", "wall", "place", "group", "field", "wood"];

    private readonly ThingBook mBook;
    private readonly Random mRandom;

    /// <summary>Ground that is taken. Everything else may still be built on.</summary>
    private readonly PlotGrid mTaken = new();

    /// <summary>Ground that nobody can walk through.</summary>
    private readonly PlotGrid mBlocked = new();

    public MapLayout(SourceFile plan, ThingBook book)
    {
        Plan = PlanLine.Read(plan);
        mPavings = new(() => Paving.Pieces(this));
        if (Plan.Find(line => !sKinds.Contains(line.Kind)) is { } unknown)
            throw unknown.Wrong($"a plan has no \"{unknown.Kind}\", only {string.Join(", ", sKinds)}");
        mBook = book;
        var map = Plan.Find(line => line.Kind == "map") ?? throw plan.Line(1).Wrong("a plan needs a line \"map\" with the size");
        Side = map.At.X;
        Middle = map.Triple("middle");
        HasLeaves = !map.Is("doorless");
        IsNight = map.Is("night");
        mRandom = new Random(map.Count("seed", 1));

        Starts.AddRange(All("start").Select(start => start.At));

        // The order matters: each takes the ground that those before it have left.
        Sea = DigWaters();
        foreach (var road in Roads) mTaken.AddRange(road.Way.Strip(road.Width + 1.5f));
        foreach (var road in Roads) BuildBridges(road);
        foreach (var pier in All("pier")) BuildPier(pier);
        Water = Area.Cut(Sea, Area.Of(Decks));
        foreach (var wall in All("wall")) BuildWall(wall);
        foreach (var place in All("place")) BuildLandmark(place);
        foreach (var group in All("group")) BuildGroup(group);
        foreach (var house in All("street").SelectMany(BuildStreet).ToArray()) BuildYard(house);
        foreach (var field in All("field")) Sow(field);
        foreach (var road in Roads) BuildRoadside(road);
        foreach (var road in Roads.Where(_ => IsNight)) LightRoad(road, "Lantern");
        foreach (var wood in All("wood")) Plant(wood);
        GrowWild();
        FenceShores();
        MarkBorder();
        Walkable = new NavigationMesh(this);
        ClearBends();
        ChooseLootPlaces();
        if (Starts.Count == 0) ChooseStarts();
        EnrichPoorStarts();
        KeepFreeVehiclePlaces();
    }

    public List<PlanLine> Plan { get; }

    /// <summary>The map is a square around the origin.</summary>
    public float Side { get; }

    /// <summary>The place of the map's origin in the game's world.</summary>
    public Vector3 Middle { get; }

    /// <summary>Whether houses have doors. Creatures cannot open them, so on their maps houses stand open.</summary>
    public bool HasLeaves { get; }

    /// <summary>At night the moon shines, and lanterns burn along all roads.</summary>
    public bool IsNight { get; }

    public List<Standing> Things { get; } = [];

    /// <summary>Plants that stop nobody.</summary>
    public List<Standing> Growth { get; } = [];

    /// <summary>Low walls, hedges, rails and the map's border; and the barriers along the water.</summary>
    public List<Plot> Fences { get; } = [];
    public List<Plot> Shores { get; } = [];

    /// <summary>Bridges and piers.</summary>
    public List<Plot> Decks { get; } = [];

    /// <summary>The pavement of all roads and squares, piece by piece.</summary>
    public Shape[] Pavings => mPavings.Value;
    private readonly Lazy<Shape[]> mPavings;

    /// <summary>Trodden ground, and paved ground.</summary>
    public List<Plot> Yards { get; } = [];
    public List<Plot> Squares { get; } = [];

    public List<(Vector2 At, LootPlace Place)> Loot { get; } = [];
    public List<(Vector2 At, float Yaw)> Vehicles { get; } = [];
    public List<Vector2> Starts { get; } = [];

    public PathsD Sea { get; }

    /// <summary>All water but that under bridges and piers.</summary>
    public PathsD Water { get; }

    public NavigationMesh Walkable { get; }

    public IEnumerable<PlanLine> All(string kind) => Plan.Where(line => line.Kind == kind);
    public IEnumerable<PlanLine> Roads => Plan.Where(line => line.Kind is "road" or "street");

    public IEnumerable<Plot> Barriers => Things.SelectMany(thing => thing.Barriers).Concat(Fences).Concat(Shores);

    public bool IsWet(Vector2 position) => Area.Holds(Sea, position);

    // ---------- setting things down

    private float Any(float from, float to) => mRandom.Between(from, to);
    private bool OneIn(int times) => mRandom.Next(times) == 0;
    private T Pick<T>(params ReadOnlySpan<T> choices) => choices[mRandom.Next(choices.Length)];

    /// <summary>One of the colours, a little lighter or darker by chance.</summary>
    private Color Shade(Color[] colours, float vary = 0.06f)
    {
        var colour = Pick<Color>(colours);
        float light = Any(1 - vary, 1 + vary);
        byte Lit(byte part) => (byte)Math.Clamp(part * light, 0, 255);
        return new Color(Lit(colour.R), Lit(colour.G), Lit(colour.B));
    }

    /// <summary>Colours other than the thing's own, by their names.</summary>
    private readonly record struct Paint(string Walls = "", string Roofs = "");

    /// <summary>Sets a thing down, unless something is there already.</summary>
    private bool Put(string name, Vector2 at, float yaw, float size = 1, float gap = 0.4f, Paint paint = default)
    {
        var thing = mBook[name];
        var ground = new Plot(at, thing.Half * size, yaw);
        bool isOnMap = MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y)) + thing.Half.Length() < Side / 2 + (thing.IsHouse ? 0 : Beyond);
        if (!isOnMap || !mTaken.IsFree(ground.Grown(gap)) || IsWet(at) || ground.Grown(1).Corners.Any(IsWet)) return false;
        // Behind a house there may be something already, just where its back door leads.
        foreach (var apron in thing.Doors.Select(door => Apron(door).Placed(at, yaw)))
            if (!mBlocked.IsFree(apron) || apron.Corners.Any(IsWet)) return false;
        Place(name, at, yaw, size, paint);
        return true;
    }

    /// <summary>The ground on both sides of a door.</summary>
    private static Plot Apron(Plot door) => door with { Half = door.Half + new Vector2(0.5f, 3.5f) };

    /// <summary>Sets a thing down, whatever is there already.</summary>
    private void Place(string name, Vector2 at, float yaw, float size = 1, Paint paint = default)
    {
        var thing = mBook[name];
        var standing = new Standing(thing, at, yaw, new Vector3(size), Shade(paint.Walls is null or "" ? thing.Colours : mBook.Colours(paint.Walls)),
            Shade(paint.Roofs is null or "" ? thing.RoofColours : mBook.Colours(paint.Roofs)));
        Things.Add(standing);
        mTaken.Add(standing.Ground);
        // Nothing may stand in the way of a door.
        mTaken.AddRange(standing.Doors.Select(Apron));
        mBlocked.AddRange(standing.Barriers);
        var place = LootPlace.Outdoors;
        if (thing.IsHouse) place = thing.Line.Is("store") ? LootPlace.Shed : LootPlace.House;
        Loot.AddRange(thing.Loot.Select(spot => (standing.Ground.ToWorld(spot * size), place)));
    }

    /// <summary>Sets down a thing that takes no ground, stretched to a width and a length: bridges, boats, pieces of walls.</summary>
    private void Stretch(string name, Vector2 at, float yaw, float width = 1, float length = 1)
        => Things.Add(new Standing(mBook[name], at, yaw, new Vector3(width, 1, length), Shade(mBook[name].Colours)));

    private void Grow(string name, Vector2 at, float yaw, float size = 1)
        => Growth.Add(new Standing(mBook[name], at, yaw, new Vector3(size), Shade(mBook[name].Colours, 0.12f)));

    private void Heap(string name, Vector2 at, int count, Paint paint)
    {
        for (int i = 0; i < count; i++)
        {
            var position = at + new Vector2(i % 2 * 2.3f, i / 2 * 2.3f) + new Vector2(Any(-0.2f, 0.2f));
            if (i % 3 == 2) Put("Barrel", position, 0, gap: -0.1f);
            else Put(name, position, Any(-12, 12), gap: -0.1f, paint: paint);
        }
    }

    /// <summary>Sets down a fence or wall in pieces four units long. Pieces side by side share one barrier, unless each has its own.</summary>
    private void Row(string name, Vector2 from, Vector2 to)
    {
        const float piece = 4;
        var half = mBook[name].Half;
        var ahead = Vector2.Normalize(to - from);
        float yaw = Heading.Yaw(ahead) - 90;
        int count = (int)((to - from).Length() / piece), first = -1;
        for (int i = 0; i <= count; i++)
        {
            var at = from + ahead * (i + 0.5f) * piece;
            bool isFree = i < count && mTaken.IsFree(new Plot(at, half, yaw).Grown(0.2f)) && !IsWet(at);
            if (isFree)
            {
                Stretch(name, at, yaw);
                if (first < 0) first = i;
            }
            if (isFree || first < 0) continue;
            var row = new Plot(from + ahead * (first + i) * piece / 2, new((i - first) * piece / 2, half.Y), yaw, 1.6f);
            if (mBook[name].Barriers.Count == 0) AddFence(row);
            else Block(row);
            first = -1;
        }
    }

    private void AddFence(Plot fence)
    {
        Fences.Add(fence with { Barrier = Barrier.Fence });
        Block(fence);
    }

    private void Block(Plot ground)
    {
        mTaken.Add(ground);
        mBlocked.Add(ground);
    }

    /// <summary>Sets down a group of things.txt, turned as a whole.</summary>
    private void PutGroup(PlanLine group, Vector2 at, float yaw)
    {
        var ground = new Plot(at, group.At / 2, yaw);
        foreach (var part in group.Parts)
        {
            string colours = part.Text("colours", group.Text("colours"));
            var paint = new Paint(colours, colours);
            int copies = part.Count("copies", 1);
            switch (part.Kind)
            {
                case "row": Row(part.Word, ground.ToWorld(part.At), ground.ToWorld(part.Points[1])); break;
                case "heap": Heap(part.Word, ground.ToWorld(part.At), copies, paint); break;
                case "scatter":
                    for (int i = 0; i < copies; i++)
                        Put(part.Word, ground.ToWorld(new Vector2(Any(-1, 1), Any(-1, 1)) * ground.Half), Any(0, 360), Any(0.9f, 1.1f), 1);
                    break;
                default:
                    for (int i = 0; i < copies; i++) PutCopy(part, i, ground, paint);
                    break;
            }
        }
    }

    /// <summary>Sets down one copy of a group's part. Copies stand in a row by their step, or in a ring by their swing.</summary>
    private void PutCopy(PlanLine part, int number, Plot ground, Paint paint)
    {
        float swing = part.Number("swing", 0) * number, turn = ground.Yaw + part.Number("turn", 0) + swing;
        var step = part.Triple("step") * number;
        var at = ground.ToWorld(new Plot(new Vector2(step.X, step.Y), default, swing).ToWorld(part.At));
        switch (part.Kind)
        {
            case "put": Put(part.Word, at, turn, 1, 0.2f, paint); break;
            case "lay": Place(part.Word, at, turn, 1, paint); break;
            case "grow": Grow(part.Word, at, number * 40); break;
            default: throw part.Wrong($"a group cannot \"{part.Kind}\"");
        }
    }
}

/// <summary>The kinds of loot nodes, by their numbers in the tables.</summary>
internal enum LootPlace
{
    House = 1,
    Shed,
    Outdoors,
}
