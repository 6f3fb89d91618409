namespace Vorrelund;

public class ItemConsumable : ItemSkinnable
{
    private readonly ConsumableData mData;

    public ItemConsumable(uint id, ConsumableData data) : base(id, ItemType.IT_CONSUMABLE, data)
    {
        mData = data;
        ApplySkin();
    }

    public ConsumableData GetData() => mData;
    public override string GetFlatIcon() => mData.mFlatIcon;
    protected override uint DefaultSkin => mData.mDefaultSkin;
}
