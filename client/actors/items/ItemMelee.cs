namespace Vorrelund;

public record MeleeStats(float mDamage);

public class ItemMelee : ItemSkinnable
{
    private readonly MeleeData mData;
    private MeleeStats mStats = new(0);

    public ItemMelee(uint id, MeleeData data) : base(id, ItemType.IT_MELEE, data)
    {
        mData = data;
        ApplySkin();
    }

    public MeleeData GetData() => mData;
    public MeleeStats GetStats() => mStats;
    public override string GetFlatIcon() => mData.mFlatIcon;
    protected override uint DefaultSkin => mData.mDefaultSkin;

    public override void ApplySkin()
    {
        base.ApplySkin();
        RecalcStats();
    }

    public void RecalcStats() => mStats = new MeleeStats(mData.mDamage * (1 + GetSkinAttribute(SkinAttribute.SA_DAMAGE)));
}
