namespace Vorrelund.Server;

/// <summary>The rows of the table LootNodeData.</summary>
internal enum LootNodeKind { House = 1, Shed, Outdoors, Supplies }

/// <summary>An item that can be found, and how often at each kind of place.</summary>
internal class FindData(Row row)
{
    public readonly ItemType mType = (ItemType)row.U16();
    public readonly uint mKind = row.U32();
    private readonly float[] mWeights = row.Many((uint)LootNodeKind.Supplies, row => row.Float());

    public float GetWeight(LootNodeKind place) => mWeights[place - LootNodeKind.House];
}

internal class FindDataManager()
    : DataTable<FindDataManager, (ItemType, uint), FindData>("A find data with the same item ", row => new(row), data => (data.mType, data.mKind));
