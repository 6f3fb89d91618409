namespace Vorrelund;

public class OperatorConsumable : Operator
{
    private readonly ItemConsumable? mConsumable;

    public OperatorConsumable(Unit unit, float transition) : base(unit, transition)
    {
        mConsumable = unit.GetWeapon() as ItemConsumable;
        SetOperationInheritEnabled(true);
    }

    public ItemConsumable? GetConsumable() => mConsumable;
}
