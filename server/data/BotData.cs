namespace Vorrelund.Server;

/// <summary>A bot's name.</summary>
internal class BotData(Row row)
{
    public readonly uint mKind = row.U32();

    /// <summary>The number of a text.</summary>
    public readonly uint mName = row.U32();
}

internal class BotDataManager() : DataTable<BotDataManager, uint, BotData>("A bot data with the same kind ", row => new(row), data => data.mKind);
