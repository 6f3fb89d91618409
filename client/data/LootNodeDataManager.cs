namespace Vorrelund;

/// <summary>A kind of place where things can be found.</summary>
public class LootNodeData(Row row)
{
    public readonly uint mKind = row.U32();
}

public class LootNodeDataManager()
    : DataTable<LootNodeDataManager, uint, LootNodeData>("A lootNode data with the same kind ", row => new(row), node => node.mKind);
