namespace Vorrelund;

/// <summary>
/// A combatant controlled by the server, which sends only the goal. The client walks the same path, so that the bot never stops in between.
/// </summary>
public class Bot(Battle battle, uint id) : Combatant(battle, id)
{
    private readonly FollowedPath mPath = new(battle);
    private BotBattleInfo mBattleInfo = new();
    private string mName = "";
    private Unit? mTarget;

    public override string GetName() => mName;
    public override Nameplate GetNameplate() => mBattleInfo.mNameplate;
    public void SetBattleInfo(BotBattleInfo info)
    {
        mBattleInfo = info;
        mName = Utility.GetText(info.mName);
    }

    /// <summary>Bots are shown exactly where they are, without smoothing.</summary>
    protected override void HandleUnitAssigned() => GetUnit()!.GetVisual().SetInterpolationMode(UnitVisual.InterpolationMode.None);

    // ---------- path

    /// <summary>Plans the path to a new goal. If there is none, the bot goes on to its old goal.</summary>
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

    /// <summary>Sets the unit that the bot looks at; null if it looks where it goes.</summary>
    public void SetTarget(Unit? target) => mTarget = target;

    /// <summary>Forgets path and target, since the bot is somewhere else now.</summary>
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
