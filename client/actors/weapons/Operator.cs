namespace Vorrelund;

/// <summary>
/// What a unit does with the item in its hand: it draws it, has it ready, uses it and puts it away. The server decides what comes of it.
/// </summary>
public class Operator(Unit unit, float transition)
{
    public enum State { NONE, ENTER, IDLE, OPERATING, LEAVE }

    private State mState;
    private float mStateDelta;
    private bool mOperationInheritEnabled;

    public Unit GetUnit() => unit;
    public State GetState() => mState;

    /// <summary>Seconds since the state began.</summary>
    public float GetStateDelta() => mStateDelta;
    public bool IsOperating() => mState == State.OPERATING;
    public bool IsLeaving() => mState == State.LEAVE;

    /// <summary>True if the unit, when it is still operating once the item is drawn, goes on with that item.</summary>
    public bool IsOperationInheritEnabled() => mOperationInheritEnabled;
    public void SetOperationInheritEnabled(bool enabled) => mOperationInheritEnabled = enabled;

    public void SetState(State state) => (mState, mStateDelta) = (state, 0);

    public void Enter() => SetState(State.ENTER);

    public void Leave()
    {
        SetState(State.LEAVE);
        HandleLeft();
    }

    public void Update(float deltaTime)
    {
        mStateDelta += deltaTime;
        if (mState == State.ENTER && mStateDelta > transition)
        {
            SetState(State.IDLE);
            HandleEntered();
            if (unit.IsOperating() && mOperationInheritEnabled) OperateBegin();
        }
        HandleUpdate(deltaTime);
    }

    public void OperateBegin()
    {
        if (mState == State.ENTER) mOperationInheritEnabled = true;
        if (mState != State.IDLE) return;
        SetState(State.OPERATING);
        HandleOperateBegin();
    }

    public void OperateEnd(bool interrupted)
    {
        if (mState != State.OPERATING) return;
        SetState(State.IDLE);
        HandleOperateEnd(interrupted);
    }

    public void Block() => HandleBlock();
    public void Unblock() => HandleUnblock();
    public void SpecialOperate() => HandleSpecialOperate();

    protected virtual void HandleEntered() { }
    protected virtual void HandleLeft() { }
    protected virtual void HandleUpdate(float deltaTime) { }
    protected virtual void HandleBlock() { }
    protected virtual void HandleUnblock() { }
    protected virtual void HandleOperateBegin() { }
    protected virtual void HandleOperateEnd(bool interrupted) { }
    protected virtual void HandleSpecialOperate() { }
}
