namespace Vorrelund;

/// <summary>An item whose look, and some of whose values, depend on its skin.</summary>
public abstract class ItemSkinnable(uint id, ItemType type, ItemData data) : Item(id, type, data)
{
    private SkinStats? mSkin;
    private SkinData? mSkinData;

    public SkinStats? GetSkin() => mSkin;

    /// <summary>The data of the skin; without one, or with one that the tables do not know, of the item's default skin.</summary>
    public SkinData? GetSkinData() => mSkinData;

    public void SetSkin(SkinStats? skin)
    {
        mSkin = skin;
        ApplySkin();
    }

    public float GetSkinAttribute(SkinAttribute attribute) => mSkin == null ? 0 : Utility.GetSkinAttribute(mSkin, attribute);

    public override float GetExtraCapacity() => GetSkinAttribute(SkinAttribute.SA_CAPACITY);
    public override string GetModel(BodyType body) => mSkinData?.mModel[(int)body] ?? "";
    public override string GetIcon() => mSkinData?.mIcon ?? "";
    public override string GetExhibitIcon() => mSkinData?.mExhibitIcon ?? "";

    public override void Read(ItemRecord record)
    {
        base.Read(record);
        SetSkin(record.mSkin);
    }

    protected abstract uint DefaultSkin { get; }

    /// <summary>Recalculates what depends on the skin.</summary>
    public virtual void ApplySkin() => mSkinData = SkinDataManager.Instance.GetDataOrDefault(mSkin, DefaultSkin);
}
