namespace Vorrelund;

/// <summary>Fists, blades and most guns: they attack as long as the stick is held. A pull to the side corrects an assisted aim.</summary>
public class NormalMode : OperateMode
{
    /// <summary>A pull of this share of the screen's width gives the whole correction.</summary>
    private const float FullCorrection = 0.15f;

    private readonly AimAssist mAssist;
    private readonly GUIEntityAimHelper mAimHelper = GUISystem.Instance.OpenEntity<GUIEntityAimHelper>();
    private float mAimOffsetAngle;

    public NormalMode(OperatorPanel panel) : base(panel) => mAssist = new AimAssist(panel, Rate);

    public override void Exit() => mAimHelper.SetNoticeVisible(false);

    public override void Update(float deltaTime)
    {
        mAssist.Update(deltaTime);
        if (mAssist.Target is not { } target) mAimHelper.SetNoticeVisible(false);
        else
        {
            var own = mUnit.GetPosition();
            mAimHelper.ShowTargetNotice(own + MathHelper.Heading(GetAutoAimDirection()) * Vector3.Distance(own, target));
        }
    }

    public override void OnPointerDown()
    {
        mAssist.FindTarget();
        if (mAssist.Target is { } target) mUnit.SetFaceToPosition(target);
        if (!mUnit.IsOperationBlocked() && mUnit.IsAlive()) mController.RequestOperate();
    }

    public override void OnPointerMove(Vector2 input)
    {
        mAimOffsetAngle = 0;
        if (mAssist.GetState() == AimAssist.AimState.Normal) FacePull(input);
        if (mAssist.GetState() != AimAssist.AimState.Aiming) return;

        var clockwise = CameraController.ConvertWorldDirectionToScreen(mAssist.GetTargetDirection() + 90);
        mAimOffsetAngle = Math.Clamp(Vector2.Dot(input, clockwise) / (FullCorrection * Scene.Canvas.Width), -1, 1) * Defines.AUTO_AIM_ANGLE;
        mUnit.SetFaceDirection(GetAutoAimDirection());
    }

    public override void OnPointerUp()
    {
        if (mController.GetControllState() == LocalController.ControllState.Firing)
            mController.EnterControllState(LocalController.ControllState.FireHolding);
        mController.RequestStopOperate(false);
        mAimOffsetAngle = 0;
    }

    public override void OnHidden(bool held)
    {
        if (held) OnPointerUp();
        mAimHelper.SetNoticeVisible(false);
    }

    private float GetAutoAimDirection() => MathHelper.AngleClamp(mAssist.GetTargetDirection() + mAimOffsetAngle);

    /// <summary>Rates enemies in a cone by distance. The tip of the cone lies behind the unit, so that it is already wide beside it.</summary>
    private float? Rate(Unit enemy)
    {
        float facing = mUnit.GetFaceDirection();
        var way = enemy.GetPosition() - (mUnit.GetPosition() - MathHelper.Heading(facing) * Defines.AUTO_AIM_OFFSET);
        return way.LengthSquared() is >= Defines.AUTO_AIM_DISTANCE_MIN_THRESHER and <= Defines.AUTO_AIM_DISTANCE_MAX_THRESHER and var squared
            && MathHelper.AngleDelta(MathHelper.Yaw(way), facing) < Defines.AUTO_AIM_ANGLE && mUnit.IsEnemyInTeamVision(enemy) ? squared : null;
    }
}
