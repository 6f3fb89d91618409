namespace Vorrelund.Server;

/// A bot's name.
internal class BotData(Row row)
{
    public readonly uint mKind = row.U32();

    /// The number of a text.
    public readonly uint mName = row.U32();
}

internal class BotDataManager() : DataTable<BotDataManager, uint, BotData>("A bot data with the same kind ", row => new(row), data => data.mKind);
