namespace Vorrelund;

/// <summary>The stick that the player walks with.</summary>
public class MovePanel
{
    private const float mSmoothFactor = 4;

    private readonly LocalController mController;
    private readonly TouchStick mStick = new("CompassMove");

    public MovePanel(LocalController controller)
    {
        mController = controller;
        mStick.Pressed += controller.CancelConsumable;
    }

    public TouchStick GetStick() => mStick;
    public void SetActive(bool active) => mStick.SetActive(active);
    public void InjectPointerDown(Pointer pointer) => mStick.InjectPointerDown(pointer);
    public void InjectPointerUp(Pointer pointer) => mStick.InjectPointerUp(pointer);
    public void Destroy() => mStick.Destroy();

    public void Update(float deltaTime)
    {
        if (!mStick.IsActive()) return;
        mController.HandleMoveInput(mStick.GetMove(), deltaTime);
        mStick.MoveKnob(mSmoothFactor * deltaTime);
    }
}
