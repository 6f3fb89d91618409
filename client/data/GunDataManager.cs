/*
 * Reads the guns of a battle and finds them by mKind or by their ammunition. GunData reads its own
 * columns first and leaves the common ones to ItemData. Two properties then derive from the
 * columns whether a gun is explosive and whether its bullets are predicted.
 */
namespace Vorrelund;

public enum GunType { GT_PISTOL, GT_SUBMACHINE_GUN, GT_SHOTGUN, GT_RIFLE, GT_RPG, GT_SNIPER_RIFLE, GT_LIGHT_MACHINE_GUN }
public enum FireMode { FM_SINGLE, FM_BURST, FM_AUTOMATIC }
public enum WeaponSpecialFunction { WSF_NONE, WSF_SNIPE }
/// <summary>
/// GSD_COUNT is 3 and sets how many numbers both GunData and GunModifyData read. A new field goes
/// before it and needs a column in both texts.
/// </summary>
public enum GunSpecialFunctionDataField { GSD_SNIPE_SIGHT, GSD_SNIPE_SIGHT_ZOOM_SPEED, GSD_SNIPE_DRIFT_MIN, GSD_COUNT }

public class GunData(Row row) : ItemData(row)
{
    /// <summary>
    /// The initializers of a derived class run before those of its base. From(Own) therefore skips
    /// the three common columns, and ItemData goes back to column 0 afterwards.
    /// </summary>
    public readonly float mEquipTime = row.From(Own).Float();
    public readonly uint mAmmunition = row.U32();

    /// <summary>For each slot the AttachmentType that it takes.</summary>
    public readonly ushort[] mAttachments = row.Many(row.U16(), row => row.U16());
    /// <summary>
    /// The attachment list before this has no fixed length, as its first column says how many
    /// follow. SkipEmpty passes over the blank columns that a short list leaves.
    /// </summary>
    public readonly uint mMagazineSize = row.SkipEmpty().U32();
    public readonly float mReloadTime = row.Float();
    public readonly ushort mFireMode = row.U16();

    /// <summary>The number of bullets of one shot.</summary>
    public readonly uint mShotSize = row.U32();
    public readonly float mFireRecoveryTime = row.Float();

    /// <summary>How far bullets stray, in degrees. The drift grows with each shot, and recovers by so many degrees a second.</summary>
    public readonly float mDriftMin = row.Float();
    public readonly float mDriftMax = row.Float();
    public readonly float mDriftRecoverySpeed = row.Float();
    public readonly float mFireDrift = row.Float();
    public readonly float mEffectiveRange = row.Float();
    public readonly float mRange = row.Float();
    public readonly float mBulletSpeed = row.Float();
    /// <summary>
    /// Any value above 0 makes the gun explosive, which also turns prediction off, even where the
    /// column for mPredict is set.
    /// </summary>
    public readonly float mExplodeRange = row.Float();
    public readonly float mDamage = row.Float();
    public readonly float mCriticalChance = row.Float();
    public readonly float mArmorPenetration = row.Float();
    public readonly float mSight = row.Float();
    /// <summary>
    /// Private because it is only half of the answer; mBulletPredict combines it with mExplosive.
    /// </summary>
    private readonly bool mPredict = row.Flag();
    public readonly float mMissileStartDistance = row.Float();
    public readonly float mMissileUpdateDistance = row.Float();
    public readonly ushort mSpecialFunction = row.U16();
    /// <summary>
    /// The places are those of GunSpecialFunctionDataField, so mSpecialFunctionData[0] is
    /// GSD_SNIPE_SIGHT.
    /// </summary>
    public readonly float[] mSpecialFunctionData = row.Many((uint)GunSpecialFunctionDataField.GSD_COUNT, row => row.Float());
    public readonly uint mDefaultSkin = row.U32();
    public readonly string mEquipSound = row.Name();
    public readonly string mFireSound = row.Name();
    public readonly string mReloadSound = row.Name();
    public readonly string mSkinApplicableIcon = row.Name();
    public readonly string mFlatIcon = row.Name();

    public bool mExplosive => mExplodeRange > 0;

    /// <summary>True if the client shows the bullets before the server has confirmed them.</summary>
    public bool mBulletPredict => mPredict && !mExplosive;
}

public class GunDataManager() : DataTable<GunDataManager, uint, GunData>("A gun data with the same kind ", row => new(row), gun => gun.mKind)
{
    /// <summary>
    /// Goes through the whole table and builds a new list in table order on each call; it is empty
    /// if no gun takes this ammunition.
    /// </summary>
    public List<GunData> GetDataListByAmmunition(uint ammo) => [.. GetDataList().Values.Where(gun => gun.mAmmunition == ammo)];
}
