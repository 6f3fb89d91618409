namespace Vorrelund;

public enum SkinAttribute
{
    SA_INVALID,
    SA_MONEY_BONUS,
    SA_CAPACITY,
    SA_DURABILITY,
    SA_DAMAGE,
    SA_HEALTH,
    SA_VEHICLE_DAMAGE,
    SA_VEHICLE_DURABILITY,
    SA_COUNT,
}

/// <summary>One of the bonuses that an owned skin was given by chance. SA_INVALID marks an empty place.</summary>
public class SkinAttributeEntry(NetReader br)
{
    public readonly ushort mType = br.U16();
    public readonly float mData = br.Float();

    /// <summary>False for an empty place, and for a type that this game does not know.</summary>
    public bool IsKnown() => mType is not (ushort)SkinAttribute.SA_INVALID and < (ushort)SkinAttribute.SA_COUNT;

    /// <summary>What an attribute of this type adds to its skin's value, for a given roll.</summary>
    public float GetWorth(float data) => Defines.CALCULATE_VALUE_COEF_A[mType] + data * Defines.CALCULATE_VALUE_COEF_B[mType];
}
