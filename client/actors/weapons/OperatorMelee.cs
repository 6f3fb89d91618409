namespace Vorrelund;

/// <summary>A blade, or bare hands: it swings at once, and then again after each cooldown. What is hit, the server tells.</summary>
public class OperatorMelee(Unit unit, float transition) : Operator(unit, transition)
{
    private readonly MeleeData? mData = unit.GetMeleeData();

    /// <summary>Seconds since the last swing.</summary>
    private float mMeleeDelta = unit.GetMeleeData()?.mCooldown ?? 0;

    protected override void HandleUpdate(float deltaTime)
    {
        mMeleeDelta += deltaTime;
        if (!IsOperating() || mData == null || mMeleeDelta <= mData.mCooldown) return;
        mMeleeDelta = 0;
        GetUnit().Melee();
    }
}
