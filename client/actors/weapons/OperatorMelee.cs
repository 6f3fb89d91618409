namespace Vorrelund;

/// A blade, or bare hands.
public class OperatorMelee(Unit unit, float transition) : Operator(unit, transition);
