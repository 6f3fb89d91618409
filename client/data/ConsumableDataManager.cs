/*
 * Reads the consumables of a battle and finds them by mKind, with the common item columns read by
 * ItemData.
 */
namespace Vorrelund;

public enum ConsumableType { CT_BANDAGE }

public class ConsumableData(Row row) : ItemData(row)
{
    /// <summary>
    /// Kind, name and subtype fill columns 0 to 2, so the columns of the consumable begin at Own,
    /// which is 3.
    /// </summary>
    public readonly float mEquipTime = row.From(Own).Float();
    public readonly float mCastTime = row.Float();
    public readonly StatData mStat = new(row);
    public readonly uint mDefaultSkin = row.U32();
    public readonly string mEquipSound = row.Name();
    public readonly string mSkinApplicableIcon = row.Name();
    public readonly string mFlatIcon = row.Name();
}

public class ConsumableDataManager()
    : DataTable<ConsumableDataManager, uint, ConsumableData>("A consumable data with the same kind ", row => new(row), item => item.mKind);
