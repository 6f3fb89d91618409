namespace Vorrelund;

public class BadgeLevelUpgradeData(Row row)
{
    public readonly ushort mLevel = row.U16();

    /// <summary>The experience from this level to the next.</summary>
    public readonly long mExperience = row.Int64();
}

public class BadgeLevelUpgradeDataManager()
    : DataTable<BadgeLevelUpgradeDataManager, ushort, BadgeLevelUpgradeData>(
        "A badge level upgrade data with the same level ", row => new(row), data => data.mLevel)
{
    /// <summary>The experience from the first level up to this one.</summary>
    public long GetTotalExperience(ushort level)
    {
        long sum = 0;
        for (ushort i = Defines.BADGE_DEFAULT_LEVEL; i < level; i++) sum += GetData(i)?.mExperience ?? 0;
        return sum;
    }
}
