using Vorrelund.Navigation;

namespace Vorrelund;

/// <summary>The corners by which a bot or a creature walks. Its server finds the same ones, and tells now and then which is the next.</summary>
public class FollowedPath(Battle battle)
{
    /// <summary>The mesh on which the first path began. As long as it is null, each plan looks for it again.</summary>
    private Graph? mNavigationGraph;
    private List<Vector2> mPath = [];

    /// <summary>The corner that is walked to. Beyond the last, or below 0, the walker has arrived.</summary>
    public int mPathCorner;

    public bool IsFinished => mPathCorner < 0 || mPathCorner >= mPath.Count;
    public bool IsOnLastLeg => IsFinished || mPathCorner == mPath.Count - 1;
    public Vector3 Next => MathHelper.Vector2To3(mPath[mPathCorner], battle.GetMap().mHeight);

    /// <summary>Plans a new path. The old one stays if there is no way.</summary>
    public void Plan(Vector3 from, Vector3 to, float radius)
    {
        var start = MathHelper.Vector3To2(from);
        var path = new List<Vector2>();
        mNavigationGraph ??= battle.GetNavigation().LocateGraph(start);
        if (mNavigationGraph?.CalcPath(start, MathHelper.Vector3To2(to), radius + 1, path) != true) return;
        mPath = path;
        mPathCorner = 0;
    }

    /// <summary>Passes all corners within reach. A stop at each would make the walker jerk.</summary>
    public void Advance(Vector3 from, float reach)
    {
        while (!IsFinished && Vector3.Distance(Next, from) < reach) mPathCorner++;
    }

    /// <summary>Drops the path, since the walker is somewhere else now.</summary>
    public void Forget() => (mNavigationGraph, mPath, mPathCorner) = (null, [], 0);
}
