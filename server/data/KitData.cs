namespace Vorrelund.Server;

/// <summary>What a unit is handed in a mode in which he does not start with empty hands.</summary>
internal class KitData(Row row)
{
    public readonly ushort mKind = row.U16();
    public readonly BattleMode mMode = (BattleMode)row.U16();

    /// <summary>The kind is 0 where the kit has no such item.</summary>
    public readonly (ItemType Type, uint Kind)[] mItems =
    [
        (ItemType.IT_GUN, row.U32()),
        (ItemType.IT_EQUIPMENT, row.U32()),
        (ItemType.IT_EQUIPMENT, row.U32()),
        (ItemType.IT_THROWABLE, row.U32()),
        (ItemType.IT_CONSUMABLE, row.U32()),
    ];
}

internal class KitDataManager() : DataTable<KitDataManager, ushort, KitData>("A kit data with the same kind ", row => new(row), data => data.mKind);
