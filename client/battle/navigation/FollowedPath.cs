using Vorrelund.Navigation;

namespace Vorrelund;

/// The corners by which a bot or a creature walks. Its server finds the same ones, and tells now and then which is the next.
public class FollowedPath(Battle battle)
{
    /// The walkable ground on which it began; null off the map, and asked again next time.
    private Graph? mNavigationGraph;
    private List<Vector2> mPath = [];

    /// The one that is walked to. Beyond the last, or below 0, the walker has arrived.
    public int mPathCorner;

    public bool IsFinished => mPathCorner < 0 || mPathCorner >= mPath.Count;
    public bool IsOnLastLeg => IsFinished || mPathCorner == mPath.Count - 1;
    public Vector3 Next => MathHelper.Vector2To3(mPath[mPathCorner], battle.GetMap().mHeight);

    /// The old one stays if there is no way.
    public void Plan(Vector3 from, Vector3 to, float radius)
    {
        var (start, path) = (MathHelper.Vector3To2(from), new List<Vector2>());
        mNavigationGraph ??= battle.GetNavigation().LocateGraph(start);
        if (mNavigationGraph?.CalcPath(start, MathHelper.Vector3To2(to), radius + 1, path) == true) (mPath, mPathCorner) = (path, 0);
    }

    /// Passes all corners that are within reach: who stopped at each would jerk.
    public void Advance(Vector3 from, float reach)
    {
        while (!IsFinished && Vector3.Distance(Next, from) < reach) mPathCorner++;
    }

    /// The walker is somewhere else now.
    public void Forget() => (mNavigationGraph, mPath, mPathCorner) = (null, [], 0);
}
