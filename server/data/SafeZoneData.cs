namespace Vorrelund.Server;

/// A step in which the safe zone narrows.
internal class SafeZoneData(Row row)
{
    public readonly ushort mStep = row.U16();
    public readonly float mSteadyTime = row.Float();
    public readonly float mShrinkTime = row.Float();

    /// The radius of the circle that the step ends with.
    public readonly float mRadius = row.Float();

    /// What a second outside costs until the next step begins.
    public readonly float mDamage = row.Float();
}

internal class SafeZoneDataManager()
    : DataTable<SafeZoneDataManager, ushort, SafeZoneData>("A safe zone data with the same step ", row => new(row), data => data.mStep);
