namespace Vorrelund;

public class ItemGun : ItemSkinnable
{
    private readonly GunData mData;
    private readonly ItemSlotManager mAttachments = new();
    private GunModifyData? mModifyData;
    private GunStats mStats;
    private uint mAmmo;

    public ItemGun(uint id, GunData data) : base(id, ItemType.IT_GUN, data)
    {
        mData = data;
        mStats = new GunStats(data, null);
        ApplySkin();
    }

    public GunData GetData() => mData;

    /// <summary>Null unless it has been modified.</summary>
    public GunModifyData? GetModifyData() => mModifyData;
    public GunStats GetStats() => mStats;
    public override string GetFlatIcon() => mData.mFlatIcon;
    protected override uint DefaultSkin => mData.mDefaultSkin;

    public override void Read(ItemRecord record)
    {
        base.Read(record);
        SetModify(record.mModified);
        mAmmo = record.mAmmo;
    }

    public void SetModify(bool modified)
    {
        mModifyData = modified ? GunModifyDataManager.Instance.GetData(mData.mKind) : null;
        RecalcStats();
    }

    public override void ApplySkin()
    {
        base.ApplySkin();
        RecalcStats();
    }

    public void RecalcStats()
    {
        var stats = new GunStats(mData, mModifyData);
        stats.mDamage += stats.mDamage * GetSkinAttribute(SkinAttribute.SA_DAMAGE);
        for (ushort position = 0; position < mData.mAttachments.Length; position++)
            if (GetAttachmentSlot(position)?.GetItem() is ItemAttachment attachment)
                foreach (var stat in attachment.GetData().mStats) stats.Add(stat, (WeaponSpecialFunction)mData.mSpecialFunction);
        mStats = stats;
    }

    // ---------- ammunition in the magazine

    public uint GetAmmo() => mAmmo;
    public void SetAmmo(uint ammo) => mAmmo = ammo;

    public void ConsumeAmmo()
    {
        if (mAmmo > 0) mAmmo--;
    }

    /// <summary>How many more rounds fit into the magazine.</summary>
    public uint GetAmmoCapacity(uint extraMagazineSize)
    {
        uint size = mStats.mMagazineSize + extraMagazineSize;
        return mAmmo < size ? size - mAmmo : 0;
    }

    /// <summary>Shows a rocket in the muzzle of a loaded launcher. The model is the gun's, wherever that is shown.</summary>
    public void ShowRocket(Node model)
    {
        if ((GunType)GetSubType() != GunType.GT_RPG || model.Search(Defines.ItemDummyNames[(int)ItemDummy.Muzzle]) is not { } muzzle) return;
        muzzle.DestroyChildren();
        if (mAmmo > 0 && AmmunitionDataManager.Instance.GetData(mData.mAmmunition) is { } ammunition)
            Utility.GetTemplate(AssetBundleNames.Item, ammunition.mModel, muzzle);
    }

    // ---------- attachments

    public ItemSlotManager GetAttachmentSlots() => mAttachments;

    /// <summary>Null if the gun has no such slot.</summary>
    public ItemSlot? GetAttachmentSlot(ushort position) => position < mData.mAttachments.Length ? mAttachments.GetSlot(position) : null;

    /// <summary>The first slot that takes the attachment, empty or not.</summary>
    public ItemSlot? GetAttachmentSlotForItem(ItemAttachment attachment) => GetSuitableSlots(attachment).FirstOrDefault();
    public ItemSlot? GetFreeAttachmentSlotForItem(ItemAttachment attachment)
        => GetSuitableSlots(attachment).FirstOrDefault(slot => slot.GetItem() == null);

    private IEnumerable<ItemSlot> GetSuitableSlots(ItemAttachment attachment)
    {
        for (ushort position = 0; position < mData.mAttachments.Length; position++)
            if (Takes(attachment, position)) yield return mAttachments.GetSlot(position);
    }

    /// <summary>True if the item is an attachment that fits this slot.</summary>
    public bool Takes(Item? item, ushort position) => item is ItemAttachment attachment && Utility.IsSuitable(attachment.GetData(), mData, position);

    public void GetAttachments(List<Item> items) => mAttachments.GetItems(items);

    /// <summary>Takes all attachments off. The battle still knows them.</summary>
    public void ClearAttachments()
    {
        mAttachments.ClearItems();
        RecalcStats();
    }
}
