namespace Vorrelund;

public class BadgeAbilityData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();

    /// With a place for the value.
    public readonly string mDescription = row.Text();

    /// That of a badge of rank r stands at r + 4.
    public readonly float[] mData = row.Many(10, row => row.Float());
}

public class BadgeAbilityDataManager()
    : DataTable<BadgeAbilityDataManager, uint, BadgeAbilityData>(
        "A badge ability data with the same kind ", row => new(row), ability => ability.mKind);
