namespace Vorrelund;

public class ItemThrowable : ItemSkinnable
{
    private readonly ThrowableData mData;

    public ItemThrowable(uint id, ThrowableData data) : base(id, ItemType.IT_THROWABLE, data)
    {
        mData = data;
        ApplySkin();
    }

    public ThrowableData GetData() => mData;
    public override string GetFlatIcon() => mData.mFlatIcon;
    protected override uint DefaultSkin => mData.mDefaultSkin;
}
