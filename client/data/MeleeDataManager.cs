/*
 * Reads melee weapons into records looked up by kind; field initializers run in declaration order,
 * so the field order is the column order.
 */
namespace Vorrelund;

public enum MeleeType { MT_FIST, MT_MACHETE }

public class MeleeData(Row row) : ItemData(row)
{
    /// <summary>
    /// Derived initializers run before ItemData's constructor, so the column is set outright here
    /// instead of following on from what the base reads.
    /// </summary>
    public readonly float mEquipTime = row.From(Own).Float();
    public readonly float mCooldown = row.Float();
    public readonly float mStartAngle = row.Float();
    public readonly float mEndAngle = row.Float();
    public readonly float mSpeed = row.Float();
    public readonly float mRange = row.Float();
    public readonly float mDamage = row.Float();
    public readonly uint mDefaultSkin = row.U32();
    public readonly string mEquipSound = row.Name();
    public readonly string mSlashSound = row.Name();
    public readonly string mSkinApplicableIcon = row.Name();
    public readonly string mFlatIcon = row.Name();
}

public class MeleeDataManager()
    : DataTable<MeleeDataManager, uint, MeleeData>("A melee data with the same kind ", row => new(row), melee => melee.mKind);
