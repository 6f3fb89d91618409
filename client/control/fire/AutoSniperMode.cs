namespace Vorrelund;

/// <summary>Automatic sniper rifles: the stick only holds the scope up and aims. A trigger beside it fires for as long as it is held.</summary>
public class AutoSniperMode(OperatorPanel panel) : SniperMode(panel)
{
    private readonly Node mTrigger = Utility.OpenWindow("SniperRifleTrigger");

    private Pointer? mPressedPointer;

    public Node GetTrigger() => mTrigger;

    public override void Enter()
    {
        mTrigger.Pressed += pointer =>
        {
            mPressedPointer = pointer;
            mController.RequestOperate();
        };
        mTrigger.Released += pointer =>
        {
            if (pointer == mPressedPointer) mController.RequestStopOperate(false);
        };
    }

    public override void Exit()
    {
        base.Exit();
        mTrigger.Destroy();
    }

    public override void OnPointerDown()
    {
        base.OnPointerDown();
        mHandler.SetCancelButtonVisible(false);
    }

    public override void HandleSnipeBegin()
    {
        base.HandleSnipeBegin();
        mTrigger.Active = true;
    }

    public override void HandleSnipeEnd()
    {
        base.HandleSnipeEnd();
        mController.RequestStopOperate(false);
        mTrigger.Active = false;
    }

    protected override void Release(bool fire) => base.Release(fire: false);
}
