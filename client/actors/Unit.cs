namespace Vorrelund;

public partial class Unit
{
    public UnitData GetData() => null!;
    public UnitVisual GetVisual() => null!;
    public void HandleSnipeBegin() { }
    public void HandleSnipeEnd() { }
    public bool IsOperating() => false;
    public void HandleOperatorSwitch() { }
    public void HandleOperatorSwitched() { }
    public (BadgeAbilityData?, float) HasBadgeAbility(BadgeAbilityKind kind) => (null, 0);
}
