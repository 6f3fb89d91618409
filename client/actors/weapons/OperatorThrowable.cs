namespace Vorrelund;

/// <summary>Pulls the pin while the trigger is held and swings the arm when it is let go. The grenade itself comes from the server.</summary>
public class OperatorThrowable(Unit unit, float transition) : Operator(unit, transition)
{
    public enum ThrowState { HOLD, PREPARE, TOSS, COMPLETE }

    private readonly ThrowableData? mThrowable = (unit.GetWeapon() as ItemThrowable)?.GetData();
    private ThrowState mThrowState;
    private float mThrowStateDelta;

    public ThrowState GetThrowState() => mThrowState;
    public void SetThrowState(ThrowState state) => (mThrowState, mThrowStateDelta) = (state, 0);

    /// <summary>Called when the server says that the throwable has left the hand.</summary>
    public void Toss() => SetThrowState(ThrowState.COMPLETE);

    /// <summary>When the arm is down again, the unit takes another weapon.</summary>
    protected override void HandleUpdate(float deltaTime)
    {
        mThrowStateDelta += deltaTime;
        if (!IsOperating()) TossIfPrepared();
        if (mThrowState == ThrowState.COMPLETE && mThrowStateDelta > mThrowable?.mThrowCompleteTime) SetState(State.LEAVE);
    }

    protected override void HandleOperateBegin()
    {
        if (mThrowState != ThrowState.HOLD) return;
        SetThrowState(ThrowState.PREPARE);
        GetUnit().PrepareToss();
    }

    protected override void HandleOperateEnd(bool interrupted)
    {
        if (interrupted) Cancel();
        else TossIfPrepared();
    }

    /// <summary>Cancels the throw, even after the release: the server's throw will not come any more.</summary>
    protected override void HandleBlock() => Cancel();
    protected override void HandleLeft() => GetUnit().GetVisual().HandleExitToss();

    private void TossIfPrepared()
    {
        if (mThrowState != ThrowState.PREPARE || mThrowStateDelta <= mThrowable?.mThrowPrepareTime) return;
        SetThrowState(ThrowState.TOSS);
        GetUnit().BeginToss();
    }

    private void Cancel()
    {
        if (mThrowState is not (ThrowState.PREPARE or ThrowState.TOSS)) return;
        SetThrowState(ThrowState.HOLD);
        GetUnit().CancelToss();
    }
}
