namespace Vorrelund;

/// <summary>One stack of something in a battle: in a bag, in a gun or on the ground. The server owns it; here is what it last said of it.</summary>
public abstract class Item(uint id, ItemType type, ItemData data)
{
    private uint mCount;

    /// <summary>Creates an item; null if the tables do not know its kind.</summary>
    public static Item? Create(uint id, ItemType type, uint kind) => type switch
    {
        ItemType.IT_MELEE when MeleeDataManager.Instance.GetData(kind) is { } melee => new ItemMelee(id, melee),
        ItemType.IT_GUN when GunDataManager.Instance.GetData(kind) is { } gun => new ItemGun(id, gun),
        ItemType.IT_EQUIPMENT when EquipmentDataManager.Instance.GetData(kind) is { } equipment
            => (EquipmentType)equipment.mSubType is EquipmentType.ET_HELMET or EquipmentType.ET_VEST
                ? new ItemArmor(id, equipment) : new ItemEquipment(id, equipment),
        ItemType.IT_THROWABLE when ThrowableDataManager.Instance.GetData(kind) is { } throwable => new ItemThrowable(id, throwable),
        ItemType.IT_CONSUMABLE when ConsumableDataManager.Instance.GetData(kind) is { } consumable => new ItemConsumable(id, consumable),
        ItemType.IT_ATTACHMENT when AttachmentDataManager.Instance.GetData(kind) is { } attachment => new ItemAttachment(id, attachment),
        ItemType.IT_AMMUNITION when AmmunitionDataManager.Instance.GetData(kind) is { } ammunition => new ItemAmmunition(id, ammunition),
        _ => null,
    };

    public uint GetID() => id;
    public ItemType GetItemType() => type;
    public uint GetKind() => data.mKind;
    public ushort GetSubType() => data.mSubType;
    public string GetName() => data.mName;

    public uint GetCount() => mCount;
    public void SetCount(uint count) => mCount = count;
    public virtual uint GetStackable() => Defines.ITEM_STACK_SINGLE;

    /// <summary>The slots that the storage gains while the item is held as a weapon or worn.</summary>
    public virtual float GetExtraCapacity() => 0;

    // "" for what has no such model or picture

    public abstract string GetModel(BodyType body);
    public abstract string GetIcon();
    public virtual string GetExhibitIcon() => "";
    public virtual string GetFlatIcon() => "";

    public bool IsSameKind(ItemType otherType, uint kind) => type == otherType && GetKind() == kind;
    public bool IsSameKind(Item item) => IsSameKind(item.GetItemType(), item.GetKind());

    public virtual void Read(ItemRecord record) => mCount = record.mCount;
}
