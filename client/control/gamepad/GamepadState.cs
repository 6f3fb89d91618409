namespace Vorrelund;

/// <summary>What the player is doing, which decides what the gamepad shows him.</summary>
public class GamepadState(GUIEntityGamepad pad, GamepadState.State state)
{
    public enum State { Normal, AutoMove, Driver, Passenger, Overseer, Dead }

    protected GUIEntityGamepad mHandler = pad;

    public State GetState() => state;
    public virtual void Enter() { }
    public virtual void Exit() { }

    public static GamepadState CreateState(GUIEntityGamepad pad, State state) => state switch
    {
        State.Normal => new GamepadNormal(pad),
        State.AutoMove => new GamepadAutoMove(pad),
        State.Driver => new GamepadDriver(pad),
        State.Overseer => new GamepadOverseer(pad),
        State.Dead => new GamepadDead(pad),
        _ => new GamepadState(pad, state),
    };
}

/// <summary>On foot.</summary>
public class GamepadNormal(GUIEntityGamepad pad) : GamepadState(pad, State.Normal)
{
    public override void Enter() => Show(true);
    public override void Exit() => Show(false);

    private void Show(bool visible)
    {
        mHandler.GetMovePanel().SetActive(visible);
        mHandler.GetOperatorPanel().SetActive(visible);
        mHandler.GetItemPanel().SetActive(visible);
        mHandler.GetWeaponPanel().SetActive(visible);
        mHandler.GetReloadPanel().SetActive(visible);
        mHandler.GetBackpackPanel().SetActive(visible);
        mHandler.GetAutoMovePanel().SetSwitchButtonVisible(visible);
    }
}

/// <summary>On foot, running on without a finger.</summary>
public class GamepadAutoMove(GUIEntityGamepad pad) : GamepadState(pad, State.AutoMove)
{
    public override void Enter()
    {
        mHandler.GetAutoMovePanel().HandleAutoMoveStart();
        mHandler.GetAutoMovePanel().SetSwitchButtonVisible(true);
    }

    public override void Exit()
    {
        mHandler.GetAutoMovePanel().HandleAutoMoveStop();
        mHandler.GetAutoMovePanel().SetSwitchButtonVisible(false);
    }
}

public class GamepadDriver(GUIEntityGamepad pad) : GamepadState(pad, State.Driver)
{
    public override void Enter() => mHandler.GetDriverPanel().SetActive(true);
    public override void Exit() => mHandler.GetDriverPanel().SetActive(false);
}

public class GamepadOverseer(GUIEntityGamepad pad) : GamepadState(pad, State.Overseer)
{
    public override void Enter() => mHandler.GetOverseerPanel().OverseerStart();
    public override void Exit() => mHandler.GetOverseerPanel().OverseerOver();
}

public class GamepadDead(GUIEntityGamepad pad) : GamepadState(pad, State.Dead)
{
    public override void Enter() => Show(false);
    public override void Exit() => Show(true);

    private void Show(bool visible)
    {
        mHandler.GetOverseerPanel().SetActive(visible);
        mHandler.GetArmorStatusPanel().SetActive(visible);
    }
}
