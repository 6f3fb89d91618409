namespace Vorrelund.Server;

/// <summary>A starting gift for new players.</summary>
internal class NewPlayerData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly Reward mReward = new(row);
}

internal class NewPlayerDataManager()
    : DataTable<NewPlayerDataManager, uint, NewPlayerData>("A new player data with the same kind ", row => new(row), data => data.mKind);
