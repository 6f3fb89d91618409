namespace Vorrelund.Navigation;

/// <summary>
/// A mesh of triangles on the ground, and the ways over it.
/// The server names the corners of a path by their numbers. So everybody has to find the same path, even where two are equally short.
/// </summary>
public class Graph(int id)
{
    private const float CellSize = 12;

    public readonly int mID = id;
    public readonly OrderedDictionary<int, Node> mNodes = [];
    public Vector2[] mVertices = [];
    public int[] mIndices = [];
    public Box mBound;

    /// <summary>The nodes that may hold a point, by the square of the ground that it lies in.</summary>
    private readonly Dictionary<(int, int), List<Node>> mCells = [];

    /// <summary>The nodes at the border of the mesh.</summary>
    private readonly List<Node> mBorder = [];
    private int mSearches;

    // ---------- building

    public void Setup(GraphInfo info)
    {
        AddNodes([.. info.mVertx.Zip(info.mVerty, (x, y) => new Vector2(x, y))], info.mIndices);
        foreach (var node in info.mNodes)
            foreach (int neighbour in node.mNodes) mNodes[node.mID].CalcPortal(mNodes[neighbour]);
        FindBorder();
    }

    /// <summary>Builds the mesh from its triangles alone: each leads to all that share an edge with it.</summary>
    public void Setup(Vector2[] vertices, int[] indices)
    {
        AddNodes(vertices, indices);
        foreach (var node in mNodes.Values)
            foreach (var other in mNodes.Values)
                if (node != other) node.CalcPortal(other);
        FindBorder();
    }

