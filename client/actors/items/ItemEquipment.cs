namespace Vorrelund;

/// <summary>Bags, clothes and, as ItemArmor, helmets and vests.</summary>
public class ItemEquipment : ItemSkinnable
{
    private readonly EquipmentData mData;
    private readonly ushort mCapacity;
    private BodyType mBody;

    public ItemEquipment(uint id, EquipmentData data) : base(id, ItemType.IT_EQUIPMENT, data)
    {
        mData = data;
        mCapacity = (ushort)GetStat(ItemStat.IS_CAPACITY);
        ApplySkin();
    }

    public EquipmentData GetData() => mData;

    /// <summary>The slots that the storage gains while it is worn.</summary>
    public ushort GetCapacity() => mCapacity;
    public override float GetExtraCapacity() => mCapacity + base.GetExtraCapacity();
    public float GetStat(ItemStat stat) => StatData.Get(mData.mStats, stat);

    /// <summary>The body for which the default skin is made.</summary>
    public BodyType GetBody() => mBody;

    public override string GetFlatIcon() => mData.mFlatIcon;
    protected override uint DefaultSkin => mData.mDefaultSkin[(int)mBody];

    public override void Read(ItemRecord record)
    {
        mBody = record.mBody;
        base.Read(record);
    }

    public virtual void HandleLootToUnit(Unit unit) { }
    public virtual void HandleDropFromUnit(Unit unit) { }
}
