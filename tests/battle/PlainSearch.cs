using Vorrelund.Navigation;
using Node = Vorrelund.Navigation.Node;

namespace Vorrelund.Tests;

/// <summary>
/// The search for a path in its plainest form: everything is scanned, nothing is kept. The game's own has to find the same corners.
/// </summary>
internal static class PlainSearch
{
    public static List<Vector2>? FindPath(Graph graph, Vector2 start, Vector2 target, float space)
    {
        var (startNode, from) = Locate(graph, start);
        var (targetNode, to) = Locate(graph, target);
        if (startNode == null || targetNode == null) return null;
        if (startNode == targetNode) return [start, to];
        if (FindChain(startNode, targetNode) is not { } chain) return null;

        List<(Vector2 Left, Vector2 Right)> portals = [(from, from)];
        for (int i = 0; i + 1 < chain.Count; i++)
        {
            var portal = chain[i].mPortals.First(portal => portal.mNode == chain[i + 1]);
            portals.Add((graph.mVertices[portal.mIndices[0]], graph.mVertices[portal.mIndices[1]]));
        }
        portals.Add((to, to));
        return KeepClear(PullTaut(portals), space);
    }

    private static (Node?, Vector2) Locate(Graph graph, Vector2 point)
    {
        foreach (var node in graph.mNodes.Values)
            if (node.Contains(point)) return (node, point);
        (Node?, Vector2) best = (null, default);
        float nearest = float.MaxValue;
        foreach (var node in graph.mNodes.Values)
        {
            if (!node.FindClosestPoint(point, out var closest) || (closest - point).Length() >= nearest) continue;
            nearest = (closest - point).Length();
            best = (node, closest);
        }
        return best;
    }

    private static List<Node>? FindChain(Node start, Node target)
    {
        var slots = new List<Node?> { start };
        var vacant = new Stack<int>();
        var closed = new HashSet<Node>();
        var parents = new Dictionary<Node, Node?> { [start] = null };
        var ways = new Dictionary<Node, float> { [start] = 0 };
        while (true)
        {
            int best = -1;
            float lowest = float.MaxValue;
            for (int i = 0; i < slots.Count; i++)
            {
                if (slots[i] is not { } open) continue;
                float total = ways[open] + (open.mCenter - target.mCenter).Length();
                if (total < lowest) (best, lowest) = (i, total);
            }
            if (best < 0) return null;

            var node = slots[best]!;
            slots[best] = null;
            vacant.Push(best);
            closed.Add(node);
            foreach (var portal in node.mPortals)
            {
                var next = portal.mNode;
                float way = ways[node] + portal.mCost;
                if (closed.Contains(next) || ways.TryGetValue(next, out float known) && way >= known) continue;
                if (!ways.ContainsKey(next))
                {
                    if (vacant.TryPop(out int slot)) slots[slot] = next;
                    else slots.Add(next);
                }
                (ways[next], parents[next]) = (way, node);
            }
            if (!closed.Contains(target)) continue;

            var chain = new List<Node>();
            for (Node? step = target; step != null; step = parents[step]) chain.Insert(0, step);
            return chain;
        }
    }

    private static List<Vector2> PullTaut(List<(Vector2 Left, Vector2 Right)> portals)
    {
        Vector2 apex = portals[0].Left, left = apex, right = portals[0].Right;
        int leftIndex = 0, rightIndex = 0, i = 1;
        List<Vector2> path = [apex];
        while (i < portals.Count)
        {
            var (l, r) = portals[i];
            if (Side(apex, right, r) <= 0)
            {
                if (apex == right || Side(apex, left, r) > 0) (right, rightIndex) = (r, i);
                else
                {
                    BendAt(left, leftIndex);
                    continue;
                }
            }
            if (Side(apex, left, l) >= 0)
            {
                if (apex == left || Side(apex, right, l) < 0) (left, leftIndex) = (l, i);
                else
                {
                    BendAt(right, rightIndex);
                    continue;
                }
            }
            i++;
        }
        path.Add(portals[^1].Right);
        return path;

        void BendAt(Vector2 corner, int index)
        {
            path.Add(corner);
            (apex, left, right, leftIndex, rightIndex, i) = (corner, corner, corner, index, index, index + 1);
        }
    }

    private static float Side(Vector2 a, Vector2 b, Vector2 c) => MathHelper.TriArea2(a, b, c);

    private static List<Vector2> KeepClear(List<Vector2> path, float space)
    {
        List<Vector2> moved = [path[0]];
        var before = path[0];
        for (int i = 1; i < path.Count - 1; i++)
        {
            if (path[i] != path[i - 1]) before = path[i - 1];
            if (path[i] == path[i + 1] || path[i] == before) continue;
            var inside = Direction(path[i], before) + Direction(path[i], path[i + 1]);
            moved.Add(path[i] - space * (inside == Vector2.Zero ? inside : Vector2.Normalize(inside)));
        }
        moved.Add(path[^1]);
        return moved;

        static Vector2 Direction(Vector2 from, Vector2 to) => Vector2.Normalize(to - from);
    }
}
