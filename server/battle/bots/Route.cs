namespace Vorrelund.Server;

/// A way over the map, corner by corner. The games find the same one from the same two places, and walk it by the same rule.
internal sealed class Route(Actor walker)
{
    /// Who gains less than this in a second is stuck.
    private const float LeastProgress = 1.5f;

    private readonly List<Vector2> mCorners = [];
    private readonly Interval mProgress = new(1);
    private Vector2 mLastPlace;

    /// The one that he walks to.
    public int Corner { get; private set; }
    public bool IsFinished => Corner >= mCorners.Count;
    public Vector2 Next => mCorners[Corner];
    public Vector2 Direction => IsFinished ? default : (Next - walker.Ground).Normalized;

    /// False if there is no way.
    public bool Plan(Vector2 goal)
    {
        if (!walker.Battle.Map.FindPath(walker.Ground, goal, walker.Radius + 1, mCorners)) return false;
        Corner = 0;
        Advance();
        return true;
    }

    public void Finish() => Corner = mCorners.Count;

    /// True if he has reached a corner.
    public bool Advance()
    {
        int before = Corner;
        while (!IsFinished && Next.To(walker.Ground) < walker.Radius) Corner++;
        return Corner != before;
    }

    /// For so many seconds he has wanted to walk, and has not got anywhere.
    public int SecondsStuck { get; private set; }

    /// True once in each such second.
    public bool IsStuck(float seconds)
    {
        if (IsFinished) return false;
        if (!mProgress.Passes(seconds)) return false;
        SecondsStuck = mLastPlace.To(walker.Ground) < LeastProgress ? SecondsStuck + 1 : 0;
        mLastPlace = walker.Ground;
        return SecondsStuck > 0;
    }
}
