namespace Vorrelund.Server;

/// <summary>What salvaging a badge gives, besides a share of its experience.</summary>
internal class BadgeWorthData(Row row)
{
    public readonly ushort mQuality = row.U16();
    public readonly Reward mReward = new(row);
}

internal class BadgeWorthDataManager()
    : DataTable<BadgeWorthDataManager, ushort, BadgeWorthData>("A badge worth data with the same quality ", row => new(row), data => data.mQuality);
