namespace Vorrelund;

/// While the player helps a teammate up, or is helped. The better bonus of the two shortens it, and the helper's badges do.
public class GUIEntityReviveBar() : GUIEntityProgressBar<Unit>("ReviveBar")
{
    private const uint Reviving = 10184, BeingRevived = 10185;

    protected override uint? GetTitle(Unit unit) => unit.IsReviving() ? Reviving : BeingRevived;

    protected override (float, float) Measure(Unit unit)
    {
        var (helper, helped, elapsed) = unit.IsReviving()
            ? (unit, unit.GetReviving(), unit.GetRevivingDelta()) : (unit.GetBeingRevived(), unit, unit.GetBeingRevivedDelta());
        float saved = MathF.Max(helper?.GetStats().mRevive ?? 0, helped?.GetStats().mRevived ?? 0);
        float hurry = helper?.HasBadgeAbility(BadgeAbilityKind.BAK_8).Item2 ?? 0;
        return (elapsed, Defines.REVIVE_TIME * (1 - saved) / (1 + hurry));
    }
}
