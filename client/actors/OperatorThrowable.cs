namespace Vorrelund;

public class OperatorThrowable(Unit unit, float transition) : Operator(unit, transition)
{
    public enum ThrowState { HOLD, PREPARE, TOSS, COMPLETE }

    private ThrowState mThrowState;
    private float mThrowStateDelta;

    public ThrowState GetThrowState() => mThrowState;
    public void SetThrowState(ThrowState state) => (mThrowState, mThrowStateDelta) = (state, 0);

    /// The server says that it has left the hand.
    public void Toss() => SetThrowState(ThrowState.COMPLETE);
}
