namespace Vorrelund.Server;

/// <summary>A way over the map, waypoint by waypoint. The clients find the same one from the same two places, and walk it by the same rule.</summary>
internal sealed class Route(ServerWalkingEntity walker)
{
    /// <summary>Who gains less than so many units in so many seconds is stuck.</summary>
    private const float LeastProgress = 1.5f, Patience = 0.7f;

    private readonly List<Vector2> mWaypoints = [];
    private Vector2 mLastPosition;

    /// <summary>The number of the corner that he walks to.</summary>
    public int Waypoint { get; private set; }
    public bool IsFinished => Waypoint >= mWaypoints.Count;
    public bool IsOnLastLeg => Waypoint + 1 >= mWaypoints.Count;
    public Vector2 Next => mWaypoints[Waypoint];
    public Vector2 Direction => IsFinished ? default : (Next - walker.Ground).Normalized;

    /// <summary>False if there is no way.</summary>
    public bool Plan(Vector2 goal)
    {
        if (!walker.Battle.Map.FindPath(walker.Ground, goal, walker.Radius + 1, mWaypoints)) return false;
        Waypoint = 0;
        Advance();
        return true;
    }

    public void Finish() => Waypoint = mWaypoints.Count;

    /// <summary>True if he has reached a waypoint.</summary>
    public bool Advance()
    {
        int before = Waypoint;
        while (!IsFinished && Next.To(walker.Ground) < walker.Radius) Waypoint++;
        return Waypoint != before;
    }

    /// <summary>How long he has wanted to walk without getting anywhere.</summary>
    public float SecondsStuck { get; private set; }

    /// <summary>True now and then while he gets nowhere: time to try something else.</summary>
    public bool IsStuck(float seconds)
    {
        if (mLastPosition.To(walker.Ground) > LeastProgress) (mLastPosition, SecondsStuck) = (walker.Ground, 0);
        float before = SecondsStuck;
        SecondsStuck += seconds;
        return (int)(before / Patience) != (int)(SecondsStuck / Patience);
    }

    /// <summary>Gives up the next corner, unless it is still far. A waypoint may lie so near a wall that nobody gets there.</summary>
    public bool SkipWaypoint()
    {
        if (Next.To(walker.Ground) > 2 * LeastProgress) return false;
        Waypoint++;
        return true;
    }
}
