namespace Vorrelund;

/// A combatant controlled by the server. It sends his goal; the client walks him there by the same corners, so that he never stops in between.
public class Bot(Battle battle, uint id) : Combatant(battle, id)
{
    private readonly FollowedPath mPath = new(battle);
    private BotBattleInfo mBattleInfo = new();
    private string mName = "";
    private Unit? mTarget;

    public override string GetName() => mName;
    public override Nameplate GetNameplate() => mBattleInfo.mNameplate;
    public void SetBattleInfo(BotBattleInfo info) => (mBattleInfo, mName) = (info, Utility.GetText(info.mName));

    /// He is shown exactly where he walks.
    protected override void HandleUnitAssigned() => GetUnit()!.GetVisual().SetInterpolationMode(UnitVisual.InterpolationMode.None);

    // ---------- his way

    /// He goes on to his old goal if there is no way.
    public void SetPath(Vector3 target)
    {
        if (GetUnit() is { } unit) mPath.Plan(unit.GetPosition(), target, unit.GetData().mRadius);
    }

    public void SetPathCorner(int corner)
    {
        mPath.mPathCorner = corner;
        if (IsPathFinished()) GetUnit()?.StopMove();
    }

    public bool IsPathFinished() => mPath.IsFinished;

    /// Whom he looks at; null if he looks where he goes.
    public void SetTarget(Unit? target) => mTarget = target;

    /// He is somewhere else now, and his plans are void.
    public void Teleport()
    {
        if (!IsPathFinished()) GetUnit()?.StopMove();
        mTarget = null;
        mPath.Forget();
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
        mPath.Advance(unit.GetPosition(), unit.GetData().mRadius);
        if (IsPathFinished()) unit.StopMove();
        else unit.Move(MathHelper.AngleAroundAxis(Vector3.UnitZ, mPath.Next - unit.GetPosition(), Vector3.UnitY));
    }
}
