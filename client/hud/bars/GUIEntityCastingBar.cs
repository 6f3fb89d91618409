namespace Vorrelund;

/// <summary>Open while the player uses a consumable.</summary>
public class GUIEntityCastingBar() : GUIEntityProgressBar<OperatorConsumable>("CastingBar")
{
    private const uint TextHealing = 10002;

    protected override uint? GetTitle(OperatorConsumable user)
        => (ItemStat?)user.GetConsumable()?.GetData().mStat.mType == ItemStat.IS_HEALTH ? TextHealing : null;

    protected override (float, float) Measure(OperatorConsumable user) => (user.GetStateDelta(), user.GetCastTime());
}
