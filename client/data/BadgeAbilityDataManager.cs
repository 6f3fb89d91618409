namespace Vorrelund;

public enum BadgeAbilityKind
{
    BAK_NONE, BAK_1, BAK_2, BAK_3, BAK_4, BAK_5, BAK_6, BAK_7, BAK_8, BAK_9, BAK_10, BAK_11,
    BAK_12, BAK_13, BAK_14, BAK_15, BAK_16, BAK_17, BAK_18, BAK_19, BAK_20, BAK_21, BAK_22,
}

public class BadgeAbilityData(Row row)
{
    private const int PlaceOfRankZero = 4;

    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();

    /// A pattern with a place for the value.
    public readonly string mDescription = row.Text();

    public readonly float[] mData = row.Many(10, row => row.Float());

    /// What the ability is worth on a badge of this rank.
    public float GetValue(int rank) => mData.ElementAtOrDefault(PlaceOfRankZero + rank);
}

public class BadgeAbilityDataManager()
    : DataTable<BadgeAbilityDataManager, uint, BadgeAbilityData>(
        "A badge ability data with the same kind ", row => new(row), ability => ability.mKind);
