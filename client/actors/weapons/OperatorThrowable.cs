namespace Vorrelund;

public class OperatorThrowable(Unit unit, float transition) : Operator(unit, transition)
{
    public enum ThrowState { HOLD, PREPARE, TOSS, COMPLETE }

    private readonly ThrowableData? mThrowable = (unit.GetWeapon() as ItemThrowable)?.GetData();
    private ThrowState mThrowState;
    private float mThrowStateDelta;

    public ThrowState GetThrowState() => mThrowState;
    public void SetThrowState(ThrowState state) => (mThrowState, mThrowStateDelta) = (state, 0);

    /// The server says that it has left the hand.
    public void Toss() => SetThrowState(ThrowState.COMPLETE);

    /// When the arm is down again, the unit takes another weapon.
    protected override void HandleUpdate(float deltaTime)
    {
        mThrowStateDelta += deltaTime;
        if (mThrowState == ThrowState.COMPLETE && mThrowStateDelta > mThrowable?.mThrowCompleteTime) SetState(State.LEAVE);
    }

    protected override void HandleLeft() => GetUnit().GetVisual().HandleExitToss();
}
