namespace Vorrelund.Server;

/// <summary>An item that new players have in their warehouse.</summary>
internal class NewPlayerItemData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly uint mCount = row.U32();
}

internal class NewPlayerItemDataManager()
    : DataTable<NewPlayerItemDataManager, uint, NewPlayerItemData>("A new player item with the same kind ", row => new(row), data => data.mKind);
