namespace Vorrelund;

public enum ItemType { IT_NONE, IT_MELEE, IT_GUN, IT_EQUIPMENT, IT_THROWABLE, IT_CONSUMABLE, IT_ATTACHMENT, IT_AMMUNITION }

/// <summary>What all items of a battle have in common.</summary>
public abstract class ItemData(Row row)
{
    /// <summary>The first column of the derived records.</summary>
    protected const int Own = 3;

    public readonly uint mKind = row.From(0).U32();
    public readonly string mName = row.Text();

    /// <summary>A GunType, an EquipmentType and so on.</summary>
    public readonly ushort mSubType = row.U16();
}
