/*
 * Reads the badges and finds them by mKind. A later row with a known kind replaces the earlier one
 * after a warning.
 */
namespace Vorrelund;

/// <summary>
/// The last value counts those before it, here 3. A new quality has to stand before BQ_COUNT, or
/// the count is wrong.
/// </summary>
public enum BadgeQuality { BQ_UNCOMMON, BQ_RARE, BQ_EPIC, BQ_COUNT }
public enum BadgeSlot { BST_0, BST_1, BST_2, BST_COUNT }

/// <summary>A badge, which gives bonuses. A character can wear one in each slot.</summary>
public class BadgeData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();
    public readonly string mDescription = row.Text();
    public readonly ushort mQuality = row.U16();
    public readonly ushort mSlot = row.U16();
    public readonly ushort mMaxRank = row.U16();
    public readonly uint mSet = row.U32();
    public readonly string mIcon = row.Name();
}

public class BadgeDataManager()
    : DataTable<BadgeDataManager, uint, BadgeData>("A badge data with the same kind ", row => new(row), badge => badge.mKind);
