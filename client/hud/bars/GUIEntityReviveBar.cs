namespace Vorrelund;

/// While the player helps a teammate up, or is helped. The better bonus of the two shortens it.
public class GUIEntityReviveBar() : GUIEntityProgressBar<Unit>("ReviveBar")
{
    private const uint Reviving = 10184, BeingRevived = 10185;

    protected override uint? GetTitle(Unit unit) => unit.IsReviving() ? Reviving : BeingRevived;

    protected override (float, float) Measure(Unit unit)
    {
        var (helper, helped, elapsed) = unit.IsReviving()
            ? (unit, unit.GetReviving(), unit.GetRevivingDelta()) : (unit.GetBeingRevived(), unit, unit.GetBeingRevivedDelta());
        return (elapsed, Defines.REVIVE_TIME * (1 - MathF.Max(helper?.GetStats().mRevive ?? 0, helped?.GetStats().mRevived ?? 0)));
    }
}
