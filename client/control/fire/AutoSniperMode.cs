namespace Vorrelund;

/// <summary>Automatic sniper rifles: the stick only holds the scope up and aims. A trigger beside it fires for as long as it is held.</summary>
public class AutoSniperMode(OperatorPanel panel) : SniperMode(panel)
{
    /// <summary>How far the hint reaches from the mouse. It stays on the screen when the mouse is at the edge.</summary>
    private static readonly Vector2 sHintMargin = new(310, 90);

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

    /// <summary>
    /// Whoever aims with the mouse is told how to fire, since all other guns do it with the left button. Once he has fired, he is not told again
    /// before he next draws the rifle.
    /// </summary>
    public override void OnPointerMove(Vector2 input)
    {
        base.OnPointerMove(input);
        var hint = mTrigger.Get("Hint");
        hint.Active = mPressedPointer == null && mHandler.IsMouseInUse();
        hint.ScreenPosition = Vector2.Clamp(Input.Mouse.Position, sHintMargin, Scene.Canvas.Size - sHintMargin);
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
