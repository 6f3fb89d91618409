/*
 * Reads the creatures, with their health, movement, size and melee values, and finds them by
 * mKind.
 */
namespace Vorrelund;

public class CreatureData(Row row)
{
    /// <summary>
    /// Field initializers run from top to bottom and each takes the next column. A field that is
    /// moved or added here needs the same change in the text, or the fields after it get the wrong
    /// columns.
    /// </summary>
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();
    public readonly string mDescription = row.Text();
    public readonly float mMaxHealth = row.Float();
    public readonly float mSpeed = row.Float();
    public readonly float mRadius = row.Float();
    public readonly float mLength = row.Float();
    public readonly float mFireHeight = row.Float();
    public readonly float mMeleeCooldown = row.Float();
    public readonly float mMeleeRange = row.Float();
    public readonly float mMeleeCastTime = row.Float();
    public readonly float mMeleeDamage = row.Float();
    public readonly string mModel = row.Name();
}

public class CreatureDataManager()
    : DataTable<CreatureDataManager, uint, CreatureData>("A creature data with the same kind ", row => new(row), creature => creature.mKind);
