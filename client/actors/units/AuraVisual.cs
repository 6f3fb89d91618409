namespace Vorrelund;

/// What is seen of an aura on a unit's person.
public class AuraVisual(Unit caster, AuraType aura)
{
    /// The others are not seen.
    private static readonly Dictionary<AuraType, string> sEffects = new()
    {
        [AuraType.ART_2] = "VL_Effect_SpeedUp",
        [AuraType.ART_3] = "VL_Effect_SpeedUp",
        [AuraType.ART_4] = "VL_Effect_SpeedDown",
        [AuraType.ART_101] = "VL_Effect_Invincible",
        [AuraType.ART_102] = "VL_Effect_Recover",
    };

    private Node? mEffect;

    public AuraType GetAura() => aura;

    /// A person who is not there yet shows it when it is switched on again.
    public void SetEnabled(bool enabled)
    {
        if (enabled && mEffect == null && caster.GetVisual().GetEntity().GetEntity() is { } person && sEffects.TryGetValue(aura, out var name))
            mEffect = OccludedBlocker.AddTo(Utility.GetTemplate(AssetBundleNames.Effect, name, person));
        mEffect?.Active = enabled;
    }

    public void Destroy() => mEffect?.Destroy();
}
