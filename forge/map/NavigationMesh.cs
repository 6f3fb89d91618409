using System.Numerics;
using System.Text.Json;
using Clipper2Lib;

namespace Vorrelund.Forge;

/// <summary>The walkable ground of a map, as triangles. Neighbour i lies behind the edge from corner i to the next; -1 is a border.</summary>
internal sealed class NavigationMesh
{
    /// <summary>
    /// The mesh's distance from walls. The game moves each bend of a way further away from the mesh's corner, so that walkers get round it.
    /// </summary>
    private const float Distance = 1.6f;

    /// <summary>Narrower gaps between houses and fences are closed; only doors stay open.</summary>
    private const float Gap = 4;

    public NavigationMesh(MapLayout map)
    {
        var (points, corners) = Area.Triangles(Clipper.SimplifyPaths(FreeSpace(map), 0.1));
        int[] neighbours = FindNeighbours(corners);
        int[] parts = FindParts(neighbours);
        Points = points;
        Corners = corners;
        int main = map.Starts.Count > 0 ? parts[Find(map.Starts[0])] : parts.CountBy(part => part).MaxBy(part => part.Value).Key;

        // Ground that nobody can reach is left out: closed yards, islands. The other triangles get new numbers.
        var numbers = new int[parts.Length];
        int count = 0;
        for (int triangle = 0; triangle < parts.Length; triangle++)
        {
            numbers[triangle] = -1;
            if (parts[triangle] != main) continue;
            numbers[triangle] = count;
            count++;
        }
        Corners = Keep(corners);
        Neighbours = [.. Keep(neighbours).Select(neighbour => neighbour < 0 ? -1 : numbers[neighbour])];

        int[] Keep(int[] all) => [.. all.Where((_, i) => numbers[i / 3] >= 0)];
    }

    public Vector2[] Points { get; }
    public int[] Corners { get; }
    public int[] Neighbours { get; }
    public int Count => Corners.Length / 3;

    public bool Holds(Vector2 position) => Find(position) >= 0;

    /// <summary>The triangle at a place, or -1.</summary>
    private int Find(Vector2 position)
    {
        for (int i = 0; i < Corners.Length; i += 3)
            if (IsRight(i, i + 1) && IsRight(i + 1, i + 2) && IsRight(i + 2, i)) return i / 3;
        return -1;

        // Triangles are clockwise from above, so their inside is on the right of each edge.
        bool IsRight(int from, int to)
        {
            Vector2 at = Points[Corners[from]], along = Points[Corners[to]] - at;
            return Vector2.Dot(Heading.Right(along), position - at) >= 0;
        }
    }

    /// <summary>Whether walkers get within reach of a place.</summary>
    public bool Touches(Vector2 position, float reach)
    {
        for (int i = 0; i < Corners.Length; i++)
            if (Neighbours[i] < 0 && Area.Distance(Points[Corners[i]], Points[Corners[i % 3 == 2 ? i - 2 : i + 1]], position) < reach) return true;
        return Holds(position);
    }

    /// <summary>Corners round which ways bend: more than half of what is around them is free.</summary>
    public IEnumerable<Vector2> Bends()
    {
        var free = new float[Points.Length];
        for (int i = 0; i < Corners.Length; i++)
        {
            int first = i - i % 3, next = first + (i + 1) % 3, last = first + (i + 2) % 3;
            var at = Points[Corners[i]];
            var one = Vector2.Normalize(Points[Corners[next]] - at);
            var two = Vector2.Normalize(Points[Corners[last]] - at);
            free[Corners[i]] += MathF.Acos(Math.Clamp(Vector2.Dot(one, two), -1, 1));
        }
        return Points.Where((_, i) => free[i] > MathF.PI + 0.05f && free[i] < MathF.Tau - 0.01f);
    }

    /// <summary>The ground without barriers. Houses are taken out as solid blocks; then their rooms and doorways are added again.</summary>
    private static PathsD FreeSpace(MapLayout map)
    {
        var solid = map.Barriers.Where(barrier => barrier.Barrier is Barrier.Wall or Barrier.Fence or Barrier.Thing).ToArray();
        var barriers = Area.Of(solid.Concat(FindWedges(map, solid)));
        var rooms = Area.Of(map.Things.SelectMany(thing => thing.Rooms).Select(room => room.Grown(0.3f)));
        var closed = Area.Join(Area.Join(barriers, rooms), map.Water);
        var outside = Area.Cut(Area.Square(map.Side - 2), Area.Grow(Area.Grow(closed, Gap / 2), Distance - Gap / 2));

        var doorways = Area.Of(map.Things.SelectMany(thing => thing.Doors)
            .Select(door => door with { Half = door.Half + new Vector2(0, Distance + 0.5f) }));
        var inside = Area.Cut(Area.Join(rooms, doorways), Area.Grow(Area.Join(barriers, []), Distance));
        return Area.Join(outside, inside);
    }

    /// <summary>Finds the round things beside which a walker could get stuck at a wall. Ways need not mind the others.</summary>
    private static IEnumerable<Plot> FindWedges(MapLayout map, Plot[] solid)
    {
        const float walker = 1.7f;
        var grid = new PlotGrid(solid);
        return map.Barriers.Where(round => round.Barrier == Barrier.Round
            && grid.Near(round.At, 3).Any(wall => wall.Distance(round.At) - round.Half.X is > 0.2f and < walker));
    }

    private static int[] FindNeighbours(int[] corners)
    {
        var neighbours = new int[corners.Length];
        Array.Fill(neighbours, -1);
        var open = new Dictionary<(int, int), int>();
        for (int i = 0; i < corners.Length; i++)
        {
            int from = corners[i], to = corners[i % 3 == 2 ? i - 2 : i + 1];
            int triangle = i / 3;
            if (open.Remove((to, from), out int twin))
            {
                neighbours[i] = twin / 3;
                neighbours[twin] = triangle;
            }
            else open[(from, to)] = i;
        }
        return neighbours;
    }

    /// <summary>Numbers the parts of the mesh: triangles that hang together get the same number.</summary>
    private static int[] FindParts(int[] neighbours)
    {
        var part = new int[neighbours.Length / 3];
        for (int start = 0; start < part.Length; start++)
        {
            if (part[start] > 0) continue;
            int number = start + 1;
            part[start] = number;
            var open = new Stack<int>([start]);
            while (open.TryPop(out int triangle))
            {
                foreach (int next in neighbours.AsSpan(triangle * 3, 3))
                {
                    if (next < 0 || part[next] > 0) continue;
                    part[next] = number;
                    open.Push(next);
                }
            }
        }
        return part;
    }

    /// <summary>Writes the mesh in the form that the game reads.</summary>
    public string ToJson(int id, Vector3 middle) => JsonSerializer.Serialize(new
    {
        mGraphs = new[]
        {
            new
            {
                mID = id,
                mNodes = Enumerable.Range(0, Count).Select(triangle => new
                {
                    mID = triangle,
                    mNodes = Neighbours.AsSpan(triangle * 3, 3).ToArray().Where(next => next >= 0),
                }),
                mVertx = Points.Select(point => MathF.Round(point.X + middle.X, 2)),
                mVerty = Points.Select(point => MathF.Round(point.Y + middle.Z, 2)),
                mIndices = Corners,
            },
        },
    });
}
