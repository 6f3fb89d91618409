namespace Vorrelund;

/// <summary>The shade over all that the player's unit does not see.</summary>
public class VisionIndicator
{
    private const float AboveGround = 0.5f;

    private readonly Node mRoot = Bundle.Resources.Get<Node>("VisionRangeNotice2").Copy(Scene.World);
    private readonly Mesh mEffect;

    public VisionIndicator() => mEffect = mRoot.Get<Mesh>("Effect");

    public void Destroy() => mRoot.Destroy();

    public void Update(Unit unit)
    {
        mRoot.Position = unit.GetVisual().GetPosition() + new Vector3(0, AboveGround, 0);
        mRoot.Rotation = Quaternion.Towards(unit.GetVisionForward());
        mEffect.Set("_OpenAngle", unit.IsOverseeing() ? 360 : Defines.EnemyVisibleAngle);
        mEffect.Set("_VisibleRange", Defines.EnemyVisibleRange);
        mEffect.Set("_ShadowAlpha", Defines.VisionShadowAlpha / 255);
    }
}
