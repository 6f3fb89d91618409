namespace Vorrelund.Server;

/// <summary>
/// How far it is on foot between two places that a player claims. It never asks more of him than his own client does:
/// he counts as a point, and doors as open, since they swing later in his client than here.
/// </summary>
internal sealed class Detours(BattleMap map)
{
    /// <summary>The side of a cell of the search. Wherever a body fits through, a row of cells does.</summary>
    private const float Cell = 0.7f;

    /// <summary>The cells after which the search gives up, and believes him: only a long silence lets him claim so far a way.</summary>
    private const int MostCells = 3000;

    /// <summary>The height of the search: below the top of the lowest fence.</summary>
    private const float KneeHeight = 0.8f;

    private const uint Walls = CollideLayer.CL_OBSTACLE | CollideLayer.CL_BLOCK;

    private static readonly (int X, int Y)[] sSteps = [(1, 0), (1, 1), (0, 1), (-1, 1), (-1, 0), (-1, -1), (0, -1), (1, -1)];

    /// <summary>
    /// Whether nothing stands between. Who was set down inside a trunk or a rock gets out of it: a ray does not hit what it starts in.
    /// </summary>
    public bool IsStraight(Vector2 from, Vector2 to)
    {
        if (from == to) return true;
        foreach (var hit in Physics.Cast(from.At(map.Data.mHeight + KneeHeight), (to - from).At(0), from.To(to), Walls))
            if (hit.Collider.Owner is not ServerObstacle { Doorway: not null }) return false;
        return true;
    }

    /// <summary>The length of the shortest way round what stands between; infinite if there is none within the limit.</summary>
    public float Measure(Vector2 from, Vector2 to, float limit)
    {
        var walked = new Dictionary<(int X, int Y), float> { [(0, 0)] = 0 };
        var done = new HashSet<(int X, int Y)>();
        var open = new PriorityQueue<(int X, int Y), float>();
        open.Enqueue((0, 0), from.To(to));
        while (open.TryDequeue(out var cell, out float length) && length <= limit)
        {
            if (!done.Add(cell)) continue;
            var position = GetPlace(cell);
            if (IsStraight(position, to) || done.Count > MostCells) return length;
            foreach (var step in sSteps)
            {
                var next = (cell.X + step.X, cell.Y + step.Y);
                float way = walked[cell] + position.To(GetPlace(next));
                if (way >= walked.GetValueOrDefault(next, float.PositiveInfinity) || !IsStraight(position, GetPlace(next))) continue;
                walked[next] = way;
                open.Enqueue(next, way + GetPlace(next).To(to));
            }
        }
        return float.PositiveInfinity;

        Vector2 GetPlace((int X, int Y) cell) => from + new Vector2(cell.X, cell.Y) * Cell;
    }
}
