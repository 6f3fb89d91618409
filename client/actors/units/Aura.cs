namespace Vorrelund;

public enum AuraType
{
    ART_NONE, ART_1, ART_2, ART_3, ART_4, ART_101, ART_102,

    // What each of them does.
    ART_RIFLE_DAMAGE = ART_1, ART_SPEED_UP = ART_2, ART_SPEED_AFTER_KILL = ART_3, ART_SPEED_DOWN = ART_4, ART_PROTECTED = ART_101,
    ART_RECOVERING = ART_102,
}

/// <summary>Something that acts on a unit for a while.</summary>
public class Aura
{
    private readonly AuraType mType;

    /// <summary>In seconds; 0 for an aura that lasts until it is removed.</summary>
    private readonly float mMaxDuration;
    private float mDuration;

    /// <summary>The strength, such as a share of the speed.</summary>
    private float mMisc;

    public Aura(AuraType type, float duration, float misc) => (mType, mMaxDuration, mDuration, mMisc) = (type, duration, duration, misc);

    public Aura(NetReader br)
    {
        mType = (AuraType)br.U32();
        mMaxDuration = br.Float();
        mDuration = br.Float();
        mMisc = br.Float();
    }

    public AuraType GetAuraType() => mType;
    public float GetMaxDuration() => mMaxDuration;
    public float GetDuration() => mDuration;
    public float GetMisc() => mMisc;
    public void SetMisc(float misc) => mMisc = misc;

    public void Update(float deltaTime) => mDuration -= deltaTime;
    public bool IsExpired() => mMaxDuration > 0 && mDuration <= 0;

    public void ApplyModifier(Unit unit, bool apply)
    {
        float speed = mType switch
        {
            AuraType.ART_SPEED_UP or AuraType.ART_SPEED_AFTER_KILL => mMisc,
            AuraType.ART_SPEED_DOWN => -mMisc,
            _ => 0,
        };
        if (speed == 0) return;
        unit.GetStatsModifier().mSpeed += apply ? speed : -speed;
        unit.CalcSpeed();
    }
}
