/*
 * Reads the values of modified guns and finds them by mKind. The fields have the names and the
 * order of those in GunData, but the record is no ItemData and starts at column 0.
 */
namespace Vorrelund;

/// <summary>The values that replace a gun's own once it has been modified.</summary>
public class GunModifyData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly uint mMagazineSize = row.U32();
    public readonly float mReloadTime = row.Float();
    /// <summary>
    /// There is no fire mode before this, unlike in GunData, so the columns of the two texts cannot
    /// be copied over as a block. The explosion range before mDamage is left out as well.
    /// </summary>
    public readonly uint mShotSize = row.U32();
    public readonly float mFireRecoveryTime = row.Float();
    public readonly float mDriftMin = row.Float();
    public readonly float mDriftMax = row.Float();
    public readonly float mDriftRecoverySpeed = row.Float();
    public readonly float mFireDrift = row.Float();
    public readonly float mEffectiveRange = row.Float();
    public readonly float mRange = row.Float();
    public readonly float mBulletSpeed = row.Float();
    public readonly float mDamage = row.Float();
    public readonly float mCriticalChance = row.Float();
    public readonly float mArmorPenetration = row.Float();
    public readonly float mSight = row.Float();
    public readonly float[] mSpecialFunctionData = row.Many((uint)GunSpecialFunctionDataField.GSD_COUNT, row => row.Float());
}

public class GunModifyDataManager()
    : DataTable<GunModifyDataManager, uint, GunModifyData>("A gun modify data with the same kind ", row => new(row), gun => gun.mKind);
