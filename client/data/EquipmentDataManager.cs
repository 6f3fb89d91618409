namespace Vorrelund;

public enum EquipmentType { ET_BACKPACK, ET_HELMET, ET_VEST, ET_HAT, ET_APPEARANCE = ET_HAT, ET_COAT, ET_PANTS, ET_SHOE, ET_GLOVE }

/// <summary>Each slot takes the equipment of the type with the same number.</summary>
public enum EquipmentSlot
{
    ES_BAG, ES_HELMET, ES_VEST, ES_HAT, ES_COAT, ES_PANTS, ES_SHOE, ES_GLOVE,
    ES_APPEARANCE = ES_HAT,
    ES_BEGIN = ES_BAG,
    ES_END = ES_GLOVE,
}

public enum BodyType { BT_MALE, BT_DEFAULT = BT_MALE, BT_FEMALE, BT_COUNT }

public class EquipmentData(Row row) : ItemData(row)
{
    public readonly ushort mQuality = row.From(Own).U16();
    public readonly StatData[] mStats = row.Many(Defines.EQUIPMENT_STATS, row => new StatData(row));

    /// <summary>The default skins by BodyType.</summary>
    public readonly uint[] mDefaultSkin = row.Many((uint)BodyType.BT_COUNT, row => row.U32());
    public readonly string mSkinApplicableIcon = row.Name();
    public readonly string mFlatIcon = row.Name();
}

public class EquipmentDataManager()
    : DataTable<EquipmentDataManager, uint, EquipmentData>("An equipment data with the same kind ", row => new(row), item => item.mKind)
{
    /// <summary>The first equipment of the table that fits the slot.</summary>
    public EquipmentData? GetDataByEquipmentSlot(EquipmentSlot slot) => GetDataList().Values.FirstOrDefault(item => item.mSubType == (int)slot);
}
