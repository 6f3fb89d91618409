namespace Vorrelund;

/// <summary>Lets the player run on without a finger: a switch for it, a stick that only turns the run, and a notice that stops it.</summary>
public class AutoMovePanel
{
    private const string StartedSprite = "VL_UI_GamePad_Compass_Move_AutoMode_Icon", StoppedSprite = "VL_UI_GamePad_AutoMoveButton_Icon";

    private readonly GUIEntityGamepad mPad;
    private readonly LocalController mController;
    private readonly TouchStick mStick = new("CompassAutoMove");
    private readonly Node mNoticeWindow, mSwitchWindow;
    private readonly Image mSwitchIcon;
    private bool mIsAutoMove;

    public AutoMovePanel(GUIEntityGamepad pad, LocalController controller)
    {
        (mPad, mController) = (pad, controller);
        mNoticeWindow = Utility.OpenWindow("AutoMoveNotice");
        var stop = mNoticeWindow.Get("Button");
        stop.Pressed += StopAndWalk;
        stop.Released += pointer => mPad.GetMovePanel().InjectPointerUp(pointer);

        mSwitchWindow = Utility.OpenWindow("AutoMove");
        mSwitchWindow.Get<Button>().Clicked += SwitchAutoMoveMode;
        mSwitchIcon = mSwitchWindow.Get<Image>("Icon");
        HandleAutoMoveStop();
    }

    public TouchStick GetStick() => mStick;
    public bool IsAutoMove() => mIsAutoMove;
    public void SetSwitchButtonVisible(bool visible) => mSwitchWindow.Active = visible;

    public void SwitchAutoMoveMode()
    {
        if (mIsAutoMove) StopAutoMove();
        else StartAutoMove();
    }

    /// <summary>Starts to run where the player looks.</summary>
    public void StartAutoMove()
    {
        if (mController.IsMoveBlocked()) return;
        mIsAutoMove = true;
        mController.Move(mController.GetUnit()!.GetFaceDirection());
        mPad.SetState(GamepadState.State.AutoMove);
        mController.CancelConsumable();
    }

    public void StopAutoMove()
    {
        mIsAutoMove = false;
        mController.StopMove();
        mPad.SetState(GamepadState.State.Normal);
    }

    public void HandleAutoMoveStart() => Show(true);

    /// <summary>
    /// After a run that something else has ended, such as a vehicle, the next press of the switch only makes sure that the player stands.
    /// </summary>
    public void HandleAutoMoveStop() => Show(false);

    public void Update(float deltaTime)
    {
        if (!mStick.IsActive()) return;
        var move = mStick.GetMove();
        if (move.LengthSquared() > LocalController.MoveThresher) mController.HandleMoveInput(move, deltaTime);
        mStick.MoveKnob();
    }

    public void Destroy()
    {
        mSwitchWindow.Destroy();
        mStick.Destroy();
        mNoticeWindow.Destroy();
    }

    /// <summary>
    /// Shows or hides the stick and the notice. The notice only turns transparent, or it would miss the release of the finger that pressed it.
    /// </summary>
    private void Show(bool running)
    {
        mStick.SetActive(running);
        mNoticeWindow.Opacity = running ? 1 : 0;
        mSwitchIcon.Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, running ? StartedSprite : StoppedSprite);
    }

    /// <summary>The finger that stops the run goes on with the ordinary stick.</summary>
    private void StopAndWalk(Pointer pointer)
    {
        StopAutoMove();
        mPad.GetMovePanel().InjectPointerDown(pointer);
    }
}
