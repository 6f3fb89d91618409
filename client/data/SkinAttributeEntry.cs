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

/// One of the bonuses that an owned skin was given by chance. SA_INVALID marks an empty place.
public class SkinAttributeEntry(NetReader br)
{
    public readonly ushort mType = br.U16();
    public readonly float mData = br.Float();
}
