namespace Vorrelund.Server;

/// <summary>One wave of the zombie mode.</summary>
internal class WaveData(Row row)
{
    private const uint CreatureKinds = 4;

    public readonly ushort mKind = row.U16();

    /// <summary>How many come of each kind of creature, from kind 1 on.</summary>
    public readonly uint[] mCounts = row.Many(CreatureKinds, row => row.U32());

    /// <summary>A factor for the health in the creatures' table.</summary>
    public readonly float mHealth = row.Float();

    /// <summary>Seconds from one creature to the next.</summary>
    public readonly float mGap = row.Float();

    /// <summary>What is laid out before it, besides consumables.</summary>
    public readonly uint mGun = row.U32();
    public readonly uint mArmor = row.U32();
    public readonly uint mGrenade = row.U32();
}

internal class WaveDataManager()
    : DataTable<WaveDataManager, ushort, WaveData>("A wave data with the same kind ", row => new(row), data => data.mKind);
