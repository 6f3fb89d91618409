/*
 * Loads the playable characters by kind, with their unlocking, health, movement and body size.
 * Each initializer takes the next columns in declaration order, so moving, adding or removing a
 * field changes what the later ones read.
 */
namespace Vorrelund;

public enum CharacterClass { CRC_0, CRC_1, CRC_2, CRC_3, CRC_COUNT }
public enum CharacterUnlockType { CUT_NONE, CUT_SILVER, CUT_GOLD, CUT_FIRST_RECHARGE }

/// <summary>A character that players choose.</summary>
public class UnitData(Row row)
{
    public readonly uint mKind = row.U32();
    /// <summary>
    /// The column holds a text number that is looked up while the row is read. If that text is not
    /// loaded by then, the number itself becomes the name.
    /// </summary>
    public readonly string mName = row.Text();
    public readonly string mDescription = row.Text();
    public readonly ushort mUnlockType = row.U16();

    /// <summary>The price, if the character has one.</summary>
    public readonly long mUnlockData = row.Int64();
    public readonly ushort mClass = row.U16();

    /// <summary>How far each of the character's rating bars is filled.</summary>
    public readonly float[] mStatRating = row.Many(Defines.CHARACTER_RATING_NUM, row => row.Float());
    /// <summary>
    /// Its column depends on Defines.CHARACTER_RATING_NUM: with 4 ratings in columns 6 to 9 it is
    /// column 10, and the later fields shift along with it.
    /// </summary>
    public readonly uint mAbility = row.U32();
    public readonly float mMaxHealth = row.Float();
    public readonly float mMaxDownHealth = row.Float();
    public readonly float mDownHealthLossSpeed = row.Float();
    public readonly float mReviveHealth = row.Float();
    public readonly float mResilience = row.Float();
    public readonly float mSpeed = row.Float();
    public readonly float mDownSpeed = row.Float();
    public readonly float mSight = row.Float();
    public readonly ushort mInventoryCapacity = row.U16();

    /// <summary>The body is a capsule, 2 x radius + length tall.</summary>
    public readonly float mRadius = row.Float();
    /// <summary>
    /// Only the straight part between the round ends: radius 0.5 and length 1 make a body 2 tall.
    /// </summary>
    public readonly float mLength = row.Float();
    public readonly float mFireHeight = row.Float();
    public readonly uint mDefaultSkin = row.U32();
}

public class UnitDataManager() : DataTable<UnitDataManager, uint, UnitData>("An unit data with the same kind ", row => new(row), unit => unit.mKind);
