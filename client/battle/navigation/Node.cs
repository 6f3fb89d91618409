namespace Vorrelund.Navigation;

/// <summary>A triangle of a mesh. Its corners run clockwise.</summary>
public class Node
{
    /// <summary>The two corners that each edge joins.</summary>
    public static readonly int[,] Edges = { { 0, 1 }, { 1, 2 }, { 2, 0 } };

    public readonly Graph mGraph;
    public readonly int mID;
    public readonly int[] mIndices;
    public readonly Vector2 mCenter;
    public readonly List<NodePortal> mPortals = new(3);
    public readonly bool[] mPortalEdges = new bool[3];

    // The state of the last search that came here.
    internal Node? mParent;
    internal float mFCost, mGCost, mHCost;
    internal int mSearch, mSlot;
    internal bool mClosed;

    public Node(Graph graph, int id, params int[] indices)
    {
        (mGraph, mID, mIndices) = (graph, id, indices);
        mCenter = (GetVertex(0) + GetVertex(1) + GetVertex(2)) * (1 / 3f);
    }

    public Vector2 GetVertex(int corner) => mGraph.mVertices[mIndices[corner]];

    /// <summary>Opens the way into a neighbour, if the two share an edge.</summary>
    public void CalcPortal(Node target)
    {
        for (int edge = 0; edge < 3; edge++)
        {
            int left = mIndices[Edges[edge, 0]], right = mIndices[Edges[edge, 1]];
            if (!target.HasEdge(left, right)) continue;
            mPortals.Add(new NodePortal(target, left, right, (mCenter - target.mCenter).Length()));
            mPortalEdges[edge] = true;
            return;
        }
    }

    private bool HasEdge(int a, int b) => a != b && mIndices.Contains(a) && mIndices.Contains(b);

    public NodePortal? GetPortal(Node target) => mPortals.Find(portal => portal.mNode == target);

    public bool Contains(Vector2 point) => MathHelper.PointInTri2D(point, GetVertex(0), GetVertex(1), GetVertex(2));

    /// <summary>Finds the closest point on the edges that lead to no other node. False if there are none.</summary>
    public bool FindClosestPoint(Vector2 point, out Vector2 closest)
    {
        closest = default;
        float nearest = float.MaxValue;
        for (int edge = 0; edge < 3; edge++)
        {
            if (mPortalEdges[edge]) continue;
            var candidate = MathHelper.ClosestPointOnSegment(GetVertex(Edges[edge, 0]), GetVertex(Edges[edge, 1]), point);
            float distance = (candidate - point).Length();
            if (distance < nearest) (nearest, closest) = (distance, candidate);
        }
        return nearest < float.MaxValue;
    }

    public Vector2 RandomPosition()
    {
        float a = Game.Random.NextSingle(), b = Game.Random.NextSingle() * (1 - a);
        return a * GetVertex(0) + b * GetVertex(1) + (1 - a - b) * GetVertex(2);
    }
}
