namespace Vorrelund;

/// <summary>The field that the weapon in hand reaches. It shows for a moment after each shot.</summary>
public class RangeIndicator
{
    private const float mDelay = 0.5f, AboveGround = 0.5f, ModelRange = 10;

    private static readonly Color PrepareColor = new(43, 159, 255, 128), ReadyColor = new(255, 90, 90, 128);

    private readonly Node mEffectObj;
    private readonly Mesh mEffect;
    private float mDelta;

    public RangeIndicator()
    {
        mEffectObj = Utility.GetTemplate(AssetBundleNames.Effect, "AttackState", Scene.World);
        mEffect = mEffectObj.Get<Mesh>("Effect");
        SetDisplayMode(false);
        Hide();
    }

    /// <summary>Sets the colour of the field. It is special if letting go now means no shot.</summary>
    public void SetDisplayMode(bool isSpecial) => mEffect.Color = isSpecial ? ReadyColor : PrepareColor;

    public void Show()
    {
        mEffectObj.Active = true;
        mDelta = 0;
    }

    public void Hide() => mEffectObj.Active = false;
    public void Destroy() => mEffectObj.Destroy();

    public void Update(Unit unit, float deltaTime)
    {
        if (!mEffectObj.Active) return;
        float scale = unit.GetAttackRange() / ModelRange;
        mEffectObj.Scale = new Vector3(scale, 1, scale);
        mEffectObj.Position = unit.GetVisual().GetEntity().GetPosition() + new Vector3(0, AboveGround, 0);
        mEffectObj.Rotation = Quaternion.Towards(unit.GetVisionForward());
        mEffect.Set("_OpenAngle", Defines.EnemyVisibleAngle);

        mDelta += deltaTime;
        if (mDelta > mDelay) Hide();
    }
}
