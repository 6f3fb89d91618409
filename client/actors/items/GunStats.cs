namespace Vorrelund;

/// <summary>The values of a gun with its modification, skin and attachments.</summary>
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

    /// <summary>Adds what an attachment changes.</summary>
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
