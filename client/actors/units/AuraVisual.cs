namespace Vorrelund;

/// <summary>The effect that shows an aura on a unit's person.</summary>
public class AuraVisual(Unit caster, AuraType aura)
{
    /// <summary>Auras without an entry are invisible.</summary>
    private static readonly Dictionary<AuraType, string> sEffects = new()
    {
        [AuraType.ART_SPEED_UP] = "VL_Effect_SpeedUp",
        [AuraType.ART_SPEED_AFTER_KILL] = "VL_Effect_SpeedUp",
        [AuraType.ART_SPEED_DOWN] = "VL_Effect_SpeedDown",
        [AuraType.ART_PROTECTED] = "VL_Effect_Invincible",
        [AuraType.ART_RECOVERING] = "VL_Effect_Recover",
    };

    private Node? mEffect;

    public AuraType GetAura() => aura;

    /// <summary>Shows or hides the effect. If the person is not loaded yet, it appears with the next call after that.</summary>
    public void SetEnabled(bool enabled)
    {
        if (enabled && mEffect == null && caster.GetVisual().GetEntity().GetEntity() is { } person && sEffects.TryGetValue(aura, out var name))
            mEffect = OccludedBlocker.AddTo(Utility.GetTemplate(AssetBundleNames.Effect, name, person));
        mEffect?.Active = enabled;
    }

    public void Destroy() => mEffect?.Destroy();
}
