namespace Vorrelund;

/// What a gun does with its modification, skin and attachments.
public class GunStats
{
    public uint mMagazineSize;
    public float mReloadTime;
    public uint mShotSize;
    public float mFireRecoveryTime, mDriftMin, mDriftMax, mDriftRecoverySpeed, mFireDrift, mEffectiveRange, mRange, mBulletSpeed;
    public float mDamage, mCriticalChance, mArmorPenetration, mSight;
    public readonly float[] mSpecialFunctionData = new float[(int)GunSpecialFunctionDataField.GSD_COUNT];

    public GunStats(GunData gun, GunModifyData? modified)
    {
        mMagazineSize = modified?.mMagazineSize ?? gun.mMagazineSize;
        mReloadTime = modified?.mReloadTime ?? gun.mReloadTime;
        mShotSize = modified?.mShotSize ?? gun.mShotSize;
        mFireRecoveryTime = modified?.mFireRecoveryTime ?? gun.mFireRecoveryTime;
        mDriftMin = modified?.mDriftMin ?? gun.mDriftMin;
        mDriftMax = modified?.mDriftMax ?? gun.mDriftMax;
        mDriftRecoverySpeed = modified?.mDriftRecoverySpeed ?? gun.mDriftRecoverySpeed;
        mFireDrift = modified?.mFireDrift ?? gun.mFireDrift;
        mEffectiveRange = modified?.mEffectiveRange ?? gun.mEffectiveRange;
        mRange = modified?.mRange ?? gun.mRange;
        mBulletSpeed = modified?.mBulletSpeed ?? gun.mBulletSpeed;
        mDamage = modified?.mDamage ?? gun.mDamage;
        mCriticalChance = modified?.mCriticalChance ?? gun.mCriticalChance;
        mArmorPenetration = modified?.mArmorPenetration ?? gun.mArmorPenetration;
        mSight = modified?.mSight ?? gun.mSight;
        (modified?.mSpecialFunctionData ?? gun.mSpecialFunctionData).CopyTo(mSpecialFunctionData, 0);
    }

    /// Adds what an attachment changes.
    public void Add(StatData stat, WeaponSpecialFunction special)
    {
        switch ((ItemStat)stat.mType)
        {
            case ItemStat.IS_MAGAZINE_SIZE: mMagazineSize += (uint)MathF.Max(stat.mValue, 0); break;
            case ItemStat.IS_SHOT_SIZE: mShotSize += (uint)MathF.Max(stat.mValue, 0); break;
            case ItemStat.IS_RELOAD_TIME: mReloadTime += stat.mValue; break;
            case ItemStat.IS_FIRE_RECOVERY_TIME: mFireRecoveryTime += stat.mValue; break;
            case ItemStat.IS_DRIFT_MIN: mDriftMin += stat.mValue; break;
            case ItemStat.IS_DRIFT_MAX: mDriftMax += stat.mValue; break;
            case ItemStat.IS_DRIFT_RECOVERY_SPEED: mDriftRecoverySpeed += stat.mValue; break;
            case ItemStat.IS_FIRE_DRIFT: mFireDrift += stat.mValue; break;
            case ItemStat.IS_EFFECTIVE_RANGE: mEffectiveRange += stat.mValue; break;
            case ItemStat.IS_RANGE: mRange += stat.mValue; break;
            case ItemStat.IS_BULLET_SPEED: mBulletSpeed += stat.mValue; break;
            case ItemStat.IS_DAMAGE: mDamage += stat.mValue; break;
            case ItemStat.IS_CRITICAL_CHANCE: mCriticalChance += stat.mValue; break;
            case ItemStat.IS_ARMOR_PENETRATION: mArmorPenetration += stat.mValue; break;
            case ItemStat.IS_GUN_SIGHT: mSight += stat.mValue; break;
            case ItemStat.IS_SNIPE_DRIFT_MIN when special == WeaponSpecialFunction.WSF_SNIPE:
                mSpecialFunctionData[(int)GunSpecialFunctionDataField.GSD_SNIPE_DRIFT_MIN] += stat.mValue;
                break;
        }
    }
}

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

    /// Null unless it has been modified.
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

    /// So many more fit in.
    public uint GetAmmoCapacity(uint extraMagazineSize)
    {
        uint size = mStats.mMagazineSize + extraMagazineSize;
        return mAmmo < size ? size - mAmmo : 0;
    }

    /// Rockets are seen in the muzzle of their launcher. The model is the gun's, wherever that is shown.
    public void ShowRocket(Node model)
    {
        if ((GunType)GetSubType() != GunType.GT_RPG || model.Search(Defines.ItemDummyNames[(int)ItemDummy.Muzzle]) is not { } muzzle) return;
        muzzle.DestroyChildren();
        if (mAmmo > 0 && AmmunitionDataManager.Instance.GetData(mData.mAmmunition) is { } ammunition)
            Utility.GetTemplate(AssetBundleNames.Item, ammunition.mModel, muzzle);
    }

    // ---------- attachments

    public ItemSlotManager GetAttachmentSlots() => mAttachments;

    /// Null if the gun has no such place.
    public ItemSlot? GetAttachmentSlot(ushort position) => position < mData.mAttachments.Length ? mAttachments.GetSlot(position) : null;

    /// The first that takes it, empty or not.
    public ItemSlot? GetAttachmentSlotForItem(ItemAttachment attachment) => GetSuitableSlots(attachment).FirstOrDefault();
    public ItemSlot? GetFreeAttachmentSlotForItem(ItemAttachment attachment)
        => GetSuitableSlots(attachment).FirstOrDefault(slot => slot.GetItem() == null);

    private IEnumerable<ItemSlot> GetSuitableSlots(ItemAttachment attachment)
    {
        for (ushort position = 0; position < mData.mAttachments.Length; position++)
            if (Utility.IsSuitable(attachment.GetData(), mData, position)) yield return mAttachments.GetSlot(position);
    }

    public void GetAttachments(List<Item> items) => mAttachments.GetItems(items);
}
