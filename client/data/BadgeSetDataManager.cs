/*
 * Reads the badge sets, each with two texts and five numbers, and finds them by mKind; a later row
 * with the same kind replaces the earlier.
 */
namespace Vorrelund;

/// <summary>The bonus for wearing three badges of one set.</summary>
public class BadgeSetData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();
    public readonly string mDescription = row.Text();
    public readonly float[] mData = row.Many(5, row => row.Float());
}

public class BadgeSetDataManager()
    : DataTable<BadgeSetDataManager, uint, BadgeSetData>("A badge set data with the same kind ", row => new(row), set => set.mKind);
