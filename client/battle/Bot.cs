using Vorrelund.Navigation;

namespace Vorrelund;

/// A combatant controlled by the server. It sends his goal; the client walks him there by the same corners, so that he never stops in between.
public class Bot(Battle battle, uint id) : Combatant(battle, id)
{
    private BotBattleInfo mBattleInfo = new();
    private string mName = "";
    private Graph? mNavigationGraph;
    private List<Vector2> mPath = [];

    /// The corner to which he walks. Beyond the last he has arrived.
    private int mPathCorner;
    private Unit? mTarget;

    public override string GetName() => mName;
    public override Nameplate GetNameplate() => mBattleInfo.mNameplate;
    public void SetBattleInfo(BotBattleInfo info) => (mBattleInfo, mName) = (info, Utility.GetText(info.mName));

    /// He is shown exactly where he walks.
    protected override void HandleUnitAssigned() => GetUnit()!.GetVisual().SetInterpolationMode(UnitVisual.InterpolationMode.None);

    // ---------- his way

    /// The walkable ground on which he stands; null off the map, and asked again next time.
    private Graph? GetNavigationGraph(Unit unit)
        => mNavigationGraph ??= GetBattle().GetNavigation().LocateGraph(MathHelper.Vector3To2(unit.GetPosition()));

    /// He goes on to his old goal if there is no way.
    public void SetPath(Vector3 target)
    {
        if (GetUnit() is not { } unit || GetNavigationGraph(unit) is not { } graph) return;
        var path = new List<Vector2>();
        float space = unit.GetData().mRadius + 1;
        if (graph.CalcPath(MathHelper.Vector3To2(unit.GetPosition()), MathHelper.Vector3To2(target), space, path)) (mPath, mPathCorner) = (path, 0);
    }

    public void SetPathCorner(int corner)
    {
        mPathCorner = corner;
        if (IsPathFinished()) GetUnit()?.StopMove();
    }

    public bool IsPathFinished() => mPathCorner < 0 || mPathCorner >= mPath.Count;

    /// Whom he looks at; null if he looks where he goes.
    public void SetTarget(Unit? target) => mTarget = target;

    /// He is somewhere else now, and his plans are void.
    public void Teleport()
    {
        if (!IsPathFinished()) GetUnit()?.StopMove();
        (mNavigationGraph, mTarget, mPathCorner) = (null, null, 0);
        mPath.Clear();
    }

    // ---------- frames

    public override void Update(float deltaTime)
    {
        if (GetUnit() is not { } unit || !unit.IsAlive()) return;
        UpdateMove(unit);
        if (mTarget != null) unit.SetFaceToPosition(mTarget.GetPosition());
    }

    private void UpdateMove(Unit unit)
    {
        if (IsPathFinished()) return;
        var way = MathHelper.Vector2To3(mPath[mPathCorner], GetBattle().GetMap().mHeight) - unit.GetPosition();
        if (way.Length() < unit.GetData().mRadius)
        {
            unit.StopMove();
            mPathCorner++;
        }
        else unit.Move(MathHelper.AngleAroundAxis(Vector3.UnitZ, way, Vector3.UnitY));
    }
}