    private void AddNodes(Vector2[] vertices, int[] indices)
    {
        mVertices = vertices;
        mIndices = [.. indices];
        var low = vertices.DefaultIfEmpty().Aggregate(Vector2.Min);
        var high = vertices.DefaultIfEmpty().Aggregate(Vector2.Max);
        mBound = new Box(MathHelper.Vector2To3(low, 0), MathHelper.Vector2To3(high, 0));

        for (int i = 0; i + 2 < indices.Length; i += 3)
        {
            bool clockwise = MathHelper.TriArea2(vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]) >= 0;
            if (!clockwise) (mIndices[i], mIndices[i + 2]) = (mIndices[i + 2], mIndices[i]);
            var node = new Node(this, i / 3, mIndices[i..(i + 3)]);
            mNodes.Add(node.mID, node);
            AddToCells(node);
        }
    }

    private void AddToCells(Node node)
    {
        Vector2 a = node.GetVertex(0), b = node.GetVertex(1), c = node.GetVertex(2);
        var (left, bottom) = GetCell(Vector2.Min(a, Vector2.Min(b, c)));
        var (right, top) = GetCell(Vector2.Max(a, Vector2.Max(b, c)));
        for (int x = left; x <= right; x++)
        {
            for (int y = bottom; y <= top; y++)
            {
                if (!mCells.TryGetValue((x, y), out var nodes)) mCells[(x, y)] = nodes = [];
                nodes.Add(node);
            }
        }
    }

    private static (int, int) GetCell(Vector2 point) => ((int)MathF.Floor(point.X / CellSize), (int)MathF.Floor(point.Y / CellSize));

    private void FindBorder() => mBorder.AddRange(mNodes.Values.Where(node => node.mPortalEdges.Contains(false)));

    // ---------- places

    public bool Contains(Vector2 point) => FindNode(point) != null;

    public Vector2 RandomPosition() => mNodes.GetAt(Game.Random.Next(mNodes.Count)).Value.RandomPosition();

    private Node? FindNode(Vector2 point) => mCells.GetValueOrDefault(GetCell(point))?.Find(node => node.Contains(point));

    /// <summary>The node that holds a point. A point beside the mesh moves to its border.</summary>
    private (Node?, Vector2) GetNode(Vector2 point)
    {
        if (FindNode(point) is { } holder) return (holder, point);
        Node? best = null;
        var closest = Vector2.Zero;
        float nearest = float.MaxValue;
        foreach (var node in mBorder)
        {
            if (!node.FindClosestPoint(point, out var candidate)) continue;
            float distance = (candidate - point).Length();
            if (distance < nearest) (nearest, best, closest) = (distance, node, candidate);
        }
        return (best, closest);
    }

    // ---------- paths

    /// <summary>Finds the shortest path, whose bends keep some space to the border. If there is no way, the list stays as it was.</summary>
    public bool CalcPath(Vector2 start, Vector2 target, float space, List<Vector2> path)
    {
        var (startNode, from) = GetNode(start);
        var (targetNode, to) = GetNode(target);
        if (startNode == null || targetNode == null) return false;
        if (startNode == targetNode)
        {
            SetPath([start, to]);
            return true;
        }

        var nodes = new List<Node>();
        if (!CalcPath(startNode, targetNode, nodes)) return false;
        var ways = nodes.Zip(nodes.Skip(1), (node, next) => node.GetPortal(next)!);
        SetPath(GiveSpace(space, Tighten([new ClosedPortal(from), .. ways, new ClosedPortal(to)])));
        return true;

        void SetPath(List<Vector2> corners)
        {
            path.Clear();
            path.AddRange(corners);
        }
    }

    /// <summary>
    /// Finds the nodes of the path, by their centres. Of equally good ones the lowest slot is next: a node takes the slot freed last, or a new one.
    /// </summary>
    private bool CalcPath(Node start, Node target, List<Node> nodes)
    {
        int search = ++mSearches, slots = 0;
        var free = new Stack<int>();
        var open = new PriorityQueue<Node, long>();
        Open(start, null, 0);

        while (open.TryDequeue(out var node, out var order))
        {
            bool outdated = node.mClosed || order != GetOrder(node);
            if (outdated) continue;
            node.mClosed = true;
            free.Push(node.mSlot);
            foreach (var portal in node.mPortals)
            {
                var next = portal.mNode;
                float cost = node.mGCost + portal.mCost;
                if (next.mSearch != search || !next.mClosed && cost < next.mGCost) Open(next, node, cost);
            }
            if (!target.mClosed || target.mSearch != search) continue;

            for (Node? step = target; step != null; step = step.mParent) nodes.Add(step);
            nodes.Reverse();
            return true;
        }
        return false;

        void Open(Node node, Node? parent, float cost)
        {
            if (node.mSearch != search)
            {
                (node.mSearch, node.mClosed) = (search, false);
                node.mSlot = free.TryPop(out int slot) ? slot : slots++;
                node.mHCost = (node.mCenter - target.mCenter).Length();
            }
            (node.mParent, node.mGCost, node.mFCost) = (parent, cost, cost + node.mHCost);
            open.Enqueue(node, GetOrder(node));
        }
    }

    /// <summary>The order of the search: by cost, then by slot. No cost is negative, so its bits sort as the cost does.</summary>
    private static long GetOrder(Node node) => (long)BitConverter.SingleToInt32Bits(node.mFCost) << 32 | (uint)node.mSlot;

    /// <summary>The funnel algorithm: finds the corners of the shortest path through the portals.</summary>
    private static List<Vector2> Tighten(List<Portal> portals)
    {
        Vector2 apex = portals[0].GetCorner(0), left = apex, right = portals[0].GetCorner(1);
        int leftIndex = 0, rightIndex = 0;
        List<Vector2> path = [apex];
        for (int i = 1; i < portals.Count; i++)
        {
            Vector2 l = portals[i].GetCorner(0), r = portals[i].GetCorner(1);
            if (MathHelper.TriArea2(apex, right, r) <= 0)
            {
                if (!MathHelper.Vector2Equal(apex, right) && MathHelper.TriArea2(apex, left, r) <= 0)
                {
                    BendAt(left, leftIndex);
                    continue;
                }
                (right, rightIndex) = (r, i);
            }
            if (MathHelper.TriArea2(apex, left, l) >= 0)
            {
                if (!MathHelper.Vector2Equal(apex, left) && MathHelper.TriArea2(apex, right, l) >= 0)
                {
                    BendAt(right, rightIndex);
                    continue;
                }
                (left, leftIndex) = (l, i);
            }

            void BendAt(Vector2 corner, int index)
            {
                path.Add(corner);
                apex = left = right = corner;
                i = leftIndex = rightIndex = index;
            }
        }
        path.Add(portals[^1].GetCorner(1));
        return path;
    }

    /// <summary>Moves each bend away from the corner of the mesh that it touches.</summary>
    private static List<Vector2> GiveSpace(float space, List<Vector2> path)
    {
        var before = path[0];
        List<Vector2> moved = [before];
        for (int i = 1; i < path.Count - 1; i++)
        {
            Vector2 current = path[i], next = path[i + 1];
            if (!MathHelper.Vector2Equal(current, path[i - 1])) before = path[i - 1];
            if (MathHelper.Vector2Equal(current, next) || MathHelper.Vector2Equal(current, before)) continue;
            moved.Add(current - space * ((before - current).Normalized + (next - current).Normalized).Normalized);
        }
        moved.Add(path[^1]);
        return moved;
    }
}
