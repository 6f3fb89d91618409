namespace Vorrelund.Server;

/// <summary>A step in which the safe zone narrows.</summary>
internal class SafeZoneData(Row row)
{
    public readonly ushort mStep = row.U16();
    public readonly float mSteadyTime = row.Float();
    public readonly float mShrinkTime = row.Float();

    /// <summary>The radius of the circle that the step ends with.</summary>
    public readonly float mRadius = row.Float();

    /// <summary>What a second outside costs until the next step begins.</summary>
    public readonly float mDamage = row.Float();
}

internal class SafeZoneDataManager()
    : DataTable<SafeZoneDataManager, ushort, SafeZoneData>("A safe zone data with the same step ", row => new(row), data => data.mStep);
