namespace Vorrelund;

public enum AmmunitionType { AT_AMMO, AT_ARROW }

public class AmmunitionData(Row row) : ItemData(row)
{
    public readonly uint mStackable = row.From(Own).U32();
    public readonly string mModel = row.Name();
    public readonly string mIcon = row.Name();
}

public class AmmunitionDataManager()
    : DataTable<AmmunitionDataManager, uint, AmmunitionData>("An ammunition data with the same kind ", row => new(row), item => item.mKind);
